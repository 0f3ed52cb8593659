/*
 * Reads load figures from the shared `WorkerPool` and the process's thread count from the system.
 */
#include "libs/utilities/TaskTools.h"

#include "libs/utilities/WorkerPool.h"

#include <filesystem>
#include <iterator>

namespace NX::TaskTools {

int EnqueuedTaskCount() {
    return static_cast<int>(WorkerPool::Instance().PendingCount());
}

int GetThreadPoolThreadCount() {
    return static_cast<int>(WorkerPool::Instance().BusyCount());
}

double GetTaskExecutionRate() {
    int busy = GetThreadPoolThreadCount();
    // Six waiting tasks and four busy threads give 1.5.
    return busy ? static_cast<double>(EnqueuedTaskCount()) / busy : 0;
}

// Linux lists one directory entry here for each thread, pool or not.
int GetProcessThreadCount() {
    return static_cast<int>(std::distance(std::filesystem::directory_iterator("/proc/self/task"), {}));
}

}  // namespace NX::TaskTools
