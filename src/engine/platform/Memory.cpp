#include "engine/platform/Memory.h"

#include <malloc.h>
#include <sys/resource.h>

namespace engine {

namespace {

// Memory of at least this size, like that of pictures and archives, goes back to the system when it is freed. Left alone, the allocator
// raises this limit with the first of them, and then every worker keeps as much as it has ever decoded.
constexpr int kLeastOwnMapping = 512 << 10;
// So much freed memory stays at hand for the next frame.
constexpr int kKeptFree = 2 << 20;
// All threads share these. Left alone, each worker gets a heap of its own and keeps the gaps between what it has decoded: some 70 MB more
// in first-days.walk. The tables load 30 ms slower for it.
constexpr int kHeaps = 2;
[[maybe_unused]] const bool isTuned =
    mallopt(M_MMAP_THRESHOLD, kLeastOwnMapping) && mallopt(M_TRIM_THRESHOLD, kKeptFree) && mallopt(M_ARENA_MAX, kHeaps);

}  // namespace

size_t PeakMemory() {
    rusage usage {};
    getrusage(RUSAGE_SELF, &usage);
    return static_cast<size_t>(usage.ru_maxrss) << 10;
}

}  // namespace engine
