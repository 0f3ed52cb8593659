/*
 * Asks the stage manager which stages may be played, how often a day, and what they drop. Progress
 * arrives as messages through the handlers, while the daily counts go straight into LoadData. The
 * settings are locals passed by pointer, so a test can change one between two questions.
 */
#include "protocol/Stages.h"
#include "protocol/records/Battles.h"
#include "rules/heroes/HeroRows.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "state/managers/StageManager.h"
#include "tests/state/StateClient.h"

namespace game {

static constexpr TimeSpan kAllDay = TimeSpan::Days(1);

TEST_F(StateClient, AStageOpensAfterTheOneBeforeIt) {
    auto& stages = Service<StageManager>();
    StageSetting second {.Id = 2, .BeforeStage = 1, .EndPeriod = kAllDay};
    // Each call carries the same win, so CreateResult alone decides whether it counts: after
    // Stage_Close stage 1 is still not passed.
    auto read = [&](CreateBattleResultType result) {
        Receive<M2C_StageStoryRead>({.CreateResult = result, .UpdateStage = New<StageData>({.StageId = 1, .WinTimes = 1})});
    };
    Fill(Rows.Parameter, {{ParameterDefine::BannerLoadCount, 1}});
    Receive<M2C_LoadStage>({.Datas = {New<StageData>({.StageId = 1})}});
    read(CreateBattleResultType::Stage_Close);
    EXPECT_FALSE(stages.StageIsOpen(&second));
    EXPECT_TRUE(stages.CheckStageBeforeLock(&second));
    EXPECT_EQ(stages.CreateBattleStageCheck({}, &second, 1, {}, 0), CreateBattleResultType::Before_Stage_Not_Pass);
    EXPECT_FALSE(stages.SystemIsOpen(ParameterDefine::BannerLoadCount));

    read(CreateBattleResultType::Success);
    EXPECT_TRUE(stages.SystemIsOpen(ParameterDefine::BannerLoadCount));
    EXPECT_FALSE(stages.CheckStageBeforeLock(&second));
    // The missing player level shows only in CheckStageBeforeLock; StageIsOpen and
    // CreateBattleStageCheck still let the stage through.
    second.BeforePlayerLv = 2;
    EXPECT_TRUE(stages.CheckStageBeforeLock(&second));
    EXPECT_TRUE(stages.StageIsOpen(&second));
    EXPECT_EQ(stages.CreateBattleStageCheck({}, &second, 1, {}, 0), CreateBattleResultType::Success);

    Receive<M2C_UpdateStage>({.RemoveDatas = {1}});
    EXPECT_FALSE(stages.StageIsPass(1));
}

TEST_F(StateClient, PlaysOfTheDayAreCountedForStageAndArea) {
    using enum CreateBattleResultType;
    Fill(Rows.Shop, {{.Id = 1, .Sale = Solution::Yes, .LimitAmount = 5, .Effect = ShopEffect::StageWeekTimes, .Parameter1 = 2}});
    StageAreaSetting area {.Id = 1, .AreaType = StageAreaType::Week, .DailyTimes = 3};
    StageSetting stage {.Id = 1, .DailyTimes = 4, .EndPeriod = kAllDay}, other {.Id = 2, .EndPeriod = kAllDay};
    VIPPeriodAdd vip {.每日關卡次數增加 = 1};
    auto& stages = Service<StageManager>();
    auto played = [&](DateTime when, DateTime bought) {
        stages.LoadData(
            {New<StageData>({.StageId = 1, .DailyTimes = 3, .DailyUpdateTime = when})},
            {New<StageAreaData>(
                {.StageAreaId = 1, .DailyTimes = 3, .DailyUpdateTime = when, .DailyBuyTimes = 1, .DailyBuyUpdateTime = bought})});
    };
    played(Today, Today);
    // 3 a day, 1 from the VIP row and 2 (Parameter1) for the one purchase make 6; less the 3
    // played, 3 remain.
    EXPECT_EQ(stages.GetStageAreaRemainsTimes(&area, kReset, vip), 3u);
    EXPECT_EQ(stages.GetStageAreaBuyTimes(&area, kReset), 1u);
    EXPECT_EQ(stages.GetStageRemainsTimes(&stage, stages.GetData(1), kReset), 1u);
    EXPECT_EQ(stages.CreateBattleStageCheck(&area, &stage, 2, vip, 0), Over_Stage_Times);
    // The second stage sets no daily limit, so the area's 3 remaining plays decide: 4 are too many
    // unless the last argument is 1.
    EXPECT_EQ(stages.CreateBattleStageCheck(&area, &other, 4, vip, 0), Over_StageArea_Times);
    EXPECT_EQ(stages.CreateBattleStageCheck(&area, &other, 4, vip, 1), Success);
    EXPECT_EQ(stages.CreateBattleStageCheck(&area, {}, 1, vip, 0), StageSetting_Not_Find);

    // Yesterday is 04:59:59 on the same date, one second before the reset, so the purchase has
    // expired: 3 - 3 leaves 0.
    played(Today, Yesterday);
    EXPECT_EQ(stages.GetStageAreaRemainsTimes(&area, kReset, {}), 0u);
    played(Yesterday, Yesterday);
    // An Event area gets no VIP add: with the old counts expired its own 3 remain, not 4.
    area.AreaType = StageAreaType::Event;
    EXPECT_EQ(stages.GetStageAreaRemainsTimes(&area, kReset, vip), 3u);
    EXPECT_EQ(stages.GetStageRemainsTimes(&stage, stages.GetData(1), kReset), 4u);
}

TEST_F(StateClient, AStagesDropsAreListedOnce) {
    Fill(Rows.MonsterGroup, {{.Id = 1, .GroupId = 4, .DropItemId = 30},
                             {.Id = 2, .GroupId = 4},
                             {.Id = 3, .GroupId = 4, .DropItemId = 10},
                             {.Id = 4, .GroupId = 5, .DropItemId = 40}});
    Rows.OnLoadFinished();
    // The stage's own items come first, then those of the monsters with GroupId 4. Item 10 is in
    // both but listed once, a monster without an item adds nothing, and 40 would appear only if
    // the group were looked up by Id.
    StageSetting stage {.MonsterGroup = 4, .DropItems = {{20, 1, 0.5f}, {10, 1, 0.5f}}};
    Ids ids;
    for (const DropItem& drop : StageManager::GetStageDrops(&stage)) ids.Add(drop.ItemId);
    EXPECT_EQ(ids, (Ids {20, 10, 30}));
}

}  // namespace game
