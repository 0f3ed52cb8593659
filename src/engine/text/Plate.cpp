#include "engine/text/TextLayout.h"

#include <numbers>

namespace engine {

namespace {

/// A calm colour that is always the same for a name.
Color ColorOf(std::string_view name) {
    uint32_t mark = 2166136261u;
    for (char c : name) mark = (mark ^ static_cast<uint8_t>(c)) * 16777619u;
    auto part = [&](float turn) {
        float angle = (float(mark >> 8 & 0xFFFF) / 65536 + turn) * 2 * std::numbers::pi_v<float>;
        return 0.45f + 0.15f * std::cos(angle);
    };
    return {part(0), part(1.0f / 3), part(2.0f / 3), 1};
}

Picture DrawPlate(std::string_view name, int width, int height) {
    Drawing drawing(width, height);
    Pen pen(drawing, {{1, 0}, {0, -1}, {0, float(height)}}, drawing.Area(), {});
    Rect area {0, 0, float(width), float(height)};
    Color color = ColorOf(name);
    float edge = std::clamp(std::min(area.Width, area.Height) / 24, 1.0f, 4.0f);
    Rect inside {edge, edge, area.Width - 2 * edge, area.Height - 2 * edge};
    pen.Plain(area, Mix(color, Color::Black, 0.35f));
    pen.Plain(inside, color);
    TextLayout::Fitting(name, {.Size = std::min(24.0f, area.Height / 2), .Markup = false}, inside.Size()).Draw(pen, inside);
    Picture plate(width, height);
    drawing.Paint(plate, plate.Area());
    plate.Changed();
    return plate;
}

const bool drawsBlanks = [] {
    SpriteAtlas::DrawBlank = &DrawPlate;
    return true;
}();

}  // namespace

}  // namespace engine
