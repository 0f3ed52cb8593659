/*
 * Fills the pop-ups that compare two states of a piece: the next level, a whole plan before it is
 * sent, and the outcome after it. The plan window recalculates its EquipStrengthenPlan when it
 * opens, when the tier choice is switched and when its data is outdated, and it sends that same
 * plan on confirmation. Its answer is the server's reply, from which the result window can rebuild
 * both states.
 */
#include "ui/equipment/strengthen/EquipStrengthenPreviews.h"

#include "core/Ask.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "rules/battle/BattleEquip.h"
#include "state/managers/Character.h"
#include "state/managers/EquipManager.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/shared/equipment/EquipSortFilterData.h"
#include "ui/shared/equipment/EquipStats.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/info/SkillInfoBlock.h"

namespace game {

COMPONENT_FIELDS(EquipStrengthenPreviewSkill, _skillInfoBlock, _max)
COMPONENT_FIELDS(EquipChanges, _levelEntries, _rankEntries, _skillTitle, _skillParent, _equipStrengthenPreviewSkillTemplate)
COMPONENT_FIELDS(EquipStrengthenPreview, _head, _entries)
COMPONENT_FIELDS(EquipStrengthenCostItem, _itemObj, _equipObj, _costAmount)
COMPONENT_FIELDS(EquipStrengthenAllPreview, _head, _changes, _equipStrengthenCostItemTemplate, _rankSelect, _sureBtn, _rankSelectTag,
                 _itemParent, _sureBtnMask, _noMaterialTip)
COMPONENT_FIELDS(EquipStrengthenAllResult, _head, _changes)
const WindowSetup EquipStrengthenPreview::Setup {.Template = "Assets/Bundles/GUI/EquipStrengthenWnd/EquipStrengthenPreview"};
const WindowSetup EquipStrengthenAllPreview::Setup {.Template = "Assets/Bundles/GUI/EquipStrengthenWnd/EquipStrengthenAllPreview"};
const WindowSetup EquipStrengthenAllResult::Setup {.Template = "Assets/Bundles/GUI/EquipStrengthenWnd/EquipStrengthenAllResult"};

void EquipStrengthenPreviewSkill::SetData(const Ref<SkillInfo>& skill) {
    _skillInfoBlock->SetData(skill, /*equipSkill=*/true);
    _max->Show(skill->Level >= skill->Xml().MaxLevel);
}

void EquipChanges::SetData(const BattleEquip& before, const BattleEquip& after) {
    _levelEntries->SetData(EquipStats::LevelChanges(before, after));
    _rankEntries->SetData(EquipStats::RankChanges(before, after));
    // Skills are listed by the second entry of each pair, and their title hides when no skill has
    // risen.
    const Array<EquipStats::SkillPair> raised = EquipStats::RaisedSkills(before, after);
    _skillTitle->Show(!raised.IsEmpty());
    _skills.Fill(raised, _equipStrengthenPreviewSkillTemplate, _skillParent,
                 [](const EquipStats::SkillPair& skill, EquipStrengthenPreviewSkill& row) { row.SetData(skill.second); });
}

void EquipStrengthenPreview::OpenLvPreview(const Handle<EquipStrengthenPreview>& pattern, const Ref<BattleEquip>& oldEquip) {
    OpenFrom(pattern, oldEquip);
}

void EquipStrengthenPreview::SetData(const Ref<BattleEquip>& oldEquip) {
    // A clone is raised by one level, since the data of the piece itself must stay as it is.
    Ref<EquipData> next = EquipExtensions::Clone(oldEquip->Data);
    ++next->Level;
    _head->SetEquipSetting(oldEquip->Xml);
    _entries->SetData(EquipStats::LevelChanges(*oldEquip, BattleEquip(Tables(), next)));
}

void EquipStrengthenCostItem::SetItemData(uint32_t itemId, uint32_t costAmount) {
    _itemObj->SetData(itemId);
    // A recycled cell may have shown a piece before, so each setter hides the other's icon.
    _equipObj->Hide();
    _costAmount->text = Format("{0}", costAmount);
}

void EquipStrengthenCostItem::SetEquipData(const Ref<EquipData>& equipData) {
    _itemObj->Hide();
    _equipObj->SetData(equipData);
    // Each copy gets a cell of its own, so the amount is fixed.
    _costAmount->text = "1";
}

void EquipStrengthenAllPreview::Create(const Handle<EquipStrengthenAllPreview>& pattern, const Ref<BattleEquip>& equip,
                                       Action<Ref<M2C_EquipStrengthen>> backAction) {
    OpenFrom(pattern, backAction, equip);
}

void EquipStrengthenAllPreview::SetData(const Ref<BattleEquip>& equip) {
    _oriData = equip;
    _head->SetEquipSetting(equip->Xml);
    // The handlers are added here and not in UpdateWnd, which runs again at each change and would
    // add them repeatedly.
    _rankSelect->Click.Add({this, &EquipStrengthenAllPreview::ClickRankSelect});
    _sureBtn->Click.Add({this, &EquipStrengthenAllPreview::ClickSureBtn});
    UpdateWnd();
}

// If the piece is no longer found, the last known state stays. The plan is remade in both cases,
// since the stock of items may have changed too.
void EquipStrengthenAllPreview::OnOutdated() {
    if (const Ref<BattleEquip> owned = OwnedEquip(_oriData->UniqueId())) _oriData = owned;
    UpdateWnd();
}

void EquipStrengthenAllPreview::UpdateWnd() {
    // The plan comes first, since the costs, the comparison and both hints below read it.
    _plan = EquipStrengthenPlan::CalStrengthenDatas(*_oriData, Service<Character>().Level(), _rankSelectCheck);
    _rankSelectTag->Show(_rankSelectCheck);
    ShowCosts();
    _changes->SetData(*_oriData, BattleEquip(Tables(), _plan.AfterEquipData));
    _sureBtnMask->Show(!_plan.Changes(*_oriData->Data));
    _noMaterialTip->Show(_plan.IsFree());
}

void EquipStrengthenAllPreview::ShowCosts() {
    auto addCell = [this] {
        Handle<EquipStrengthenCostItem> cell = _costs.GetOrAddCell(_equipStrengthenCostItemTemplate, _itemParent);
        cell->Show();
        return cell;
    };
    // Cells are taken between InitRecycle and CleanRecycle, so that a shorter list than before
    // leaves no old costs behind.
    _costs.InitRecycle();
    // The order is money, copies, then materials and experience items. A price of zero gets no
    // cell.
    if (_plan.TotalCostMoney != 0) addCell()->SetItemData(MoneyItemId(), _plan.TotalCostMoney);
    for (const Guid& copy : _plan.CostEquipShows) addCell()->SetEquipData(Service<EquipManager>().GetData(copy));
    for (auto [itemId, amount] : _plan.CostShows) addCell()->SetItemData(itemId, amount);
    _costs.CleanRecycle();
}

void EquipStrengthenAllPreview::ClickRankSelect() {
    // Switched off, the plan ends at the level cap of the present tier.
    _rankSelectCheck = !_rankSelectCheck;
    UpdateWnd();
}

void EquipStrengthenAllPreview::ClickSureBtn() {
    // Sends the plan that is on screen and not a new one, so the request matches the costs shown.
    Ask(this, _plan.ToRequest(), &EquipStrengthenAllPreview::StrengthenLevelCallBack, _busy);
}

void EquipStrengthenAllPreview::StrengthenLevelCallBack(Ref<M2C_EquipStrengthen> recv) {
    // Neither failure reaches Answer, so a reply that is passed on carries the changed piece,
    // which the result window builds on.
    if (EquipStrengthenTexts().ShowError(recv)) return;
    if (!recv->UpdateEquip) return LogManager::LogWarning("M2C_EquipStrengthen UpdateEquip is null.");
    Answer(recv);
}

void EquipStrengthenAllResult::Create(const Handle<EquipStrengthenAllResult>& pattern, const Ref<M2C_EquipStrengthen>& recv) {
    OpenFrom(pattern, recv);
}

// Both states come from the reply, so it doesn't matter whether the owned piece has been updated
// by now.
void EquipStrengthenAllResult::SetData(const Ref<M2C_EquipStrengthen>& recv) {
    const BattleEquip after(Tables(), recv->UpdateEquip);
    _head->SetEquipSetting(after.Xml);
    _changes->SetData(BattleEquip(Tables(), recv->OldEquip), after);
}

}  // namespace game
