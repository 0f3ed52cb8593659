/*
 * Times three pieces of work on the sample login of a large player: getting the managers ready,
 * counting quest progress, and planning how to strengthen a hero. Each benchmark builds a
 * LargePlayer before its loop, so the first login stays out of the time, and its destructor clears
 * the game again for the next benchmark. Two of them check their result in the loop and report an
 * error, so that a failed setup does not pass for a quick run.
 */
#include "core/Tables.h"
#include "protocol/Heroes.h"
#include "rules/battle/BattleUnit.h"
#include "rules/events/ActivityAdd.h"
#include "rules/heroes/HeroStrengthenAddCal.h"
#include "rules/quests/QuestRows.h"
#include "state/heroes/HeroStrengthenManager.h"
#include "state/managers/HeroManager.h"
#include "state/quests/QuestCal.h"
#include "tests/rules/Tables.h"
#include "tests/state/SampleLogin.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

struct LargePlayer {
    SampleLogin Login {server::Sample::Large};

    LargePlayer() {
        SampleLogin::PrepareClient();
        Login.Run();
    }
    ~LargePlayer() { Game::Clear(); }
};

}  // namespace

/// From the packages of 500 heroes and 2,000 pieces of equipment until every manager is ready. Limit: 10 ms.
static void ManagersOfALargePlayer(benchmark::State& state) {
    LargePlayer player;
    for (auto _ : state) {
        ForgetPlayer();
        player.Login.Run();
        if (!WaitToLoginDataReady().IsDone()) state.SkipWithError("A manager is not ready.");
    }
}
BENCHMARK(ManagersOfALargePlayer)->Unit(benchmark::kMillisecond);

/// The sample world's quests, once or in ten copies. The server has counted nothing for the copies. Limit: 1 ms.
static void ProgressOfAllQuests(benchmark::State& state) {
    constexpr uint32_t kIdsOfACopy = 1'000'000;
    LargePlayer player;
    Array<QuestSetting> quests;
    for (uint32_t copy = 0; copy < state.range(0); ++copy) {
        for (Row<QuestSetting> row : Tables().Quest) {
            QuestSetting& quest = quests.Emplace(*row);
            // Shifts the ids that are set, so that links stay inside their copy: in copy 2, quest
            // 15 becomes 2,000,015, and so does a PreQuest of 15. An id of 0 stays 0. Copy 0 keeps
            // the original ids, and the copies stay apart as long as those are below 1,000,000.
            for (uint32_t* id : {&quest.Id, &quest.PreQuest, &quest.AccumulationGroupId}) *id += *id ? copy * kIdsOfACopy : 0;
        }
    }
    game::Fill(Service<GameSettingContext>().Quest, quests);
    Service<GameSettingContext>().OnLoadFinished();
    const QuestCal& cal = Service<QuestCal>();
    for (auto _ : state) {
        // Lives for one round, shared by the counts and the total below. A memo kept outside the
        // loop could answer later rounds from the first one's results.
        QuestCal::Memo memo;
        for (Row<QuestSetting> quest : Tables().Quest) benchmark::DoNotOptimize(cal.GetQuestFinCount(quest, server::kSampleTime, memo));
        benchmark::DoNotOptimize(cal.GetTotalShowXml(server::kSampleTime, memo));
    }
    state.counters["quests"] = quests.Count();
}
BENCHMARK(ProgressOfAllQuests)->Arg(1)->Arg(10)->Unit(benchmark::kMillisecond);

/// Plans how to strengthen a new hero as far as possible, in every kind. Limit: 5 ms.
static void PlanToStrengthenAll(benchmark::State& state) {
    using enum HeroStrengthenKind;
    LargePlayer player;
    const auto hero = New(BattleUnit(Tables(), HeroManager::CreateHero(Tables().Hero.All().First(), 1)));
    const HeroStrengthenAddCal bonus({}, Tables(), 0, {});
    const HeroStrengthenManager::CalculateStrengthenLimit limit {hero->Id, 999, 999, 999, 999};
    for (auto _ : state) {
        auto plan = Service<HeroStrengthenManager>().CalculateStrengthen(hero, {Level, Rank, Skill, Favorability}, bonus, limit);
        // The plan has to hold one entry for each of the four kinds asked for.
        if (plan->ToProtocol({})->Datas.Count() != 4) state.SkipWithError("A kind was not planned.");
    }
}
BENCHMARK(PlanToStrengthenAll)->Unit(benchmark::kMillisecond);
