/*
 * Declares the window with the details of a battle's enemies. `Create` turns the battle into an
 * `Encounter` and opens the window with it, and `SetData` keeps a copy. From then on the selected
 * monster decides what the private methods draw, so a change of `_selectXml` has to be followed by
 * `UpdateShow`.
 */
#pragma once

#include "core/Window.h"
#include "ui/stages/hp/Encounter.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class HeroSDObj;
class HPEnemyInfoEnemyAntiBuffObj;
class HPEnemyInfoEnemySkillObj;
class HPEnemyInfoMonsterObj;
class SkillInfo;

/// The enemies of a floor, an expedition or a boss, before the opener's background. Without a default monster, the first is selected.
class HPEnemyInfoWnd final : public Window {
    COMPONENT(HPEnemyInfoWnd)

public:
    using WndDataSet = Encounter;

    static const WindowSetup Setup;
    /// `battle` is anything that `Encounter::Of` takes. Null opens nothing.
    template <class Battle>
    static void Create(const Battle& battle, uint32_t defaultMonsterGroupId, const Handle<SceneObject>& background) {
        // The null test comes first because some overloads of `Encounter::Of` read through their
        // argument at once. The overload is chosen by the type of `battle`.
        if (battle) Open<HPEnemyInfoWnd>(Encounter::Of(battle), defaultMonsterGroupId, background);
    }
    void SetData(const WndDataSet& dataSet, uint32_t defaultMonsterGroupId, const Handle<SceneObject>& background);

private:
    using SkillRows = RecycleList<HPEnemyInfoEnemySkillObj>;

    Asset<SpriteAtlas> _heroElementAtlas;
    Handle<HPEnemyInfoMonsterObj> _monsterTemplate;
    Handle<HPEnemyInfoEnemySkillObj> _skillTemplate;
    Handle<HPEnemyInfoEnemyAntiBuffObj> _antiBuffTemplate;
    Handle<HeroSDObj> _heroSDObj;
    Handle<SceneObject> _bgTrans, _monsterTrans, _buffObj, _skillObj, _aceSkillObj;
    // Both are indexed by the `Position` of the selected monster: the anchors for the figure, and
    // the objects of which one is shown.
    Array<Handle<SceneObject>> _positionTranses, _positionObjs;
    Handle<Image> _elemant, _hpBar;
    Handle<Label> _lv, _name, _hp;
    Handle<ScrollArea> _scroll;

    WndDataSet _wndDataSet;
    // Null until the first button is filled, and it stays null if the encounter has no monsters.
    Row<MonsterGroupSetting> _selectXml;
    RecycleList<HPEnemyInfoMonsterObj> _monsters;
    RecycleList<HPEnemyInfoEnemyAntiBuffObj> _buffs;
    // Two lists of the same kind, one for each skill block.
    SkillRows _skills, _aceSkills;

    void TowerEnemyInfoMonsterObjBack(Row<MonsterGroupSetting> monster);
    void SDClick();
    void UpdateShow();
    void ShowFigure();
    void SetBuff(const BattleUnit& unit);
    void SetSkill(const Handle<SceneObject>& block, const Array<Ref<SkillInfo>>& skills, SkillRows& rows);
};

}  // namespace game
