/*
 * Draws an SVG text with librsvg and cairo and returns it as a PNG. `DrawSvg` checks and rounds
 * the size, `Draw` renders straight into the memory of a `Picture`, and errors of the library
 * leave through `Fail` as exceptions.
 */
#include "tools/sources/Svg.h"

#include "engine/render/Picture.h"
#include "libs/utilities/Format.h"

#include <librsvg/rsvg.h>

namespace game {

using engine::Picture;

namespace {

// Takes over the error. Its message is copied first, since clearing the error frees it.
[[noreturn]] void Fail(GError* error) {
    Text message = error ? Text(error->message) : Text("it cannot be drawn.");
    g_clear_error(&error);
    throw NX::FormatError(message);
}

Picture Draw(std::string_view svg, int width, int height) {
    GError* error = nullptr;
    std::unique_ptr<RsvgHandle, void (*)(void*)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), &g_object_unref);
    if (!handle) Fail(error);
    Picture picture(width, height);
    auto* pixels = reinterpret_cast<unsigned char*>(picture.Pixels().data());
    cairo_surface_t* surface = cairo_image_surface_create_for_data(pixels, CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_t* pen = cairo_create(surface);
    RsvgRectangle area {0, 0, double(width), double(height)};
    bool isDrawn = rsvg_handle_render_document(handle.get(), pen, &area, &error);
    // Pen and surface go before the check, because `Fail` throws and would leave them behind.
    cairo_destroy(pen);
    cairo_surface_destroy(surface);
    if (!isDrawn) Fail(error);
    return picture;
}

}  // namespace

Bytes DrawSvg(const Text& svg, float width, float height) {
    // Tested before rounding, so 0.6 is refused although it would round to 1. NaN fails too.
    auto fits = [](float side) { return side >= 1 && side <= Picture::kMaxSide; };
    if (!fits(width) || !fits(height)) throw NX::FormatError(NX::Format("{0} by {1} is no size for a picture.", width, height));
    return Cached("svg " LIBRSVG_VERSION + svg, [&] { return Draw(svg, int(std::lround(width)), int(std::lround(height))).ToPng(); });
}

}  // namespace game
