#include "engine/render/Surface.h"

#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "libs/utilities/Parallel.h"

#include <SDL2/SDL.h>

namespace engine {

namespace {

/// The parts whose tiles have changed. None spans two rows of tiles, so that several threads can share the work.
std::vector<PixelRect> ChangedParts(const std::vector<uint64_t>& before, const std::vector<uint64_t>& now, const PixelRect& area) {
    constexpr int kTile = Drawing::kTile;
    std::vector<PixelRect> parts;
    size_t tile = 0;
    for (int y = 0; y < area.Bottom; y += kTile) {
        for (int x = 0; x < area.Right; x += kTile, ++tile) {
            if (tile < before.size() && before[tile] == now[tile]) continue;
            PixelRect part = PixelRect {x, y, x + kTile, y + kTile}.Within(area);
            if (!parts.empty() && parts.back().Top == y && parts.back().Right == x) {
                parts.back().Right = part.Right;
            } else {
                parts.push_back(part);
            }
        }
    }
    return parts;
}

}  // namespace

PixelRect ScreenArea() {
    auto pixels = [](float size) { return static_cast<int>(std::clamp(size, 1.0f, float(Picture::kMaxSide))); };
    return {0, 0, pixels(Screen::Size().X), pixels(Screen::Size().Y)};
}

std::vector<PixelRect> Surface::Show(const Drawing& drawing) {
    if (drawing.Area() != _shown.Area()) {
        _shown = Picture(drawing.Area().Right, drawing.Area().Bottom);
        _marks.clear();
    }
    std::vector<uint64_t> marks = drawing.TileMarks();
    std::vector<PixelRect> parts = ChangedParts(_marks, marks, _shown.Area());
    _marks = std::move(marks);
    if (parts.empty()) return parts;

    int64_t pixels = 0;
    for (const PixelRect& part : parts) pixels += int64_t(part.Width()) * part.Height();
    constexpr int64_t kWorthSharing = 100'000;
    if (pixels < kWorthSharing) {
        for (const PixelRect& part : parts) drawing.Paint(_shown, part);
    } else {
        ParallelInFrame(parts.size(), [&](size_t i) { drawing.Paint(_shown, parts[i]); });
    }
    _shown.Changed();
    return parts;
}

void ShowInWindow(const Drawing& drawing) {
    static Surface surface;
    SDL_Window* window = Window::Get();
    if (!window) return;
    std::vector<PixelRect> parts = surface.Show(drawing);
    const Picture& shown = surface.Shown();
    if (Window::TakeExposed()) parts = {shown.Area()};
    if (parts.empty()) return;

    SDL_Surface* screen = SDL_GetWindowSurface(window);  // a new one after the size has changed
    std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> pixels(
        SDL_CreateRGBSurfaceWithFormatFrom(shown.Pixels().data(), shown.Width(), shown.Height(), 32, shown.Width() * 4,
                                           SDL_PIXELFORMAT_RGB888),
        SDL_FreeSurface);
    if (!screen || !pixels) return;
    std::vector<SDL_Rect> places;
    for (const PixelRect& part : parts) {
        SDL_Rect from {part.Left, part.Top, part.Width(), part.Height()}, to = from;
        SDL_BlitSurface(pixels.get(), &from, screen, &to);  // cuts `to` down to what fits
        if (to.w > 0 && to.h > 0) places.push_back(to);
    }
    SDL_UpdateWindowSurfaceRects(window, places.data(), static_cast<int>(places.size()));
}

}  // namespace engine
