#pragma once

// The pop-ups that compare a piece with what it becomes. The level page holds their templates.

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/equipment/strengthen/EquipStrengthenPlan.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class EquipInfoBlock;
class EquipObj;
class ItemObj;
class SkillInfo;
class SkillInfoBlock;
class StatLines;

/// A skill that has risen, marked at its highest level.
class EquipStrengthenPreviewSkill final : public Component {
    COMPONENT(EquipStrengthenPreviewSkill)

public:
    void SetData(const Ref<SkillInfo>& skill);

private:
    Handle<SkillInfoBlock> _skillInfoBlock;
    Handle<SceneObject> _max;
};

/// What differs between two states of a piece: level and stats, tier, skills.
class EquipChanges final : public Component {
    COMPONENT(EquipChanges)

public:
    void SetData(const BattleEquip& before, const BattleEquip& after);

private:
    Handle<StatLines> _levelEntries, _rankEntries;
    Handle<SceneObject> _skillTitle, _skillParent;
    Handle<EquipStrengthenPreviewSkill> _equipStrengthenPreviewSkillTemplate;
    RecycleList<EquipStrengthenPreviewSkill> _skills;
};

/// Shows what the next level brings.
class EquipStrengthenPreview final : public Window {
    COMPONENT(EquipStrengthenPreview)

public:
    static const WindowSetup Setup;
    static void OpenLvPreview(const Handle<EquipStrengthenPreview>& pattern, const Ref<BattleEquip>& oldEquip);
    void SetData(const Ref<BattleEquip>& oldEquip);

private:
    Handle<EquipInfoBlock> _head;
    Handle<StatLines> _entries;
};

/// An item or a piece that a plan uses up.
class EquipStrengthenCostItem final : public Component {
    COMPONENT(EquipStrengthenCostItem)

public:
    void SetItemData(uint32_t itemId, uint32_t costAmount);
    void SetEquipData(const Ref<EquipData>& equipData);

private:
    Handle<ItemObj> _itemObj;
    Handle<EquipObj> _equipObj;
    Handle<Label> _costAmount;
};

/// Shows an `EquipStrengthenPlan` and sends it. After a success it answers with the reply.
class EquipStrengthenAllPreview final : public AnswerWindow<Ref<M2C_EquipStrengthen>> {
    COMPONENT(EquipStrengthenAllPreview)

public:
    static const WindowSetup Setup;
    static void Create(const Handle<EquipStrengthenAllPreview>& pattern, const Ref<BattleEquip>& equip,
                       Action<Ref<M2C_EquipStrengthen>> backAction);
    void SetData(const Ref<BattleEquip>& equip);

protected:
    /// Stays open until the reply, which the page needs.
    bool CanClose() override { return !_busy; }
    void OnOutdated() override;

private:
    Handle<EquipInfoBlock> _head;
    Handle<EquipChanges> _changes;
    Handle<EquipStrengthenCostItem> _equipStrengthenCostItemTemplate;
    Handle<Button> _rankSelect, _sureBtn;
    Handle<SceneObject> _rankSelectTag, _itemParent, _sureBtnMask, _noMaterialTip;

    RecycleList<EquipStrengthenCostItem> _costs;
    Ref<BattleEquip> _oriData;
    EquipStrengthenPlan _plan;
    bool _rankSelectCheck = true;
    Busy _busy;

    void UpdateWnd();
    void ShowCosts();
    void ClickRankSelect();
    void ClickSureBtn();
    void StrengthenLevelCallBack(Ref<M2C_EquipStrengthen> recv);
};

/// Shows how the plan has changed the piece.
class EquipStrengthenAllResult final : public Window {
    COMPONENT(EquipStrengthenAllResult)

public:
    static const WindowSetup Setup;
    static void Create(const Handle<EquipStrengthenAllResult>& pattern, const Ref<M2C_EquipStrengthen>& recv);
    void SetData(const Ref<M2C_EquipStrengthen>& recv);

private:
    Handle<EquipInfoBlock> _head;
    Handle<EquipChanges> _changes;
};

}  // namespace game
