#include "tests/driver/BareClient.h"

#include "libs/settings/SettingIO.h"
#include "network/Network.h"
#include "server/GameServer.h"
#include "tests/driver/Verdict.h"

namespace game {

BareClient::BareClient() : Driver(DateTime(2024, 1, 1, 0, 0, 0, DateTimeKind::Utc)) {
    SetStage();
}

BareClient::~BareClient() {
    JudgeLog(*this);
}

server::GameServer& BareClient::Server() {
    if (_server) return *_server;
    _server = std::make_unique<server::GameServer>();
    Text list = SettingIO::WriteXml<ConnectionSetting>(Array {_server->Connection()}, "connection");
    Http::Script web([&](const HttpCall&) { return HttpAnswer {.Content = Bytes(list.View().begin(), list.View().end())}; });
    ServerOption::Instance->ConnectionSource = ConnectionSource::ConnectionXmlUrl;
    Network& network = Service<Network>();
    network.ReConnect();
    WaitUntil([&] { return network.Connected(); });
    return *_server;
}

void BareClient::WaitUntil(const std::function<bool()>& isSo) {
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!isSo()) {
        if (std::chrono::steady_clock::now() > end) throw InvalidOperation("What the test waits for does not happen.");
        Engine.Step(1, 0);
        std::this_thread::yield();
    }
}

}  // namespace game
