#pragma once

#include "engine/render/Drawing.h"

namespace engine {

/// The pixels that are shown. The window gets the same ones as a screenshot.
class Surface {
public:
    /// Paints what differs from the frame before, and returns those parts.
    std::vector<PixelRect> Show(const Drawing& drawing);
    /// The frame that was shown last.
    const Picture& Shown() const { return _shown; }

private:
    Picture _shown;
    std::vector<uint64_t> _marks;
};

/// Shows the frame in the window, if there is one.
void ShowInWindow(const Drawing& drawing);

/// The screen in whole pixels, also without a window.
PixelRect ScreenArea();

}  // namespace engine
