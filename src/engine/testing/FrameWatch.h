#pragma once

#include <chrono>

namespace engine {

/// Times the frames of a `TestEngine`, for benchmarks of actions that take several frames.
struct FrameWatch {
    /// The longest frame since a benchmark has set this to 0.
    static inline std::chrono::steady_clock::duration Longest {};
};

}  // namespace engine
