#pragma once

#include "core/Busy.h"
#include "ui/heroes/strengthen/HeroPage.h"
#include "ui/widgets/info/SkillInfoBlock.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct M2C_HeroStrengthen;
}

namespace game {

class HeroKindsRow;
class HeroSkills;
class NeedText;
class PriceView;
class StatLines;

/// The hero's sheet: who it is, its levels, stats and skills.
class HeroStrengthenStatusPage final : public TabPage, public HeroPage {
    COMPONENT(HeroStrengthenStatusPage)

public:
    void UpdateData(const Ref<BattleUnit>& hero) override;

private:
    Asset<SpriteAtlas> _atlas;
    Handle<HeroKindsRow> _kinds;
    Handle<Image> _rare, _breakthrough;
    Handle<Label> _battlePower, _rank, _favorability, _lv, _maxLv;
    Array<Handle<StatLines>> _stats;  // columns of equal length
    Handle<HeroSkills> _skills;

    void ShowStats(const BattleUnit& hero);
};

/// A skill in the list of those that can be raised.
class SkillSmallObj final : public SkillFace {
    COMPONENT(SkillSmallObj)

public:
    Action<Ref<SkillInfo>> ClickAction;

    void SetData(const Ref<SkillInfo>& skill);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Label> _name, _lv, _maxLv, _lockTip;
    Array<SkillInfoBlock::SkillTypeObj> _types;
    Ref<SkillInfo> _skill;
};

/// Lists the hero's skills, and raises the chosen one level by level.
class HeroStrengthenSkillPage final : public TabPage, public HeroPage {
    COMPONENT(HeroStrengthenSkillPage)

public:
    void UpdateData(const Ref<BattleUnit>& hero) override;
    void UpdateItem() override;
    bool StepBack() override;

private:
    float _showTime = 1.5f;
    Handle<SceneObject> _skillList, _listParent, _strengthArea, _arrow, _maxTip, _maxMark, _strengthBtnMask, _effect;
    Handle<SkillSmallObj> _skillTemplate, _selectSkillObj;
    Handle<SkillInfoBlock> _skillInfoBlock;  // the next level, with its description
    Handle<Label> _beforeComment;
    Handle<NeedText> _needBreakthrough;
    Handle<PriceView> _price;
    Handle<Button> _backBtn, _strengthBtn, _strengthenAllBtn;

    RecycleList<SkillSmallObj> _skillSmallObjs;
    Ref<SkillInfo> _selectSkill;
    RoutineHandle _show;
    Busy _busy;

    void Init() override;
    void OnLeft() override { EndShow(); }
    void UpdateSkillList();
    void ClickSkillSamllObj(Ref<SkillInfo> skill);
    /// Shows the skill, or the list for null.
    void UpdateStrengthArea(const Ref<SkillInfo>& skill);
    void UpdateCostMaterials();
    void ClickStrengthBtn();
    void StrengthenCallBack(Ref<M2C_HeroStrengthen> reply);
    Routine PlayShow();
    void EndShow();
};

}  // namespace game
