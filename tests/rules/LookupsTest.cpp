/*
 * Checks lookups that are built from whole tables or computed from a raid's damage list. The equip
 * and quest collections are filled by LoadData and then asked by worn ids, by group or by quest,
 * while the raid boss row works out its reward bands from the raid, the damage list and one
 * player's entry.
 */
#include "protocol/records/Raids.h"
#include "protocol/records/Rewards.h"
#include "rules/equips/EquipRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/raids/RaidRows.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

struct WornCase {
    Array<uint32_t> Worn;
    uint32_t Set;
    // The number of pieces the chosen effect needs, which can be lower than the number worn.
    int32_t Count;
    uint32_t Effect;
};
class WornSets : public testing::TestWithParam<WornCase> {};

TEST_P(WornSets, GiveTheEffectOfTheFirstThatIsCompleteEnough) {
    SettingDictionary<EquipSetSetting> sets;
    // The sets overlap or lack something on purpose: 13 belongs to sets 1 and 2, set 3 has no
    // effect for three pieces, set 4 has a single piece, and set 5 lists a 0.
    Fill(sets, {{.Id = 1, .EquipIds = {11, 12, 13}, .Effect_2_Id = 102, .Effect_3_Id = 103},
                {.Id = 2, .EquipIds = {13, 14}, .Effect_2_Id = 202},
                {.Id = 3, .EquipIds = {21, 22, 23}, .Effect_2_Id = 302},
                {.Id = 4, .EquipIds = {31}, .Effect_2_Id = 402},
                {.Id = 5, .EquipIds = {41, 42, 0}, .Effect_2_Id = 502}});
    EquipSettingRelationCollection relation;
    relation.LoadData(sets);

    auto [set, count] = relation.GetEquipSetWithCount(GetParam().Worn);
    EXPECT_EQ(set ? set->Id : 0, GetParam().Set);
    EXPECT_EQ(count, GetParam().Count);
    EXPECT_EQ(relation.GetEquipSetEffectId(GetParam().Worn), GetParam().Effect);
}

// Wearing 13 and 14 gives set 1 only one piece, so the search goes on to set 2. All of set 3 still
// counts as 2, since it has no third effect. The same id worn twice counts once, so 11 with 11
// gives nothing, and so do two of 31. The 0 listed in set 5 is matched by a worn 0.
INSTANTIATE_TEST_SUITE_P(Equips, WornSets,
                         testing::Values(WornCase {{}, 0, 0, 0}, WornCase {{11}, 0, 0, 0}, WornCase {{11, 13}, 1, 2, 102},
                                         WornCase {{12, 11, 13}, 1, 3, 103}, WornCase {{11, 11}, 0, 0, 0}, WornCase {{13, 14}, 2, 2, 202},
                                         WornCase {{21, 22, 23}, 3, 2, 302}, WornCase {{31, 31}, 0, 0, 0},
                                         WornCase {{41, 0, 0}, 5, 2, 502}));

TEST(QuestRelation, GroupsOnlyAccumulatingQuestsOfOneTarget) {
    SettingDictionary<QuestSetting> quests;
    auto quest = [](uint32_t id, QuestTargetType type, bool accumulates) {
        return QuestSetting {.Id = id, .AccumulationGroupId = 5, .AccumulationQuest = accumulates, .TargetType = type, .FinishTarget = 3};
    };
    Fill(quests, {quest(1, QuestTargetType::CostAp, true), quest(2, QuestTargetType::CostBp, true),
                  quest(3, QuestTargetType::CostAp, false), quest(4, QuestTargetType::CostAp, true)});
    SettingDictionary<QuestNoviceSprintSetting> days;
    Fill(days, {{.Id = 1, .Day = 2, .QuestId = 4}, {.Id = 2, .Day = 6, .QuestId = 4}});

    QuestSettingRelationCollection relation;
    relation.LoadData(quests, days, {});
    // Quest 2 has another target type and quest 3 does not accumulate, which leaves 1 and 4 in
    // group 5.
    ASSERT_EQ(relation.GroupsDatas[5].Count(), 2u);
    EXPECT_EQ(relation.GroupsDatas[5][1]->Id, 4u);
    // Grouping by type also takes quests that don't accumulate, so 1, 3 and 4 are all here under
    // their finish target of 3.
    EXPECT_EQ(relation.QuestTypeGroups[QuestTargetType::CostAp][3].Count(), 3u);
    // Quest 4 is listed for days 2 and 6, and day 2 is the one kept.
    EXPECT_EQ(relation.QuestNoviceSprintDay[4], 2u);
}

TEST(RaidReward, AddsTheFindTheKillAndThePlace) {
    RaidBossSetting boss {.GoldId = 7, .FindGoldNum = 1, .HelpGoldNum = 2, .KillGoldNum = 3, .TwoGoldNum = 4, .JoinGoldNum = 5};
    const Guid finder = Guid::NewGuid(), other = Guid::NewGuid();
    auto dmg = [](Guid account, int64_t amount) { return New<RaidDmgData>({.AccountId = account, .Dmg = amount, .Kill = amount == 900}); };
    // The finder ties with the first entry at 900, which shows that a tie does not lift the later
    // entry to first place.
    const Array<Ref<RaidDmgData>> dmgs {dmg(Guid::NewGuid(), 900), dmg(finder, 900), dmg(other, 100)};

    auto rewards = boss.GetRaidReward({.AccountId = finder, .FriendHelp = true}, dmgs, *dmgs[1]);
    std::string amounts;
    // Each band adds one character, as the amounts are single digits, so a position in the text is
    // the index of a band.
    for (const auto& band : rewards) amounts += band.IsEmpty() ? "-" : std::to_string(band[0]->Amount);
    // Finding gives 1, the kill 3 and second place 4. The help band stays empty for the finder
    // although FriendHelp is set, and the join reward is not added to a place.
    EXPECT_EQ(amounts, "1-3-4-----");
    EXPECT_EQ(rewards[4][0]->Box, BoxKind::Gold);
    EXPECT_EQ(rewards[4][0]->Label, LabelKind::Second);

    // This entry is not in the list and so has no place, which leaves the join reward.
    rewards = boss.GetRaidReward({.AccountId = finder}, dmgs, *dmg(Guid::NewGuid(), 0));
    EXPECT_EQ(rewards[static_cast<size_t>(RaidRewardBand::Join)].Count(), 1u);
}

}  // namespace
