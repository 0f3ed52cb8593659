#pragma once

#include "core/Busy.h"
#include "engine/scene/Component.h"
#include "libs/network/ProtocolClient.h"
#include "libs/network/ProtocolRouter.h"
#include "network/NetworkExtension.h"
#include "network/NetworkHost.h"

#include <deque>

namespace game {

struct SendOptions {
    Action<> Sent {};             // runs when the connection has taken the message
    Action<> GivenUp {};          // runs when the message will never go out
    bool CoversScreen = false;    // the connecting overlay stays while the message waits for a connection
    bool IsInBackground = false;  // the player is not asked to connect again for this message
};

/// The client's connection to the game server. It handles one event a frame. After the connection is lost, nothing happens until the next
/// send: that message is queued until a new connection has resumed the session and the managers have their data again. Only a resume that
/// loses its connection begins again by itself. docs/connection.md shows all states and what becomes of a request in each.
///
/// Requests go through `NetworkExtension`; `SendProtocol` is for messages without a reply. While there is no connection, only the newest of
/// these is kept for each type.
class Network final : public Component {
    COMPONENT(Network)

public:
    enum class NetworkStatus {
        None,         // on its way
        Reconnect,    // queued, and a reconnect was started for it
        Reconnecting  // queued; it waits for a reconnect that is under way, or for the player
    };

    static inline Handle<Network> Instance;
    /// For tests: makes a `Network` with a host of its own.
    static Handle<Network> Create(std::shared_ptr<NetworkHost> host);

    /// 0 before there is an `Instance`.
    static uint32_t ProtocolHash();
    bool Connected() const { return _client && _client->Connected(); }
    /// False when the connection is lost and all that came before has been handled.
    bool IsOpen() const { return _client != nullptr; }
    /// The server of the last connection; none before the first one.
    const std::optional<ConnectionSetting>& Current() const { return _current; }
    NetworkHost& Host() const;

    /// Connects anew, to the first server of the connection list. `Connected` then tells whether it went well.
    Routine Connect();
    void ReConnect() { Start(Connect()); }
    /// While somebody keeps the hold, nothing that the server sends is handled, no request times out, and the player is asked
    /// nothing.
    Busy::Hold HoldEvents() { return _eventsWait.Take(); }
    void Close();

    /// With `beforehandSend` the message needs no session.
    NetworkStatus Send(const Ref<ProtocolBase>& protocol, bool beforehandSend = false, SendOptions options = {});
    /// Calls `onTimeout` unless a `TProtocol` comes within this time after the message has gone out.
    template <class TProtocol>
    void Send(const Ref<ProtocolBase>& protocol, Action<> onTimeout, double timeoutSecs) {
        SendTimed(protocol, TypeOf<TProtocol>(), std::move(onTimeout), timeoutSecs);
    }
    static void SendProtocol(const Ref<ProtocolBase>& protocol);
    template <class TProtocol>
    static void SendProtocol(const Ref<ProtocolBase>& protocol, Action<> onTimeout, double timeoutSecs) {
        if (HasInstance()) Instance->Send<TProtocol>(protocol, std::move(onTimeout), timeoutSecs);
    }
    /// Handles messages of a type that has no `ProtocolHandler`.
    template <class TProtocol>
    void Register(Action<const Ref<TProtocol>&> handle) {
        _protocolRouter.Register<TProtocol>(std::move(handle));
    }

