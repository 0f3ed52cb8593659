#pragma once

#include "core/Prelude.h"

namespace protocol {
struct ArriveBossData;
struct GuildWarBossClient;
}  // namespace protocol

namespace game {

class BattleUnit;
struct DamageBattleSetting;
struct ExpeditionSetting;
struct MonsterGroupSetting;
struct RaidBossSetting;
struct StageSetting;
struct TowerStageSetting;

/// A floor of a tower, and how far the player has come in that tower.
struct FloorStanding {
    Row<TowerStageSetting> Floor;
    int32_t Number = 1;
    int32_t Cleared = 0, NormalCleared = 0;  // cleared floors of its own track, and of the normal one

    static FloorStanding Of(Row<TowerStageSetting> floor);
    bool IsEx() const;
    bool IsCleared() const { return Number <= Cleared; }
    bool IsCurrent() const { return Number == Cleared + 1; }
    bool IsAhead() const { return Number > Cleared + 1; }
    /// Always true for a normal floor, and never for an EX floor that names none.
    bool IsUnlocked() const;
    bool CanGoBattle() const;
    /// The EX floor that the win of this one has opened, if any.
    Row<TowerStageSetting> OpenedExFloor() const;
};

/// The HP and ST that a hero or a monster has kept from earlier battles; negative if none were kept.
struct KeptState {
    int64_t HP = -1;
    int32_t ST = -1;

    static KeptState Of(const auto& record) { return record ? KeptState {record->HP, record->ST} : KeptState(); }
    int64_t HPOutOf(int64_t full) const { return HP < 0 ? full : std::min(HP, full); }
    int32_t KeptST() const { return std::max(ST, 0); }
};

/// A monster as it will enter the next battle.
struct MonsterCondition {
    Ref<BattleUnit> Unit;
    int64_t HP = 0, FullHP = 0;
    float HPShare = 0, STShare = 0;
};

/// The enemies of a battle, with the HP and ST that they have kept.
struct Encounter {
    using Monsters = Array<Row<MonsterGroupSetting>>;

    Row<StageSetting> StageXml;
    uint32_t MonsterGroupId = 0;
    /// Not set if all are unhurt.
    std::function<KeptState(const MonsterGroupSetting&)> GetMonsterState {};
    bool IsHPHide = false;

    /// Saved HP count on the current floor. The monsters above it are unhurt, those below it beaten.
    static Encounter Of(Row<TowerStageSetting> floor);
    /// At the stage that the run has reached; empty without a run.
    static Encounter Of(Row<ExpeditionSetting> expedition);
    static Encounter Of(const Ref<GuildWarBossClient>& boss);
    static Encounter Of(const Ref<ArriveBossData>& boss);
    static Encounter Of(Row<RaidBossSetting> boss);
    static Encounter Of(Row<DamageBattleSetting> boss);

    // In each list the bosses come first.
    Monsters ById() const;
    Monsters ByPosition() const;
    Monsters FirstWave() const;

    MonsterCondition ConditionOf(Row<MonsterGroupSetting> monster) const;
};

/// Shows a copy of the background in `holder`. Null does nothing.
void CopyBackground(const Handle<SceneObject>& background, const Handle<SceneObject>& holder);

}  // namespace game
