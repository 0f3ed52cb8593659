/*
 * Shows the enemies of an encounter as a list of buttons, with the details of the selected one.
 * `SetData` keeps the encounter, fills the buttons and settles the first selection; later clicks
 * change `_selectXml`. Both ways end in `UpdateShow`, which redraws all that depends on the
 * selection: the marks, the figure, the HP, the warding buffs and the skills. The HP is asked of
 * the encounter at each redraw and is not stored in the window.
 */
#include "ui/stages/hp/HPEnemyInfoWnd.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "engine/scroll/ScrollArea.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "settings/RowSearch.h"
#include "state/extensions/BattleExtensions.h"
#include "state/extensions/HeroExtensions.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/MonsterObj.h"
#include "ui/widgets/info/SkillObj.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

/// The button that selects a monster.
class HPEnemyInfoMonsterObj final : public Component {
    COMPONENT(HPEnemyInfoMonsterObj)

public:
    Row<MonsterGroupSetting> GroupXml() const { return _monsterObj->GroupXml; }
    void SetSelect(bool selected) { _select->Show(selected); }
    void SetData(Row<MonsterGroupSetting> monster, Action<Row<MonsterGroupSetting>> clickBack) {
        _monsterObj->SetData(monster);
        // The monster is captured by value, so the click reports the row that this button was
        // filled with.
        _btn->Click.Add({this, [monster, clickBack] { clickBack(monster); }});
    }

private:
    Handle<MonsterObj> _monsterObj;
    Handle<SceneObject> _select;
    Handle<Button> _btn;
};

// One skill of the selected monster. The active skills and the ace skill share this template.
class HPEnemyInfoEnemySkillObj final : public Component {
    COMPONENT(HPEnemyInfoEnemySkillObj)

public:
    void SetData(const Ref<SkillInfo>& skill) {
        _skillIcon->SetData(skill, false);
        _skillIcon->SetLock(false);
        // The target type and the element take their pictures from the same atlas and differ in
        // the name pattern.
        BattleExtensions::SetTargetTypePic(skill->TargetType(), _target, _skillDescription, "通用_技能類型_{0}");
        HeroExtensions::SetElementPic(skill->Element, _element, _skillDescription, "通用_技能屬性_{0}");
        _cd->text = Format("{0}", skill->NeedCD);
        _comment->text = HeroExtensions::ParseSkillComment(Tables(), *skill);
    }

private:
    Asset<SpriteAtlas> _skillDescription;
    Handle<SkillObj> _skillIcon;
    Handle<Image> _target, _element;
    Handle<Label> _cd, _comment;
};

/// A buff with which the selected monster wards off others.
class HPEnemyInfoEnemyAntiBuffObj final : public Component {
    COMPONENT(HPEnemyInfoEnemyAntiBuffObj)

public:
    void SetData(Row<BuffSetting> buff) {
        SetSprite(_buffIcon, _buffIconAtlas, buff->Icon);
        _comment->text = buff->Name;
    }

private:
    Asset<SpriteAtlas> _buffIconAtlas;
    Handle<Image> _buffIcon;
    Handle<Label> _comment;
};

// Only fields are listed here that `SetData` and `UpdateShow` do not keep as state: the encounter,
// the selection and the recycled lists are left out.
COMPONENT_FIELDS(HPEnemyInfoMonsterObj, _monsterObj, _select, _btn)
COMPONENT_FIELDS(HPEnemyInfoEnemySkillObj, _skillDescription, _skillIcon, _target, _element, _cd, _comment)
COMPONENT_FIELDS(HPEnemyInfoEnemyAntiBuffObj, _buffIconAtlas, _buffIcon, _comment)
COMPONENT_FIELDS(HPEnemyInfoWnd, _heroElementAtlas, _monsterTemplate, _skillTemplate, _antiBuffTemplate, _heroSDObj, _bgTrans,
                 _monsterTrans, _buffObj, _skillObj, _aceSkillObj, _positionTranses, _positionObjs, _elemant, _hpBar, _lv, _name, _hp,
                 _scroll)
const WindowSetup HPEnemyInfoWnd::Setup {.Template = "Assets/Bundles/GUI/HPEnemyInfoWnd/HPEnemyInfoWnd", .On = Layer::Front};

namespace {

// Takes the current HP first and the full HP second.
constexpr uint32_t kHPOutOf = 11304;

/// The buffs of the unit's passive skills that ward off other buffs.
Array<Row<BuffSetting>> AntiBuffsOf(const BattleUnit& unit) {
    using Effect = decltype(BuffSetting::Effect);
    // A buff with any other effect is left out of the list.
    constexpr Effect kWards[] {Effect::Buff_Immunology, Effect::Anti_Buff_Add, Effect::Anit_Buff_Dec};
    Array<Row<BuffSetting>> buffs = Empty;
    for (const Ref<SkillInfo>& skill : unit.PassiveSkills()) {
        for (const SkillEffectInfo& effect : skill->EffectInfos) {
            if (!effect.IsBuffEffect()) continue;
            // `Parameter2` is read as a buff id only after the check that the effect is a buff
            // effect. The row may be null, so it is tested before its effect is compared.
            const Row<BuffSetting> buff = Tables().Buff.Find(static_cast<uint32_t>(effect.Parameter2));
            if (buff && std::ranges::count(kWards, buff->Effect)) buffs.Add(buff);
        }
    }
    // Sorting makes the order independent of the order of the passive skills.
    return SortedById(buffs);
}

}  // namespace

