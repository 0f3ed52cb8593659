#pragma once

#include "tools/sources/MadeFiles.h"

namespace game {

/// A camera's way over a picture.
struct Shot {
    /// Where it looks, in pixels from the picture's middle, and its zoom.
    struct Place {
        float X = 0, Y = 0, Z = 1;
    };
    float Seconds = 0;
    Place From, To;
};

/// A silent MP4 film of a PNG file, two thirds as wide and as high. Throws `FormatError`.
Bytes ToMp4(const Bytes& png, const Shot& shot);

}  // namespace game
