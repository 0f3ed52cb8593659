#include "libs/utilities/Parallel.h"

#include <atomic>
#include <thread>

namespace NX {

void ParallelFor(size_t count, const std::function<void(size_t index)>& run) {
    std::atomic<size_t> next = 0;
    std::mutex lock;
    size_t failed = count;
    std::exception_ptr error;
    auto work = [&] {
        for (size_t i; (i = next++) < count;) {
            try {
                run(i);
            } catch (...) {
                std::lock_guard guard(lock);
                if (i < failed) failed = i, error = std::current_exception();
            }
        }
    };
    std::vector<std::jthread> helpers;
    for (size_t i = 1; i < std::min<size_t>(count, std::thread::hardware_concurrency()); ++i) helpers.emplace_back(work);
    work();
    helpers.clear();
    if (error) std::rethrow_exception(error);
}

}  // namespace NX