void HPEnemyInfoWnd::SetData(const WndDataSet& dataSet, uint32_t defaultMonsterGroupId, const Handle<SceneObject>& background) {
    _wndDataSet = dataSet;
    CopyBackground(background, _bgTrans);
    _heroSDObj->ClickAction = {this, &HPEnemyInfoWnd::SDClick};
    auto fill = [&](Row<MonsterGroupSetting> monster, HPEnemyInfoMonsterObj& row) {
        row.SetData(monster, {this, &HPEnemyInfoWnd::TowerEnemyInfoMonsterObjBack});
        // Runs once for each button. The first monster is taken because nothing is selected yet,
        // and a match with the default replaces it. For ids 12, 10, 11 and a default of 11, the
        // selection goes from 12 to 11. As bosses lead the list, a default that matches nothing
        // leaves a boss selected if there is one.
        if (!_selectXml || monster->Id == defaultMonsterGroupId) _selectXml = monster;
    };
    _monsters.Fill(dataSet.ByPosition(), _monsterTemplate, _monsterTrans, fill);
    // Must follow the filling, which creates the selection and the buttons that are marked here.
    UpdateShow();
}

void HPEnemyInfoWnd::TowerEnemyInfoMonsterObjBack(Row<MonsterGroupSetting> monster) {
    // A click on the selected monster changes nothing, so the scroll position and the figure stay
    // as they are.
    if (_selectXml == monster) return;
    _selectXml = monster;
    UpdateShow();
}

void HPEnemyInfoWnd::SDClick() {
    _heroSDObj->PlayAtkAniToWait(0);
}

void HPEnemyInfoWnd::UpdateShow() {
    for (const Handle<HPEnemyInfoMonsterObj>& row : _monsters.Cells()) row->SetSelect(row->GroupXml() == _selectXml);
    // An encounter without monsters leaves the selection null, and the rest would read through it.
    if (!_selectXml) return;
    ShowFigure();

    const MonsterCondition condition = _wndDataSet.ConditionOf(_selectXml);
    // `unit` refers to the object that `condition` holds, so `condition` has to stay a named local
    // until the end of the method.
    const BattleUnit& unit = *condition.Unit;
    SetElementSprite(_elemant, _heroElementAtlas, unit.Element);
    _lv->text = Format("{0}", _selectXml->Level);
    _hp->text = _wndDataSet.IsHPHide ? Text("??\?/???") : FormatString(kHPOutOf, condition.HP, condition.FullHP);
    _hpBar->fill = condition.HPShare;
    SetBuff(unit);
    SetSkill(_skillObj, unit.ActiveSkills(), _skills);
    // The single ace skill is wrapped in an array of one, or of none if the unit lacks it, so that
    // `SetSkill` can hide the empty block.
    SetSkill(_aceSkillObj, unit.AceSkill ? Array {unit.AceSkill} : Array<Ref<SkillInfo>>(), _aceSkills);
    // The lists above may have a new length, so the view returns to its start.
    _scroll->SetProgress(0);
}

void HPEnemyInfoWnd::ShowFigure() {
    const auto position = static_cast<size_t>(_selectXml->Position);
    ShowOnly(_positionObjs, position);
    // The figure moves under the anchor of the monster's position. A position beyond the anchors,
    // or a negative one, which the cast makes huge, leaves it under its present parent.
    if (position < _positionTranses.Count()) _heroSDObj->Object().SetParent(_positionTranses[position]);
    const Row<MonsterSetting> monster = Tables().Monster.Find(_selectXml->MonsterId);
    _heroSDObj->SetData(monster, {.Animation = HeroSDObj::GetPlayerAtk(true)});
    // An unknown monster id clears the name, so that of the previous selection does not remain.
    _name->text = monster ? monster->Name : Text("");
}

void HPEnemyInfoWnd::SetBuff(const BattleUnit& unit) {
    const Array<Row<BuffSetting>> buffs = AntiBuffsOf(unit);
    // The block is also the parent of its rows, so hiding it hides them too.
    _buffObj->Show(!buffs.IsEmpty());
    _buffs.Fill(buffs, _antiBuffTemplate, _buffObj, [](Row<BuffSetting> buff, HPEnemyInfoEnemyAntiBuffObj& row) { row.SetData(buff); });
}

// `rows` must be the list that belongs to `block`. The active and the ace skills each have their
// own, so filling one does not reuse the rows of the other.
void HPEnemyInfoWnd::SetSkill(const Handle<SceneObject>& block, const Array<Ref<SkillInfo>>& skills, SkillRows& rows) {
    block->Show(!skills.IsEmpty());
    rows.Fill(skills, _skillTemplate, block, [](const Ref<SkillInfo>& skill, HPEnemyInfoEnemySkillObj& row) { row.SetData(skill); });
}

}  // namespace game
