#include "engine/ui/Button.h"
#include "tests/client/SampleClient.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/shared/equipment/EquipSortFilterWnd.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

struct InWarehouse : SampleClient {
    InWarehouse() : SampleClient({.Player = "large", .HasMainBar = true}) {
        WarehouseWnd::Create(0);
        Pass(1);
    }
};

/// From the call until the window has started, for 2,000 pieces. Limit: 16 ms.
void Warehouse_Open(benchmark::State& state) {
    InWarehouse client;
    for (auto _ : state) {
        const Handle<ScreenWindow> before = ScreenWindow::NowOpenWnd();
        WarehouseWnd::Create(0);
        while (before || !ScreenWindow::NowOpenWnd()->HasStarted()) client.Engine.Step(1, 0);
    }
}
BENCHMARK(Warehouse_Open)->Unit(benchmark::kMillisecond);

/// From confirming the pop-up until the end of that frame, with two of its choices in turn. Limit: 16 ms.
void Warehouse_Arrange(benchmark::State& state, const char* row, uint32_t one, uint32_t other) {
    InWarehouse client;
    for (auto _ : state) {
        state.PauseTiming();
        client.Press("_sortBtn");
        std::swap(one, other);
        client.Press(client.Shown<ArmsSortFilterWnd>()->Object().Find(row)->AllBelow<ChoiceButton>()[one]);
        const Handle<Button> sure = client.Shown<ArmsSortFilterWnd>()->Object().Find("_sureBtn")->Get<Button>();
        state.ResumeTiming();
        sure->Click.Raise();
        client.Engine.Step(1, 0);
    }
}
// Sorts by ATK and by level in turn; shows only SSR and all in turn.
BENCHMARK_CAPTURE(Warehouse_Arrange, Sort, "_sortBtns", 1, 7)->Unit(benchmark::kMillisecond)->Iterations(40);
BENCHMARK_CAPTURE(Warehouse_Arrange, Filter, "_rareFilterBtns", 0, 4)->Unit(benchmark::kMillisecond)->Iterations(40);

}  // namespace
