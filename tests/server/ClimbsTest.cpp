#include "protocol/Battles.h"
#include "protocol/Expeditions.h"
#include "protocol/Login.h"
#include "protocol/Temples.h"
#include "protocol/Towers.h"
#include "rules/battle/BattleModel.h"
#include "server/GameServer.h"

#include <gtest/gtest.h>

using namespace server;

namespace {

using End = M2C_BattleEnd::ResultType;
using Begin = CreateBattleResultType;

class Climbers : public testing::Test {
protected:
    GameServer Server;

    explicit Climbers(Sample sample = Sample::Mid) : Server({.Player = sample}) {}

    /// The first heroes, dealt out to the waves in turn.
    template <class Member>
    Array<Ref<Member>> Lineup(int32_t heroes, int32_t waves) {
        Array<Ref<Member>> members;
        for (int32_t i = 0; i < heroes; ++i) {
            members.Add(
                New<Member>({.Wave = i % waves + 1, .Position = uint8_t(i / waves + 1), .HeroId = Server.Player().Heroes()[i]->UniqueId}));
        }
        return members;
    }
    void SetTowerTeam(uint32_t team, int32_t heroes) {
        Server.Ask(New<C2M_TowerEditTeam>({.TowerId = 1, .Team = team, .TowerEditTeamDatas = Lineup<TowerEditTeamData>(heroes, 1)}));
    }
    Ref<M2C_CreateBattle> Create(BattleKind kind, uint32_t id, uint32_t team = 0) {
        return Server.Ask(New<C2M_CreateBattle>({.Kind = kind, .Parameter1 = id, .Team = team}));
    }
    Ref<M2C_BattleEnd> Fight(const Ref<M2C_CreateBattle>& created) {
        BattleModel model(SampleTables(), created->Data);
        model.SimulateBattle();
        return Server.Ask(New<C2M_BattleEnd>(
            {.Kind = created->Data->Kind, .IsWin = model.GetBattleEndResult() == End::Win, .Orders = model.BattleOrders}));
    }
};

struct LateClimbers : Climbers {
    LateClimbers() : Climbers(Sample::Late) {}
};

TEST_F(Climbers, AWinLeadsToTheNextFloorWithTheHPThatIsLeft) {
    EXPECT_EQ(Create(BattleKind::Tower, 1)->Result, Begin::Team_Has_No_Hero);
    SetTowerTeam(0, 5);
    SetTowerTeam(1, 5);
    EXPECT_EQ(Create(BattleKind::Tower, 1, 1)->Result, Begin::Tower_EXFloorPreFloorNotArrive);
    const auto end = Fight(Create(BattleKind::Tower, 1));
    ASSERT_EQ(end->Result, End::Win);
    EXPECT_EQ(end->UpdateTower->TowerFloor, 4);
    EXPECT_EQ(end->UpdateActivityDialogRecord[0]->TowerFloor(), 3);
    EXPECT_TRUE(end->UpdateActivityDialogRecord[0]->TowerFloorClear());
    EXPECT_FALSE(end->ShowGetResults.IsEmpty());

    const auto next = Create(BattleKind::Tower, 1);
    EXPECT_EQ(next->Data->Parameter1, 1005u);
    for (const Ref<CreateBattleHero>& hero : next->Data->HeroWaves[0]->Heros) {
        EXPECT_EQ(hero->StartHP, Find(end->UpdateTowerHeroStates, &TowerHeroStateData::HeroId, hero->Hero->UniqueId)->HP);
    }
    EXPECT_EQ(Create(BattleKind::Tower, 1, 1)->Data->HeroWaves[0]->Heros[0]->StartHP, -1);
}

TEST_F(Climbers, ALostExpeditionStaysAtItsStageWithItsWoundsUntilItIsGivenUp) {
    Server.Ask(New<C2M_ExpeditionEditTeam>({.ExpeditionEditTeamDatas = Lineup<ExpeditionEditTeamData>(1, 1)}));
    Server.Ask(New<C2M_ExpeditionSelect>({.ExpeditionId = 1}));
    Server.Change([](Player& player) { player.Get<M2C_LoadExpedition>()->Datas[0]->ExpeditionStageId = 1009; });
    const auto end = Fight(Create(BattleKind::Expedition, 1));
    ASSERT_EQ(end->Result, End::Lose);
    EXPECT_TRUE(end->UpdateExpeditions.IsEmpty());
    EXPECT_FALSE(end->UpdateExpeditionMonsterStates.IsEmpty());
    EXPECT_EQ(Create(BattleKind::Expedition, 1)->Result, Begin::Expedition_HeroDead);

    Server.Ask(New<C2M_ExpeditionGiveUp>({.ExpeditionId = 1}));
    Server.Ask(New<C2M_ExpeditionSelect>({.ExpeditionId = 1}));
    const auto fresh = Create(BattleKind::Expedition, 1)->Data;
    EXPECT_EQ(fresh->HeroWaves[0]->Heros[0]->StartHP, -1);
    EXPECT_EQ(fresh->MonsterWaves[0]->Monsters[0]->StartHP, -1);
}

TEST_F(LateClimbers, TheLastBattleOfAnExpeditionIsAFirstPassOnlyOnce) {
    for (bool isFirst : {true, false}) {
        Server.Change([&](Player& player) {
            ExpeditionData& run = *player.Get<M2C_LoadExpedition>()->Datas[0];
            run.ExpeditionStageId = 1009;
            run.SelectFinish = true;
            if (isFirst) run.MaxFloor = 4;
        });
        const auto end = Fight(Create(BattleKind::Expedition, 1));
        ASSERT_EQ(end->Result, End::Win);
        EXPECT_EQ(end->IsFirstPass, isFirst);
    }
}

TEST_F(Climbers, ADefeatLeavesWoundsOnBothSidesUntilTheFloorIsWon) {
    Server.Change([](Player& player) { player.Get<M2C_LoadTower>()->Datas[0]->TowerFloor = 14; });
    SetTowerTeam(0, 1);
    const auto lost = Fight(Create(BattleKind::Tower, 1));
    ASSERT_EQ(lost->Result, End::Lose);
    EXPECT_EQ(Create(BattleKind::Tower, 1)->Result, Begin::Tower_HeroDead);
    EXPECT_EQ(Server.Ask(New<C2M_TowerCureHero>({.TowerId = 1}))->UpdateHeroStates[0]->HP, -1);
    EXPECT_EQ(Server.Ask(New<C2M_TowerCureHero>({.TowerId = 1}))->Result, M2C_TowerCureHero::ResultType::CureUpdateTimeNotEnd);
    EXPECT_EQ(Create(BattleKind::Tower, 1)->Data->MonsterWaves[0]->Monsters[0]->StartHP, lost->UpdateTowerMonsterStates[0]->HP);

    Server.Change([](Player& player) {
        for (const auto& monster : player.Get<M2C_LoadTower>()->MonsterStateDatas) monster->HP = monster->Wave == 2;
    });
    SetTowerTeam(0, 5);
    const auto last = Create(BattleKind::Tower, 1);
    EXPECT_EQ(last->Data->MonsterWaves.Count(), 1u);
    ASSERT_EQ(Fight(last)->Result, End::Win);
    for (const auto& monster : Server.Player().Get<M2C_LoadTower>()->MonsterStateDatas) EXPECT_EQ(monster->HP, -1);
}

TEST_F(LateClimbers, TempleStarsBringTheirRewardOnceAndExStagesBeginAnew) {
    Server.Change([](Player& player) {
        for (const Ref<HeroData>& hero : player.Heroes()) hero->Level = 90;
    });
    for (const uint32_t team : {0, 1})
        Server.Ask(New<C2M_TempleEditTeam>({.Team = team, .EditTeamDatas = Lineup<TempleEditTeamData>(15, 3)}));
    auto load = [&] { return Server.Ask(New<C2M_LoadTempleWnd>())->Load; };
    EXPECT_EQ(Create(BattleKind::Temple, 7)->Result, Begin::Before_Stage_Not_Pass);
    EXPECT_EQ(Create(BattleKind::Temple, 11)->Result, Begin::Temple_TeamIdError);
    EXPECT_EQ(load()->Data->NormalStarRewardSerialNo, 1u);
    for (const bool isFirst : {true, false}) {
        const auto end = Fight(Create(BattleKind::Temple, 6));
        ASSERT_EQ(end->Result, End::Win);
        EXPECT_EQ(end->IsFirstPass, isFirst);
        EXPECT_GT(end->UpdateTempleStageData->Star, 0);
        EXPECT_EQ(load()->Data->NormalStarRewardSerialNo, 2u);
    }

    const auto ex = Create(BattleKind::Temple, 11, 1);
    EXPECT_FALSE(ex->Data->ExtraSkills.IsEmpty());
    ASSERT_EQ(Fight(ex)->Result, End::Win);
    for (const auto& [days, stages] : {std::pair(0, 7u), {1, 7u}, {30, 6u}}) {
        Server.Advance(TimeSpan::Days(days));
        Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash()}));
        EXPECT_EQ(load()->StageDatas.Count(), stages) << days;
    }
}

}  // namespace
