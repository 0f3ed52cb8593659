#include "rules/items/ItemRows.h"
#include "settings/GameSettingContext.h"
#include "settings/ParameterSetting.h"
#include "tests/rules/Tables.h"
#include "ui/guild/board/PageMsg.h"
#include "ui/guild/donation/DonationAmount.h"
#include "ui/guild/donation/DonationRewards.h"
#include "ui/guild/join/GuildFilter.h"
#include "ui/guild/members/MemberActions.h"

#include <gtest/gtest.h>

using namespace game;

namespace {

using enum GuildMemberType;

struct RankCase {
    GuildMemberType Own, Row;
    bool IsSelf;
    int32_t MemberCount;
    std::set<MemberAction> Buttons;
};

TEST(GuildRanks, DecideWhichButtonsThereAre) {
    using enum MemberAction;
    const RankCase cases[] {
        {Leader, Leader, true, 1, {Disband}},
        {Leader, Leader, true, 2, {}},  // hands the guild over first
        {Leader, ViceLeader, false, 5, {SetNonViceLeader, SetLeader}},
        {Leader, Member, false, 5, {Kick, SetViceLeader}},
        {ViceLeader, ViceLeader, true, 5, {Leave}},
        {ViceLeader, Leader, false, 5, {}},
        {ViceLeader, ViceLeader, false, 5, {}},
        {ViceLeader, Member, false, 5, {Kick}},
        {Member, Member, true, 5, {Leave}},
        {Member, Leader, false, 5, {}},
        {Member, ViceLeader, false, 5, {}},
        {Member, Member, false, 5, {}},
    };
    for (const RankCase& expected : cases) {
        const MemberRow row {expected.Own, expected.Row, expected.IsSelf, expected.MemberCount};
        std::set<MemberAction> buttons;
        for (MemberAction action : {Disband, Leave, Kick, SetViceLeader, SetNonViceLeader, SetLeader}) {
            if (CanDo(action, row)) buttons.insert(action);
        }
        EXPECT_EQ(buttons, expected.Buttons) << int(expected.Own) << " on " << int(expected.Row) << (expected.IsSelf ? ", self" : "");
        EXPECT_EQ(CanDoAnything(row), !expected.Buttons.empty());
    }

    for (auto [rank, edits, admits] : {std::tuple {Leader, true, true}, {ViceLeader, false, true}, {Member, false, false}}) {
        EXPECT_EQ(CanEditGuild(rank), edits);
        EXPECT_EQ(CanAdmit(rank), admits);
    }
}

Ref<SearchGuildData> Guild(const Text& name, int32_t members, GuildAtmosphereType atmosphere, GuildJoinConditionType condition) {
    return New<SearchGuildData>(
        {.Guild = New<GuildClient>(
             {{.Id = Guid::NewGuid(), .Name = name, .JoinConditionType = condition, .AtmosphereType = atmosphere}, members})});
}

TEST(GuildSearch, NarrowsAndOrdersWhatWasFound) {
    using enum GuildAtmosphereType;
    using enum GuildJoinConditionType;
    using Filter = GuildFilter;
    const Array<Ref<SearchGuildData>> found {Guild("a", 3, Relaxing, Free), Guild("b", 9, Serious, Apply), Guild("c", 3, Relaxing, Invite),
                                             Guild("d", 5, Best, Apply)};
    const std::tuple<Filter, bool, Text> cases[] {
        {{}, true, "bdac"},  // those of one size keep their order
        {{}, false, "acdb"},
        {{.Atmosphere = Filter::AtmosphereChoice::Relaxing}, true, "ac"},
        {{.JoinCondition = Filter::JoinConditionChoice::Apply}, true, "bd"},  // not those by invitation
        {{Filter::AtmosphereChoice::Best, Filter::JoinConditionChoice::Free}, true, ""},
    };
    for (const auto& [filter, largestFirst, expected] : cases) {
        Text names = "";
        for (const auto& row : ShownGuilds(found, filter, largestFirst)) names = names + row->Guild->Name;
        EXPECT_EQ(names, expected);
    }
    EXPECT_TRUE(Filter().Search()->AtmosphereAll);
    EXPECT_EQ((Filter {.Atmosphere = Filter::AtmosphereChoice::Best}).Search()->AtmosphereType, Best);
}

void FillDonations(GameSettingContext& tables) {
    using enum ParameterDefine;
    game::Fill(tables.Parameter, {{.Id = GuildDonateClass_1, .Value = 100},
                                  {.Id = GuildDonateClass_2, .Value = 200},
                                  {.Id = GuildDonateClass_3, .Value = 300},
                                  {.Id = GuildDonateClass_4, .Value = 400},
                                  {.Id = GuildDonate_1_MVP_ItemId, .Value = 1},
                                  {.Id = GuildDonate_2_MVP_ItemId, .Value = 2},
                                  {.Id = GuildDonate_3_MVP_ItemId, .Value = 3},
                                  {.Id = GuildDonate_4_MVP_ItemId, .Value = 4},
                                  {.Id = GuildCheckIn_2_Pos_Donate, .Value = 100},
                                  {.Id = GuildCheckIn_3_Pos_Donate, .Value = 200},
                                  {.Id = GuildCheckIn_4_Pos_Donate, .Value = 300},
                                  {.Id = GuildCheckIn_5_Pos_Donate, .Value = 400},
                                  {.Id = GuildDonateAmountBase, .Value = 10},
                                  {.Id = GuildDonateAmountMin, .Value = 5},
                                  {.Id = GuildDonateAmountMax, .Value = 20}});
}

TEST(GuildDonations, RewardTheWholeGuild) {
    GameSettingContext tables;
    FillDonations(tables);
    // Any donation brings the first reward. Passing one of the first three goals brings the next one.
    for (auto [donated, item, left] : {std::tuple {0, 0u, 100}, {1, 1u, 99}, {100, 1u, 100}, {101, 2u, 99}, {301, 4u, 99}, {400, 4u, 0}}) {
        EXPECT_EQ(MvpReward(tables, donated).ItemId, item) << donated;
        EXPECT_EQ(LeftToNextGoal(tables, donated), left) << donated;
    }
    const auto levels = LuckySeatLevels(tables, 250);
    EXPECT_TRUE(levels[0].IsReached && levels[1].IsReached && levels[2].IsReached && !levels[3].IsReached);
    EXPECT_TRUE(levels[2].IsCurrent && !levels[1].IsCurrent);
    EXPECT_TRUE(LuckySeatLevels(tables, 9999).back().IsCurrent);
}

TEST(GuildDonations, KeepWithinTheDayAndThePurse) {
    GameSettingContext tables;
    FillDonations(tables);
    for (auto [money, donated, least, most] : {std::tuple {1000, 0, 50, 200}, {1000, 60, 10, 140}, {137, 0, 50, 130}, {9, 60, 10, 0}}) {
        const DonationAmount amount(tables, money, donated);
        EXPECT_EQ(amount.Min(), least);
        EXPECT_EQ(amount.Max(), most);
        EXPECT_EQ(amount.Selected(), least);
    }

    DonationAmount amount(tables, 1000, 0);
    EXPECT_TRUE(amount.Add(3));
    EXPECT_FALSE(amount.Add(-4));
    EXPECT_EQ(amount.Selected(), 80);
    EXPECT_FLOAT_EQ(amount.Share(), 0.2f);
    EXPECT_TRUE(amount.Slide(0.5f));
    EXPECT_EQ(amount.Selected(), 120);
    const std::tuple<uint64_t, bool, int64_t> typed[] {{77, true, 77}, {3, false, 50}, {201, true, 200}, {9'999'999'999, true, 200}};
    for (const auto& [number, isTaken, selected] : typed) {
        EXPECT_EQ(amount.Type(number), isTaken) << number;
        EXPECT_EQ(amount.Selected(), selected) << number;
    }
}

TEST(GuildBoard, CurvesQuotes) {
    EXPECT_EQ(CleanMessage("\"It's\" 小明's a\\b\f"), "“It’s” 小明’s a*b*");
}

}  // namespace
