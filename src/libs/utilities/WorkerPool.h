#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace NX {

/// A few threads for work that must not hold up the frame. Use `RunOnWorker`.
class WorkerPool {
public:
    static WorkerPool& Instance();

    void Run(std::function<void()> job);

    /// Blocks until all jobs are done. For tests, which must not depend on how fast that is.
    void WaitUntilIdle();

    size_t PendingCount() const;
    size_t BusyCount() const;

private:
    mutable std::mutex _mutex;
    std::condition_variable _wake, _rest;
    std::deque<std::function<void()>> _jobs;
    std::vector<std::thread> _threads;
    size_t _idle = 0;
    size_t _running = 0;
    bool _ends = false;

    WorkerPool() = default;
    ~WorkerPool();
    void Loop();
};

/// Runs the function on one of a few worker threads. It must own what it uses and catch its own errors.
inline void RunOnWorker(std::function<void()> run) {
    WorkerPool::Instance().Run(std::move(run));
}

}  // namespace NX
