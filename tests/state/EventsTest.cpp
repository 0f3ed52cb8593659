#include "protocol/ASMR.h"
#include "protocol/Activities.h"
#include "protocol/ActivityRewards.h"
#include "protocol/Arrives.h"
#include "protocol/LoginGifts.h"
#include "protocol/MonthlyActivities.h"
#include "protocol/WinningStreaks.h"
#include "rules/account/LoginGiftRows.h"
#include "rules/events/ActivityAdd.h"
#include "rules/events/ActivityRewardRows.h"
#include "state/managers/ASMRItemManager.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/ActivityDialogRecordManager.h"
#include "state/managers/ActivityRewardManager.h"
#include "state/managers/ArriveBossManager.h"
#include "state/managers/ArriveStoryManager.h"
#include "state/managers/LoginGiftManager.h"
#include "state/managers/MonthlyActivityManager.h"
#include "state/managers/WinningStreakManager.h"
#include "tests/state/StateClient.h"

namespace game {

TEST_F(StateClient, BonusLinesShowTheBonusesOfTheirPlace) {
    using enum ActivityAddType;
    using enum ActivityAddTargetType;
    ShowArguments({1311, 1313, 1314, 1315, 1316, 1331, 1341, 1344});
    uint8_t last = 0;
    auto bonus = [&](ActivityAddType type, float scale, ActivityAddTargetType target = All, uint32_t id = 0, DateTime end = {}) {
        return New<ActivityAddData>(
            {.Id = Id(++last), .AddType = type, .AddParameter1 = scale, .TargetType = target, .TargetParameter1 = id, .EndTime = end});
    };
    Receive<M2C_LoadActivityAdd>(
        {.Datas = {bonus(Stage_Ap_Cost_Ratio, 0.5f), bonus(Stage_Money_Ratio, 1.3f, MainStageArea, 5), nullptr,
                   bonus(Stage_Drop_Num_Ratio, 2, All, 0, Now), bonus(Stage_Drop_Ratio, 1.5f, HeroID, 9),
                   bonus(Hero_Strengthen_Exp_Scale, 1.2f, HeroID, 9), bonus(Explore_Award_Add_Ratio, 1.1f, ExploreId, 3),
                   bonus(Expedition_Activity_Award_Add_Ratio, 3, All, 4)}});
    auto& manager = Service<ActivityAddManager>();
    ActivityAddStageAdd open = manager.GetActivityAddStageAdd();
    auto ofArea = [&](StageAreaSetting area) {
        return manager.GetActivityAddStageAddText(open, {Stage_Money_Ratio, Stage_Drop_Num_Ratio, Stage_Ap_Cost_Ratio}, &area);
    };
    using Lines = Array<Text>;
    EXPECT_EQ(ofArea({.Id = 5, .AreaType = StageAreaType::Main}), (Lines {"1311: 30", "1314: 50"}));
    EXPECT_EQ(ofArea({.Id = 6, .AreaType = StageAreaType::Main}), Lines {"1314: 50"});
    EXPECT_EQ(ofArea({.Id = 5, .AreaType = StageAreaType::Week}), Lines {"1314: 50"});
    EXPECT_EQ(manager.GetActivityAddStageAddText(open, {Stage_Drop_Ratio}, nullptr), Lines {"1313: 50"});
    EXPECT_EQ(manager.GetActivityAddHeroAddText(open, {Hero_Strengthen_Exp_Scale, Stage_Drop_Ratio}, 9), Lines {"1331: 20"});
    EXPECT_EQ(manager.GetActivityAddHeroAddText(open, {Hero_Strengthen_Exp_Scale}, 8), Lines {});
    EXPECT_EQ(manager.GetActivityAddExploreAddText(open, {Explore_Award_Add_Ratio}, 3), Lines {"1341: 10"});
    EXPECT_EQ(manager.GetActivityAddExpeditionActivityAddText(open, 4), Lines {"1344: 200"});
    EXPECT_EQ(manager.GetActivityAddExpeditionActivityAddText(open, 5), Lines {});

    Receive<M2C_UpdateActivityAdd>({.UpdateDatas = {open.CheckDatas[0]}, .RemoveDatas = {Id(1)}});
    EXPECT_EQ(manager.GetActivityAddStageAdd().CheckDatas.Count(), open.CheckDatas.Count() - 1);
}

TEST_F(StateClient, StoryRecordsAreKeptByTypeEvenFromARefusal) {
    using enum ActivityDialogRecordData::ActivityDialogType;
    M2C_ActivityDialogRecordAdd refused {
        .Result = M2C_ActivityDialogRecordAdd::ResultType::DataError,
        .UpdateDatas = {New<ActivityDialogRecordData>({.DialogType = Tower, .SettingId = 1, .StartTag = true}),
                        New<ActivityDialogRecordData>({.DialogType = ActivityReward_Draw, .SettingId = 1, .FinishTag = true})}};
    Receive(refused);
    auto& stories = Service<ActivityDialogRecordManager>();
    EXPECT_TRUE(stories.HaveStartRecord(Tower, 1));
    EXPECT_FALSE(stories.HaveStartRecord(Expedition, 1));
    EXPECT_FALSE(stories.HaveActivityRewardStartRecord(1));
    EXPECT_TRUE(stories.HaveActivityRewardFinishRecord(1));
    EXPECT_TRUE(stories.CheckError(New(refused)));
    EXPECT_EQ(TakeAlert(), "string#18906");
}

TEST_F(StateClient, ARewardEventIsFinishedWhenNothingIsLeft) {
    using enum ActivityTargetType;
    Fill(Rows.ActivityRewardLists,
         {{.Id = 1, .ListId = 1, .GroupId = 1, .RewardDrawAmount = 1}, {.Id = 2, .ListId = 1, .GroupId = 2, .RewardDrawAmount = 3}});
    struct Case {
        const char* Name;
        ActivityTargetType Type;
        uint32_t Parameter, ListId, Group, Drawn;
        bool IsFinished;
    };
    for (Case at : {Case {"last box drawn out", Draw, 0, 1, 2, 3, true},
                    {"one left", Draw, 0, 1, 2, 2, false},
                    {"endless", Draw, 1, 1, 2, 3, false},
                    {"first box", Draw, 0, 1, 1, 3, false},
                    {"no rewards", Draw, 0, 7, 1, 0, true},
                    {"no rewards, not begun", Draw, 0, 7, 0, 0, false},
                    {"last grid poked", Poke, 0, 1, 2, 0, true},
                    {"ladder counts all groups", Integral, 0, 1, 2, 1, false},
                    {"other game", Monopoly, 0, 1, 0, 0, true}}) {
        Fill(Rows.ActivityRewardGroups, {{.Id = 4, .ActivityType = at.Type, .Parameter = at.Parameter, .ListId = at.ListId}, {.Id = 5}});
        auto taken = New<ActivityRewardListData>({.SettingId = 2, .DrawAmount = at.Drawn});
        Receive<M2C_ActivityRewardDrawAwardGet>(
            {.UpdateActivityReward = New<ActivityRewardData>({.ActivityId = 4, .GroupId = at.Group, .RewardLists = {nullptr, taken}})});
        EXPECT_EQ(Service<ActivityRewardManager>().IsActivityAwardFin(4), at.IsFinished) << at.Name;
        EXPECT_EQ(Service<ActivityRewardManager>().GetData(4)->RewardLists.Count(), 1u);
    }
    EXPECT_FALSE(Service<ActivityRewardManager>().IsActivityAwardFin(5));  // no record
    EXPECT_TRUE(Service<ActivityRewardManager>().IsActivityAwardFin(6));   // no row
}

TEST_F(StateClient, ALoginGiftIsAskedForWhenItIsDue) {
    Fill(Rows.LoginGift, {{.Id = 1, .GroupId = 1}, {.Id = 2, .GroupId = 1}});
    auto& gifts = Service<LoginGiftManager>();
    auto asks = [&](LoginGiftOpenData calendar, int32_t collected, DateTime next) {
        gifts.LoadData({New(calendar)},
                       {collected ? New<LoginGiftData>({.GroupId = 1, .LoginGiftTime = next, .LoginGiftCount = collected}) : nullptr});
        return gifts.CheckCrossDayRefresh();
    };
    EXPECT_TRUE(asks({.GroupId = 1}, 0, {}));
    EXPECT_TRUE(asks({.GroupId = 1}, 1, Now));  // also without an end
    EXPECT_FALSE(asks({.GroupId = 1}, 1, Tomorrow));
    EXPECT_FALSE(asks({.GroupId = 1}, 2, Now));
    EXPECT_TRUE(asks({.GroupId = 1, .IsCycle = true}, 2, Now));
    EXPECT_FALSE(asks({.GroupId = 1, .EndTime = Now}, 0, {}));
    EXPECT_FALSE(asks({.GroupId = 2}, 0, {}));

    Receive<M2C_CrossDayRefreshLoginGift>(
        {.UpdateLoginGifts = {New<LoginGiftData>({.GroupId = 3}), nullptr, New<LoginGiftData>({.GroupId = 1})}});
    EXPECT_EQ(gifts.m_GetGiftTargets, (Ids {3, 1}));
}

TEST_F(StateClient, SomeRefusalsStillBringTheirRecords) {
    Receive<M2C_GetMonthlyActivityReward>({.Result = M2C_GetMonthlyActivityReward::ResultType::NoReward,
                                           .UpdateMonthlyActivity = New<MonthlyActivityClient>({{.SettingId = 2}})});
    EXPECT_TRUE(Service<MonthlyActivityManager>().GetData(2));
    Receive<M2C_ArriveStory>(
        {.result = M2C_ArriveStory::ResultType::AlreadyGet, .UpdateStories = {New<ArriveStroyData>({.SettingId = 1, .SerialNo = 3})}});
    EXPECT_TRUE(Service<ArriveStoryManager>().StoryIsClear(1, 3));
    EXPECT_FALSE(Service<ArriveStoryManager>().StoryIsClear(1, 4));
    EXPECT_FALSE(Service<ArriveStoryManager>().StoryIsClear(2, 0));
    Receive<M2C_SkipArriveBoss>({.bossData = New<ArriveBossData>({.SettingId = 6, .Pass = true})});
    EXPECT_TRUE(Service<ArriveBossManager>().ArriveBossIsPass(6));

    Receive<M2C_UnlockASMR>(
        {.Result = M2C_UnlockASMR::ResultType::NoEnoughItem, .UpdateASMRItemDatas = {New<ASMRItemData>({.SettingId = 1, .UnlockSet = 1})}});
    EXPECT_FALSE(Service<ASMRItemManager>().IsUnlock(1));
}

TEST_F(StateClient, TheFirstStreakEventThatCanBeEnteredRuns) {
    auto event = [&](uint32_t id, DateTime end) { return New<WinningStreakData>({.Id = id, .EnterStartTime = Now, .EnterEndTime = end}); };
    Receive<M2C_LoadWinningStreak>({.WinningStreaks = {event(1, {}), event(3, Tomorrow), event(2, Tomorrow)}});
    EXPECT_EQ(Service<WinningStreakManager>().GetRuningData(Now)->Id, 3u);

    Owner window;
    int reloads = 0;
    auto shown = [&](WinningStreakResultType result) {
        return WinningStreakManager::CheckShowError(result, {&window, [&] { ++reloads; }}) ? TakeAlert() : Text("none");
    };
    EXPECT_EQ(shown(WinningStreakResultType::Success), "none");
    EXPECT_EQ(shown(WinningStreakResultType::SelectPlayerNotTop), "string#31134");
    EXPECT_EQ(reloads, 0);
    EXPECT_EQ(shown(WinningStreakResultType::NeedReload), "string#31106");
    EXPECT_EQ(reloads, 1);
}

}  // namespace game
