#pragma once

#include <cstddef>

namespace engine {

/// The most memory that the process has occupied so far, in bytes: its resident size, with code and libraries.
size_t PeakMemory();

}  // namespace engine
