#pragma once

#include "engine/http/Http.h"
#include "engine/platform/Platform.h"

#include <atomic>

namespace engine {

/// One request as the thread that downloads sees it.
class Transfer {
public:
    using FinishFunction = std::function<void(HttpAnswer)>;

    explicit Transfer(HttpCall call) : Call(std::move(call)) {}

    /// Calls `finish` on another thread, unless the transfer is cancelled first.
    static void Start(std::shared_ptr<Transfer> transfer, FinishFunction finish);
    void Cancel();
    /// Hands a successful answer to the store of the call, if there is one. What the store refuses becomes a `DataError`.
    static HttpAnswer KeepInStore(const HttpCall& call, HttpAnswer answer);
    bool IsCancelled() const { return _isCancelled; }

    const HttpCall Call;
    const Text UserAgent = Platform::ProductName() + "/" + Platform::Version();  // made by the caller, since the settings may change
    std::atomic<uint64_t> Received = 0;
    std::atomic<uint64_t> Total = 0;  // 0 until it is known

private:
    std::atomic<bool> _isStarted = false, _isCancelled = false;
};

}  // namespace engine
