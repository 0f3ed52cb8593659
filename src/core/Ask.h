#pragma once

#include "core/Busy.h"
#include "core/PermanentControl.h"
#include "network/NetworkExtension.h"

namespace game {

/// What a request may want beside its reply.
struct AskOptions {
    /// Runs when no reply has come, after the player was told.
    Action<> TimeOut {};
    /// Off where the window says it in its own way.
    bool ShowsTimeOut = true;
    /// Off for what nobody waits for, like a badge: then no overlay comes, nor does the reply lift that of another request.
    bool CoversScreen = true;
    /// For the time before the login.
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

/// Sends a request for a window, a page or any other component, whose `recv` gets the reply if it is still there then. While `busy` is
/// held, nothing is sent; the request holds it until it is over, whatever way that is.
///
///     Ask(this, New<C2M_VoteTarget>({.Num = num}), &VoteWnd::VoteTargetRecv, _busy);
template <class T, class Request>
void Ask(T* owner, const Ref<Request>& request, void (T::*recv)(Ref<typename Request::Reply>), Busy& busy, AskOptions options = {}) {
    if (busy) return;
    // Each callback holds it, so it is free again when both are gone, and before one of them runs.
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

/// For a callback that was handed in.
template <class Request>
void Ask(const Ref<Request>& request, Action<Ref<typename Request::Reply>> recv) {
    NetworkExtension::SendProtocol(request, std::move(recv), Detail::ToRequest({}));
}

/// The same inside a routine: `Ref<M2C_GetPVPReport> reply = co_await Ask(request);` It is null when none came, and the player was told.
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
