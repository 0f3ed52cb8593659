#pragma once

#include "core/Busy.h"
#include "core/PermanentControl.h"
#include "network/NetworkExtension.h"

namespace game {

struct AskOptions {
    /// Runs when no reply has come, after the alert about it.
    Action<> TimeOut {};
    /// Whether an alert tells the player that no reply has come. False where the window tells it in its own way.
    bool ShowsTimeOut = true;
    /// Whether the connecting overlay covers the screen until the reply. False for what nobody waits for, like a badge.
    bool CoversScreen = true;
    /// True before the login, when there is no session to resume.
    bool IsBeforehand = false;
};

namespace Detail {
inline Action<> WhenTimedOut(const AskOptions& options) {
    Action<> own = options.TimeOut;
    if (!options.ShowsTimeOut) return own;
    if (!own) return &PermanentControl::OpenTimeOutAlert;
    return Action<>::Around(own, [own] {
        PermanentControl::OpenTimeOutAlert();
        own();
    });
}
inline RequestOptions ToRequest(const AskOptions& options) {
    return {.TimeOut = WhenTimedOut(options), .IsBeforehand = options.IsBeforehand, .CoversScreen = options.CoversScreen};
}
}  // namespace Detail

/// Sends a request for a window, a page or any other component. Its `recv` gets the reply, if the component is still there. While `busy` is
/// held, nothing is sent. The request itself holds `busy` until it is over, with or without a reply.
///
///     Ask(this, New<C2M_VoteTarget>({.Num = num}), &VoteWnd::VoteTargetRecv, _busy);
template <class T, class Request>
void Ask(T* owner, const Ref<Request>& request, void (T::*recv)(Ref<typename Request::Reply>), Busy& busy, AskOptions options = {}) {
    if (busy) return;
    // Both callbacks hold `busy`. Each frees it before it goes on; when neither runs, it is free as soon as both are gone.
    auto hold = std::make_shared<Busy::Hold>(busy.Take());
    RequestOptions wants = Detail::ToRequest(options);
    wants.TimeOut = Action<>::Around(wants.TimeOut, [timeOut = wants.TimeOut, hold] {
        hold->reset();
        timeOut();
    });
    auto take = [owner, recv, hold](Ref<typename Request::Reply> reply) {
        hold->reset();
        (owner->*recv)(std::move(reply));
    };
    NetworkExtension::SendProtocol(request, {owner, take}, std::move(wants));
}

/// Sends a request whose reply goes to a callback.
template <class Request>
void Ask(const Ref<Request>& request, Action<Ref<typename Request::Reply>> recv) {
    NetworkExtension::SendProtocol(request, std::move(recv), Detail::ToRequest({}));
}

/// For routines: `Ref<M2C_GetPVPReport> reply = co_await Ask(request);` The result is null when no reply has come.
template <class Request>
class AskWait : public Wait {
public:
    using Reply = typename Request::Reply;
    AskWait(const Ref<Request>& request, const AskOptions& options)
        : _wait(NetworkExtension::SendProtocol(request, {}, Detail::ToRequest(options))) {}

    bool await_ready() { return _wait.IsDone(); }
    Ref<Reply> await_resume() {
        Wait::await_resume();
        return _wait.Result();
    }

protected:
    bool IsOver() override { return _wait.IsDone(); }

private:
    WaitProtocolBackHandle<Reply> _wait;
};
template <class Request>
AskWait<Request> Ask(const Ref<Request>& request, const AskOptions& options = {}) {
    return {request, options};
}

}  // namespace game
