#include "libs/utilities/Json.h"
#include "libs/utilities/Probability.h"
#include "protocol/Arrives.h"
#include "protocol/DamageBattles.h"
#include "protocol/Purchases.h"
#include "protocol/Raids.h"
#include "protocol/Teams.h"
#include "rules/battle/BattleModel.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/purchases/IAPRows.h"
#include "server/GameServer.h"
#include "server/Strength.h"
#include "server/rules/Stages.h"

#include <gtest/gtest.h>

namespace server {
namespace {

using Steps = Array<Ref<BattleOrder>>;
using Step = BattleOrder::OrderType;
using End = M2C_BattleEnd::ResultType;

constexpr uint32_t kFirstStage = 10101, kSecondStage = 10102, kLastStage = 30308, kTrainedStage = 40302, kStory = 10201, kTrial = 3;

class Battles : public testing::Test {
protected:
    GameServer Server;

    Ref<M2C_CreateBattle> Create(uint32_t stage, uint32_t team = 1) {
        return Server.Ask(New<C2M_CreateBattle>({.Parameter1 = stage, .Team = team}));
    }
    /// The report of a client that plays the battle automatically.
    static Ref<C2M_BattleEnd> Play(const Ref<M2C_CreateBattle>& created) {
        BattleModel model(SampleTables(), created->Data);
        model.SimulateBattle();
        return New<C2M_BattleEnd>({.IsWin = model.GetBattleEndResult() == End::Win, .Orders = model.BattleOrders});
    }
    static bool Wins(const Player& player, const Ref<HeroWave>& team, const StageSetting& stage, int32_t seed = 1) {
        auto battle = New<CreateBattleData>({.Seed = seed, .Parameter1 = stage.Id, .HeroWaves = {team}});
        battle->MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage.MonsterGroup);
        return Play(New<M2C_CreateBattle>({.Data = battle}))->IsWin;
    }
    /// Gives the player the heroes of the opening and two common ones.
    static Ref<HeroWave> MakeFirstTeam(Player& player, int32_t level) {
        const Strength strength {.Heroes = kTeamSize, .Equips = 11, .HeroLevel = level, .Rank = 1};
        AddHeroes(player, strength, {10001, 10002, 10009, 10008, 10020});
        AddEquips(player, strength);
        FormTeam(player, kTeamSize);
        return MakeHeroWave(player, player.Get<M2C_LoadTeam>()->Teams[0]->Members);
    }
    static void SetTrialTeam(Player& player, const Guid& hero) {
        player.FindOrAdd(player.Get<M2C_LoadDamageBattle>()->TeamDatas, &DamageBattleTeamData::Team, kTrial)->Members = {
            New<DamageBattleTeamMemberData>({.Wave = 1, .Position = 1, .HeroId = hero})};
    }
    /// Begins a battle that the new player's team cannot win.
    Ref<M2C_CreateBattle> CreateHopeless() {
        Server.Change([](Player& player) {
            player.Account()->Level = 50;
            RecordWin(player, *player.Tables.Stage.Find(kLastStage - 1), 3);
        });
        return Create(kLastStage);
    }
    int32_t CountOf(uint32_t questId) { return Server.Player().Quest(*SampleTables().Quest.Find(questId))->FinCount; }
};

TEST_F(Battles, ATeamFightsWithoutAHeroWhomTheTablesHaveLost) {
    Server.Change([](Player& player) { player.Heroes().First()->HeroId = 987654; });
    const auto created = Create(kFirstStage);
    ASSERT_EQ(created->Result, CreateBattleResultType::Success);
    EXPECT_EQ(created->Data->HeroWaves[0]->Heros.Count(), 4u);
}

TEST_F(Battles, AWinBringsItsRewardsOnce) {
    const StageSetting& stage = *SampleTables().Stage.Find(kFirstStage);
    const int32_t ap = Server.Player().AP();
    const uint32_t money = Server.Player().Coins().Money;
    const auto created = Create(kFirstStage);
    ASSERT_EQ(created->Result, CreateBattleResultType::Success);
    EXPECT_EQ(created->Data->HeroWaves[0]->Heros.Count(), 5u);
    EXPECT_EQ(created->Data->HeroWaves[0]->Heros[0]->Equips.Count(), 1u);
    EXPECT_EQ(Server.Player().AP(), ap - stage.CostAP);
    EXPECT_FALSE(Server.Player().HasPassed(kFirstStage));

    const auto report = Play(created);
    const auto end = Server.Ask(report);
    ASSERT_EQ(end->Result, End::Win);
    EXPECT_TRUE(end->IsFirstPass);
    EXPECT_EQ(std::tuple(end->Parameter1, end->AddMoney, end->AddPlayerExp), std::tuple(kFirstStage, stage.Money, stage.PlayerExp));
    EXPECT_EQ(std::tuple(end->OldLevel, end->UpdateAccount->Level, end->OldAP), std::tuple(1, 2, ap - stage.CostAP));
    EXPECT_EQ(std::tuple(end->UpdateStage->WinTimes, end->UpdateStage->Star, end->UpdateStageArea->DailyTimes), std::tuple(1u, 3, 1u));
    EXPECT_GE(end->CreateItemUpdateData->UpdateCoinData->Money, money + stage.Money);
    EXPECT_EQ(end->ShowGetResults[0]->ShowAmount, end->CreateItemUpdateData->UpdateCoinData->Money - money);
    ASSERT_FALSE(stage.FirstPassItems.IsEmpty());
    for (const StageDropItem& item : stage.FirstPassItems)
        EXPECT_GE(Find(end->ShowGetResults, &ShowGetResult::ShowId, item.ItemId)->ShowAmount, item.Amount);
    constexpr uint32_t winMainStages = 1002, spendAP = 1003;
    EXPECT_EQ(Find(end->CreateItemUpdateData->UpdateQuest->UpdateDatas, &QuestData::QuestId, winMainStages)->FinCount, 1);
    EXPECT_EQ(CountOf(spendAP), stage.CostAP);

    const auto again = Server.Ask(Play(Create(kFirstStage)));
    EXPECT_EQ(std::pair(again->IsFirstPass, again->UpdateStage->WinTimes), std::pair(false, 2u));
}

TEST_F(Battles, AQuickBattleCountsTheMonstersThatItBeats) {
    constexpr uint32_t kBossStage = 10108, kDefeatBosses = 1102;
    Server.Change([](Player& player) {
        for (uint32_t stage : {kBossStage - 1, kBossStage}) RecordWin(player, *player.Tables.Stage.Find(stage), 3);
        player.Account()->Level = 50;
        player.GrantItem(player.Parameter(ParameterDefine::Item_BattleSkipItemId), 2);
    });
    ASSERT_EQ(Server.Ask(New<C2M_FastPass>({.StageId = kBossStage, .Times = 2}))->Result, M2C_FastPass::ResultType::Success);
    EXPECT_EQ(CountOf(kDefeatBosses), 2);
}

TEST_F(Battles, WhoHasLostTheReplyToAnEndGetsItAgain) {
    constexpr uint32_t kEventBoss = 1, kTicket = 602;
    Server.Change([&](Player& player) {
        const Guid hero = player.Heroes().First()->UniqueId;
        player.GrantItem(kTicket, 10);
        player.FindOrAdd(player.Get<M2C_LoadRaid>()->TeamDatas, &RaidTeamData::Team, RaidTeamData::DefaultTeam)->Members = {
            New<RaidTeamMemberData>({.Wave = 1, .Position = 1, .HeroId = hero})};
        SetTrialTeam(player, hero);
    });
    const auto endTwice = [this](const Ref<CreateBattleData>& battle, auto request) {
        const auto report = Play(New<M2C_CreateBattle>({.Data = battle}));
        request.IsWin = report->IsWin;
        request.Orders = report->Orders;
        const Bytes before = Server.Player().Save();
        const Text reply = ToJson(Server.Ask(New(request)));
        const Bytes after = Server.Player().Save();
        EXPECT_FALSE(after == before) << reply;
        EXPECT_EQ(ToJson(Server.Ask(New(request))), reply);
        EXPECT_TRUE(Server.Player().Save() == after) << reply;
    };
    endTwice(Create(kFirstStage)->Data, C2M_BattleEnd());
    endTwice(Create(kFirstStage)->Data, C2M_BattleEnd());
    const auto boss = Server.Ask(New<C2M_CreateArriveBossBattle>({.settingId = kEventBoss}));
    endTwice(boss->battleData, C2M_VerifyArriveBossBattle {.otherHash = boss->otherHash});
    endTwice(Server.Ask(New<C2M_CreateDamageBattle>({.settingId = kTrial}))->battleData, C2M_VerifyDamageBattle());
}

TEST_F(Battles, ASkippedAttackOfATrialIsAnAttempt) {
    constexpr uint32_t kThreeAttempts = 6214;
    Server.Change([](Player& player) { SetTrialTeam(player, player.Heroes().First()->UniqueId); });
    const auto report = Play(New<M2C_CreateBattle>({.Data = Server.Ask(New<C2M_CreateDamageBattle>({.settingId = kTrial}))->battleData}));
    Server.Ask(New<C2M_VerifyDamageBattle>({.IsWin = report->IsWin, .Orders = report->Orders}));
    ASSERT_EQ(Server.Ask(New<C2M_SkipDamageBattle>({.SettingId = kTrial}))->Result, M2C_SkipDamageBattle::ResultType::Success);
    EXPECT_EQ(CountOf(kThreeAttempts), 2);
}

TEST_F(Battles, ATalentCountsAtItsLevel) {
    Server.Change([](Player& player) { SetTrialTeam(player, player.Heroes().First()->UniqueId); });
    const auto raised = Server.Ask(New<C2M_DamageBattleTalentAdd>({.SettingId = kTrial, .TalentId = 1, .AddLv = 2}));
    ASSERT_EQ(raised->ToLv, 2u);
    const auto begun = Server.Ask(New<C2M_CreateDamageBattle>({.settingId = kTrial}));
    EXPECT_EQ(begun->battleData->ExtraSkills[0]->Level, 2);
}

TEST(Trials, AStrongTeamThatFightsEachDayHasAGoalForMonths) {
    GameServer server({.Player = Sample::Late});
    for (const uint32_t id : {1u, 2u, kTrial}) {
        server.Change([=](Player& player) {
            CopyFirstTeam(player,
                          player.FindOrAdd(player.Get<M2C_LoadDamageBattle>()->TeamDatas, &DamageBattleTeamData::Team, id)->Members);
        });
        BattleModel battle(SampleTables(), server.Ask(New<C2M_CreateDamageBattle>({.settingId = id}))->battleData);
        battle.SimulateBattle();
        const int64_t inTwoMonths = battle.DamageBattleScore() * SampleTables().DamageBattle.Find(id)->DailyAtkCnt * 60;
        EXPECT_GT(SampleTables().DamageBattleTDLVRewardGroup.GetReward(id).Last()->Dmg, inTwoMonths) << id;
    }
}

TEST_F(Battles, ALossAndAnExitBringNothing) {
    const auto report = Play(CreateHopeless());
    const uint32_t money = Server.Player().Coins().Money;
    EXPECT_EQ(Server.Ask(report)->Result, End::Lose);
    EXPECT_FALSE(Server.Player().Stage(kLastStage));

    const auto won = Play(Create(kFirstStage));
    EXPECT_GT(Server.Ask(New<C2M_ExitBattle>())->UpdateFatigue->APFullTime, kSampleTime);
    EXPECT_EQ(Server.Ask(won)->Result, End::BattleRecord_Not_Find);
    EXPECT_EQ(Server.Player().Coins().Money, money);
}

TEST_F(Battles, ARefusedStartChangesNothing) {
    using enum CreateBattleResultType;
    Server.Change([](Player& player) { RecordWin(player, *player.Tables.Stage.Find(kTrainedStage - 1), 3); });
    const std::tuple<uint32_t, uint32_t, CreateBattleResultType> cases[] {
        {1, 1, StageSetting_Not_Find},
        {kStory, 1, StageSetting_Not_Find},
        {kSecondStage, 1, Before_Stage_Not_Pass},
        {kTrainedStage, 1, Before_PlayerLv_Not_Pass},
        {kFirstStage, 2, Team_Has_No_Hero},  // found after the AP were taken
    };
    const Bytes before = Server.Player().Save();
    for (const auto& [stage, team, code] : cases) {
        const auto reply = Create(stage, team);
        EXPECT_EQ(reply->Result, code);
        EXPECT_FALSE(reply->Data);
        EXPECT_TRUE(Server.Player().Save() == before);
    }
    Server.Change([](Player& player) { player.SetAP(5); });
    EXPECT_EQ(Create(kFirstStage)->Result, AP_Not_Enough);
    Server.Advance(TimeSpan::Minutes(5));
    EXPECT_EQ(Create(kFirstStage)->Result, Success);
}

TEST_F(Battles, AWeeklyAreaTakesItemsBeyondItsPlaysOfTheDay) {
    Server.Become(Sample::Late);
    const uint32_t area = Server.Player().Parameter(ParameterDefine::StageArea_Money);
    const uint32_t pass = Server.Player().Parameter(ParameterDefine::Item_StageWeekTimesItemId);
    const uint32_t stage = (*std::ranges::find(SampleTables().Stage, area, [](Row<StageSetting> row) { return row->AreaStage; }))->Id;
    while (!SampleTables().StageArea.Find(area)->IsOpen(Server.Now(), Server.Player().ResetTime())) Server.Advance(TimeSpan::Days(1));
    Server.Change([&](Player& player) { Find(player.Items(), &ItemData::ItemId, pass)->Amount = 1; });
    for (uint32_t left : {1, 1, 1, 0}) {
        EXPECT_EQ(Server.Ask(Play(Create(stage)))->Result, End::Win);
        EXPECT_EQ(Server.Player().AmountOf(pass), left);
    }
    EXPECT_EQ(Create(stage)->Result, CreateBattleResultType::Over_StageArea_Times);
    const auto addsPlays = [](Row<IAPSetting> card) { return card->VIPGroupId() == 2; };
    const uint32_t card = (*std::ranges::find_if(SampleTables().IAP, addsPlays))->Id;
    Server.Change([&](Player& player) { player.Get<M2C_LoadVIP>()->Datas.Add(New<VIPData>({.IAPId = card, .StartTime = player.Now})); });
    const auto begunWithCard = Create(stage);
    Server.Advance(TimeSpan::Days(14));
    EXPECT_EQ(Server.Ask(Play(begunWithCard))->Result, End::Win);  // though the card has run out meanwhile
    Server.Advance(TimeSpan::Days(7));
    const auto begun = Create(stage);
    EXPECT_EQ(begun->Result, CreateBattleResultType::Success);
    Server.Advance(TimeSpan::Days(7));
    const Ref<StageAreaData> plays = Server.Ask(Play(begun))->UpdateStageArea;
    EXPECT_EQ(Server.Player().Today(plays->DailyTimes, plays->DailyUpdateTime), 0u);  // the play counts for the day on which it began
}

TEST_F(Battles, ATamperedReportIsRefused) {
    auto at = [](Steps& steps, Step kind) {
        return std::ranges::find(steps, kind, [](auto& step) { return step->Order; }) - steps.begin();
    };
    auto step = [](Step kind, int64_t value = 0) { return New<BattleOrder>({.Order = kind, .LongValue = value}); };
    const auto actTwice = [&](Steps& steps) {
        auto& actions = steps[at(steps, Step::Set_Unit_Use_Skill)]->UseSkillDatas;
        actions.Add(actions[0]);
    };
    const std::pair<const char*, std::function<void(Steps&)>> tricks[] {
        {"no steps", [](Steps& steps) { steps.Clear(); }},
        {"cut short", [](Steps& steps) { steps.Resize(steps.Count() / 2); }},
        {"a null step", [](Steps& steps) { steps.Insert(1, nullptr); }},
        {"a wave passed over", [&](Steps& steps) { steps.Insert(2, step(Step::Wave_Initialize)); }},
        {"the first wave passed over", [&](Steps& steps) { steps.Insert(1, step(Step::Wave_Initialize)); }},
        {"a skill's effects twice",
         [&](Steps& steps) { steps.Insert(at(steps, Step::After_Unit_Use_Skill), step(Step::After_Unit_Use_Skill)); }},
        {"a round's end too many", [&](Steps& steps) { steps.Insert(2, step(Step::Round_End)); }},
        {"damage of other players", [&](Steps& steps) { steps.Insert(2, step(Step::Raid_Boss_OtherDmg, 1)); }},
        {"two turns in a round", [&](Steps& steps) { steps.Insert(2, steps[at(steps, Step::Set_Unit_Use_Skill)]); }},
        {"the enemy's turn left out",
         [&](Steps& steps) { steps.Insert(at(steps, Step::Set_Unit_Use_Skill) + 1, step(Step::Round_Initialize)); }},
        {"a hero acts twice", actTwice},
    };
    const auto created = Create(kFirstStage);
    const Bytes before = Server.Player().Save();
    for (const auto& [name, trick] : tricks) {
        const auto report = Play(created);
        trick(report->Orders);
        EXPECT_EQ(Server.Ask(report)->Result, End::Runing) << name;
        EXPECT_TRUE(Server.Player().Save() == before) << name;
    }
    EXPECT_EQ(Server.Ask(Play(created))->Result, End::Win);

    const auto lost = Play(CreateHopeless());
    lost->IsWin = true;
    EXPECT_EQ(Server.Ask(lost)->Result, End::Runing);
}

TEST_F(Battles, HonestPlayIsAcceptedOnEveryStage) {
    Player player(MakeSample(Sample::Mid), SampleTables(), kSampleTime);
    const auto team = MakeHeroWave(player, player.Get<M2C_LoadTeam>()->Teams[0]->Members);
    for (Row<StageSetting> stage : player.Tables.Stage) {
        if (stage->MonsterGroup == 0) continue;
        auto battle = New<CreateBattleData>({.Seed = static_cast<int32_t>(stage->Id), .Parameter1 = stage->Id, .HeroWaves = {team, team}});
        battle->MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage->MonsterGroup);
        const auto report = Play(New<M2C_CreateBattle>({.Data = battle}));
        EXPECT_TRUE(Verify(player, battle, report->Orders, report->IsWin)) << stage->Id;
    }
}

