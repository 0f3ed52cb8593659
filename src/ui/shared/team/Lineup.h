#pragma once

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

/// Positions and waves count from 1.
inline constexpr int32_t MaxPosition = 5, MaxWave = 3;

// By position, less one. Null is an empty place.
using TeamHeros = std::array<Ref<BattleUnit>, MaxPosition>;
using TeamEquips = std::array<std::optional<EditEquipData>, MaxPosition>;
/// Weapon, accessory and amulet.
using EquipRows = std::array<Row<EquipSetting>, 3>;

/// What a hero has left of a former battle, in the modes that keep it.
struct HeroState {
    bool IsKept = false;
    int64_t Hp = 0;
    int32_t St = 0;

    bool IsDead() const { return IsKept && Hp < 1; }
};

struct HeroEligibility {
    bool Usable = true, Banned = false, Spent = false;

    /// Without a stage everybody may join.
    static HeroEligibility InStage(Row<StageSetting> stageXml, uint32_t heroId);
    bool operator==(const HeroEligibility&) const = default;
};

/// Wave 0 is no place.
struct WavePlace {
    int32_t Wave = 0, Position = 0;

    bool operator==(const WavePlace&) const = default;
};

/// What the team that is being edited says of heroes and gear. Each may be left empty where the team has no such rule.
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

/// Five places that were filled in one go.
struct Lineup {
    TeamHeros Heros;
    TeamEquips Equips;
    /// Somebody was left out who stands in another wave.
    bool HasSkipped = false;
};

/// The player's own heroes and best pieces in the places of another player's wave, which may be null. It takes no piece of `usedEquips`,
/// and adds those that it takes.
Lineup FitClearWave(const Ref<TeamClearWaveData>& wave, std::set<Guid>& usedEquips, const TeamRules& rules = {});
/// A stage team as it is stored; without one all places are empty.
Lineup CopyStageTeam(const Ref<TeamData>& team, const TeamRules& rules = {});

/// Null when the record does not reach that wave.
Ref<TeamClearWaveData> ClearWaveOf(const TeamClearShowData& record, int32_t wave);
/// The first weapon, accessory and amulet among these.
EquipRows PickEquipRows(const Array<uint32_t>& equipIds);
/// The rows of the pieces that are worn, place by place.
EquipRows EquipRowsOf(const EditEquipData& worn);
/// Without gear; null for a hero that the player lacks.
Ref<BattleUnit> OwnUnit(const Guid& heroUid);

/// What a stage team is called, also one that does not exist yet.
Text StageTeamName(uint32_t team);
/// The normal expeditions share a team; each one of an event has its own.
uint32_t ExpeditionTeamOf(Row<ExpeditionSetting> expeditionXml);

}  // namespace game
