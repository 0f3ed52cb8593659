#pragma once

#include <cstddef>
#include <exception>
#include <functional>
#include <vector>

namespace NX {

/// Calls `run` with every number below `count`, on this thread and on workers that have nothing else to do, and returns when all calls
/// have ended. Gives the error of each call at its number, null where there was none.
std::vector<std::exception_ptr> ParallelTry(size_t count, const std::function<void(size_t index)>& run);

/// The same, but throws the error with the lowest number.
void ParallelFor(size_t count, const std::function<void(size_t index)>& run);

}  // namespace NX
