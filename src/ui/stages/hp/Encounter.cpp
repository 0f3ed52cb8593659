/*
 * Turns a tower floor, an expedition run or a boss into one common form: a stage, a monster group
 * and a function that tells what HP and ST a monster has left. The `Of` overloads start from the
 * stage of a row with everyone unhurt, then add the saved damage where the mode has some. The
 * lists read the group from the tables at each call, and `ConditionOf` joins a monster's full
 * values with the kept ones. For towers and expeditions the function asks the manager when it is
 * called, whereas the HP of a boss is copied when the encounter is built.
 */
#include "ui/stages/hp/Encounter.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "protocol/records/Arrives.h"
#include "protocol/records/GuildWars.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleUnit.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerFloors.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/TowerManager.h"
#include "ui/stages/expedition/ExpeditionFacts.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

namespace {

using Monster = Row<MonsterGroupSetting>;

/// For the stage that a row names. The row may be null.
Encounter UnhurtEnemiesOf(const auto& row) {
    // A null row is looked up as id 0. Without a stage the group is 0 as well.
    const Row<StageSetting> stage = Tables().Stage.Find(row ? row->StageId : 0);
    return {stage, stage ? stage->MonsterGroup : 0};
}

Encounter AllWithHP(Encounter encounter, int64_t hp) {
    // Every monster of the group reports this same HP, and no ST.
    encounter.GetMonsterState = [hp](const MonsterGroupSetting&) { return KeptState {hp, 0}; };
    return encounter;
}

Encounter::Monsters BossesFirst(uint32_t group, auto MonsterGroupSetting::* key) {
    Encounter::Monsters monsters = Tables().MonsterGroups.GetMonsterGroups(group);
    // False sorts before true, hence the negated boss test. With a boss at position 3 and others
    // at 1 and 2 the order is 3, 1, 2. Rows with equal keys keep their table order.
    std::ranges::stable_sort(monsters, {}, [key](Monster row) { return std::pair(!row->IsBoss(), (*row).*key); });
    return monsters;
}

}  // namespace

FloorStanding FloorStanding::Of(Row<TowerStageSetting> floor) {
    const TowerManager& towers = Service<TowerManager>();
    const int32_t normal = towers.GetTowerFloor(floor->TowerId);
    // EX floors are counted on their own track. The normal count is still kept beside it, because
    // it decides whether an EX floor is unlocked.
    const int32_t cleared = floor->DiffType == DifficultType::EX ? towers.GetTowerEXFloor(floor->TowerId) : normal;
    return {floor, TowerFloors::NumberOf(Tables(), *floor), cleared, normal};
}

bool FloorStanding::IsEx() const {
    return Floor->DiffType == DifficultType::EX;
}

bool FloorStanding::IsUnlocked() const {
    // With an `ExOpenFloor` of 20, the EX floor is locked at 19 cleared normal floors and unlocked
    // at 20. `std::cmp_greater_equal` compares by value even if the two types differ in sign.
    return !IsEx() || (Floor->ExOpenFloor != 0 && std::cmp_greater_equal(NormalCleared, Floor->ExOpenFloor));
}

bool FloorStanding::CanGoBattle() const {
    // Only the next floor of the track can be fought: with 7 cleared that is number 8, so a beaten
    // floor cannot be repeated.
    return Floor->IsTimeOpen(GData::ServerTime()) && IsUnlocked() && IsCurrent();
}

Row<TowerStageSetting> FloorStanding::OpenedExFloor() const {
    return !IsEx() && IsCleared() ? TowerFloors::OpenedBy(Tables(), Floor->TowerId, Number) : nullptr;
}

