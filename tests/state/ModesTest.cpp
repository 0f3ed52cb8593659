/*
 * Exercises the state behind raids, repeated battles, towers, expeditions, explores and rooms. A
 * test fills the setting rows it needs, delivers server replies and then asks the manager for
 * values derived from both. Records without a row, null entries and stale dates are mixed into the
 * replies on purpose, since the managers must pass over them. Rows and clock have to be in place
 * before the replies arrive, because some answers depend on them at once.
 */
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Expeditions.h"
#include "protocol/Explores.h"
#include "protocol/Raids.h"
#include "protocol/Towers.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/raids/RaidRows.h"
#include "state/handlers/SharedBossHandlers.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/LoopBattleManager.h"
#include "state/managers/RaidManager.h"
#include "state/managers/ResidentManager.h"
#include "state/managers/TowerManager.h"
#include "tests/state/StateClient.h"

namespace game {

TEST_F(StateClient, ARaidBossCountsAsBeatenOnceTheRewardSaysSo) {
    Fill(Rows.RaidBoss, {{.Id = 21, .ArriveId = 2}, {.Id = 11, .ArriveId = 1}, {.Id = 31, .ArriveId = 3}, {.Id = 12, .ArriveId = 1}});
    Fill(Rows.Parameter, {{ParameterDefine::PermanentRaidArriveId_1, 1}, {ParameterDefine::PermanentRaidArriveId_6, 2}});
    Rows.OnLoadFinished();
    auto& raids = Service<RaidManager>();
    // The two parameters name areas 1 and 2, so boss 31 of area 3 is left out. The ids come back
    // in ascending order although the rows are not.
    EXPECT_EQ(raids.GetPermanentRaidBossIds(), (Ids {11, 12, 21}));

    Owner battle;
    Array<bool> seen;
    // Reads the state from inside the callback. The second value is true only if the reward is
    // applied before OnHandled runs.
    M2C_EndRaidHandler::OnHandled.Add({&battle, [&](const Ref<M2C_EndRaid>&) { seen.Add(raids.RaidBossIsPass(11)); }});
    Receive<M2C_EndRaid>({});
    // The null contribution is skipped. Boss 21 is listed under setting 1, but its row says area
    // 2, so it doesn't count as beaten.
    Receive<M2C_EndRaid>({.reward = New<RaidRewardData>(
                              {.UpdateContributions = {nullptr, New<RaidContributionData>({.SettingId = 1, .PassBossIds = {11, 21}})}})});
    EXPECT_EQ(seen, (Array {false, true}));
    EXPECT_FALSE(raids.RaidBossIsPass(21));  // of another area
}

TEST_F(StateClient, RepeatBattlesEndWithTheLastRunOrARefusedRaid) {
    auto& loop = Service<LoopBattleManager>();
    // Zero runs is no loop at all.
    loop.Start(0);
    EXPECT_FALSE(loop.Looping());
    loop.Start(2);
    loop.StartCountDown();
    // One tick after the start of the countdown leaves 4 seconds.
    loop.DecSeconds();
    EXPECT_EQ(loop.WaitSeconds(), 4);
    // With two runs, the first DecTimes leaves one to go and the second ends the loop. The end
    // also clears the waiting time.
    loop.DecTimes();
    EXPECT_TRUE(loop.Looping());
    loop.DecTimes();
    EXPECT_FALSE(loop.Looping());
    EXPECT_EQ(loop.WaitSeconds(), 0);

    loop.Start(3);
    EXPECT_FALSE(loop.Pausing());
    Receive<M2C_CreateRaid>({.result = M2C_CreateRaid::ResultType::Success});
    EXPECT_TRUE(loop.Looping());
    // A refused raid ends the loop even though none of the three runs has been counted down.
    Receive<M2C_CreateRaid>({.result = M2C_CreateRaid::ResultType::No_Data});
    EXPECT_FALSE(loop.Looping());
}

TEST_F(StateClient, EachTowerKeepsItsOwnHeroesTeamsAndDay) {
    auto& towers = Service<TowerManager>();
    // Without any record the daily award of tower 2 is open, while the normal tower has none and
    // there is nothing to cure.
    EXPECT_TRUE(towers.CanGetDailyAward(2));
    EXPECT_FALSE(towers.CanGetDailyAward(TowerData::NormalTowerId));
    EXPECT_FALSE(towers.CanCure(2));

    auto hero = [](uint32_t tower, uint8_t id, int64_t hp) {
        return New<TowerHeroStateData>({.TowerId = tower, .HeroId = Id(id), .HP = hp});
    };
    auto team = New<TowerTeamData>({.TowerId = 2,
                                    .Team = TowerTeamData::ExTeam,
                                    .Members = {nullptr, New<TowerTeamMemberData>({.HeroId = Id(1), .EquipId3 = Id(7)})}});
    // Hero 1 stands in towers 1 and 2 with different HP, so a lookup by hero alone would mix them
    // up. The cure dates from yesterday and is free again, the award was taken today.
    Receive<M2C_LoadTower>({.Datas = {New<TowerData>({.TowerId = 2, .CureUpdateTime = Yesterday, .DailyAwardUpdateTime = Today})},
                            .HeroStateDatas = {hero(1, 1, 9), hero(2, 1, 0), hero(2, 2, 5), hero(2, 3, -1), nullptr, hero(2, 4, 0)},
                            .Teams = {team}});
    EXPECT_TRUE(towers.CanCure(2));
    EXPECT_FALSE(towers.CanGetDailyAward(2));
    EXPECT_EQ(towers.GetHeroStates(1, Id(1))->HP, 9);
    // Dead means an HP of exactly 0, which fits heroes 1 and 4. Hero 2 with 5 HP can be cured too,
    // which makes 3. Hero 3 with -1 is in neither count.
    EXPECT_EQ(towers.GetDeadHeroCount(2), 2);
    EXPECT_EQ(towers.CanCureHeroCount(2), 3);
    EXPECT_TRUE(towers.CheckHasMember(towers.GetExTeam(2)));
    EXPECT_FALSE(towers.CheckHasMember(towers.GetNormalTeam(2)));
    EXPECT_TRUE(towers.IsEquipInTeam(Id(7)));
    // An empty id must not match the equipment slots that the member leaves unset.
    EXPECT_FALSE(towers.IsEquipInTeam(Guid()));
}

TEST_F(StateClient, NormalExpeditionsShareTheirStates) {
    Fill(Rows.Expedition, {{.Id = 3}, {.Id = 2}, {.Id = 1, .EffectType = ExpeditionEffectType::Activity, .OpenStageId = 40}});
    Fill(Rows.ExpeditionStage, {{.Id = 1, .ExpeditionId = 2}});
    auto running = [](uint32_t id) { return New<ExpeditionData>({.ExpeditionId = id, .ExpeditionStageId = 1, .LastSelectLog = "[1,"}); };
    // HP repeats the record's own id, so the value found tells which record was picked.
    auto hero = [](uint8_t id, uint32_t expedition) {
        return New<ExpeditionHeroStateData>({.Id = Id(id), .HeroId = Id(9), .ExpeditionId = expedition, .HP = id});
    };
    auto& expeditions = Service<ExpeditionManager>();
    Receive<M2C_ExpeditionSkip>({.SetData = New<ExpeditionSetData>({.UseTimes = 2, .UseTimesUpdateTime = Today})});
    // This load brings no SetData, and the use count of 2 from the skip must survive it. Of the
    // three running expeditions, 2 is the lowest that is not an activity.
    Receive<M2C_LoadExpedition>({.Datas = {running(3), running(1), running(2)}, .HeroStateDatas = {hero(5, 1), hero(6, 0)}});
    EXPECT_EQ(expeditions.UseTimes(), 2);
    EXPECT_EQ(expeditions.GetRuningData()->ExpeditionId, 2u);
    // Expedition 3 is a normal one and finds the state stored under expedition 0. Expedition 1 is
    // an activity and has a state of its own.
    EXPECT_EQ(expeditions.GetHeroStates(Rows.Expedition.Find(3), Id(9))->HP, 6);
    EXPECT_EQ(expeditions.GetHeroStates(Rows.Expedition.Find(1), Id(9))->HP, 5);
    EXPECT_EQ(expeditions.ExpeditionSystemOpenStageId(), 40u);

    Array<Row<ExpeditionStageSetting>> way;
    EXPECT_TRUE(expeditions.IsExpeditionLogFinal(expeditions.GetRuningData(), way));  // a broken log is an empty one
    EXPECT_EQ(way.Count(), 1u);
}

// Now is 12:00 and an explore takes 90 minutes. Updates add to the explores already known, so
// later calls still see the earlier ones.
TEST_F(StateClient, TheNotificationFollowsTheExploreThatEndsNext) {
    using enum EnvironmentVariableDefine;
    OnPlatform on(PlatformKind::Android);
    Engine.SetUtc(Now);
    ExploreSetting explore;
    explore.CostTime = 90;
    Array<ExploreSetting> explores {explore, explore};
    explores[0].Id = 1, explores[1].Id = 2;
    Fill(Rows.Explore, explores);
    auto calls = [&](std::initializer_list<std::pair<uint32_t, int>> begunMinutesAgo) {
        Array<Ref<ExploreData>> datas;
        for (auto [id, minutes] : begunMinutesAgo) datas.Add(New<ExploreData>({{.StartTime = Now - TimeSpan::Minutes(minutes)}, {}, id}));
        Receive<M2C_ExploreStart>({.UpdateExplores = datas});
        return Engine.TakeDeviceCalls();
    };
    auto notifies = [](const char* time) {
        // The 2 is the same whichever explore ends next, so a new notification takes the place of
        // the old one.
        return Array {Format("Notify 2 ExploreFin 2026-06-10 {0}:00: string#12126 | string#12127", time)};
    };
    const Array<Text> cancels {"CancelNotification 2"};

    // While the preference is off, an update just cancels.
    EXPECT_EQ(calls({{1, 0}}), cancels);
    PlayerPrefsManager::ExploreNotification.Set(true);
    // Explore 2 began at 11:00 and ends at 12:30, before explore 1 at 13:30. Explore 3 would end
    // sooner still, but has no row.
    EXPECT_EQ(calls({{2, 60}, {3, 80}}), notifies("12:30"));
    // Explore 2 now ends at 12:00, which is no longer ahead. Explore 1 from the first call is
    // next.
    EXPECT_EQ(calls({{2, 90}}), notifies("13:30"));
    EXPECT_TRUE(calls({}).IsEmpty());  // no list at all

    PlayerPrefsManager::NightNotification.Set(true);
    Fill(Rows.EnvironmentVariable, {{NightNotificationStart, "13:00:00"}, {NightNotificationRange, "8"}});
    // The end at 13:30 lies in the window that opens at 13:00. The device gets no call then, not
    // even to cancel.
    EXPECT_TRUE(calls({{1, 0}}).IsEmpty());
    // Begun 100 minutes ago, explore 1 is over as well, so nothing is left to announce.
    EXPECT_EQ(calls({{1, 100}}), cancels);
}

TEST_F(StateClient, ARoomCountsItsTakenPlaces) {
    // The empty id in the middle is a free place and isn't counted. A room without a record counts
    // 0.
    Service<ResidentManager>().LoadData({New<ResidentData>({.ResidentId = 1, .HeroIds = {Id(1), Guid(), Id(2)}})});
    EXPECT_EQ(Service<ResidentManager>().GetInNum(1), 2);
    EXPECT_EQ(Service<ResidentManager>().GetInNum(2), 0);
}

}  // namespace game
