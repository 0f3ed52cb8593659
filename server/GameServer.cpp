/*
 * Runs the game's server side for one player: it takes packages from sockets, applies the rule for
 * each request and sends back the reply with the records that changed. Receive passes a request to
 * a script, if one is set, or to Run, which has Commit apply the rule to a copy of the player and
 * store it. _known is the connection that may make requests, and _loggedIn the one that gets
 * changes unasked. Public methods take _lock and call each other while holding it, so it must be a
 * lock that its owner can take again.
 */
#include "server/GameServer.h"

#include "libs/network/ProtocolSerializer.h"
#include "libs/utilities/Logger.h"
#include "libs/utilities/Probability.h"
#include "protocol/Beforehand.h"
#include "protocol/Serializer.h"
#include "server/people/Habits.h"

namespace server {

namespace {

const NX::Network::ProtocolSerializer& Serializer() {
    static const auto serializer = MakeSerializer();
    return *serializer;
}

/// True for a login and the like, whose rules check who asks. Only these requests have the protocol's hash.
bool BeginsSession(const TypeInfo& request) {
    // Recognised by the field alone, so a new request type with a ProtocolHash counts as a login
    // without being listed here.
    return request.FindField("ProtocolHash");
}

/// The campaign has no sessions: after a lost connection its client just goes on over a new one.
bool NeedsLogin(const TypeInfo& request) {
    // Types are compared by address, which relies on one TypeInfo object for each type.
    return !BeginsSession(request) && &request != &TypeOf<C2M_BeforehandCmd>();
}

}  // namespace

void Session::Send(const Ref<ProtocolBase>& message) const {
    _socket->Send(Serializer().SerializePrefixLength(message));
}

// Now() reads _time while _player is being made, so _time has to be initialised earlier.
GameServer::GameServer(GameServerOptions options)
    : _options(std::move(options)),
      _saveFile(_options.SaveFile),
      _time(_options.Time),
      _random(_options.Seed),
      _player(MakeSample(_options.Player.value_or(_options.Unsaved), Now()), SampleTables(), Now()) {
    // A player asked for in the options takes the place of the saved one, whose file is kept under
    // another name. Otherwise the saved player is loaded over the sample.
    if (_options.Player && !_options.SaveFile.IsEmpty()) {
        const Text replaced = _saveFile.Replace(_player.Save(), "replaced");
        if (!replaced.IsEmpty()) Logger::Instance().Notice("The saved player is kept in {0}.", replaced);
    } else {
        Load(_saveFile.Load());
    }
    // Listening starts only when the player is ready.
    _port = _loop.Listen(_options.Socket, [this](std::weak_ptr<Socket> socket) { return Accept(std::move(socket)); });
    // With a fixed time nothing happens by itself; SetTime then does the telling.
    if (!_options.Time) _loop.Repeat(std::chrono::seconds(1), [this] { TellWhatHappened(); });
}

void GameServer::Load(const SaveFile::Saved& saved) {
    if (saved.Records.IsNull()) return;
    // Kept from before loading, so that the older save is read into a player that the failed
    // attempt has not touched.
    Records before = _player;
    _damagedFile = saved.Damaged;
    if (_player.Load(saved.Records)) return;
    const Bytes older = _saveFile.LoadBefore();
    if (!older.IsNull() && before.Load(older)) static_cast<Records&>(_player) = before;
    // The file that could not be loaded is set aside, and the player now in use is saved in its
    // place.
    _damagedFile = _saveFile.Replace(_player.Save());
}

GameServer::Socket::Events GameServer::Accept(std::weak_ptr<Socket> socket) {
    std::lock_guard guard(_lock);
    _sockets.push_back(socket);
    // The handler holds the socket weakly, so it does not keep the connection alive.
    return {.Received = [this, socket](std::span<const uint8_t> package) { Receive(socket.lock(), package); },
            .Closed = [](const Text& reason) { Logger::Instance().Notice("The local server lost its client: {0}", reason); }};
}

game::ConnectionSetting GameServer::Connection() const {
    return {.Id = 1, .Name = "Local", .Host = "127.0.0.1", .Port = static_cast<uint16_t>(_port), .UseWss = _options.Socket.Tls};
}

uint32_t GameServer::ProtocolHash() {
    return Serializer().ProtocolHash();
}

DateTime GameServer::Now() {
    std::lock_guard guard(_lock);
    return _time ? *_time : DateTime::UtcNow();
}

void GameServer::SetTime(DateTime time) {
    std::lock_guard guard(_lock);
    // Keeps the ticks and only marks them as UTC: 10:00 local time becomes 10:00 UTC.
    _time = DateTime(time.Ticks, DateTimeKind::Utc);
    TellWhatHappened();
}

void GameServer::TellWhatHappened() {
    std::lock_guard guard(_lock);
    const DateTime now = Now();
    // A clock that was set back tells nothing until it has passed _toldUntil again.
    if (IsSilent || _loggedIn.expired() || now <= _toldUntil) return;
    try {
        // Moved on before the rules run, so a failing one is not repeated every second for the
        // same span.
        const DateTime since = std::exchange(_toldUntil, now);
        Change([since](server::Player& player) { OnTimePasses::Run(player, since); });
    } catch (const std::exception& error) {
        Logger::Instance().Warning("The local server fails to tell what happened: {0}", Text(error.what()));
    }
}

Player& GameServer::Player() {
    std::lock_guard guard(_lock);
    _player.Now = Now();
    return _player;
}

uint32_t GameServer::Change(const std::function<void(server::Player&)>& change) {
    std::lock_guard guard(_lock);
    const Array<Ref<ProtocolBase>> messages = Commit(change, nullptr);
    const auto socket = _loggedIn.lock();
    // The change is made and saved even when nobody is logged in; 0 means only that nothing was
    // sent.
    if (!socket) return 0;
    for (const Ref<ProtocolBase>& message : messages) Session(socket).Send(message);
    return messages.Count();
}

void GameServer::Become(Sample sample) {
    std::lock_guard guard(_lock);
    Store(MakeSample(sample, Now()));
    // The client still holds the former player's records, so it gets no changes until it has
    // loaded everything again.
    _loggedIn.reset();
}

void GameServer::SetScript(const TypeInfo& request, Script script) {
    std::lock_guard guard(_lock);
    _scripts[&request] = std::move(script);
}

void GameServer::Send(const Ref<ProtocolBase>& message) {
    std::lock_guard guard(_lock);
    for (const auto& socket : _sockets) {
        if (auto open = socket.lock()) Session(open).Send(message);
    }
}

void GameServer::CutConnections() {
    std::lock_guard guard(_lock);
    _loggedIn.reset();
    for (const auto& socket : std::exchange(_sockets, {})) {
        if (auto open = socket.lock()) open->Close();
    }
}

Array<Text> GameServer::TakeRequests() {
    std::lock_guard guard(_lock);
    return std::exchange(_requests, {});
}

void GameServer::Receive(const std::shared_ptr<Socket>& socket, std::span<const uint8_t> package) {
    Ref<ProtocolBase> request = Serializer().DeserializePrefixLength(package);
    if (!request) throw FormatError("The package holds no message.");
    std::unique_lock guard(_lock);
    _requests.Add(request.Type().Name);
    // Noted before the checks below, so requests that stay unanswered or get refused are on record
    // too.
    _lastRequests[&request.Type()] = request;
    if (IsSilent) return;
    // A copy, because SetScript may replace the script once the lock is released.
    const Script script = _scripts[&request.Type()];
    if (!script) {
        // Only the latest connection that began a session passes; another one has to log in first.
        if (NeedsLogin(request.Type()) && _known.lock() != socket) throw InvalidOperation(Text(request.Type().Name) + " needs a login.");
        Run(request, socket);
        return;
    }
    guard.unlock();  // a script may wait for its test
    const Session session(socket);
    if (Ref<ProtocolBase> reply = script(session, request)) session.Send(reply);
}

Ref<ProtocolBase> GameServer::Run(const Ref<ProtocolBase>& request, const std::shared_ptr<Socket>& socket) {
    std::lock_guard guard(_lock);
    const TypeInfo& type = request.Type();
    Ref<ProtocolBase> reply = MakeSuccess(type);
    Array<Ref<ProtocolBase>> messages;
    auto runRule = [&](server::Player& player) {
        const Rule* rule = Rules::Find(type);
        if (!rule) throw NotSupported("It has no rule for that.");
        rule->Run(player, request, reply);
        // The rule has decided to send the whole player, so this connection gets later changes as
        // well, and time counts as told up to now.
        if (player.SendsAll && socket) {
            _loggedIn = socket;
            _toldUntil = player.Now;
        }
    };
    try {
        try {
            messages = Commit(runRule, reply);
            if (socket && BeginsSession(type)) TakeOver(socket);
        } catch (const Refusal& why) {
            // A refusal is an ordinary answer, so it is not logged. Other exceptions reach the
            // outer handler, which logs them and answers with a failure.
            messages = {reply = MakeRefusal(type, why)};
        }
    } catch (const std::exception& error) {
        Logger::Instance().Warning("The local server fails on {0}: {1}", type.Name, Text(error.what()));
        messages = {reply = MakeFailure(type)};
    }
    for (const Ref<ProtocolBase>& message : messages) {
        // There is no socket when the request did not come over a connection; the caller then has
        // just the returned reply.
        if (socket && message) Session(socket).Send(message);
    }
    return reply;
}

/// Makes this connection the player's, and closes the one before. Its client learns why when it tries to resume.
void GameServer::TakeOver(const std::shared_ptr<Socket>& socket) {
    const auto before = _known.lock();
    // Logging in again over the same connection must not close it.
    if (before && before != socket) before->Close();
    _known = socket;
}

/// Changes and saves the player. Returns the messages for the client, in their order. If anything throws, the player stays as it was.
Array<Ref<ProtocolBase>> GameServer::Commit(const std::function<void(server::Player&)>& change, const Ref<ProtocolBase>& reply) {
    Probability::DrawFrom drawFrom(_random);
    // The change works on this copy, so a rule that throws halfway, say after a payment, leaves no
    // trace in _player.
    server::Player player(_player, _player.Tables, Now());
    player.HasPublisher = _options.HasPublisher;
    change(player);

    // What the reply cannot carry goes before it, so that the managers are up to date when the window gets the reply.
    Array<Ref<ProtocolBase>> messages = CompleteReply(reply, player);
    // The whole player is sent after the reply instead, which makes single changes before it
    // superfluous.
    if (player.SendsAll) messages.Clear();
    if (reply) messages.Add(reply);
    if (player.SendsAll) {
        for (const Ref<ProtocolBase>& message : player.Messages()) {
            // A record that is itself the reply is not sent twice.
            if (!reply || &message.Type() != &reply.Type()) messages.Add(message);
        }
    }
    messages.AddRange(player.Notices);
    // Stored before the messages are returned, so the client is not told of a change that could
    // not be saved.
    if (player.HasChanged()) Store(player);
    return messages;
}

void GameServer::Store(const Records& records) {
    try {
        // The file comes first: if writing fails, the error is passed on and the player in memory
        // stays as it was.
        if (!_options.SaveFile.IsEmpty()) _saveFile.Store(records.Save());
    } catch (const IoError& error) {
        if (_options.CannotSave) _options.CannotSave(error.Message());
        throw;
    }
    // Copies just the Records part; the other members of _player, such as its tables, stay.
    static_cast<Records&>(_player) = records;
}

}  // namespace server
