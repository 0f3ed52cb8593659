/*
 * Times a grid of item icons as it opens and as it scrolls, to see whether the cost depends on the
 * length of the list. Warehouse parses a small layout with a scroll list and a hidden icon, which
 * the grid takes as the pattern for its cells. Its Open has to run before the page or the grid is
 * used. One benchmark builds the page anew in each round, the other keeps one page and moves it.
 */
#include "core/Tables.h"
#include "engine/assets/Archive.h"
#include "engine/testing/TestEngine.h"
#include "rules/items/ItemRows.h"
#include "server/GameServer.h"
#include "tests/driver/SampleContent.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/lists/GridView.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

/// A list of a pop-up's size, which fifty icons more than fill.
struct Warehouse {
    // Stands first so that it is built before the assets, the page and the grid, and destroyed
    // after them.
    TestEngine Engine;
    Archive Assets = Archive::Open(SampleContent("Assets/Bundles/"));
    Asset<Template> Layout;
    Array<Ref<ShowGetResult>> Rewards;
    Handle<SceneObject> Page;
    std::optional<GridView<Ref<ShowGetResult>, SuperIcon>> Grid;

    explicit Warehouse(int64_t count) {
        BuiltIn::Use(Archive::Open(SampleContent("Assets/Resources/")));
        Game::Lend(const_cast<GameSettingContext&>(server::SampleTables()));
        Layout = Template::Parse(R"(<Canvas><SuperIcon hidden="true" showsTip="true"/><ScrollList size="860 400"/></Canvas>)",
                                 "Assets/Grid.xml");
        const Array<Row<ItemSetting>> items(Tables().Item.begin(), Tables().Item.end());
        // Starts over when the item table is used up: with 300 items, i = 300 shows the first one
        // again. The amounts run from 1, so no two rewards are equal.
        for (uint32_t i = 0; i < count; ++i) Rewards.Add(New<ShowGetResult>({.ShowId = items[i % items.Count()]->Id, .ShowAmount = i + 1}));
    }
    ~Warehouse() { Game::Clear(); }

    /// Runs the first frame, too.
    void Open() {
        Page = Duplicate(Layout->Root());
        Grid.emplace().Init(Page->Below<ScrollList>(), Page->Below<SuperIcon>(true),
                            [](const Ref<ShowGetResult>& reward, SuperIcon& icon) { icon.SetData(reward); });
        Grid->Show(Rewards);
        Engine.Step();
    }
    uint32_t Components() const { return Page->AllBelow<Component>(true).Count(); }
};

/// Both sizes should take the same time, within a fifth.
void IconGrid_Open(benchmark::State& state) {
    Warehouse warehouse(state.range(0));
    warehouse.Open();  // decodes the atlases
    for (auto _ : state) {
        state.PauseTiming();
        warehouse.Page->Destroy();
        // This frame runs while the clock stands, so that clearing away the old page is not timed.
        warehouse.Engine.Step();
        state.ResumeTiming();
        warehouse.Open();
    }
    state.counters["filled"] = warehouse.Page->AllBelow<ItemObj>(true).Count();
}
BENCHMARK(IconGrid_Open)->Arg(50)->Arg(2000)->Unit(benchmark::kMicrosecond);

/// A frame of a quick scroll, which should make no new components.
void IconGrid_Scroll(benchmark::State& state) {
    Warehouse warehouse(2000);
    warehouse.Open();
    // Counted after the opening, so that the first cells do not count as made by the scroll.
    const uint32_t before = warehouse.Components();
    Handle<ScrollList> list = warehouse.Page->Below<ScrollList>();
    for (auto _ : state) {
        list->SetPosition(list->IsAtEnd() ? 0 : list->Position() + 37);
        warehouse.Engine.Step();
    }
    state.counters["made"] = warehouse.Components() - before;
}
BENCHMARK(IconGrid_Scroll)->Unit(benchmark::kMicrosecond);

}  // namespace
