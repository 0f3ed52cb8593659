#pragma once

#include "engine/render/Picture.h"

namespace engine {

struct PictureReader {
    /// The limit for a picture or a film, since a small file can claim any size.
    static constexpr int64_t kMaxPixels = 1 << 24;
    /// For a test that plays without looking: called in place of the reading of PNG files, on any thread.
    static inline Picture (*Instead)(std::span<const uint8_t> file) = nullptr;
};

}  // namespace engine