TEST_F(Battles, TheSuggestedPowerTellsWhoWins) {
    for (Sample sample : {Sample::New, Sample::Mid, Sample::Late}) {
        Player player(MakeSample(sample), SampleTables(), kSampleTime);
        const auto team = MakeHeroWave(player, player.Get<M2C_LoadTeam>()->Teams[0]->Members);
        double power = 0;
        for (const Ref<CreateBattleHero>& hero : team->Heros) {
            BattleUnit unit(player.Tables, hero, hero->Position, {});
            unit.InitializeBattlePower();
            power += static_cast<double>(unit.BattlePower);
        }
        for (Row<StageSetting> stage : player.Tables.Stage) {
            const Row<StageAreaSetting> area = player.Tables.StageArea.Find(stage->AreaStage);
            using enum StageAreaType;
            constexpr std::array kCheckedAreas {Main, Tower, Arrive, ArriveBrushMaterial};
            if (stage->MonsterGroup == 0 || !area || std::ranges::count(kCheckedAreas, area->AreaType) == 0) continue;
            // Near the suggestion, elements and luck decide.
            const double share = power / stage->RecommendPower;
            if (share > 0.75 && share < 1.2) continue;
            EXPECT_EQ(Wins(player, team, *stage), share > 1) << stage->Id << " with a power of " << power;
        }
    }
}

