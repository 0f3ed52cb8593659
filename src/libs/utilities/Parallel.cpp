#include "libs/utilities/Parallel.h"

#include "libs/utilities/WorkerPool.h"

#include <atomic>
#include <system_error>

namespace NX {

namespace {

struct SharedCalls {
    const size_t Count;
    const std::function<void(size_t index)>& Run;
    std::vector<std::exception_ptr> Errors = std::vector<std::exception_ptr>(Count);
    std::atomic<size_t> Next = 0, Done = 0;

    /// Makes calls until none is left. A thread that comes too late never touches `Run`, which may be gone by then.
    void Help() {
        for (size_t i = Next++; i < Count; i = Next++) {
            try {
                Run(i);
            } catch (...) {
                Errors[i] = std::current_exception();
            }
            if (++Done == Count) Done.notify_all();
        }
    }
};

void ThrowFirst(const std::vector<std::exception_ptr>& errors) {
    for (const std::exception_ptr& error : errors) {
        if (error) std::rethrow_exception(error);
    }
}

}  // namespace

std::vector<std::exception_ptr> ParallelTry(size_t count, const std::function<void(size_t index)>& run) {
    SharedCalls calls {count, run};
    std::vector<std::jthread> helpers;
    try {
        for (size_t i = 1; i < std::min<size_t>(count, std::thread::hardware_concurrency()); ++i)
            helpers.emplace_back([&] { calls.Help(); });
    } catch (const std::system_error&) {
        // The system gives no more threads; those that there are do the work.
    }
    calls.Help();
    helpers.clear();
    return std::move(calls.Errors);
}

void ParallelFor(size_t count, const std::function<void(size_t index)>& run) {
    ThrowFirst(ParallelTry(count, run));
}

void ParallelInFrame(size_t count, const std::function<void(size_t index)>& run) {
    const std::shared_ptr<SharedCalls> calls(new SharedCalls {count, run});
    try {
        for (size_t i = 1; i < std::min<size_t>(count, std::thread::hardware_concurrency()); ++i) RunOnWorker([calls] { calls->Help(); });
    } catch (const std::system_error&) {
        // Not even one worker could be started, so this thread makes all calls.
    }
    calls->Help();
    for (size_t done = calls->Done; done < count; done = calls->Done) calls->Done.wait(done);
    ThrowFirst(calls->Errors);
}

}  // namespace NX
