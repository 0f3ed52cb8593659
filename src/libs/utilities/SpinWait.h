#pragma once

namespace NX {

/// Keeps the processor busy for a moment without leaving the thread.
void Spin(int iterations);

/// One step of waiting for something that should happen soon: at first it spins, ever longer, then it lets other threads run.
struct SpinWait {
    static const bool IsSingleProcessor;

    int Count = 0;

    void SpinOnce();
};

}  // namespace NX