/// An evening brings the first team to level 13, a week to 21.
TEST_F(Battles, TheBossesOfTheStoryAreBeatenByLevelAndNotByLuck) {
    constexpr uint32_t secondBoss = 10208, thirdBoss = 10308;
    constexpr int32_t kBattles = 20;
    MersenneTwister random(1);
    Probability::DrawFrom drawFrom(random);
    for (auto [level, stage, isWon] :
         {std::tuple(1, secondBoss, false), {13, secondBoss, true}, {13, thirdBoss, false}, {21, thirdBoss, true}}) {
        Player player(Records(Guid()), SampleTables(), kSampleTime);
        const auto team = MakeFirstTeam(player, level);
        int wins = 0;
        for (int32_t seed = 1; seed <= kBattles; ++seed) wins += Wins(player, team, *player.Tables.Stage.Find(stage), seed);
        EXPECT_EQ(wins > kBattles / 2, isWon) << stage << " at level " << level << " is won " << wins << " times of " << kBattles;
    }
}

/// In automatic play, whose heroes spend their Spirit on other skills, too.
TEST_F(Battles, ABossFightIsLongEnoughForAnUltimate) {
    constexpr uint32_t kThirdBoss = 10308;
    constexpr int32_t kBattles = 20;
    MersenneTwister random(1);
    Probability::DrawFrom drawFrom(random);
    Player player(Records(Guid()), SampleTables(), kSampleTime);
    const auto team = MakeFirstTeam(player, 21);
    int battles = 0;
    for (int32_t seed = 1; seed <= kBattles; ++seed) {
        auto battle = New<CreateBattleData>({.Seed = seed, .Parameter1 = kThirdBoss, .HeroWaves = {team}});
        battle->MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, player.Tables.Stage.Find(kThirdBoss)->MonsterGroup);
        BattleModel model(player.Tables, battle);
        battles += std::ranges::any_of(Play(New<M2C_CreateBattle>({.Data = battle}))->Orders, [&](const Ref<BattleOrder>& step) {
            model.CalculateBattleOrder(step);
            const auto& action = model.LastAction();
            return action.Result && action.Attacker->IsLeft && action.Skill == action.Attacker->AceSkill;
        });
    }
    EXPECT_GT(battles, kBattles / 2);
}

