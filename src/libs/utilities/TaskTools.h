#pragma once

/// How much work waits for the worker threads. Each answer is of its moment.
namespace NX::TaskTools {

int EnqueuedTaskCount();
int GetThreadPoolThreadCount();  // the busy ones
/// Waiting tasks for each busy thread; 0 when none is busy.
double GetTaskExecutionRate();
int GetProcessThreadCount();

}  // namespace NX::TaskTools
