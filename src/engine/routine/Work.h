#pragma once

#include "engine/routine/Routine.h"
#include "libs/utilities/WorkerPool.h"

#include <atomic>

namespace engine {

/// Lets a routine wait for work on another thread: `auto rows = co_await Work {[bytes] { return Parse(bytes); }};`
/// The function must touch nothing but what it holds. Its error comes back to the routine.
template <class F>
class Work : public Wait {
public:
    using Result = std::invoke_result_t<F&>;

    explicit Work(F run) : _job(std::make_shared<Job>(std::move(run))) {}

    void await_suspend(std::coroutine_handle<Routine::promise_type> frame) {
        RunOnWorker([job = _job] {
            try {
                if constexpr (std::is_void_v<Result>) {
                    job->Run();
                } else {
                    job->Value.emplace(job->Run());
                }
            } catch (...) {
                job->Error = std::current_exception();
            }
            job->IsDone.store(true, std::memory_order_release);
        });
        Wait::await_suspend(frame);
    }
    Result await_resume() {
        Wait::await_resume();
        if (_job->Error) std::rethrow_exception(_job->Error);
        if constexpr (!std::is_void_v<Result>) return std::move(*_job->Value);
    }

protected:
    bool IsOver() override { return _job->IsDone.load(std::memory_order_acquire); }

private:
    struct Job {
        explicit Job(F run) : Run(std::move(run)) {}
        F Run;
        std::optional<std::conditional_t<std::is_void_v<Result>, bool, Result>> Value;
        std::exception_ptr Error;
        std::atomic<bool> IsDone = false;
    };
    std::shared_ptr<Job> _job;
};

}  // namespace engine
