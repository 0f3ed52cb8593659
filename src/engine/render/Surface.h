#pragma once

#include "engine/render/Drawing.h"

namespace engine {

/// What frames are shown on: a window, or memory where there is no display. Both hold the same pixels.
class Surface {
public:
    virtual ~Surface() = default;

    static std::unique_ptr<Surface> InMemory(int width, int height);
    /// None when there is no display.
    static std::unique_ptr<Surface> OpenWindow(const Text& title, int width, int height);

    /// The one that frames go to; none in a program that shows nothing.
    static Surface* Current();
    static void SetCurrent(std::unique_ptr<Surface> surface);

    /// What the next frame is to fill, in pixels. A window may have changed its size.
    virtual PixelRect Area() const { return _shown.Area(); }
    /// Paints what differs from the frame before, and tells how many pixels those were.
    int64_t Show(const Drawing& drawing);
    /// Has the next frame painted whole, since the window has lost what was on it.
    void Renew() { _marks.clear(); }
    /// What stands on it now.
    const Picture& Shown() const { return _shown; }

protected:
    explicit Surface(int width, int height) : _shown(width, height) {}
    /// Brings changed parts of `Shown` before the player.
    virtual void Present(std::span<const PixelRect>) {}

private:
    Picture _shown;
    std::vector<uint64_t> _marks;
};

/// The pixels that the player sees; those of a common window while nothing is shown.
PixelRect ScreenArea();

/// Runs the function for 0 to `count` - 1, on this thread and on workers that have nothing else to do.
void RunTogether(int count, const std::function<void(int)>& run);

}  // namespace engine
