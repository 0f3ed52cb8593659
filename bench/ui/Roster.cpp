/*
 * Times opening, sorting and filtering the hero selection window. AtRoster stores the display mode
 * from the benchmark's argument and opens the window before the loop starts. Sorting and filtering
 * then go through Confirm, which hands the setting to the window's first sort button and runs one
 * frame.
 */
#include "tests/client/SampleClient.h"
#include "ui/heroes/HeroSelectWnd.h"
#include "ui/shared/heroes/HeroSortBtn.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

/// With 500 heroes, as large cards or medium ones. The limit of each benchmark is 16 ms.
struct AtRoster : SampleClient {
    explicit AtRoster(const benchmark::State& state) : SampleClient({.Player = "large", .HasMainBar = true}) {
        // Comes before the window is created, so that the window can open in this mode. The
        // argument is 0 or 1, where 1 means medium.
        PlayerPrefsManager::HeroSelectDisplayMode.Set(static_cast<int32_t>(state.range(0)));
        HeroSelectWnd::Create();
        Pass(1);
    }
    void Confirm(const HeroSortFilterData& sort) {
        ScreenWindow::NowOpenWnd()->Object().AllBelow<HeroSortBtn>().First()->SetSort(sort);
        Engine.Step(1, 0);
    }
};

void Roster_Open(benchmark::State& state) {
    AtRoster client(state);
    for (auto _ : state) {
        // The handle turns false once the old window is gone. Only then does the loop below ask
        // whether the new one has started.
        const Handle<ScreenWindow> before = ScreenWindow::NowOpenWnd();
        HeroSelectWnd::Create();
        while (before || !ScreenWindow::NowOpenWnd()->HasStarted()) client.Engine.Step(1, 0);
    }
}
BENCHMARK(Roster_Open)->ArgName("medium")->DenseRange(0, 1)->Unit(benchmark::kMillisecond);

void Roster_Sort(benchmark::State& state) {
    AtRoster client(state);
    HeroSortFilterData sort;
    for (auto _ : state) {
        // Takes turns, so that no round confirms the order that is already set.
        sort.SortType = sort.SortType == HeroSortType::BattlePower ? HeroSortType::Atk : HeroSortType::BattlePower;
        client.Confirm(sort);
    }
}
BENCHMARK(Roster_Sort)->ArgName("medium")->DenseRange(0, 1)->Unit(benchmark::kMillisecond);

void Roster_Filter(benchmark::State& state) {
    AtRoster client(state);
    HeroSortFilterData sort;
    for (auto _ : state) {
        // Switches one filter on and off in turn, so the mean covers both the shorter and the full
        // list.
        sort.IsElement_Fire = !sort.IsElement_Fire;
        client.Confirm(sort);
    }
}
BENCHMARK(Roster_Filter)->ArgName("medium")->DenseRange(0, 1)->Unit(benchmark::kMillisecond);

}  // namespace
