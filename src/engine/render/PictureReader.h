#pragma once

#include "engine/render/Picture.h"

namespace engine {

struct PictureReader {
    /// Of a picture or a film. A small file can claim any size.
    static constexpr int64_t kMaxPixels = 1 << 24;
    /// For a program that plays without looking: stands in for the reading of PNG files, on any thread.
    static inline Picture (*Instead)(std::span<const uint8_t> file) = nullptr;
};

}  // namespace engine
