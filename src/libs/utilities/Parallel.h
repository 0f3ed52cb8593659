#pragma once

#include <cstddef>
#include <functional>

namespace NX {

/// Calls `run` with every number below `count`, on as many threads as the machine has, and returns when all calls have ended. Of
/// the errors that the calls raise, the one of the lowest number reaches the caller.
void ParallelFor(size_t count, const std::function<void(size_t index)>& run);

}  // namespace NX
