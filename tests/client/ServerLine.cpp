#include "tests/client/ServerLine.h"

#include "core/GData.h"
#include "core/Game.h"
#include "core/platform/PlatformNative.h"
#include "libs/utilities/Format.h"
#include "network/Network.h"
#include "protocol/Login.h"
#include "protocol/Serializer.h"
#include "server/GameServer.h"
#include "state/LoginData.h"
#include "state/managers/Character.h"
#include "tests/driver/Driver.h"
#include "ui/platform/QTMFacade.h"

namespace game {

using NX::Network::PackageSocket;
using NX::Network::ProtocolClientEvent;
using enum NX::Network::ProtocolClientEventType;

/// The client's end of the line; `ServerEnd` is the other one.
class ServerLine::Connection final : public NX::Network::IProtocolClient {
public:
    explicit Connection(ServerLine& line) : _line(line), _toServer(line._server.Accept(_serverEnd)) {}

    bool HasEvents() const { return !Events().empty() && Clock::RealNow() >= _line._heldUntil; }
    std::deque<ProtocolClientEvent>& Events() const { return _serverEnd->Events; }
    /// False while the client takes nothing, as when it reloads its tables.
    bool IsAsked() const { return Clock::FrameCount() <= _askedAt + 1; }

    NX::Network::ProtocolClientType ClientType() const override { return NX::Network::ProtocolClientType::WebSocket; }
    bool Connected() const override { return _serverEnd->IsOpen; }
    bool TryGetEvent(ProtocolClientEvent& event) override {
        _askedAt = Clock::FrameCount();
        if (!HasEvents()) return false;
        event = std::move(_serverEnd->Events.front());
        _serverEnd->Events.pop_front();
        return true;
    }
    void SendProtocol(const Ref<ProtocolBase>& message) override {
        auto deliver = [&] { Send(_serverEnd->Serializer->SerializePrefixLength(message)); };
        if (_line.Carrier && Connected()) return _line.Carrier(message, deliver);
        deliver();
    }
    void Send(Bytes package) override {
        if (!Connected()) throw InvalidOperation("The line is closed.");
        _line.FollowClock();
        if (!Guard("GameServer", "Receive", [&] { _toServer.Received(package); })) Dispose();
    }
    std::future<void> ConnectAsync(const Text&, int) override { throw InvalidOperation("The line connects only once."); }
    void Dispose() override { _serverEnd->Close(); }

private:
    struct ServerEnd final : PackageSocket {
        std::shared_ptr<const NX::Network::ProtocolSerializer> Serializer = MakeSerializer();
        std::deque<ProtocolClientEvent> Events {{Connect}};
        bool IsOpen = true;

        void Send(Bytes package) override {
            if (IsOpen) Events.push_back({Receive, Serializer->DeserializePrefixLength(package)});
        }
        void Close() override {
            if (std::exchange(IsOpen, false)) Events.push_back({Disconnect});
        }
    };

    ServerLine& _line;
    std::shared_ptr<ServerEnd> _serverEnd = std::make_shared<ServerEnd>();
    PackageSocket::Events _toServer;
    uint64_t _askedAt = Clock::FrameCount();
};

ServerLine::ServerLine(server::GameServer& server) : _server(server), _followedTo(Clock::RealNow()) {
    PlatformNative::ConnectInstead = [this]() -> std::shared_ptr<Connection> {
        if (Clock::RealNow() < _downUntil) return nullptr;
        auto connection = std::make_shared<Connection>(*this);
        _connection = connection;
        return connection;
    };
}

ServerLine::~ServerLine() {
    PlatformNative::ConnectInstead = {};
    if (auto connection = _connection.lock()) connection->Dispose();
}

bool ServerLine::IsBusy() const {
    auto connection = _connection.lock();
    return connection && connection->HasEvents() && connection->IsAsked();
}

void ServerLine::HoldBack(double seconds) {
    _heldUntil = Clock::RealNow() + seconds;
}

void ServerLine::StayDown(double seconds) {
    _downUntil = Clock::RealNow() + seconds;
}

Array<Ref<ProtocolBase>> ServerLine::OnItsWay() const {
    Array<Ref<ProtocolBase>> messages;
    if (auto connection = _connection.lock()) {
        for (const auto& event : connection->Events()) {
            if (event.EventType == Receive) messages.Add(event.Protocol);
        }
    }
    return messages;
}

void ServerLine::LoseAllBut(uint32_t count) {
    auto connection = _connection.lock();
    uint32_t seen = 0;
    if (connection) std::erase_if(connection->Events(), [&](const auto& event) { return event.EventType == Receive && ++seen > count; });
}

void ServerLine::FollowClock() {
    const auto seconds = static_cast<int64_t>(Clock::RealNow() - _followedTo);
    _followedTo += static_cast<double>(seconds);
    _server.Advance(TimeSpan::Seconds(seconds));
}

server::Sample SampleNamed(const Text& name) {
    if (std::optional<server::Sample> sample = server::FindSample(name)) return *sample;
    throw ArgumentError(Format("There is no sample player \"{0}\", only {1}.", name, server::SampleNames()));
}

void LogIn(Driver& driver) {
    auto request = New<C2M_ClientLogin>({.Account = "player", .Platform = QTMFacade::GetPlatform()});
    Owner login;
    auto take = [&](const QTMHelper::UserData* user) { request->Token = user ? user->token : Text(); };
    driver.Settle();
    RoutineHandle query = GData::StartRoutine(QTMFacade::Get().WaitForGetCurrentUser({&login, take}, {}));
    driver.Settle();
    if (query.IsRunning() || request->Token.IsEmpty()) throw InvalidOperation("The publisher names no user.");
    Service<Character>().SetPlatform(request->Platform);

    Network& network = Service<Network>();
    network.ReConnect();
    if (!driver.PassUntil([&] { return network.Connected(); }, 1)) throw InvalidOperation("The client does not connect.");
    WaitToLoginDataReady().ResetReady();
    network.ForgetSession();
    request->ProtocolHash = Network::ProtocolHash();
    network.Send(request);
    driver.Settle();
}

}  // namespace game
