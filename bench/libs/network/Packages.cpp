#include "bench/LargeAccount.h"
#include "libs/network/ProtocolSerializer.h"

#include <benchmark/benchmark.h>

using namespace NX;
using namespace NX::Network;

namespace {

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
    for (const auto& message : bench::LargeAccount()) packages.push_back(Serializer()->SerializePrefixLength(message));
    return packages;
}

void PackagesEncode(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(LoadPackages());
    state.SetItemsProcessed(state.iterations() * static_cast<int64_t>(bench::LargeAccount().size()));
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

}  // namespace
