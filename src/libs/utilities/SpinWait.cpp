/*
 * Waits in growing steps: `SpinOnce` picks by `Count` between busy spinning, yielding and a short
 * sleep.
 */
#include "libs/utilities/SpinWait.h"

#include <chrono>
#include <limits>
#include <thread>

namespace NX {

const bool SpinWait::IsSingleProcessor = std::thread::hardware_concurrency() == 1;

void Spin(int iterations) {
    for (int i = 0; i < iterations; ++i) {
#if defined(__x86_64__) || defined(__i386__)
        __builtin_ia32_pause();
#else
        std::atomic_signal_fence(std::memory_order_seq_cst);
#endif
    }
}

void SpinWait::SpinOnce() {
    // With several processors, counts 0 to 10 spin 4 to 4096 rounds; later ones yield, except that
    // 29, 49 and so on sleep.
    if (Count > 10 || IsSingleProcessor) {
        int step = Count >= 10 ? Count - 10 : Count;
        if (step % 20 == 19) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        } else {
            std::this_thread::yield();
        }
    } else {
        Spin(4 << Count);
    }
    Count = Count == std::numeric_limits<int>::max() ? 10 : Count + 1;
}

}  // namespace NX
