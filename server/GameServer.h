#pragma once

#include "libs/network/Sockets.h"
#include "libs/utilities/Random.h"
#include "server/Replies.h"
#include "server/Samples.h"
#include "server/SaveFile.h"
#include "settings/ConnectionSetting.h"

#include <atomic>
#include <mutex>

namespace server {

/// One connection to a client. Keep a copy to send something later.
class Session {
public:
    explicit Session(std::shared_ptr<NX::Network::PackageSocket> socket) : _socket(std::move(socket)) {}

    void Send(const Ref<ProtocolBase>& message) const;
    /// Sends any bytes, like a broken server.
    void SendBytes(Bytes package) const { _socket->Send(std::move(package)); }
    void Close() const { _socket->Close(); }

private:
    std::shared_ptr<NX::Network::PackageSocket> _socket;
};

struct GameServerOptions {
    NX::Network::SocketOptions Socket {};
    Text SaveFile {};                 // its path; when empty, nothing is saved. See `server::SaveFile`
    std::optional<Sample> Player {};  // replaces the saved player, who is put aside; without one: the saved player, or else `Unsaved`
    Sample Unsaved = Sample::New;
    std::optional<DateTime> Time = kSampleTime;  // where the clock stands; without one, the real clock runs
    int Seed = 1;
    /// Runs on any thread when the player can't be saved. The reply has no place for the reason.
    std::function<void(const Text& reason)> CannotSave {};
    bool HasPublisher = false;  // if true, each login needs a token of the publisher
};

/// Stands in for the real game server: it speaks the real protocol over a real socket, on the loopback address, with one player. Its rules
/// stand in rules/; docs/server.md tells how to add one. A request is saved before it is answered. One that is refused or fails changes
/// nothing; one without a rule fails. Before its login a connection can only log in, or play the campaign before the launch.
class GameServer {
public:
    /// Throws what `SaveFile::Load` does.
    explicit GameServer(GameServerOptions options = {});

    /// The new name of the last save if that was damaged, so that the player may lack something; else empty.
    const Text& DamagedFile() const { return _damagedFile; }

    /// As an entry of the connection list.
    game::ConnectionSetting Connection() const;
    static uint32_t ProtocolHash();
    /// Serves the client at this socket, which need not have come by the port.
    NX::Network::PackageSocket::Events Accept(std::weak_ptr<NX::Network::PackageSocket> socket);

    DateTime Now();
    /// Stops the clock at that time, and tells the client what others have done meanwhile. It learns the time at its next login, or when it
    /// asks.
    void SetTime(DateTime time);
    void Advance(TimeSpan span) { SetTime(Now() + span); }

    /// To be looked at or changed between two requests, and not to be kept over one. No client is told of a change.
    server::Player& Player();
    /// Changes the player at any time, and tells a client that is logged in. Returns how many messages that took.
    uint32_t Change(const std::function<void(server::Player& player)>& change);
    /// Replaces the player by a sample player, whom a client sees after its next login.
    void Become(Sample sample);

    /// Runs the rule of a request without a socket; null when there is no reply.
    template <class TRequest>
    Ref<typename TRequest::Reply> Ask(const Ref<TRequest>& request) {
        return Ref<typename TRequest::Reply>::From(Run(request, nullptr));
    }

    // For tests: scripts that answer in place of the rules. A script may answer later, from a copy of its session, or never. It may send
    // any bytes or close the connection.

    /// `run(session, request)` gives the reply, or null.
    template <class TRequest, class F>
    void On(F run) {
        SetScript(TypeOf<TRequest>(), [run](const Session& session, const Ref<ProtocolBase>& request) -> Ref<ProtocolBase> {
            return run(session, request.As<TRequest>());
        });
    }
    template <class TRequest>
    void Reply(typename TRequest::Reply reply) {
        On<TRequest>([reply = New(std::move(reply))](auto&&...) { return reply; });
    }
    template <class TRequest>
    void Ignore() {
        On<TRequest>([](auto&&...) { return nullptr; });
    }
    /// Lets the rule answer again.
    template <class TRequest>
    void Restore() {
        SetScript(TypeOf<TRequest>(), nullptr);
    }
    /// While it is set, nothing is answered.
    std::atomic<bool> IsSilent = false;
    /// Sends the message to every client, unasked.
    void Send(const Ref<ProtocolBase>& message);
    void CutConnections();
    /// The names of the messages that came since the last call.
    Array<Text> TakeRequests();
    /// The last message of this type that came; null when none has.
    template <class TRequest>
    Ref<TRequest> Last() {
        std::lock_guard guard(_lock);
        return Ref<TRequest>::From(_lastRequests[&TypeOf<TRequest>()]);
    }

private:
    using Socket = NX::Network::PackageSocket;
    using Script = std::function<Ref<ProtocolBase>(const Session& session, const Ref<ProtocolBase>& request)>;

    const GameServerOptions _options;
    const server::SaveFile _saveFile;
    Text _damagedFile;
    int _port = 0;

    std::recursive_mutex _lock;  // guards what follows
    std::optional<DateTime> _time;
    MersenneTwister _random;
    server::Player _player;
    std::unordered_map<const TypeInfo*, Script> _scripts;
    std::vector<std::weak_ptr<Socket>> _sockets;
    std::weak_ptr<Socket> _known;     // the one connection whose client has proved to be the player's
    std::weak_ptr<Socket> _loggedIn;  // that connection, once all of the player's data was sent to it
    DateTime _toldUntil;              // the client that is logged in knows what others did up to then
    Array<Text> _requests;
    std::unordered_map<const TypeInfo*, Ref<ProtocolBase>> _lastRequests;

    NX::Network::SocketLoop _loop;  // its thread uses everything above

    /// If some of the saved records can't be read, takes the save before, unless that is no better.
    void Load(const SaveFile::Saved& saved);
    void SetScript(const TypeInfo& request, Script script);
    void Receive(const std::shared_ptr<Socket>& socket, std::span<const uint8_t> package);
    Ref<ProtocolBase> Run(const Ref<ProtocolBase>& request, const std::shared_ptr<Socket>& socket);
    void TakeOver(const std::shared_ptr<Socket>& socket);
    void TellWhatHappened();
    Array<Ref<ProtocolBase>> Commit(const std::function<void(server::Player&)>& change, const Ref<ProtocolBase>& reply);
    void Store(const Records& records);
};

}  // namespace server
