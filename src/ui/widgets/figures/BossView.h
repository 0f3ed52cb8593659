#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

namespace game {

class BattleUnit;
class HeroSDObj;
class MonsterObj;
struct MonsterGroupSetting;
struct MonsterSetting;

/// Shows the boss of a stage, or any one enemy: its figure or icon, element, level, name and HP. Without an enemy it is blank.
///
///     <BossView name="_boss"/>, or in a list <BossView name="_boss" look="icon"/>
///     _boss->SetStage(bossXml->StageId);
///     _boss->SetHp(record->BossHP);
class BossView final : public Component {
    COMPONENT(BossView)

public:
    /// The texts for the level, and for the HP that are left and the full HP. 0 shows the bare numbers.
    uint32_t LevelTextId = 21029, HpTextId = 21030;
    /// Shows question marks for the HP; the bar still tells them.
    bool IsHPHide = false;

    /// The first boss among the stage's monsters. Wave 0 means any wave.
    static Row<MonsterGroupSetting> BossOf(uint32_t stageId, int32_t wave = 0);
    /// The row of the stage's boss in the table of monsters; null without a boss.
    static Row<MonsterSetting> MonsterOf(uint32_t stageId);
    /// A monster as it enters a battle; null without a row.
    static Ref<BattleUnit> UnitOf(Row<MonsterGroupSetting> groupXml);

    // Both show the enemy at full HP.
    void SetStage(uint32_t stageId) { SetData(BossOf(stageId)); }
    void SetData(Row<MonsterGroupSetting> groupXml);
    void SetHp(int64_t hp);

    /// Null while it is blank.
    const Ref<BattleUnit>& Unit() const { return _unit; }
    /// Lets the figure make its entrance when it has loaded. Not for the look with an icon.
    Routine PlayEntrance();

private:
    OptionalHandle<HeroSDObj> _heroSDObj;
    OptionalHandle<MonsterObj> _monsterObj;
    Asset<SpriteAtlas> _heroElementAtlas;
    Handle<Image> _elemant, _hpBar;
    Handle<Label> _lv, _name, _hp;
    Ref<BattleUnit> _unit;

    void ShowMonster(Row<MonsterGroupSetting> groupXml);
};

}  // namespace game
