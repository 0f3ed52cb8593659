#include "libs/utilities/Parallel.h"

#include <atomic>
#include <system_error>
#include <thread>

namespace NX {

std::vector<std::exception_ptr> ParallelTry(size_t count, const std::function<void(size_t index)>& run) {
    std::vector<std::exception_ptr> errors(count);
    std::atomic<size_t> next = 0;
    auto work = [&] {
        for (size_t i; (i = next++) < count;) {
            try {
                run(i);
            } catch (...) {
                errors[i] = std::current_exception();
            }
        }
    };
    std::vector<std::jthread> helpers;
    try {
        for (size_t i = 1; i < std::min<size_t>(count, std::thread::hardware_concurrency()); ++i) helpers.emplace_back(work);
    } catch (const std::system_error&) {
        // The system gives no more threads; those that there are do the work.
    }
    work();
    helpers.clear();
    return errors;
}

void ParallelFor(size_t count, const std::function<void(size_t index)>& run) {
    for (const std::exception_ptr& error : ParallelTry(count, run)) {
        if (error) std::rethrow_exception(error);
    }
}

}  // namespace NX
