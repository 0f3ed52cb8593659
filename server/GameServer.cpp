#include "server/GameServer.h"

#include "engine/platform/Files.h"
#include "libs/serialization/Reflections.h"
#include "libs/utilities/Logger.h"
#include "protocol/Serializer.h"

namespace server {

void Session::Send(const Ref<ProtocolBase>& message) const {
    _socket->Send(_server->_serializer->SerializePrefixLength(message));
}

GameServer::GameServer(GameServerOptions options) : _options(std::move(options)), _serializer(MakeSerializer()) {
    for (const Rule& rule : Rules()) _rules.emplace(&rule.Request, rule.Run);
    Load();
    _port = _loop.Listen(_options.Socket, [this](std::weak_ptr<Network::PackageSocket> socket) -> Network::PackageSocket::Events {
        std::lock_guard guard(_lock);
        _sockets.push_back(socket);
        return {.Received = [this, socket](std::span<const uint8_t> package) { Receive(Session(*this, socket.lock()), package); },
                .Closed = [](const Text& reason) { Logger::Instance().Notice("The local server lost its client: {0}", reason); }};
    });
}

game::ConnectionSetting GameServer::Connection() const {
    return {.Id = 1, .Name = "Local", .Host = "127.0.0.1", .Port = static_cast<uint16_t>(_port), .UseWss = _options.Socket.Tls};
}

void GameServer::SetRule(Rule rule) {
    std::lock_guard guard(_lock);
    _rules[&rule.Request] = std::move(rule.Run);
}

void GameServer::CutConnections() {
    std::lock_guard guard(_lock);
    for (const auto& socket : std::exchange(_sockets, {})) {
        if (auto open = socket.lock()) open->Close();
    }
}

Array<Text> GameServer::TakeRequests() {
    std::lock_guard guard(_lock);
    return std::exchange(_requests, {});
}

void GameServer::Receive(const Session& session, std::span<const uint8_t> package) {
    Ref<ProtocolBase> request = _serializer->DeserializePrefixLength(package);
    if (!request) throw FormatError("The package holds no message.");
    Answer answer;
    {
        std::lock_guard guard(_lock);
        _requests.Add(request.Type().Name);
        if (auto rule = _rules.find(&request.Type()); rule != _rules.end()) answer = rule->second;
    }
    if (IsSilent) return;
    Ref<ProtocolBase> reply = answer ? answer(session, request) : MakeSuccess(request.Type());
    if (reply) session.Send(reply);
    if (answer) Save();
}

Ref<ProtocolBase> MakeSuccess(const TypeInfo& request) {
    const TypeInfo* type = ReplyOf(request);
    if (!type) return {};
    AnyRef reply = AnyRef::Make(*type);
    for (const FieldInfo* field : Serialization::Reflections::GetSerializableFields(*type)) {
        for (const MemberInfo& member : field->Type().Members) {
            if (member.Name == "Success") WriteMember(field->Type(), static_cast<char*>(reply.Address()) + field->Offset, member.Value);
        }
    }
    return Ref<ProtocolBase>::From(reply);
}

// The file holds one package for each of the player's messages.

void GameServer::Load() {
    if (_options.SaveFile.IsEmpty()) return;
    const Bytes file = engine::ReadFile(_options.SaveFile);
    for (std::span<const uint8_t> left(file); !left.empty();) {
        uint32_t length = 0;
        std::memcpy(&length, left.data(), std::min(left.size(), sizeof length));
        auto package = left.first(std::min(left.size(), sizeof length + length));
        left = left.subspan(package.size());
        try {
            _player.Set(_serializer->DeserializePrefixLength(package));
        } catch (const Error& error) {
            // A message that has changed since: the player goes on without it.
            Logger::Instance().Warning("{0} holds a record that cannot be read: {1}", _options.SaveFile, error.Message());
        }
    }
}

void GameServer::Save() const {
    if (_options.SaveFile.IsEmpty()) return;
    Serialization::Writer file;
    for (const Ref<ProtocolBase>& message : _player.Messages()) {
        Bytes package = _serializer->SerializePrefixLength(message);
        file.WriteBytes(package.begin(), package.Count());
    }
    engine::WriteFile(_options.SaveFile, file.Written());
}

}  // namespace server
