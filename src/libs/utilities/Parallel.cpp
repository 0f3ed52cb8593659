#include "libs/utilities/Parallel.h"

#include "libs/utilities/WorkerPool.h"

#include <atomic>
#include <system_error>

namespace NX {

std::vector<std::exception_ptr> ParallelTry(size_t count, const std::function<void(size_t index)>& run) {
    struct State {
        std::atomic<size_t> Next = 0, Done = 0;
        std::vector<std::exception_ptr> Errors;
    };
    auto state = std::make_shared<State>();
    state->Errors.resize(count);
    auto help = [state, count, &run] {  // one that comes too late finds nothing to do and never looks at `run`
        for (size_t i; (i = state->Next++) < count;) {
            try {
                run(i);
            } catch (...) {
                state->Errors[i] = std::current_exception();
            }
            if (++state->Done == count) state->Done.notify_all();
        }
    };
    try {
        for (size_t i = 1; i < std::min<size_t>(count, std::thread::hardware_concurrency()); ++i) RunOnWorker(help);
    } catch (const std::system_error&) {
        // The system gives no more threads; those that there are do the work.
    }
    help();
    for (size_t done; (done = state->Done) < count;) state->Done.wait(done);
    return std::move(state->Errors);
}

void ParallelFor(size_t count, const std::function<void(size_t index)>& run) {
    for (const std::exception_ptr& error : ParallelTry(count, run)) {
        if (error) std::rethrow_exception(error);
    }
}

}  // namespace NX
