#include "network/Network.h"

#include "core/Game.h"
#include "core/LogManager.h"
#include "core/alerts/AlertTexts.h"
#include "core/platform/PlatformNative.h"
#include "engine/platform/Platform.h"
#include "engine/template/Steering.h"
#include "network/ProtocolHandler.h"
#include "protocol/Serializer.h"
#include "settings/Captions.h"

namespace game {

using NX::Network::ProtocolClientEvent;
using NX::Network::ProtocolClientEventType;

COMPONENT_FIELDS(Network)
static const Steering networkSteers {Network::StaticInfo()};
static const AutoInjectService<Network> service;

namespace {

constexpr double kResumeSeconds = 10;
constexpr int kBrokenResumes = 2;  // after so many in a row the player is asked
constexpr uint32_t kResumeRefusedText = 4028;
constexpr uint32_t kPressAgain = TextId("Popups.PressAgain");

}  // namespace

Handle<Network> Network::Create(std::shared_ptr<NetworkHost> host) {
    Handle<SceneObject> object = World::Make("");
    object->KeepAcrossScenes();
    Handle<Network> network = object->Add<Network>();
    network->_ownHost = std::move(host);
    return network;
}

NetworkHost& Network::Host() const {
    return _ownHost ? *_ownHost : Service<NetworkHost>();
}

void Network::OnAdded() {
    Object().SetName("NetworkControll");
}

void Network::OnCreated() {
    if (Instance && Instance != this) {
        LogManager::LogWarning("Repeated activation of network component.");
        Instance->Object().Destroy();
    }
    Instance = this;
    _protocolSerializer = MakeSerializer();
    LogManager::LogFormat("Protocol: {0}", _protocolSerializer->ProtocolHash());
    Register<M2C_ClientReconnect>({this, &Network::ClientReconnectHandle});
    World::SetNetworkStep({this, &Network::RunOneEvent});
}

void Network::OnDestroyed() {
    _protocolRouter.UnregisterAll();
    Close();
}

uint32_t Network::ProtocolHash() {
    return Instance ? Instance->_protocolSerializer->ProtocolHash() : 0;
}

bool Network::HasInstance() {
    if (!Instance) LogManager::Log("Network Instance is null.");
    return static_cast<bool>(Instance);
}

void Network::SendProtocol(const Ref<ProtocolBase>& protocol) {
    if (HasInstance()) Instance->Send(protocol);
}

// What comes from the server

void Network::RunOneEvent() {
    ProtocolClientEvent event;
    if (_eventsWait || !_client || !_client->TryGetEvent(event)) return;
    ++_eventsTaken;
    _seemsDead = false;
    switch (event.EventType) {
        case ProtocolClientEventType::Connect: LogManager::Log("Client Connected"); break;
        case ProtocolClientEventType::Receive: Receive(event.Protocol); break;
        case ProtocolClientEventType::Disconnect: HandleEndPointClose(); break;
        default: break;
    }
}

void Network::Receive(const Ref<ProtocolBase>& protocol) {
    if (auto timer = _timeoutCounters.find(&protocol.Type()); timer != _timeoutCounters.end()) timer->second.Stop();
    if (NetworkExtension::ProtocolRecv(protocol) || _protocolRouter.Dispatch(protocol)) return;
    LogManager::LogWarningFormat("Dispatch Protocol '{0}' not handler", protocol.Type().Name);
}

void Network::HandleEndPointClose() {
    LogManager::LogWarning("HandleEndPointClose");
    Close();
    LogManager::Log("Server Disconnect");
    if (_state != State::Resuming) return;
    // The player's records can't come any more, so the resume begins again. The records themselves may break it each time, so at last the
    // player is asked.
    ++_brokenResumes;
    if (_brokenResumes < kBrokenResumes) return BeginReconnect();
    AskToReconnect();
}

// The connection

Routine Network::Connect() {
    _current.reset();
    Close();
    try {
        co_await Host().LoadConnection({this, [this](const ConnectionSetting& server) { _current = server; }});
        if (!_current) {
            LogManager::LogWarning("Connection is null");
            co_return;
        }
        auto hasFailed = std::make_shared<bool>(false);
        auto failed = [hasFailed](const Text& error) {
            *hasFailed = true;
            LogManager::LogWarningFormat("Connect fail: {0}", error);
        };
        co_await PlatformNative::Instance().Connect(_protocolSerializer, _current->Host, _current->Port, _current->UseWss,
                                                    {this, &Network::TakeClient}, {this, failed});
        if (!_client && !*hasFailed) LogManager::LogWarning("IProtocolClient is null");
    } catch (...) {
        LogCurrentError("Network", "Connect");
    }
}

/// Makes the next message go over a new connection, unless something comes first. For when a request has timed out and nothing at all has
/// come since it was sent.
void Network::DoubtLine() {
    if (_state == State::Ready || _state == State::LoggedOut) _seemsDead = true;
}

/// Returns a check for each frame, which tells whether the server is late. During a hold it never is, and then its time begins anew, since
/// what has come meanwhile is still to be handled.
std::function<bool()> Network::IsLateAfter(double seconds) const {
    return [this, seconds, end = Clock::AwakeNow() + seconds]() mutable {
        const double now = Clock::AwakeNow();
        if (_eventsWait) end = now + seconds;
        return Clock::HasPassed(end, now);
    };
}

void Network::TakeClient(std::shared_ptr<NX::Network::IProtocolClient> client) {
    Close();
    _requests.LeaveLine();
    _client = std::move(client);
    if (_client) LogManager::Log(Connected() ? "Server connected" : "Server not connected");
}

void Network::Close() {
    auto client = std::exchange(_client, nullptr);
    _seemsDead = false;
    if (!client) return;
    client->Dispose();
    LogManager::Log("Close EndPoint");
}

/// Also ends the work and the question of the state before.
void Network::Enter(State state, Routine work) {
    _work.Stop();
    if (_question) _question->Destroy();
    _state = state;
    const RoutineHandle begun = Start(std::move(work));
    if (begun.IsRunning()) _work = begun;  // if it has ended, it may have entered the next state
}

Routine Network::ReconnectRoutine() {
    // What came before the connection was lost still reaches its handlers; the Disconnect event is the last.
    while (_client && !_client->Connected()) co_await NextFrame();
    co_await Connect();
    if (!Connected()) co_await Until {[this] { return !_eventsWait; }};  // nobody is asked anything during a hold
    Connected() ? LogManager::Log("Network Reconnect Success.") : LogManager::LogWarning("Network Reconnect Fail.");
    SendWaiting(false);
    if (_state == State::Reconnecting) {
        Connected() ? SendClientReconnect() : AskToReconnect();
    } else if (Connected()) {
        Enter(State::Ready);
    } else {
        Host().Alert(kAlertTimeOut, {});  // first: a request that is given up may put a more helpful alert in its place
        StayDisconnected();
    }
}

/// Whether the queue holds anything for which the player is asked to connect again.
bool Network::IsAskedFor() const {
    return std::ranges::any_of(_waiting, [](const Waiting& waiting) { return !waiting.Options.IsInBackground; });
}

void Network::AskToReconnect() {
    // When each resume breaks off, background requests alone would begin it again and again. Then the player is asked for them, too.
    if (!IsAskedFor() && _brokenResumes < kBrokenResumes) return StayDisconnected();
    Enter(State::Asking);
    _question = Host().AlertYesNo(kAlertTimeOut, {this, &Network::BeginReconnect}, {this, &Network::StayDisconnected});
}

/// Gives up the messages in the queue. The callbacks of windows stay in it, but the player is not asked again for their sake.
void Network::StayDisconnected() {
    Enter(State::Ready);
    const Busy::Hold hold = _givingUp.Take();
    // If nothing in the queue needs the overlay, it belongs to a request that still awaits its reply.
    if (CoversForQueue()) Host().ShowConnecting(false);
    std::deque<Waiting> waiting = std::exchange(_waiting, {});
    for (const Waiting& one : waiting) {
        if (!one.Protocol) _waiting.push_back({.Options = {.IsInBackground = true}, .CallBack = one.CallBack});
    }
    GiveUp(waiting);
}

void Network::BeginReconnect() {
    if (CoversForQueue()) Host().ShowConnecting(true);  // a question or an alert has lifted the overlay
    // Before the player presses OK on an alert that leads here, a message may have begun a reconnect, or the session may have ended.
    if (Connected() || IsLoggedOut() || _state == State::Connecting || _state == State::Reconnecting) return;
    Enter(State::Reconnecting, ReconnectRoutine());
}

// Sending

Network::NetworkStatus Network::Send(const Ref<ProtocolBase>& protocol, bool beforehandSend, SendOptions options) {
    // A login begins a session, so it goes out without resuming one.
    bool needsSession = !beforehandSend && !protocol.As<C2M_ClientLogin>();
    return SendOrQueue({.Protocol = protocol, .NeedsSession = needsSession, .Options = std::move(options)});
}

Network::NetworkStatus Network::SendOrQueue(Waiting message) {
    const bool resumes = message.NeedsSession;
    const bool isDoubtful = resumes && _isScreenInDoubt, isReady = _state == State::Ready;
    // The player can also press while a resume is under way that began in the background, since it covers nothing.
    message.IsPressInDoubt = isDoubtful && message.Options.CoversScreen && (isReady || !CoversForQueue());
    if (_seemsDead || (isDoubtful && isReady)) Close();
    if (resumes && IsLoggedOut()) {
        const Busy::Hold hold = _givingUp.Take();
        message.Options.GivenUp();
        TellSessionEnd();
        return NetworkStatus::Reconnecting;
    }
    if (!(resumes && IsResuming()) && TrySend(message)) return NetworkStatus::None;
    LogManager::Log("ProtocolClient is null.");
    // No resume will follow that sends this message, so it goes out right behind those for which the connection is made.
    if (_state == State::Connecting) message.NeedsSession = false;
    Queue(std::move(message));
    if (_state == State::Asking) Host().ShowConnecting(false);  // the overlay would lie over the question
    if (IsResuming() || _state == State::Connecting || _state == State::Asking) return NetworkStatus::Reconnecting;
    Enter(resumes ? State::Reconnecting : State::Connecting, ReconnectRoutine());
    return NetworkStatus::Reconnect;
}

void Network::Queue(Waiting message) {
    std::erase_if(_waiting, [&](const Waiting& older) {
        return !older.IsAwaited() && !message.IsAwaited() && &older.Protocol.Type() == &message.Protocol.Type();
    });
    _waiting.push_back(std::move(message));
}

bool Network::CoversForQueue() const {
    return std::ranges::any_of(_waiting, [](const Waiting& waiting) { return waiting.Options.CoversScreen; });
}

/// For a request that is over: lifts the connecting overlay, unless the queue still needs it.
void Network::Uncover() {
    if (!CoversForQueue()) Host().ShowConnecting(false);
}

/// False when there is no connection.
bool Network::TrySend(const Waiting& message) {
    if (!Connected()) return false;
    try {
        _client->SendProtocol(message.Protocol);
    } catch (const InvalidOperation&) {
        if (Connected()) throw;
        return false;  // the connection was lost at this very moment
    }
    message.Options.Sent();
    return true;
}

void Network::SendTimed(const Ref<ProtocolBase>& protocol, const TypeInfo& reply, Action<> onTimeout, double timeoutSecs) {
    auto startTiming = [this, &reply, onTimeout, timeoutSecs] {
        RoutineHandle& timer = _timeoutCounters[&reply];
        timer.Stop();
        timer = Start(TimeOutRoutine(onTimeout, timeoutSecs));
    };
    SendOrQueue({.Protocol = protocol, .Options = {.Sent = {this, startTiming}}});
}

Routine Network::TimeOutRoutine(Action<> onTimeout, double timeoutSecs) {
    co_await Until {IsLateAfter(timeoutSecs)};
    onTimeout();
}

// The session

void Network::SendClientReconnect() {
    Host().ResetLoginData();
    Ref<C2M_ClientReconnect> request = Host().MakeResumeRequest();
    request->ProtocolHash = _protocolSerializer->ProtocolHash();
    request->DeviceId = Platform::DeviceId();
    request->FullCheck = _sendClientReconnectFullCheck;
    // If the connection is lost at this very moment, `HandleEndPointClose` begins again.
    TrySend({.Protocol = request});
    Enter(State::Resuming, ResumeRoutine(kResumeSeconds));
}

void Network::ClientReconnectHandle(const Ref<M2C_ClientReconnect>& recv) {
    LogManager::Log("M2C_ClientReconnect Result:" + NameOf(recv->Result));
    if (recv->Result != ClientReconnectResult::Success) return EndSession(kResumeRefusedText);
    _sendClientReconnectFullCheck = false;
    if (recv->ResultData) Host().OnResumed(recv->ResultData);
    if (_state == State::Resuming) Enter(State::Resuming, ResumeRoutine(LoginDataSeconds));
}

/// Waits this long for the player's records. The server sends them only after it has agreed to the resume, which begins a new, longer wait.
Routine Network::ResumeRoutine(double seconds) {
    co_await Until {[this, isLate = IsLateAfter(seconds)] { return Host().IsLoginDataReady() || isLate(); }};
    if (!Host().IsLoginDataReady()) {
        // The connection may be dead without anybody having noticed, so it is closed. OK on the alert makes a new one. If another alert has
        // taken the place of this one, the next message does.
        Enter(State::Ready);
        Close();
        if (!IsAskedFor()) co_return StayDisconnected();
        Host().ShowConnecting(false);
        Host().Alert(kAlertTimeOut, {this, &Network::BeginReconnect});
        co_return;
    }
    _brokenResumes = 0;
    GiveUpPresses();
    SendWaiting(true);
    if (_state != State::Resuming) co_return;  // a callback has begun another resume
    Enter(State::Ready);
    if (!_waiting.empty()) BeginReconnect();  // the connection was lost on the way
}

/// Sends the messages of the queue and runs its callbacks, in their order. Without a session it sends only the messages that need none.
void Network::SendWaiting(bool withSession) {
    auto& queue = _waiting;
    while (Connected()) {
        auto next = std::ranges::find_if(queue, [&](const Waiting& waiting) { return withSession || !waiting.NeedsSession; });
        if (next == queue.end()) return;
        Waiting waiting = std::move(*next);
        queue.erase(next);  // first, so that what fails is not sent again
        bool isSent = true;
        bool isWell = Guard("Network", "SendWaiting", [&] {
            if (waiting.Protocol) {
                isSent = TrySend(waiting);
            } else {
                Uncover();  // if the resume had to begin again, the overlay was shown for this callback
                waiting.CallBack();
            }
        });
        if (!isWell) waiting.Options.GivenUp();
        if (!isSent) queue.push_front(std::move(waiting));
    }
}

/// Drops what was pressed while the screen was in doubt. Now the screen shows how things stand, and the player decides anew.
void Network::GiveUpPresses() {
    if (!std::exchange(_isScreenInDoubt, false)) return;
    const Busy::Hold hold = _givingUp.Take();
    const auto rest = std::ranges::stable_partition(_waiting, std::not_fn(&Waiting::IsPressInDoubt));
    const std::deque<Waiting> presses(rest.begin(), rest.end());
    _waiting.erase(rest.begin(), rest.end());
    GiveUp(presses);
    if (!presses.empty()) Host().Alert(kPressAgain, {});
    Host().LetPlayerLook();
}

void Network::GiveUp(const std::deque<Waiting>& waiting) {
    for (const Waiting& one : waiting) one.Options.GivenUp();
}

void Network::WndSendReconnect(bool fullCheck, Action<> callBack, Action<> givenUp) {
    if (IsLoggedOut()) {
        givenUp();
        return TellSessionEnd();
    }
    const Busy::Hold hold = _givingUp.Take();
    std::deque<Waiting> old = std::exchange(_waiting, {});
    Queue({.Options = {.GivenUp = std::move(givenUp), .CoversScreen = true}, .CallBack = std::move(callBack)});
    _sendClientReconnectFullCheck |= fullCheck;
    Enter(State::Reconnecting, ReconnectRoutine());
    GiveUp(old);
    _requests.GiveUpAll();  // the old connection brings no more replies
}

void Network::DoubtScreen() {
    if (!IsLoggedOut()) _isScreenInDoubt = true;
}

bool Network::EndDoubt() {
    if (!_isScreenInDoubt) return IsResuming();
    Host().ShowConnecting(true);  // so nothing is pressed until the resume has ended the doubt
    if (IsResuming()) {
        Queue({.Options = {.CoversScreen = true}});  // a resume that began in the background covers nothing; this empty entry does
    } else {
        WndSendReconnect(false, {});
    }
    return true;
}

bool Network::AbandonQueue() {
    if (_waiting.empty()) return false;
    Close();  // a connection has no session before its resume is done
    GiveUpAll(State::Ready);
    return true;
}

void Network::ForgetSession() {
    if (_seemsDead) Close();  // or the login would go out on a dead connection
    GiveUpAll(State::Ready);
}

void Network::EndSession(uint32_t textId) {
    _sessionEndText = textId;
    Close();
    GiveUpAll(State::Over);
    TellSessionEnd();
}

void Network::LeaveSession() {
    Close();
    GiveUpAll(State::LoggedOut);
}

void Network::TellSessionEnd() {
    Host().ShowConnecting(false);
    if (IsSessionOver()) Host().Alert(_sessionEndText, [] { World::LoadScene("Scene/Title"); });
}

void Network::GiveUpAll(State next) {
    Enter(next);
    const Busy::Hold hold = _givingUp.Take();
    for (auto& [reply, timer] : std::exchange(_timeoutCounters, {})) timer.Stop();
    _sendClientReconnectFullCheck = false;
    _brokenResumes = 0;
    GiveUp(std::exchange(_waiting, {}));
    _requests.GiveUpAll();
    _isScreenInDoubt = false;
}

}  // namespace game
