#include "core/Widgets.h"
#include "protocol/records/Raids.h"
#include "tests/client/SampleClient.h"
#include "ui/raids/RaidFacts.h"
#include "ui/raids/RaidRescuePlayerWnd.h"
#include "ui/shared/ranking/PagedRanking.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

Array<Ref<RaidRanking>> Page(int32_t number) {
    Array<Ref<RaidRanking>> records;
    for (int32_t place = number * 10 - 9; place <= number * 10; ++place)
        records.Add(New<RaidRanking>({.DisplayName = Format("Player {0}", place), .MainHeroBookId = 10001, .Ranking = place}));
    return records;
}

/// A frame of a quick scroll through 10,000 places, whose pages come at once. It should be as quick as IconGrid_Scroll, and ask only for
/// pages that are in view or next to it.
void Ranking_Scroll(benchmark::State& state) {
    constexpr int32_t kPlaces = 10'000;
    SampleClient client;
    RaidRescuePlayerWnd::Create(New<RaidClient>());  // for its list
    const auto scroller = client.Widget<RaidRescuePlayerWnd>("_scroller")->Get<ScrollList>();
    const auto row = client.Widget<RaidRescuePlayerWnd>("_cellTemplate")->Get<PlayerRow>();
    Owner caller;
    PagedRanking<RaidRanking, PlayerRow> ranking;
    int asked = 0, unseen = 0;
    ranking.OnAsk = {&caller, [&](int32_t page) {
        ++asked;
        const int32_t first = RankingPages::PageOf(scroller->FirstVisible()), last = RankingPages::PageOf(scroller->LastVisible());
        unseen += page < first - 1 || page > last + 1;
        ranking.Add(Page(page), kPlaces);
    }};
    ranking.Init(scroller, row, [](const RaidRanking& record, PlayerRow& cell) { cell.SetData(RaidFacts::RankedOf(record)); });
    ranking.Load(Page(1), kPlaces, kPlaces / 10);
    for (auto _ : state) {
        scroller->SetPosition(scroller->IsAtEnd() ? 0 : scroller->Position() + 37);
        ranking.CheckGetRankingPage();
        client.Engine.Step();
    }
    state.counters["asked"] = asked;
    state.counters["unseen"] = unseen;
}
BENCHMARK(Ranking_Scroll)->Unit(benchmark::kMicrosecond);

}  // namespace
