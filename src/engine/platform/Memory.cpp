#include "engine/platform/Memory.h"

#include <malloc.h>
#include <sys/resource.h>

namespace engine {

namespace {

// Pictures, sounds and archives go back to the system when they are freed. Left alone, the allocator raises this limit with the first of
// them, and then every worker keeps as much as it has ever decoded.
constexpr int kLeastOwnMapping = 512 << 10;
// What a frame frees stays at hand for the next one.
constexpr int kKeptFree = 2 << 20;
[[maybe_unused]] const bool isTuned = mallopt(M_MMAP_THRESHOLD, kLeastOwnMapping) && mallopt(M_TRIM_THRESHOLD, kKeptFree);

}  // namespace

size_t PeakMemory() {
    rusage usage {};
    getrusage(RUSAGE_SELF, &usage);
    return static_cast<size_t>(usage.ru_maxrss) << 10;
}

}  // namespace engine
