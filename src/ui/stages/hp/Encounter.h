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

/// Where a floor of a tower lies for the player.
struct FloorStanding {
    Row<TowerStageSetting> Floor;
    int32_t Number = 1;
    int32_t Cleared = 0, NormalCleared = 0;  // floors of its own track, and of the normal one

    static FloorStanding Of(Row<TowerStageSetting> floor);
    bool IsEx() const;
    bool IsCleared() const { return Number <= Cleared; }
    bool IsCurrent() const { return Number == Cleared + 1; }
    bool IsAhead() const { return Number > Cleared + 1; }
    /// A normal floor always is; an EX floor that names no normal one never.
    bool IsUnlocked() const;
    bool CanGoBattle() const;
    /// The EX floor that the win of this one has opened, if any.
    Row<TowerStageSetting> OpenedExFloor() const;
};

/// What a hero or a monster has kept of a former battle. A negative value is one that was not kept.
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

/// The enemies of one battle, with what its mode has kept of them.
struct Encounter {
    using Monsters = Array<Row<MonsterGroupSetting>>;

    Row<StageSetting> StageXml;
    uint32_t MonsterGroupId = 0;
    /// Without it all are unhurt.
    std::function<KeptState(const MonsterGroupSetting&)> GetMonsterState {};
    bool IsHPHide = false;

    /// What is saved holds on the current floor. Those above it are unhurt, those below it beaten.
    static Encounter Of(Row<TowerStageSetting> floor);
    /// At the stage where the player stands.
    static Encounter Of(Row<ExpeditionSetting> expedition);
    static Encounter Of(const Ref<GuildWarBossClient>& boss);
    static Encounter Of(const Ref<ArriveBossData>& boss);
    static Encounter Of(Row<RaidBossSetting> boss);
    static Encounter Of(Row<DamageBattleSetting> boss);

    // Bosses come first in each.
    Monsters ById() const;
    Monsters ByPosition() const;
    Monsters FirstWave() const;

    MonsterCondition ConditionOf(Row<MonsterGroupSetting> monster) const;
};

/// Shows a copy of the scenery that an opener has handed over, if there is any.
void CopyBackground(const Handle<SceneObject>& background, const Handle<SceneObject>& holder);

}  // namespace game
