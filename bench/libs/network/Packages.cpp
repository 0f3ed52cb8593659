#include "bench/LargeAccount.h"
#include "libs/network/ProtocolClient.h"

#include <benchmark/benchmark.h>
#include <thread>

using namespace NX;
using namespace NX::Network;

namespace {

/// What the server sends a player with 2,000 heroes, items and pieces of equipment.
const std::vector<Ref<ProtocolBase>>& LoadMessages() {
    static const std::vector<Ref<ProtocolBase>> messages {bench::MakeHeroes(400), bench::MakeItems(800), bench::MakeEquips(800)};
    return messages;
}

std::shared_ptr<const ProtocolSerializer> Serializer() {
    static const auto serializer = [] {
        ProtocolSerializerOptions options;
        options.SetLenghtByteCount(4);
        return std::make_shared<ProtocolSerializer>(std::move(options));
    }();
    return serializer;
}

std::vector<Bytes> LoadPackages() {
    std::vector<Bytes> packages;
    for (const auto& message : LoadMessages()) packages.push_back(Serializer()->SerializePrefixLength(message));
    return packages;
}

void PackagesEncode(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(LoadPackages());
    state.SetItemsProcessed(state.iterations() * static_cast<int64_t>(LoadMessages().size()));
}
BENCHMARK(PackagesEncode);

void PackagesDecode(benchmark::State& state) {
    const std::vector<Bytes> packages = LoadPackages();
    for (auto _ : state) {
        for (const Bytes& package : packages) benchmark::DoNotOptimize(Serializer()->DeserializePrefixLength(package));
    }
    state.SetItemsProcessed(state.iterations() * static_cast<int64_t>(packages.size()));
}
BENCHMARK(PackagesDecode);

/// From connecting to the last message taken.
void LoginOverLoopback(benchmark::State& state) {
    const std::vector<Bytes> packages = LoadPackages();
    SocketLoop server;
    int port = server.Listen({}, [&](std::weak_ptr<PackageSocket> socket) -> PackageSocket::Events {
        return {.Opened = [&packages, socket] {
            for (const Bytes& package : packages) socket.lock()->Send(package);
        }};
    });
    for (auto _ : state) {
        WebSocketProtocolClient client(Serializer(), false);
        client.ConnectAsync("127.0.0.1", port);
        ProtocolClientEvent e;
        for (size_t left = packages.size(); left;) {
            if (!client.TryGetEvent(e)) {
                std::this_thread::yield();
            } else if (e.EventType == ProtocolClientEventType::Disconnect) {
                state.SkipWithError("The connection was lost.");
                return;
            } else if (e.EventType == ProtocolClientEventType::Receive) {
                --left;
            }
        }
    }
}
BENCHMARK(LoginOverLoopback)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