/// Whoever began with it would win nearly every fight in the arena in the first rounds.
TEST_F(Battles, NoGearMakesAnUltimateReadyFromTheStart) {
    MersenneTwister random(1);
    Probability::DrawFrom drawFrom(random);
    Player player(Records(Guid()), SampleTables(), kSampleTime);
    AddHeroes(player, {.Heroes = 1, .HeroLevel = 90, .Rank = 10}, {10001});
    AddEquips(player, {.Equips = player.Tables.Equip.All().Count(), .HeroLevel = 90});
    FormTeam(player, 1);
    const auto team = MakeHeroWave(player, player.Get<M2C_LoadTeam>()->Teams[0]->Members);
    for (const Ref<EquipData>& piece : team->Heros[0]->Equips) {
        for (Row<EnchantSetting> row : player.Tables.Enchant.Find(player.Tables.Equip.Find(piece->EquipId)->EnchantId)) {
            if (row->Effect != EnchantEffect::InitialiST) continue;
            piece->Enchants.Add(New<EquipEnchantData>({.SettingIndex = row->Index, .Effect = row->Effect, .EffectValue = row->MaxValue}));
        }
    }
    BattleModel model(player.Tables, New<CreateBattleData>({.Parameter1 = kFirstStage, .HeroWaves = {team}}));
    model.TakeStep(BattleOrder::OrderType::Wave_Initialize);
    const BattleUnit& hero = *model.LeftActionUnits[0];
    EXPECT_GT(hero.ST(), 0);
    EXPECT_FALSE(hero.CanUseAceSkill()) << "with " << hero.ST();
}

TEST_F(Battles, EachSamplePlayerWinsItsNextStage) {
    for (auto [sample, stage] : {std::pair(Sample::Mid, 10205u), std::pair(Sample::Late, 30305u)}) {
        Server.Become(sample);
        EXPECT_TRUE(Server.Ask(Play(Create(stage)))->IsFirstPass) << stage;
    }
}

}  // namespace
}  // namespace server
