#include "engine/testing/FrameWatch.h"
#include "protocol/PVP.h"
#include "tests/client/SampleClient.h"
#include "ui/pvp/PVPWnd.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

/// The longest frame in which the arena opens with its rivals. Limit: 16 ms.
void Arena_Open(benchmark::State& state) {
    SampleClient client({.Player = "large", .HasMainBar = true});
    const auto open = [&] {
        PVPWnd::Create(nullptr, PVPOpenData::PVPDefaultSetId, {});
        client.Settle();
    };
    open();  // loads the files
    for (auto _ : state) {
        FrameWatch::Longest = {};
        open();
        state.SetIterationTime(std::chrono::duration<double>(FrameWatch::Longest).count());
    }
}
BENCHMARK(Arena_Open)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(10);

}  // namespace
