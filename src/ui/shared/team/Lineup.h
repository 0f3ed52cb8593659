#pragma once

#include "rules/teams/TeamProcess.h"
#include "state/teams/EditEquipData.h"

#include <set>

namespace protocol {
struct TeamClearWaveData;
struct TeamData;
enum class EquipKind : uint32_t;
}  // namespace protocol

namespace game {

class BattleUnit;
class TeamClearShowData;
struct EquipSetting;
struct ExpeditionSetting;
struct StageSetting;
enum class ArmsType : uint8_t;

// The index is the position less 1. Null is an empty place.
using TeamHeros = std::array<Ref<BattleUnit>, MaxPosition>;
using TeamEquips = std::array<std::optional<EditEquipData>, MaxPosition>;
/// Weapon, accessory and amulet.
using EquipRows = std::array<Row<EquipSetting>, 3>;

/// The HP and ST that a hero has left after earlier battles, in the modes that keep them.
struct HeroState {
    bool IsKept = false;
    int64_t Hp = 0;
    int32_t St = 0;

    bool IsDead() const { return IsKept && Hp < 1; }
};

/// `Spent` heroes have already fought today.
struct HeroEligibility {
    bool Usable = true, Banned = false, Spent = false;

    /// Without a stage everybody may join.
    static HeroEligibility InStage(Row<StageSetting> stageXml, uint32_t heroId);
    bool operator==(const HeroEligibility&) const = default;
};

/// A place in a team. Wave 0 means none.
struct WavePlace {
    int32_t Wave = 0, Position = 0;

    bool operator==(const WavePlace&) const = default;
};

/// The rules of the team that is being edited. Each may be left empty.
struct TeamRules {
    Func<HeroEligibility(uint32_t heroId, const Guid& heroUid)> CheckBanAction;
    Func<HeroState(const BattleUnit&)> GetStateAction;
    /// The other wave in which the hero stands, or 0.
    Func<int32_t(const Guid& heroUid)> CheckOtherWaveAction;
    Func<WavePlace(const Guid& equipId)> CheckEquipOtherWaveAction;
    /// Whether cards show the bonus of a running event.
    bool ShowStageAdd = false;

    HeroEligibility EligibilityOf(const BattleUnit& hero) const;
    bool MayPlace(const BattleUnit& hero) const { return EligibilityOf(hero).Usable && !GetStateAction(hero).IsDead(); }
    float GetHeroStrengthenExpAdd(uint32_t heroId) const;
};

/// The heroes and gear for the five places of a team.
struct Lineup {
    TeamHeros Heros;
    TeamEquips Equips;
    /// True when a hero was left out who already stands in another wave.
    bool HasSkipped = false;
};

/// Copies another player's wave, which may be null, with the player's own heroes and best gear. It takes no piece of `usedEquips`, and adds
/// those that it takes.
Lineup FitClearWave(const Ref<TeamClearWaveData>& wave, std::set<Guid>& usedEquips, const TeamRules& rules = {});
/// The heroes and gear of a stored stage team. Without a team all places are empty.
Lineup CopyStageTeam(const Ref<TeamData>& team, const TeamRules& rules = {});

/// Null when the record does not reach that wave.
Ref<TeamClearWaveData> ClearWaveOf(const TeamClearShowData& record, int32_t wave);
/// The first weapon, accessory and amulet among these.
EquipRows PickEquipRows(const Array<uint32_t>& equipIds);
/// The rows of the pieces that are worn, place by place.
EquipRows EquipRowsOf(const EditEquipData& worn);
/// A new unit without gear; null if the player lacks the hero.
Ref<BattleUnit> OwnUnit(const Guid& heroUid);

/// The player's name for a stage team, else one like "Team 2".
Text StageTeamName(uint32_t team);
/// The normal expeditions share a team; each one of an event has its own.
uint32_t ExpeditionTeamOf(Row<ExpeditionSetting> expeditionXml);

}  // namespace game
