#pragma once

#include "core/Tables.h"
#include "protocol/GuildWars.h"
#include "protocol/PVP.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"
#include "state/managers/Character.h"
#include "state/managers/GuildManager.h"
#include "tests/ui/team/TeamSamples.h"
#include "ui/team/HPEditTeamWnd.h"

namespace game {

inline constexpr uint32_t kTowerId = 1, kFloor = 1001, kExFloor = 1021, kDuel = 1, kRelay = 2;

inline void EditTower(uint32_t floor, int32_t wave = 1, const std::optional<TeamClearShowData>& clear = {}) {
    HPEditTeamWnd::CreateForTower(Tables().TowerStage.Find(floor), wave, {}, clear);
}
/// Opens the editor at a rank that may hide one hero.
inline void EditDefence(uint32_t setId) {
    HPEditTeamWnd::CreateForPVP(setId, New<PVPPlayerData>({.Score = 1000}), nullptr, {}, {});
}
inline Ref<PVPRivalData> BotOf(uint32_t setId) {
    return New<PVPRivalData>({.NpcId = setId * 100 + 1});
}
/// Makes the player a guild member whose heroes `spent` have fought today, and returns the war's first boss.
inline Ref<GuildWarBossClient> JoinGuildWar(Array<Guid> spent = Empty) {
    auto member = New<GuildMemberClient>();
    member->AccountId = Service<Character>().AccountId();
    member->TodayWarUpdateTime = GData::ServerTime();
    member->TodayWarHero = std::move(spent);
    Service<GuildManager>().UpdateMember({member});
    auto boss = New<GuildWarBossClient>();
    boss->WarId = boss->SerialNo = 1;
    return boss;
}

}  // namespace game
