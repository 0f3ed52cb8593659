#pragma once

namespace NX {

/// Keeps the processor busy for a moment without leaving the thread.
void Spin(int iterations);

/// One step of waiting for something that should happen soon: at first it spins, ever longer, then it gives the processor away.
struct SpinWait {
    static const bool IsSingleProcessor;

    int Count = 0;

    void SpinOnce();
};

}  // namespace NX
