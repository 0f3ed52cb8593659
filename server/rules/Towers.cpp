#include "protocol/Towers.h"

#include "protocol/Banners.h"
#include "rules/heroes/HeroRows.h"
#include "rules/towers/TowerFloors.h"
#include "rules/towers/TowerProcess.h"
#include "server/Samples.h"
#include "server/rules/EventStories.h"
#include "server/rules/KeptStates.h"
#include "server/rules/Login.h"
#include "server/rules/Stages.h"

namespace server {
namespace {

Ref<TowerData> RecordOf(Player& player, uint32_t towerId) {
    return player.FindOrAdd(player.Get<M2C_LoadTower>()->Datas, &TowerData::TowerId, towerId);
}

/// For the stories of the floors: how many floors lie below the last one fought, and whether that was won.
void MarkFought(Player& player, uint32_t towerId, bool isEx, int32_t floorsBelow, bool isWon) {
    ActivityDialogRecordData& stories = StoriesOf(player, StoryKind::Tower, towerId);
    (isEx ? stories.Parameter3 : stories.Parameter1) = floorsBelow;
    (isEx ? stories.Parameter4 : stories.Parameter2) = isWon;
}

const TowerSetting& OpenTower(Player& player, uint32_t towerId, Refusal unknown, Refusal closed) {
    const TowerSetting& tower = *Require(player.Tables.Tower.Find(towerId), unknown);
    Require(tower.IsTimeOpen(player.Now, player.ResetTime()), closed);
    return tower;
}

void CreateAndDailyAward(Player& player, const C2M_TowerCreateAndDailyAward& request, M2C_TowerCreateAndDailyAward& reply) {
    using enum M2C_TowerCreateAndDailyAward::ResultType;
    const TowerSetting& tower = OpenTower(player, request.TowerId, Tower_XmlNull, TowerNotOpen);
    reply.Data = RecordOf(player, tower.Id);
    if (tower.StartDialog != 0) StoriesOf(player, StoryKind::Tower, tower.Id).StartTag = true;
    if (tower.Id == TowerData::NormalTowerId) return;
    if (!TowerProcess::CanGetDailyAward(reply.Data->DailyAwardUpdateTime, player.Now, player.ResetTime())) return;
    reply.Data->DailyAwardUpdateTime = player.Now;
    const auto floor = TowerFloors::Reached(TowerFloors::Of(player.Tables, tower.Id, DifficultType::Normal), reply.Data->TowerFloor);
    if (floor) player.GrantItems(floor->FloorDailyAwards);
}

void CureHero(Player& player, const C2M_TowerCureHero& request, M2C_TowerCureHero&) {
    using enum M2C_TowerCureHero::ResultType;
    const TowerSetting& tower = OpenTower(player, request.TowerId, Tower_XmlNull, TowerNotOpen);
    TowerData& record = *RecordOf(player, tower.Id);
    Require(TowerProcess::CanCure(record.CureUpdateTime, player.Now, player.ResetTime()), CureUpdateTimeNotEnd);
    bool hasCured = false;
    for (const Ref<TowerHeroStateData>& hero : player.Get<M2C_LoadTower>()->HeroStateDatas) {
        if (hero->TowerId != tower.Id) continue;
        if (hero->HP >= 0) hasCured = true;
        hero->HP = kNotKept;
    }
    Require(hasCured, NoHeroCure);
    if (tower.Id != TowerData::NormalTowerId && tower.HPItemId != 0) player.PayItem(tower.HPItemId, 1, NoEnoughItems);
    record.CureUpdateTime = player.Now;
}

const Rules rules {CreateAndDailyAward, CureHero};

// Battles. Heroes keep their wounds on the normal floors only. The tower's monsters have one set of wounds for normal and EX floors.

auto StatesOf(Player& player, uint32_t towerId) {
    M2C_LoadTower& stored = *player.Get<M2C_LoadTower>();
    return KeptStates(player, towerId, stored.HeroStateDatas, &TowerHeroStateData::TowerId, stored.MonsterStateDatas,
                      &TowerMonsterStateData::TowerId);
}

Row<TowerStageSetting> NextFloor(Player& player, const TowerData& record, bool isEx) {
    using enum CreateBattleResultType;
    const auto floors = TowerFloors::Of(player.Tables, record.TowerId, isEx ? DifficultType::EX : DifficultType::Normal);
    const int32_t cleared = isEx ? record.TowerEXFloor : record.TowerFloor;
    Require(std::cmp_less(cleared, floors.Count()), Tower_StageXmlNull);
    const Row<TowerStageSetting> floor = floors[cleared];
    Require(floor->IsTimeOpen(player.Now), Tower_TowerNotOpen);
    Require(!isEx || (floor->ExOpenFloor != 0 && std::cmp_greater_equal(record.TowerFloor, floor->ExOpenFloor)),
            Tower_EXFloorPreFloorNotArrive);
    return floor;
}

/// `Parameter1` names the tower in the request, then its floor.
void CreateTowerBattle(Player& player, CreateBattleData& battle) {
    using enum CreateBattleResultType;
    const uint32_t towerId = OpenTower(player, battle.Parameter1, Tower_XmlNull, Tower_TowerNotOpen).Id;
    Require(battle.Team <= TowerTeamData::ExTeam, Tower_TeamIdError);
    const bool isEx = battle.Team == TowerTeamData::ExTeam;
    const TowerStageSetting& floor = *NextFloor(player, *RecordOf(player, towerId), isEx);
    const StageSetting& stage = *Require(player.Tables.Stage.Find(floor.StageId), StageSetting_Not_Find);
    battle.Parameter1 = floor.Id;
    battle.MonsterWaves = StatesOf(player, towerId).MonstersLeft(stage.MonsterGroup);

    if (auto team = Find(player.Get<M2C_LoadTower>()->Teams, &TowerTeamData::TowerId, towerId, &TowerTeamData::Team, battle.Team)) {
        battle.HeroWaves = MakeHeroWaves(player, team->Members);
    }
    CheckHeroes(player, stage, battle.HeroWaves, Tower_HeroCanNotIn, Tower_HeroNeedNotIn);
    if (!isEx) StatesOf(player, towerId).StartHeroes(battle, Tower_HeroDead);
    MarkFought(player, towerId, isEx, TowerFloors::NumberOf(player.Tables, floor) - 1, false);
}

void EndTowerBattle(Player& player, const CreateBattleData& battle, const BattleEndReslutData& end, M2C_BattleEnd& reply) {
    const TowerStageSetting& floor = *player.Tables.TowerStage.Find(battle.Parameter1);
    const bool isEx = floor.DiffType == DifficultType::EX;
    if (!isEx) StatesOf(player, floor.TowerId).KeepHeroes(end);
    if (end.Result != M2C_BattleEnd::ResultType::Win) return StatesOf(player, floor.TowerId).KeepMonsters(battle, end);

    // The client can be told of a changed state, but not of one that is gone.
    for (const Ref<TowerMonsterStateData>& state : player.Get<M2C_LoadTower>()->MonsterStateDatas) {
        if (state->TowerId == floor.TowerId) state->HP = state->ST = kNotKept;
    }
    TowerData& record = *RecordOf(player, floor.TowerId);
    int32_t& cleared = isEx ? record.TowerEXFloor : record.TowerFloor;
    MarkFought(player, floor.TowerId, isEx, cleared, true);
    ++cleared;
    reply.IsFirstPass = true;
    GrantWin(player, *player.Tables.Stage.Find(floor.StageId), end, reply);
}

const BattleMode towers {BattleKind::Tower, CreateTowerBattle, EndTowerBattle};

/// The player in the second chapter has one floor left before the first EX floor.
void Climb(Player& player, Sample sample) {
    if (sample == Sample::New) return;
    TowerData& record = *RecordOf(player, TowerData::NormalTowerId);
    record.TowerFloor = sample == Sample::Mid ? 3 : 9;
    record.TowerEXFloor = sample == Sample::Mid ? 0 : 1;
    StoriesOf(player, StoryKind::Tower, record.TowerId).StartTag = true;
    MarkFought(player, record.TowerId, false, record.TowerFloor - 1, true);
}

/// When the tower closes next, a week from now at most.
DateTime EndOfOpenDays(const Player& player, const TowerSetting& tower) {
    DateTime end = NextReset(Period::Daily, player.Now, player.ResetTime());
    for (int days = 1; days < 7 && tower.IsTimeOpen(end, player.ResetTime()); ++days)
        end = NextReset(Period::Daily, end, player.ResetTime());
    return end;
}

/// Only a banner leads to an event's tower. Whoever has never been in a tower gets none.
void AnnounceOpenTowers(Player& player, LoginResultData&) {
    using Banner = BannerActivityListData;
    constexpr uint32_t kFirstBannerId = 300;
    if (player.Get<M2C_LoadTower>()->Datas.IsEmpty()) return;
    for (Row<TowerSetting> tower : player.Tables.Tower) {
        if (tower->Id == TowerData::NormalTowerId || !tower->IsTimeOpen(player.Now, player.ResetTime())) continue;
        Array<Ref<Banner>>& banners = player.Get<M2C_LoadBanner>()->ActivityListDatas;
        const int32_t id = kFirstBannerId + tower->Id;
        banners.RemoveIf([&](const Ref<Banner>& banner) { return banner->UniqueId == id; });
        banners.Add(New<Banner>({.UniqueId = id,
                                 .BannerPic = "banner_tower",
                                 .MainWndShow = true,
                                 .ShowType = Banner::ActivityListShowType::活動,
                                 .GoTo = Banner::GoToType::活動塔,
                                 .GoToPar = Format("{0}", tower->Id),
                                 .StartTime = player.Now.AddDays(-1),
                                 .EndTime = EndOfOpenDays(player, *tower),
                                 .Order = id}));
    }
}

const OnLogin onLogin {AnnounceOpenTowers};
const OnSample onSample {Climb};

}  // namespace
}  // namespace server
