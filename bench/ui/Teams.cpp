#include "engine/assets/AssetKind.h"
#include "engine/testing/FrameWatch.h"
#include "engine/ui/Button.h"
#include "tests/client/SampleClient.h"
#include "tests/ui/team/WaveSamples.h"
#include "ui/team/TeamWnd.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

/// From the press to the filled slots, with 500 heroes and 2,000 pieces of gear. Limit: 16 ms.
void Team_Suggestion(benchmark::State& state) {
    SampleClient client({.Player = "large"});
    TeamWnd::Create(2, 0, {});
    const Handle<Button> suggest = client.Widget<TeamWnd>("_recommonBtn")->Get<Button>();
    for (auto _ : state) suggest->Click.Raise();
    if (client.TextOf<TeamWnd>("_battlePowerText") == "0") state.SkipWithError("Nobody was suggested.");
}
BENCHMARK(Team_Suggestion)->Unit(benchmark::kMillisecond);

/// The longest frame in which the editor before a battle opens while its pictures are not loaded yet. Limit: 60 ms.
void Team_FirstOpening(benchmark::State& state) {
    SampleClient client({.Player = "large"});
    for (auto _ : state) {
        ReleaseUnused();
        FrameWatch::Longest = {};
        EditTower(kFloor);
        client.Settle();
        state.SetIterationTime(std::chrono::duration<double>(FrameWatch::Longest).count());
        client.PressBack();
    }
}
BENCHMARK(Team_FirstOpening)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

}  // namespace
