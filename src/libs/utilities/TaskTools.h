#pragma once

/// How busy the worker threads are right now.
namespace NX::TaskTools {

int EnqueuedTaskCount();
inline int EnqueuedWorkCount() {
    return EnqueuedTaskCount();  // all work of our threads is tasks
}
int GetThreadPoolThreadCount();  // the busy ones
/// Waiting tasks for each busy thread; 0 when none is busy.
double GetTaskExecutionRate();
inline double GetWorkExecutionRate() {
    return GetTaskExecutionRate();
}
int GetProcessThreadCount();

}  // namespace NX::TaskTools
