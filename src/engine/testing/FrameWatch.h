#pragma once

#include <chrono>

namespace engine {

/// Times the frames that a `TestEngine` runs, for benchmarks of what takes several.
struct FrameWatch {
    /// Since somebody has set it back.
    static inline std::chrono::steady_clock::duration Longest {};
};

}  // namespace engine
