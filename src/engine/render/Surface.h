#pragma once

#include "engine/render/Drawing.h"

namespace engine {

/// The pixels that are shown. The window gets the same ones as a screenshot.
class Surface {
public:
    /// Paints what differs from the frame before, and gives those parts.
    std::vector<PixelRect> Show(const Drawing& drawing);
    /// What stands there now.
    const Picture& Shown() const { return _shown; }

private:
    Picture _shown;
    std::vector<uint64_t> _marks;
};

/// Shows the frame in the window, if there is one.
void ShowInWindow(const Drawing& drawing);

/// The pixels of the window, or of one that could be there.
PixelRect ScreenArea();

}  // namespace engine
