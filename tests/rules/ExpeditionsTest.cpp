/*
 * Tests how left and right choices are replayed through the stages of an expedition, and when
 * explores end, occupy a hero or earn a bonus. A route is judged by its final flag and by the
 * stages visited, as a replay can stop early and still report the part it walked. The explore
 * tests build their records directly and mix in null settings and entries, which the rules answer
 * with false or skip.
 */
#include "protocol/records/GuildWars.h"
#include "rules/expeditions/ExpeditionProcess.h"
#include "rules/explores/ExploreProcess.h"
#include "rules/guilds/GuildWarRows.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

struct RouteCase {
    uint32_t Expedition;
    Array<int32_t> Choices;  // -1 is left, 1 is right
    bool IsFinal;
    Array<uint32_t> Nodes;
};
class Routes : public testing::TestWithParam<RouteCase> {};

TEST_P(Routes, EndWhenAChoiceLeadsToTheNodeBeforeAFinalOne) {
    GameSettingContext settings;
    Fill(settings.Expedition, {{.Id = 1}, {.Id = 2}, {.Id = 3}});
    // Expedition 1 starts at 10, although 12 comes first in the table. Stage 11 leads left to 14,
    // which goes on to 15, and right to 13, where the way ends. Expedition 3 has no stages, and 4
    // is in neither table.
    Fill(settings.ExpeditionStage, {{.Id = 12, .ExpeditionId = 1},
                                    {.Id = 10, .ExpeditionId = 1, .LeftNextId = 11, .RightNextId = 12},
                                    {.Id = 11, .ExpeditionId = 1, .LeftNextId = 14, .RightNextId = 13},
                                    {.Id = 13, .ExpeditionId = 1},
                                    {.Id = 14, .ExpeditionId = 1, .RightNextId = 15},
                                    {.Id = 15, .ExpeditionId = 1},
                                    {.Id = 20, .ExpeditionId = 2}});
    // Starts with a null entry that the call has to clear, since the loop below dereferences each
    // stage.
    Array<Row<ExpeditionStageSetting>> stages {nullptr};
    EXPECT_EQ(ExpeditionProcess::IsExpeditionLogFinal(settings, GetParam().Expedition, GetParam().Choices, stages), GetParam().IsFinal);
    Array<uint32_t> nodes;
    for (auto stage : stages) nodes.Add(stage->Id);
    EXPECT_EQ(nodes, GetParam().Nodes);
}

// Left from 10 leads to 11, whose right neighbour 13 is final, so 13 is added without a second
// choice and the route is done. Right leads to 12, which has no way on, yet that route is not
// final. A 5 is neither direction and leaves the replay at 10. Expedition 2 is final without a
// choice, as its start is also its end.
INSTANTIATE_TEST_SUITE_P(Expeditions, Routes,
                         testing::Values(RouteCase {1, {-1}, true, {10, 11, 13}}, RouteCase {1, Empty, false, {10}},
                                         RouteCase {1, {5}, false, {10}}, RouteCase {1, {1}, false, {10, 12}},
                                         RouteCase {1, {1, -1}, false, {10, 12}}, RouteCase {2, Empty, true, {20}},
                                         RouteCase {1, nullptr, false, {}}, RouteCase {3, {-1}, false, {}},
                                         RouteCase {4, {-1}, false, {}}));

TEST(Explores, EndWhenTheirTimeIsUp) {
    const DateTime start(2024, 3, 1, 10);
    const Guid hero = Guid::NewGuid(), other = Guid::NewGuid();
    ExploreSetting explore {{.CostTime = 60}};
    auto idle = New<ExploreData>(), running = New<ExploreData>();
    idle->HeroIds = {other};
    running->HeroIds = {hero};
    running->StartTime = start;

    // CostTime is in minutes, and the explore is over at exactly 60. The idle record has no start
    // time, so it does not count as ended.
    EXPECT_FALSE(ExploreProcess::IsRunEndExplore(start.AddMinutes(59.99), &explore, running));
    EXPECT_TRUE(ExploreProcess::IsRunEndExplore(start.AddMinutes(60), &explore, running));
    EXPECT_FALSE(ExploreProcess::IsRunEndExplore(start.AddMinutes(60), &explore, idle));
    EXPECT_FALSE(ExploreProcess::IsRunEndExplore(start.AddMinutes(60), nullptr, running));

    Array<Ref<ExploreData>> datas {idle, nullptr, running};
    // The idle record lists the other hero but is not running, so that hero is free. In a list of
    // heroes, one who is away is enough.
    EXPECT_TRUE(ExploreProcess::IsHeroInExplore(datas, hero));
    EXPECT_FALSE(ExploreProcess::IsHeroInExplore(datas, other));
    EXPECT_TRUE(ExploreProcess::IsHeroInExplore(datas, Array<Guid> {other, hero}));
}

TEST(Explores, BringMoreForHeroesWhoFit) {
    GuildWarExploreSetting explore {{.ConformsElement = ElementType::Fire, .Features = {3, 4}}};
    // One match suffices: the element, even with null features, or a shared feature, as with the 4
    // below.
    EXPECT_TRUE(ExploreProcess::IsBonusAdd(&explore, ElementType::Fire, nullptr));
    EXPECT_TRUE(ExploreProcess::IsBonusAdd(&explore, ElementType::Water, {1, 4}));
    EXPECT_FALSE(ExploreProcess::IsBonusAdd(&explore, ElementType::Water, {1, 2}));
    EXPECT_FALSE(ExploreProcess::IsBonusAdd(nullptr, ElementType::Fire, {3}));
}

}  // namespace
