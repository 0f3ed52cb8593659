#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"
#include "protocol/Message.h"

#include <vector>

namespace game {

class Network;

enum class WaitProtocolBackStatus { Waiting, Complete, TimeOut };

/// What a request and its `WaitProtocolBackHandle` share.
struct WaitProtocolBack {
    const TypeInfo& ReplyType;
    WaitProtocolBackStatus Status = WaitProtocolBackStatus::Waiting;
    Ref<ProtocolBase> ResultBase {};

    struct Callbacks {
        Action<const Ref<ProtocolBase>&> Recv {};
        Action<const TypeInfo&> TimeOutWithType {};
        Action<> TimeOut {};
    };
    Callbacks Actions {};
    double TimeoutsSeconds = 0;
    bool CoversScreen = true;
    RoutineHandle WaitTimeOut {};  // runs from the moment the request has gone out
};

/// A request under way. Await it and look at the result:
///
///     auto wait = co_await NetworkExtension::SendProtocol(New<C2M_CrossDayRefreshVIP>());
///     if (Ref<M2C_CrossDayRefreshVIP> reply = wait.Result()) ...
template <class TRecvProtocol>
class WaitProtocolBackHandle {
public:
    WaitProtocolBackHandle() = default;
    explicit WaitProtocolBackHandle(std::shared_ptr<const WaitProtocolBack> wait) : _wait(std::move(wait)) {}

    /// False when the request was refused: then nothing was sent, and there is nothing to wait for.
    explicit operator bool() const { return _wait != nullptr; }
    /// A request that was refused has no other than `Waiting`.
    WaitProtocolBackStatus Status() const { return _wait ? _wait->Status : WaitProtocolBackStatus::Waiting; }
    bool IsCompleted() const { return !_wait || _wait->Status != WaitProtocolBackStatus::Waiting; }
    bool IsDone() const { return IsCompleted(); }
    bool IsTimeOut() const { return _wait && _wait->Status == WaitProtocolBackStatus::TimeOut; }
    /// Null unless the reply has come.
    Ref<TRecvProtocol> Result() const { return _wait ? _wait->ResultBase.template As<TRecvProtocol>() : nullptr; }

private:
    std::shared_ptr<const WaitProtocolBack> _wait;
};

/// Sends requests and brings their replies back: first the reply's message handler runs, then the callback. A second request of the
/// type that was sent last is refused until something has come back. While one is under way, the connecting overlay covers the screen,
/// unless it is one that nobody waits for.
/// Windows send through `Ask`, which adds what nearly all of them want.
class NetworkExtension final : public Owner {
public:
    template <class TRequest>
    using Wait = WaitProtocolBackHandle<typename TRequest::Reply>;
    template <class TRequest>
    using RecvAction = Action<Ref<typename TRequest::Reply>>;

    static constexpr double DefaultTimeoutsSeconds = 10;

    template <class TRequest>
    static Wait<TRequest> SendProtocol(const Ref<TRequest>& sendProtocol, RecvAction<TRequest> recvAction = {},
                                       Action<> timeoutsAction = {}) {
        return SendProtocol(sendProtocol, std::move(recvAction), DefaultTimeoutsSeconds, {}, std::move(timeoutsAction), false);
    }
    template <class TRequest>
    static Wait<TRequest> SendProtocol(const Ref<TRequest>& sendProtocol, RecvAction<TRequest> recvAction,
                                       Action<const TypeInfo&> timeoutsActionWithType) {
        return SendProtocol(sendProtocol, std::move(recvAction), DefaultTimeoutsSeconds, std::move(timeoutsActionWithType), {}, false);
    }
    /// For the time before the login, when there is no session to resume.
    template <class TRequest>
    static Wait<TRequest> BeforehandSendProtocol(const Ref<TRequest>& sendProtocol, RecvAction<TRequest> recvAction,
                                                 Action<> timeoutsAction) {
        return SendProtocol(sendProtocol, std::move(recvAction), DefaultTimeoutsSeconds, {}, std::move(timeoutsAction), true);
    }
    /// Of the two time-out callbacks, the one that takes the reply's type runs first.
    template <class TRequest>
    static Wait<TRequest> SendProtocol(const Ref<TRequest>& sendProtocol, RecvAction<TRequest> recvAction, double timeoutsSeconds,
                                       Action<const TypeInfo&> timeoutsActionWithType, Action<> timeoutsAction, bool beforehandSend,
                                       bool coversScreen = true) {
        using Reply = typename TRequest::Reply;
        return Wait<TRequest>(
            Send(sendProtocol,
                 {.ReplyType = TypeOf<Reply>(),
                  .Actions = {.Recv = Action<const Ref<ProtocolBase>&>::Around(
                                  recvAction, [recvAction](const Ref<ProtocolBase>& recv) { recvAction(recv.As<Reply>()); }),
                              .TimeOutWithType = std::move(timeoutsActionWithType),
                              .TimeOut = std::move(timeoutsAction)},
                  .TimeoutsSeconds = timeoutsSeconds,
                  .CoversScreen = coversScreen},
                 beforehandSend));
    }

    /// Whether the player waits: for the reply to a request, or for the records of a resumed session.
    static bool IsWaiting();
    /// Offers a message that has come: to the request that waits for it, else to its handler. False when nobody took it.
    static bool ProtocolRecv(const Ref<ProtocolBase>& recv);

private:
    friend class Network;
    using WaitRef = std::shared_ptr<WaitProtocolBack>;

    std::vector<WaitRef> _waitHandles;        // one for a type of reply
    const TypeInfo* _lastSendType = nullptr;  // until anything has come back

    static WaitRef Send(const Ref<ProtocolBase>& sendProtocol, WaitProtocolBack wait, bool beforehandSend);
    WaitRef Arm(WaitProtocolBack wait);
    WaitRef Find(const TypeInfo& reply) const;
    void StartTimeOut(const WaitRef& wait);
    Routine TimeOutRoutine(WaitRef wait);
    void TimeOut(const WaitRef& wait);
    void GiveUpAll();
    static void Uncover(const WaitProtocolBack& wait);
    void SetRecvProtocol(const WaitRef& wait, const Ref<ProtocolBase>& recv);
    WaitProtocolBack::Callbacks End(WaitProtocolBack& wait, WaitProtocolBackStatus status);
};

}  // namespace game
