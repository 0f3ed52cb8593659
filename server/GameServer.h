#pragma once

#include "libs/network/ProtocolSerializer.h"
#include "libs/network/Sockets.h"
#include "server/Player.h"
#include "settings/ConnectionSetting.h"

#include <atomic>
#include <mutex>

namespace server {

class GameServer;

/// One connection to a client. A copy may be kept, to say something later.
class Session {
public:
    Session(GameServer& server, std::shared_ptr<Network::PackageSocket> socket) : _server(&server), _socket(std::move(socket)) {}

    GameServer& Server() const { return *_server; }
    void Send(const Ref<ProtocolBase>& message) const;
    /// Any bytes, as a bad server would.
    void SendBytes(Bytes package) const { _socket->Send(std::move(package)); }
    void Close() const { _socket->Close(); }

private:
    GameServer* _server;
    std::shared_ptr<Network::PackageSocket> _socket;
};

/// Gives the reply; null when the rule has said itself what there is to say.
using Answer = std::function<Ref<ProtocolBase>(const Session& session, const Ref<ProtocolBase>& request)>;

struct Rule {
    const TypeInfo& Request;
    Answer Run;

    template <class TRequest, class F>
    static Rule For(F run) {
        return {TypeOf<TRequest>(), [run](const Session& session, const Ref<ProtocolBase>& request) -> Ref<ProtocolBase> {
                    return run(session, request.As<TRequest>());
                }};
    }
};

struct GameServerOptions {
    Network::SocketOptions Socket {};
    Text SaveFile {};  // of the player's records; without one they end with the server
};

/// Stands in for the real game server: it speaks the real protocol over a real socket, on the loopback address, with one player. Its
/// rules stand in Rules.cpp. A request without one is answered by a reply that reports success and changes nothing.
class GameServer {
public:
    explicit GameServer(GameServerOptions options = {});

    /// As an entry of the connection list.
    game::ConnectionSetting Connection() const;
    uint32_t ProtocolHash() const { return _serializer->ProtocolHash(); }
    /// Belongs to the rules while a client is connected.
    server::Player& Player() { return _player; }

    // For tests. An answer may come late, from a copied session, or never; it may be any bytes, or the end of the connection.

    template <class TRequest, class F>
    void On(F run) {
        SetRule(Rule::For<TRequest>(std::move(run)));
    }
    /// While it is set, nothing is answered.
    std::atomic<bool> IsSilent = false;
    void CutConnections();
    /// The names of the messages that came since the last call.
    Array<Text> TakeRequests();

private:
    friend class Session;

    const GameServerOptions _options;
    const std::shared_ptr<const Network::ProtocolSerializer> _serializer;
    server::Player _player;
    int _port = 0;

    std::mutex _lock;  // guards what follows
    std::unordered_map<const TypeInfo*, Answer> _rules;
    std::vector<std::weak_ptr<Network::PackageSocket>> _sockets;
    Array<Text> _requests;

    Network::SocketLoop _loop;  // its thread uses everything above

    void SetRule(Rule rule);
    void Receive(const Session& session, std::span<const uint8_t> package);
    void Load();
    void Save() const;
};

/// The rules of all features.
std::span<const Rule> Rules();
/// A reply to this type of request that reports success and holds nothing else; null when none is due.
Ref<ProtocolBase> MakeSuccess(const TypeInfo& request);

}  // namespace server
