#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"
#include "protocol/Message.h"

#include <set>
#include <vector>

namespace game {

class Network;

enum class WaitProtocolBackStatus { Waiting, Complete, TimeOut };

struct RequestOptions {
    // Both run when no reply has come. The first gets the type of the missing reply.
    Action<const TypeInfo&> TimeOutWithType {};
    Action<> TimeOut {};
    static constexpr double DefaultTimeoutsSeconds = 10;
    double TimeoutsSeconds = DefaultTimeoutsSeconds;  // counted from when the request goes out; 0: no limit
    bool IsBeforehand = false;                        // true before the login, when there is no session to resume
    bool CoversScreen = true;                         // false in the background, when nobody waits for the reply
};

/// What a request and its `WaitProtocolBackHandle` share.
struct WaitProtocolBack {
    const TypeInfo& ReplyType;
    Action<const Ref<ProtocolBase>&> Recv {};
    RequestOptions Options {};
    WaitProtocolBackStatus Status = WaitProtocolBackStatus::Waiting;
    Ref<ProtocolBase> ResultBase {};
    RoutineHandle WaitTimeOut {};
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
    /// Always `Waiting` for a request that was refused.
    WaitProtocolBackStatus Status() const { return _wait ? _wait->Status : WaitProtocolBackStatus::Waiting; }
    bool IsCompleted() const { return !_wait || _wait->Status != WaitProtocolBackStatus::Waiting; }
    bool IsDone() const { return IsCompleted(); }
    bool IsTimeOut() const { return _wait && _wait->Status == WaitProtocolBackStatus::TimeOut; }
    /// Null unless the reply has come.
    Ref<TRecvProtocol> Result() const { return _wait ? _wait->ResultBase.template As<TRecvProtocol>() : nullptr; }

private:
    std::shared_ptr<const WaitProtocolBack> _wait;
};

/// Sends requests and brings their replies back: first the reply's message handler runs, then the callback. Windows send through `Ask`,
/// which adds what nearly all of them want.
///
/// While a request is under way, the connecting overlay covers the screen, and a second one of its type right behind it is refused. A
/// request in the background, for which nobody waits, neither covers the screen nor bars others. Of several requests that wait for the same
/// type of reply, the oldest gets the first reply.
class NetworkExtension final : public Owner {
public:
    template <class TRequest>
    using Wait = WaitProtocolBackHandle<typename TRequest::Reply>;
    template <class TRequest>
    using RecvAction = Action<Ref<typename TRequest::Reply>>;

    template <class TRequest>
    static Wait<TRequest> SendProtocol(const Ref<TRequest>& sendProtocol, RecvAction<TRequest> recvAction = {},
                                       RequestOptions options = {}) {
        using Reply = typename TRequest::Reply;
        auto recv = Action<const Ref<ProtocolBase>&>::Around(
            recvAction, [recvAction](const Ref<ProtocolBase>& reply) { recvAction(reply.As<Reply>()); });
        return Wait<TRequest>(Send(sendProtocol, {.ReplyType = TypeOf<Reply>(), .Recv = std::move(recv), .Options = std::move(options)}));
    }

    /// Whether the player waits: for the reply to a request, or for the records of a resumed session.
    static bool IsWaiting();
    /// Hands a message from the server to the request that waits for it, else to its handler. False when there is neither.
    static bool ProtocolRecv(const Ref<ProtocolBase>& recv);

    /// Whether no reply is awaited, not even in the background.
    static bool IsIdle();

private:
    friend class Network;
    using WaitRef = std::shared_ptr<WaitProtocolBack>;

    std::vector<WaitRef> _waitHandles;        // in the order in which their replies will come
    std::multiset<const TypeInfo*> _overdue;  // replies that may still come, to background requests that have timed out
    const TypeInfo* _lastSendType = nullptr;  // another request of this type is refused; null once any request has ended

    static WaitRef Send(const Ref<ProtocolBase>& sendProtocol, WaitProtocolBack wait);
    WaitRef Arm(WaitProtocolBack wait);
    /// The oldest request that waits for such a reply. With `isAwaited`, those in the background don't count.
    WaitRef Find(const TypeInfo& reply, bool isAwaited = false) const;
    void StartTimeOut(const WaitRef& wait);
    Routine TimeOutRoutine(WaitRef wait);
    void TimeOut(const WaitRef& wait);
    void GiveUpAll();
    /// For a new connection: ends the background requests that went out over the old one, since their replies can't come any more.
    void LeaveLine();
    void SetRecvProtocol(const WaitRef& wait, const Ref<ProtocolBase>& recv);
    RequestOptions End(WaitProtocolBack& wait, WaitProtocolBackStatus status);
};

}  // namespace game
