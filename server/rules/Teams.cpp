#include "protocol/Teams.h"

#include "libs/utilities/Json.h"
#include "protocol/DamageBattles.h"
#include "protocol/Expeditions.h"
#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "protocol/PVP.h"
#include "protocol/Raids.h"
#include "protocol/Temples.h"
#include "protocol/Towers.h"
#include "rules/battle/BattleModel.h"
#include "rules/pvp/PVPRows.h"
#include "rules/stages/StageProcess.h"
#include "rules/teams/TeamProcess.h"
#include "rules/towers/TowerRows.h"
#include "server/Rule.h"
#include "server/people/Neighbours.h"
#include "settings/RowSearch.h"
#include "settings/SmallRows.h"

namespace server {
namespace {

template <class Result, class Edit>
void CheckMembers(const Array<Ref<Edit>>& edits, int32_t waves) {
    std::set<std::pair<int32_t, int32_t>> places;
    std::set<Guid> heroes, equips;
    for (const Ref<Edit>& edit : edits) {
        int32_t wave = 1;
        if constexpr (requires { edit->Wave; }) {
            wave = edit->Wave;
            Require(wave >= 1 && wave <= waves, Result::TeamEditWaveError);
        }
        Require(edit->Position >= 1 && edit->Position <= MaxPosition, Result::TeamEditPositionError);
        Require(places.emplace(wave, edit->Position).second, Result::TeamEditPositionRepeat);
        Require(edit->HeroId.IsEmpty() || heroes.insert(edit->HeroId).second, Result::HeroRepeat);
        for (const Guid& piece : {edit->EquipId1, edit->EquipId2, edit->EquipId3})
            Require(piece.IsEmpty() || equips.insert(piece).second, Result::EquipRepeat);
    }
}

/// The records are stored as they were sent, the empty places too: the client compares their number.
template <class Team, class Edit, class Reply>
void Store(Player& player, const Ref<Team>& team, const Array<Ref<Edit>>& edits, int32_t waves, Reply& reply) {
    using Member = std::remove_cvref_t<decltype(*team->Members.First())>;
    CheckMembers<typename Reply::ResultType>(edits, waves);
    team->Members.Clear();
    for (const Ref<Edit>& edit : edits) {
        Member& member = *team->Members.Emplace(New<Member>({.Position = edit->Position,
                                                             .HeroId = edit->HeroId,
                                                             .EquipId1 = edit->EquipId1,
                                                             .EquipId2 = edit->EquipId2,
                                                             .EquipId3 = edit->EquipId3}));
        if constexpr (requires { team->UniqueId; }) member.TeamId = team->UniqueId;
        if constexpr (requires { edit->Wave; }) {
            member.Id = player.NewId();
            member.Wave = edit->Wave;
        } else {
            member.UniqueId = player.NewId();
        }
        if constexpr (requires { edit->CommandKind; }) {
            member.CommandKind = edit->CommandKind;
            member.CommandTarget = edit->CommandTarget;
            member.CommandPosition = edit->CommandPosition;
        }
        if constexpr (requires { edit->Hide; }) member.Hide = edit->Hide;
    }
    reply.Data = team;
}

/// The stored team of that number, or a new one. Towers and arenas tell theirs apart by a further key.
template <class Team>
Ref<Team> TeamOf(Player& player, Array<Ref<Team>>& teams, uint32_t number, uint32_t Team::* key = nullptr, uint32_t value = 0) {
    auto found =
        std::ranges::find_if(teams, [&](const Ref<Team>& team) { return team->Team == number && (!key || (*team).*key == value); });
    if (found != teams.end()) return *found;
    Ref<Team> team = teams.Emplace(New<Team>({.AccountId = player.Id(), .Team = number}));
    if constexpr (requires { team->UniqueId; }) team->UniqueId = player.NewId();
    if (key) (*team).*key = value;
    return team;
}

template <class Result>
Ref<TeamData> StageTeam(Player& player, uint32_t number) {
    Require(number >= 1 && number <= player.Parameter(ParameterDefine::Team_Amount), Result::Load_Db_Fail);
    return TeamOf(player, player.Get<M2C_LoadTeam>()->Teams, number);
}

void EditTeam(Player& player, const C2M_EditTeam& request, M2C_EditTeam& reply) {
    const Ref<TeamData> team = StageTeam<M2C_EditTeam::ResultType>(player, request.Team);
    // The reply cannot refuse a name, so the old one stays in place of a bad one.
    if (TeamProcess::CheckTeamName(player.Tables, request.TeamName) == M2C_EditTeamName::ResultType::Success)
        team->TeamName = request.TeamName;
    Store(player, team, request.EditTeamDatas, 1, reply);
}

void EditTeamName(Player& player, const C2M_EditTeamName& request, M2C_EditTeamName& reply) {
    RequireSuccess(TeamProcess::CheckTeamName(player.Tables, request.TeamName));
    reply.Data = StageTeam<M2C_EditTeamName::ResultType>(player, request.Team);
    reply.Data->TeamName = request.TeamName;
}

void TowerEditTeam(Player& player, const C2M_TowerEditTeam& request, M2C_TowerEditTeam& reply) {
    using enum M2C_TowerEditTeam::ResultType;
    Require(player.Tables.Tower.Find(request.TowerId), TowerNotOpen);
    Require(request.Team <= TowerTeamData::ExTeam, TeamIdError);
    Store(player, TeamOf(player, player.Get<M2C_LoadTower>()->Teams, request.Team, &TowerTeamData::TowerId, request.TowerId),
          request.TowerEditTeamDatas, request.Team == TowerTeamData::ExTeam ? MaxWave : 1, reply);
}

void ExpeditionEditTeam(Player& player, const C2M_ExpeditionEditTeam& request, M2C_ExpeditionEditTeam& reply) {
    Store(player, TeamOf(player, player.Get<M2C_LoadExpedition>()->Teams, request.Team), request.ExpeditionEditTeamDatas, 1, reply);
}

void TempleEditTeam(Player& player, const C2M_TempleEditTeam& request, M2C_TempleEditTeam& reply) {
    Require(request.Team <= TempleTeamData::ExTeam, M2C_TempleEditTeam::ResultType::DataError);
    Store(player, TeamOf(player, player.Get<M2C_LoadTemple>()->Teams, request.Team), request.EditTeamDatas, MaxWave, reply);
}

void PVPEditTeam(Player& player, const C2M_PVPEditTeam& request, M2C_PVPEditTeam& reply) {
    using enum M2C_PVPEditTeam::ResultType;
    Row<PVPSetSetting> set = Require(player.Tables.PVPSets.Find(request.SetId), StageXmlNull);
    Require(request.Team <= PVPTeamData::AtkTeam, TeamIdError);
    const int32_t waves = set->BattleType == PVPBattleType::_3v3 ? MaxWave : 1;
    for (int32_t wave = 1; wave <= waves; ++wave) {
        auto standsThere = [&](const Ref<PVPEditTeamData>& edit) { return edit->Wave == wave && !edit->HeroId.IsEmpty(); };
        Require(std::ranges::any_of(request.PVPEditTeamDatas, standsThere), HeroEmpty);
    }
    Store(player, TeamOf(player, player.Get<M2C_LoadPVP>()->Teams, request.Team, &PVPTeamData::SetId, request.SetId),
          request.PVPEditTeamDatas, waves, reply);
}

void GuildWarEditTeam(Player& player, const C2M_GuildWarEditTeam& request, M2C_GuildWarEditTeam& reply) {
    Require(request.Team >= 1 && request.Team <= player.Parameter(ParameterDefine::GuildWarTeamNum),
            M2C_GuildWarEditTeam::ResultType::DataError);
    Store(player, TeamOf(player, player.Get<M2C_LoadGuild>()->Teams, request.Team), request.GuildWarEditTeamDatas, 1, reply);
}

void RaidEditTeam(Player& player, const C2M_RaidEditTeam& request, M2C_RaidEditTeam& reply) {
    Store(player, TeamOf(player, player.Get<M2C_LoadRaid>()->TeamDatas, request.Team), request.RaidEditTeamDatas, 1, reply);
}

void DamageBattleEditTeam(Player& player, const C2M_DamageBattleEditTeam& request, M2C_DamageBattleEditTeam& reply) {
    Store(player, TeamOf(player, player.Get<M2C_LoadDamageBattle>()->TeamDatas, request.Team), request.EditTeamDatas, 1, reply);
}

// The teams of other players who have cleared a stage: those of the neighbours that win it by themselves, the weakest players first.

constexpr uint32_t kClears = 14;

/// A `TeamClearWaveHeroInfoData`, in which the fallen have no HP left; empty when the team loses.
Text WinOf(Player& player, const Guid& who, const StageSetting& stage, int32_t waves) {
    Array<Ref<PVPRivalHero>> fighters = server::TeamOf(player, who, waves);
    fighters.RemoveIf([&](const auto& hero) { return !StageProcess::HeroCanInStage(player.Tables, stage, hero->Hero->HeroId); });
    auto data = New<CreateBattleData>({.Parameter1 = stage.Id, .HeroWaves = WavesOf(fighters, waves)});
    data->HeroWaves.RemoveIf([](const Ref<HeroWave>& wave) { return wave->Heros.IsEmpty(); });
    data->MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage.MonsterGroup);
    BattleModel battle(player.Tables, data);
    battle.SimulateBattle();
    if (battle.GetBattleEndResult() != M2C_BattleEnd::ResultType::Win) return "";
    auto info = FromJson<TeamClearWaveHeroInfoData>(LineupOf(player, data->HeroWaves));
    for (uint32_t wave = 0; wave < info.Wavres.Count(); ++wave) {
        info.Wavres[wave]->IsAuto = true;
        for (const Ref<TeamClearHeroData>& hero : info.Wavres[wave]->Heros)
            hero->HP = battle.LeftWaves[wave].GetUnit(hero->Position - 1)->HP();
    }
    return ToJson(info);
}

void GetTeamClear(Player& player, const C2M_GetTeamClear& request, M2C_GetTeamClear& reply) {
    const Row<StageSetting> stage = player.Tables.Stage.Find(request.StageId);
    if (!stage) return;
    const Row<TowerStageSetting> floor =
        FirstRowWhere(player.Tables.TowerStage, [&](Row<TowerStageSetting> each) { return each->StageId == stage->Id; });
    const bool isEx = floor && floor->DiffType != DifficultType::Normal;
    Array<Guid> people = Neighbours();
    if (floor) {
        const uint32_t least = player.Tables.WndOpenSettings.Find(WndOpenType::塔)->PlayerLv;
        people.RemoveIf([&](const Guid& who) { return std::cmp_less(LevelOf(player, who), least); });
    }
    std::ranges::stable_sort(people, {}, [&](const Guid& who) { return LevelOf(player, who); });
    const uint32_t limit = player.Parameter(ParameterDefine::StageClearTeam_Get_Limit);
    for (uint32_t clear = 0; const Guid& who : people) {
        if (clear == kClears || reply.TeamClears.Count() == limit) break;
        const Text lineup = WinOf(player, who, *stage, isEx ? MaxWave : 1);
        if (lineup.IsEmpty()) continue;
        const DateTime time = player.Account()->CreateRoleTime.AddDays(-static_cast<int32_t>(clear));
        ++clear;
        if (request.CheckTime != DateTime() && time >= request.CheckTime) continue;
        reply.TeamClears.Add(
            New<TeamClearData>({.PlayerLevel = LevelOf(player, who), .StageId = stage->Id, .WaveHeroInfo = lineup, .ClearTime = time}));
    }
}

const Rules rules {EditTeam,    EditTeamName,     TowerEditTeam, ExpeditionEditTeam,   TempleEditTeam,
                   PVPEditTeam, GuildWarEditTeam, RaidEditTeam,  DamageBattleEditTeam, GetTeamClear};

}  // namespace
}  // namespace server
