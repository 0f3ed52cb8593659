#include "engine/routine/Work.h"

#include <condition_variable>
#include <deque>
#include <thread>

namespace engine {
namespace {

class Workers {
public:
    ~Workers() {
        {
            std::lock_guard lock(_mutex);
            _ends = true;
        }
        _wake.notify_all();
        for (std::thread& thread : _threads) thread.join();
    }

    void Run(std::function<void()> job) {
        std::lock_guard lock(_mutex);
        _jobs.push_back(std::move(job));
        if (_idle < _jobs.size() && _threads.size() < Most) {
            _threads.emplace_back([this] { Loop(); });
        } else {
            _wake.notify_one();
        }
    }

private:
    static constexpr size_t Most = 4;

    std::mutex _mutex;
    std::condition_variable _wake;
    std::deque<std::function<void()>> _jobs;
    std::vector<std::thread> _threads;
    size_t _idle = 0;
    bool _ends = false;

    void Loop() {
        std::unique_lock lock(_mutex);
        while (true) {
            ++_idle;
            _wake.wait(lock, [this] { return _ends || !_jobs.empty(); });
            --_idle;
            if (_ends) return;
            std::function<void()> job = std::move(_jobs.front());
            _jobs.pop_front();
            lock.unlock();
            job();
            job = nullptr;  // what it held must not wait for the next job
            lock.lock();
        }
    }
};

}  // namespace

void RunOnWorker(std::function<void()> run) {
    static Workers workers;
    workers.Run(std::move(run));
}

}  // namespace engine