    /// Resumes the session over a new connection, gives up all requests, and runs the callback when the server has sent the player's data
    /// again. `givenUp` runs when the callback is dropped. It also runs when the player won't connect again, but then a later resume
    /// still runs the callback. Routines await `Resume` (core/Resume.h) instead.
    void WndSendReconnect(bool fullCheck, Action<> callBack, Action<> givenUp = {});
    /// Puts the screen in doubt: a press got no reply, but the server may have done what it asked. Until the session was resumed, nothing
    /// that the player presses there goes out.
    void DoubtScreen();
    /// Resumes the session if the screen is in doubt. Returns whether a resume is now under way.
    bool EndDoubt();
    bool IsResuming() const { return _state == State::Reconnecting || _state == State::Resuming; }
    /// For when the server no longer knows the player. An alert with this text leads to the title. Until the next login, messages that need
    /// a session only bring the alert again.
    void EndSession(uint32_t textId);
    static bool IsSessionOver() { return Instance && Instance->_state == State::Over; }
    /// For the title: closes the connection and gives up all that is under way. Until the next login, messages that need a session are
    /// given up without an alert.
    void LeaveSession();
    /// For a new login: gives up what was meant for the old session.
    void ForgetSession();
    /// How long the player's records may take to come after a login or a resume.
    static constexpr double LoginDataSeconds = 60;
    /// For a caller that cannot wait for a resume any longer: gives up the queue and all requests, and the next send begins anew. When
    /// the queue is empty, it changes nothing and returns false.
    bool AbandonQueue();
    /// True while requests are given up. They end like timed-out ones, but the player knows the reason and needs no alert for each.
    static bool IsGivingUp() { return Instance && Instance->_givingUp; }

protected:
    void OnAdded() override;
    void OnCreated() override;
    void OnDestroyed() override;

private:
    friend class NetworkExtension;
    /// docs/connection.md shows what leads from one to the next.
    enum class State : uint8_t {
        Ready,         // the next message goes out, or finds the connection lost
        Connecting,    // a new connection is made for messages that need no session
        Reconnecting,  // a new connection is made to resume the session
        Resuming,      // the server was asked to resume the session, and sends the player's records
        Asking,        // the player is asked whether to try again
        Over,          // the server no longer knows the player; an alert says so and leads to the title
        LoggedOut,     // the player is at the title
    };
    /// A message, or the callback of a window, that waits for a connection.
    struct Waiting {
        Ref<ProtocolBase> Protocol {};
        bool NeedsSession = true;
        SendOptions Options {};
        Action<> CallBack {};
        bool IsPressInDoubt = false;  // the player pressed it while the screen was in doubt
        bool IsAwaited() const { return !Protocol || Options.Sent || Options.GivenUp; }
    };

    std::shared_ptr<NetworkHost> _ownHost;
    std::shared_ptr<const NX::Network::ProtocolSerializer> _protocolSerializer;
    NX::Network::ProtocolRouter _protocolRouter;
    NetworkExtension _requests;
    std::shared_ptr<NX::Network::IProtocolClient> _client;
    std::optional<ConnectionSetting> _current;
    Busy _givingUp, _eventsWait;
    uint64_t _eventsTaken = 0;
    bool _seemsDead = false;  // nothing comes on this connection, so the next message goes out over a new one
    bool _isScreenInDoubt = false;

    State _state = State::Ready;    // only `Enter` changes it
    RoutineHandle _work;            // the routine of this state; stops with it
    Handle<SceneObject> _question;  // the open question in `Asking`
    uint32_t _sessionEndText = 0;   // what the alert of `Over` says

    std::deque<Waiting> _waiting;
    std::unordered_map<const TypeInfo*, RoutineHandle> _timeoutCounters;  // by the type of the reply
    bool _sendClientReconnectFullCheck = false;                           // stays true until a resume succeeds
    int _brokenResumes = 0;                                               // how many resumes in a row lost their connection

    static bool HasInstance();
    void RunOneEvent();
    void Receive(const Ref<ProtocolBase>& protocol);
    void HandleEndPointClose();
    void TakeClient(std::shared_ptr<NX::Network::IProtocolClient> client);
    void DoubtLine();
    std::function<bool()> IsLateAfter(double seconds) const;
    void Enter(State state, Routine work = {});
    bool IsLoggedOut() const { return _state == State::Over || _state == State::LoggedOut; }

    bool TrySend(const Waiting& message);
    NetworkStatus SendOrQueue(Waiting message);
    void Queue(Waiting message);
    bool CoversForQueue() const;
    void Uncover();
    void SendTimed(const Ref<ProtocolBase>& protocol, const TypeInfo& reply, Action<> onTimeout, double timeoutSecs);
    Routine TimeOutRoutine(Action<> onTimeout, double timeoutSecs);

    void BeginReconnect();
    Routine ReconnectRoutine();
    void SendClientReconnect();
    void ClientReconnectHandle(const Ref<M2C_ClientReconnect>& recv);
    Routine ResumeRoutine(double seconds);
    void SendWaiting(bool withSession);
    void GiveUpPresses();
    bool IsAskedFor() const;
    static void GiveUp(const std::deque<Waiting>& waiting);
    void GiveUpAll(State next);
    void TellSessionEnd();
    void AskToReconnect();
    void StayDisconnected();
};

}  // namespace game
