#include "libs/utilities/WorkerPool.h"

namespace NX {

WorkerPool& WorkerPool::Instance() {
    static WorkerPool pool;
    return pool;
}

WorkerPool::~WorkerPool() {
    {
        std::lock_guard lock(_mutex);
        _ends = true;
    }
    _wake.notify_all();
    for (std::thread& thread : _threads) thread.join();
}

void WorkerPool::Run(std::function<void()> job) {
    static const size_t kMostThreads = std::clamp(std::thread::hardware_concurrency(), 5u, 8u) - 1;
    std::lock_guard lock(_mutex);
    _jobs.push_back(std::move(job));
    if (_idle < _jobs.size() && _threads.size() < kMostThreads) {
        try {
            _threads.emplace_back([this] { Loop(); });
        } catch (const std::system_error&) {
            if (!_threads.empty()) return;  // the system gives no more, and those that there are do the work
            _jobs.pop_back();
            throw;
        }
    } else {
        _wake.notify_one();
    }
}

void WorkerPool::WaitUntilIdle() {
    std::unique_lock lock(_mutex);
    _rest.wait(lock, [this] { return _jobs.empty() && !_running; });
}

size_t WorkerPool::PendingCount() const {
    std::lock_guard lock(_mutex);
    return _jobs.size();
}

size_t WorkerPool::BusyCount() const {
    std::lock_guard lock(_mutex);
    return _threads.size() - _idle;
}

void WorkerPool::Loop() {
    std::unique_lock lock(_mutex);
    while (true) {
        ++_idle;
        _wake.wait(lock, [this] { return _ends || !_jobs.empty(); });
        --_idle;
        if (_ends) return;
        std::function<void()> job = std::move(_jobs.front());
        _jobs.pop_front();
        ++_running;
        lock.unlock();
        job();
        job = nullptr;  // frees what it held now, not at the next job
        lock.lock();
        if (--_running == 0 && _jobs.empty()) _rest.notify_all();
    }
}

}  // namespace NX
