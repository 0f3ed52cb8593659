#pragma once

#include "protocol/Battles.h"
#include "rules/battle/rounds/BattleResult.h"
#include "rules/stages/StageRows.h"
#include "server/Rule.h"

namespace server {

/// A kind of battle that `C2M_CreateBattle` begins and `C2M_BattleEnd` ends, made known from its feature's file:
/// `const BattleMode towers {BattleKind::Tower, CreateTowerBattle, EndTowerBattle};`
struct BattleMode {
    /// Checks, charges and sets the waves. The record has its seed, and the kind, parameters and team of the request.
    using Create = void (*)(Player& player, CreateBattleData& battle);
    /// Runs for a win and for a loss, once the steps are verified.
    using End = void (*)(Player& player, const CreateBattleData& battle, const BattleEndReslutData& end, M2C_BattleEnd& reply);

    BattleMode(BattleKind kind, Create create, End end);
};

/// Adds the hero of a team's place, with its equipment, if the player has it.
void AddToWave(Player& player, HeroWave& wave, uint8_t position, const Guid& heroId, std::array<Guid, 3> equipIds);

/// The members of a team of any mode.
template <class Member>
Ref<HeroWave> MakeHeroWave(Player& player, const Array<Ref<Member>>& members) {
    auto wave = New<HeroWave>();
    for (const Ref<Member>& m : members) AddToWave(player, *wave, m->Position, m->HeroId, {m->EquipId1, m->EquipId2, m->EquipId3});
    return wave;
}

/// Replays the steps. Nothing when they break the order of play, leave the battle undecided or end otherwise than is claimed.
std::optional<BattleEndReslutData> Verify(Player& player, const Ref<CreateBattleData>& battle, const Array<Ref<BattleOrder>>& steps,
                                          bool claimsWin);

// For all that passes a stage: a battle, a skip, a story.

/// Refuses, with a `CreateBattleResultType`, unless the stage can be played that often now; then takes the AP.
void EnterStage(Player& player, const StageSetting& stage, uint32_t times = 1);
/// Of a weekly area today, with the tickets that the player holds.
uint32_t WeekPlaysLeft(Player& player, const StageAreaSetting& area);
/// Stores one win in the records of the stage and its area, and counts it for the quests.
void RecordWin(Player& player, const StageSetting& stage, uint8_t stars);

/// What a stage has brought beside its items, with the bonuses in force.
struct StageGains {
    uint32_t Money = 0, Exp = 0;
};
StageGains GrantStageRewards(Player& player, const StageSetting& stage, const BattleEndReslutData& rewards, bool isFirstPass);

}  // namespace server
