#include "tests/network/NetworkWorld.h"

#include <benchmark/benchmark.h>

/// From the first step of the connection until the client has handled the last message that loads a large account. Limit: 50 ms.
static void LoginOfALargeAccount(benchmark::State& state) {
    game::tests::NetworkWorld world;
    world.Server->Become(server::Sample::Large);
    for (auto _ : state) world.Login();
}
BENCHMARK(LoginOfALargeAccount)->Unit(benchmark::kMillisecond)->UseRealTime();