Encounter Encounter::Of(Row<TowerStageSetting> floor) {
    Encounter encounter = UnhurtEnemiesOf(floor);
    const FloorStanding standing = FloorStanding::Of(floor);
    // With 7 floors cleared, floor 7 reports 0 HP, floor 9 leaves the function unset, and only
    // floor 8 goes on to read the saved state.
    if (standing.IsCleared()) return AllWithHP(encounter, 0);
    if (standing.IsAhead()) return encounter;
    encounter.GetMonsterState = [floor](const MonsterGroupSetting& monster) {
        return KeptState::Of(Service<TowerManager>().GetMonsterState(floor->TowerId, monster.Wave, monster.Position));
    };
    return encounter;
}

Encounter Encounter::Of(Row<ExpeditionSetting> expedition) {
    const Row<ExpeditionStageSetting> stage = ExpeditionFacts::StageReached(*expedition);
    if (!stage) return {};
    Encounter encounter = UnhurtEnemiesOf(stage);
    const auto index = static_cast<size_t>(Service<ExpeditionManager>().GetData(expedition->Id)->MonsterGroupIndex);
    // The run has its own monster group, which replaces the one of the stage row. An index outside
    // the list gives group 0.
    encounter.MonsterGroupId = index < stage->MonsterGroupIds.Count() ? stage->MonsterGroupIds[index] : 0;
    encounter.GetMonsterState = [expedition](const MonsterGroupSetting& monster) {
        return KeptState::Of(Service<ExpeditionManager>().GetMonsterState(expedition, monster.Wave, monster.Position));
    };
    return encounter;
}

Encounter Encounter::Of(const Ref<GuildWarBossClient>& boss) {
    const auto index = Tables().GuildWarBossGroup.GetBossIndex(boss->WarId, boss->SerialNo);
    return AllWithHP(UnhurtEnemiesOf(Tables().GuildWarBosses.Find(index)), boss->Hp);
}

Encounter Encounter::Of(const Ref<ArriveBossData>& boss) {
    return AllWithHP(UnhurtEnemiesOf(Tables().ArriveBoss.Find(boss->SettingId)), boss->BossHP);
}

Encounter Encounter::Of(Row<RaidBossSetting> boss) {
    return UnhurtEnemiesOf(boss);
}

Encounter Encounter::Of(Row<DamageBattleSetting> boss) {
    Encounter encounter = UnhurtEnemiesOf(boss);
    // Only the flag differs from an unhurt encounter. The HP is still worked out as full, and it
    // is up to the window to mask it.
    encounter.IsHPHide = true;
    return encounter;
}

Encounter::Monsters Encounter::ById() const {
    return BossesFirst(MonsterGroupId, &MonsterGroupSetting::Id);
}

Encounter::Monsters Encounter::ByPosition() const {
    return BossesFirst(MonsterGroupId, &MonsterGroupSetting::Position);
}

Encounter::Monsters Encounter::FirstWave() const {
    Monsters monsters = ByPosition();
    // Removing rows keeps the order, so the bosses of wave 1 still lead.
    monsters.RemoveIf([](Monster row) { return row->Wave != 1; });
    return monsters;
}

MonsterCondition Encounter::ConditionOf(Monster monster) const {
    const Ref<BattleUnit> unit = BossView::UnitOf(monster);
    // An unset function gives -1 for both values, which means full HP and no ST. A kept HP of 0 is
    // different: that monster is beaten.
    const KeptState kept = GetMonsterState ? GetMonsterState(*monster) : KeptState();
    const int64_t hp = kept.HP < 0 ? unit->HP() : kept.HP;  // may exceed the full HP: a shared boss has one value for all monsters
    // Only the share is capped. A shared HP of 5000 on a monster with 1000 fills the bar, while
    // the HP field keeps 5000.
    return {unit, hp, unit->HP(), std::min(ShareOf(hp, unit->HP()), 1.0f), ShareOf(kept.KeptST(), unit->MaxST)};
}

void CopyBackground(const Handle<SceneObject>& background, const Handle<SceneObject>& holder) {
    if (background) Duplicate(background, holder)->Show();
}

}  // namespace game
