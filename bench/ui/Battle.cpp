#include "engine/render/Stage.h"
#include "engine/render/Surface.h"
#include "tests/ui/battle/BattleClient.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <numeric>

using namespace game;

namespace {

double SecondsOf(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

/// The seconds of each frame, played and drawn, of an ace skill with five heroes on each side.
std::vector<double> FramesOfAnAce() {
    SampleClient client({.ScreenSize = {1920, 1080}});
    BattleEntry entry = SampleBattle(client, BattleKind::PVP, 1, 1);
    BeginWithAce(entry);
    const Handle<BattleWnd> wnd = OpenBattle(client, entry);
    PassOpening(client, wnd);
    Drawing drawing;
    Surface surface;
    auto frame = [&] {
        client.Engine.Step();
        DrawAll(drawing);
        surface.Show(drawing);
    };
    frame();
    client.Settle();
    std::vector<double> frames;
    bool hasHit = false;
    while (wnd->Model().BattleOrders.Last()->Order == BattleOrder::OrderType::Unit_Use_Skill) {
        frames.push_back(SecondsOf(frame));
        hasHit |= Driver::Widget(wnd, "_totalSkillDmg")->IsShown();
    }
    if (!hasHit) throw InvalidOperation("No ace skill has hit in these frames.");
    return frames;
}

/// The slowest frame of an ace skill. Limit: 8 ms. Each frame counts with its best time in three plays, to leave out hiccups.
void Battle_BusiestFrame(benchmark::State& state) {
    for (auto _ : state) {
        std::vector<double> best = FramesOfAnAce();
        for (int play = 1; play < 3; ++play) {
            std::ranges::transform(best, FramesOfAnAce(), best.begin(), [](double a, double b) { return std::min(a, b); });
        }
        state.SetIterationTime(std::ranges::max(best));
        state.counters["frames"] = static_cast<double>(best.size());
        state.counters["mean_ms"] = 1000 * std::accumulate(best.begin(), best.end(), 0.0) / static_cast<double>(best.size());
    }
}
BENCHMARK(Battle_BusiestFrame)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

/// Loading, setting up and every frame of the opening, without drawing. Limit: 300 ms. Pictures stay decoded from an earlier run, as for a
/// second battle on the same map.
void Battle_StartToFirstCommand(benchmark::State& state) {
    for (auto _ : state) {
        SampleClient client;
        const BattleEntry entry = SampleBattle(client, BattleKind::Normal);
        state.SetIterationTime(SecondsOf([&] { PassOpening(client, OpenBattle(client, entry)); }));
    }
}
BENCHMARK(Battle_StartToFirstCommand)->UseManualTime()->Iterations(1)->Repetitions(3)->Unit(benchmark::kMillisecond);

}  // namespace
