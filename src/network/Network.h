#pragma once

#include "core/Busy.h"
#include "engine/scene/Component.h"
#include "libs/network/ProtocolClient.h"
#include "libs/network/ProtocolRouter.h"
#include "network/NetworkExtension.h"
#include "network/NetworkHost.h"

#include <deque>

namespace game {

/// What the sender of a message wants beside it.
struct SendOptions {
    Action<> Sent {};             // runs when it was handed to the connection
    Action<> GivenUp {};          // runs when it never will be
    bool CoversScreen = false;    // the overlay stays while it waits for a connection
    bool IsInBackground = false;  // the player is not asked to connect again for it
};

/// The client's connection to the game server, from which it takes one event a frame. A lost connection is not missed before the next send:
/// that is queued, a new connection resumes the player's session, and when the managers have their data again the queue goes out. Requests
/// go through `NetworkExtension`; `SendProtocol` is for messages that nobody answers. Of these only the newest of each type waits for a
/// connection.
class Network final : public Component {
    COMPONENT(Network)

public:
    enum class NetworkStatus {
        None,         // on its way
        Reconnect,    // queued, and a reconnect was started for it
        Reconnecting  // queued; it waits for a reconnect that is under way, or for the player
    };

    static inline Handle<Network> Instance;
    /// One with a host of its own, for tests. The client's is a service.
    static Handle<Network> Create(std::shared_ptr<NetworkHost> host);

    /// 0 before there is an `Instance`.
    static uint32_t ProtocolHash();
    bool Connected() const { return _client && _client->Connected(); }
    /// False when the connection is lost and all that came before has been handled.
    bool IsOpen() const { return _client != nullptr; }
    /// The server of the last connection; none before the first one.
    const std::optional<ConnectionSetting>& Current() const { return _current; }
    NetworkHost& Host() const;

    /// A new connection to the first server of the connection list. `Connected` tells whether there is one.
    Routine Connect();
    void ReConnect() { Start(Connect()); }
    /// While somebody has it, whatever the server sends waits.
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
    /// For messages that have no `ProtocolHandler`.
    template <class TProtocol>
    void Register(Action<const Ref<TProtocol>&> handle) {
        _protocolRouter.Register<TProtocol>(std::move(handle));
    }

    /// Resumes the session over a new connection, which makes the server send the player's data again, and then runs the callback.
    /// All other requests are given up. `givenUp` runs when the callback is dropped, or has to wait for a later resume because the
    /// player will not try again. Routines await `Resume` (core/Resume.h).
    void WndSendReconnect(bool fullCheck, Action<> callBack, Action<> givenUp = {});
    /// What the player has pressed got no reply, though the server may have done it. Until the session was resumed, the screen does not
    /// show how things stand, and nothing that is pressed on it goes out.
    void DoubtScreen();
    /// Resumes the session if there is such a doubt. False when there is nothing to wait for.
    bool EndDoubt();
    /// From the first moment of a resume until the player's records have come.
    bool IsResuming() const { return _state == State::Reconnecting || _state == State::Resuming; }
    /// The server knows the player no more. An alert with this text leads to the title. Until the next login nothing that needs a session
    /// goes out, and whoever tries is shown the alert again.
    void EndSession(uint32_t textId);
    static bool IsSessionOver() { return Instance && Instance->_state == State::Over; }
    /// For the title: the connection goes, and with it all that is under way. Until the next login, what needs a session is given up
    /// without a word.
    void LeaveSession();
    /// For a new login: gives up what was meant for the old session.
    void ForgetSession();
    /// Until the player's records have come after a login or a resume.
    static constexpr double LoginDataSeconds = 60;
    /// For a caller that cannot wait for a resume any longer: what is queued is given up, and the next send begins anew. False, and
    /// nothing changes, when nothing is queued.
    bool AbandonQueue();
    /// While requests end of which the player knows already that they came to nothing.
    static bool IsGivingUp() { return Instance && Instance->_givingUp; }

protected:
    void OnAdded() override;
    void OnCreated() override;
    void OnDestroyed() override;

private:
    friend class NetworkExtension;
    /// What the connection is at.
    enum class State : uint8_t {
        Ready,         // the next message goes out, or finds the connection lost
        Connecting,    // for messages that need no session
        Reconnecting,  // to resume the session
        Resuming,      // the server was asked to go on with it, and sends the player's records
        Asking,        // the player, whether to try again
        Over,          // the server knows the player no more, as an alert says that leads to the title
        LoggedOut,     // at the title
    };
    /// A message, or the callback of a window, that waits for a connection.
    struct Waiting {
        Ref<ProtocolBase> Protocol {};
        bool NeedsSession = true;
        SendOptions Options {};
        Action<> CallBack {};
        bool IsPressInDoubt = false;  // made on a screen that did not show how things stand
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
    RoutineHandle _work;            // what the state has to do
    Handle<SceneObject> _question;  // of `Asking`
    uint32_t _sessionEndText = 0;   // of `Over`

    std::deque<Waiting> WaitSendProtocolActions;
    std::unordered_map<const TypeInfo*, RoutineHandle> TimeoutCounters;  // by the type of the reply
    bool _sendClientReconnectFullCheck = false;                          // asked for, until a resume succeeds
    int _brokenResumes = 0;                                              // in a row

    static bool HasInstance();
    void RunOneEvent();
    void Receive(const Ref<ProtocolBase>& protocol);
    void HandleEndPointClose();
    void TakeClient(std::shared_ptr<NX::Network::IProtocolClient> client);
    void DoubtLine();
    void Enter(State state, Routine work = {});
    bool IsLoggedOut() const { return _state == State::Over || _state == State::LoggedOut; }

    bool TrySend(const Waiting& message);
    NetworkStatus SendOrQueue(Waiting message);
    void Queue(Waiting message);
    bool CoversForQueue() const;
    void Uncover();
    void SendTimed(const Ref<ProtocolBase>& protocol, const TypeInfo& reply, Action<> onTimeout, double timeoutSecs);
    static Routine TimeOutRoutine(Action<> onTimeout, double timeoutSecs);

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
