#pragma once

#include <cstddef>
#include <exception>
#include <functional>
#include <vector>

namespace NX {

/// Calls `run` with every number below `count`, on as many threads as the machine has, and returns when all calls have ended. The result
/// has the error of each call at its number, null where there was none.
std::vector<std::exception_ptr> ParallelTry(size_t count, const std::function<void(size_t index)>& run);

/// Like `ParallelTry`, but at the end throws the error with the lowest number.
void ParallelFor(size_t count, const std::function<void(size_t index)>& run);

/// Like `ParallelFor`, but with the workers of `RunOnWorker` that are free: a frame has no time to start threads and to wait for them.
void ParallelInFrame(size_t count, const std::function<void(size_t index)>& run);

}  // namespace NX
