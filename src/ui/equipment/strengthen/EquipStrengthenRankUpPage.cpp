/*
 * Raises a piece by one tier for money, materials and spare copies of it. UpdateData is the entry:
 * it looks up the cost of the next tier, picks the copies and redraws. It must run before the
 * buttons are used, since their handlers read _equip and _material. The player can change the
 * picks in a selection window. A click checks the costs again before the request goes out, and a
 * successful reply feeds the new piece back into UpdateData and then to the page's actions.
 */
#include "ui/equipment/strengthen/EquipStrengthenRankUpPage.h"

#include "core/Ask.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "engine/input/Keys.h"
#include "rules/battle/BattleEquip.h"
#include "rules/equips/EquipProcess.h"
#include "rules/items/ItemRows.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "ui/equipment/strengthen/EquipStrengthenPlan.h"
#include "ui/equipment/strengthen/SelectMaterialEquipWnd.h"
#include "ui/heroes/info/SkillUpInfoWnd.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/icons/ItemPicture.h"

namespace game {

RECORD_FIELDS("EquipStrengthenRankUpPage.EquipMaterialSelfObj", EquipStrengthenRankUpPage::EquipMaterialSelfObj, _obj, _equipObj, _name,
              _useAmountText, _needAmountText, _selectBtn)
COMPONENT_FIELDS(EquipStrengthenRankUpPage, _itemAtlas, _equipMaterialSelfObj, _materialObjTemplate, _materialObjParent, _rankUpBtnMask,
                 _coinPic, _costMoney, _rankUp_PlayerLimit_Text, _previewBtn, _rankUpBtn)

static constexpr uint32_t kNoMoneyText = 929, kNoMaterialText = 930, kPlayerLevelText = 970, kWrongCopiesText = 981;

void EquipStrengthenRankUpPage::EquipMaterialSelfObj::SetData(const BattleEquip& equip, uint32_t needAmount) const {
    _obj->Show(needAmount > 0);
    _equipObj->SetData(equip.Xml);
    _name->text = equip.Name();
    _needAmountText->text = Format("{0}", needAmount);
}

void EquipStrengthenRankUpPage::EquipMaterialSelfObj::SetSelectEquip(Array<Guid> ids) {
    SelectEquipIds = std::move(ids);
    _useAmountText->text = Format("{0}", SelectEquipIds.Count());
}

void EquipStrengthenRankUpPage::Initialize() {
    SetItemIcon(_coinPic, _itemAtlas, MoneyItemId(), {.NativeSize = true});
    // The skills are worked out at the click, so they fit the piece shown then.
    _previewBtn->Click.Add({this, [this] { SkillUpInfoWnd::Create(GetPreviewSkills(), 0, /*equipSkill=*/true); }});
    _rankUpBtn->Click.Add({this, &EquipStrengthenRankUpPage::ClickRankUpBtn});
    _equipMaterialSelfObj._selectBtn->Click.Add({this, &EquipStrengthenRankUpPage::OpenSelect});
}

void EquipStrengthenRankUpPage::UpdateData(const Ref<BattleEquip>& equip) {
    // A change of level or experience is still the same step, and the player's picks survive it.
    const bool isSameStep = _equip && _equip->UniqueId() == equip->UniqueId() && _equip->Rank() == equip->Rank();
    _equip = equip;
    // Must come before NeededCopies, which reads it. If it is null, no copies are needed and the
    // rank-up click does nothing.
    _material = EquipProcess::GetRankUpMaterial(Tables(), equip->MaterialId(), equip->Rank() + 1);
    _equipMaterialSelfObj.SetData(*equip, NeededCopies());
    Array<Guid> copies = isSameStep ? _equipMaterialSelfObj.SelectEquipIds : Array<Guid>();
    if (!isSameStep) _wantedCopies = NeededCopies();
    copies.RemoveIf([](const Guid& copy) { return !CheckEquipInTeam::FreePiece(copy); });
    // The kept list is never longer than _wantedCopies, so the subtraction can't wrap. With 2
    // wanted and one of them lost, one replacement is sought; those kept are passed as reserved
    // and not found twice.
    copies.AddRange(FindSpareCopies(*equip, _wantedCopies - copies.Count(), copies));
    _equipMaterialSelfObj.SetSelectEquip(std::move(copies));
    _previewBtn->Show(!GetPreviewSkills().IsEmpty());
    UpdateCosts();
}

void EquipStrengthenRankUpPage::UpdateCosts() {
    ShowMaterials();
    const uint32_t needMoney = _material ? _material->Money : 0;
    const bool hasMoney = Service<CoinManager>().MoneyIsEnough(needMoney);
    _costMoney->text = Format("{0}", needMoney);
    _costMoney->color = hasMoney ? Color {1, 1, 1, 1} : Color {1, 0, 0, 1};
    _rankUp_PlayerLimit_Text->text = FormatString(kPlayerLevelText, NeededPlayerLv());
    // The mask tells of money and player level. Missing materials or copies are reported at the
    // click.
    _rankUpBtnMask->Show(!hasMoney || Service<Character>().Level() < NeededPlayerLv());
}

int32_t EquipStrengthenRankUpPage::NeededPlayerLv() const {
    return EquipProcess::GetRankUpPlayerLv(Tables(), _equip->Rank() + 1);
}

void EquipStrengthenRankUpPage::ShowMaterials() {
    // The shorter list sets the limit, so a row has both an item and an amount.
    const uint32_t count = _material ? std::min(_material->Items.Count(), _material->Amounts.Count()) : 0;
    _materialObjs.Fill(std::views::iota(0u, count), _materialObjTemplate, _materialObjParent, [this](uint32_t i, EquipMaterialObj& row) {
        row.ClickItemAction = ClickItemAction;
        row.SetData(_material->Items[i], _material->Amounts[i]);
    });
}

uint32_t EquipStrengthenRankUpPage::NeededCopies() const {
    return _material ? _material->EquipRankupSelfNum : 0;
}

Array<EquipStats::SkillPair> EquipStrengthenRankUpPage::GetPreviewSkills() const {
    Ref<EquipData> next = EquipExtensions::Clone(_equip->Data);
    ++next->Rank;
    return EquipStats::RaisedSkills(*_equip, BattleEquip(Tables(), next));
}

void EquipStrengthenRankUpPage::OpenSelect() {
    auto takePicks = [this](Array<Guid> ids) {
        // A new choice sets how many copies later updates keep up. Confirming the same list leaves
        // the number alone: if 2 of 3 needed copies were found, a third that turns up later is
        // still added.
        if (ids != _equipMaterialSelfObj.SelectEquipIds) _wantedCopies = ids.Count();
        _equipMaterialSelfObj.SetSelectEquip(std::move(ids));
    };
    SelectMaterialEquipWnd::Create(_equip->UniqueId(), NeededCopies(), _equipMaterialSelfObj.SelectEquipIds, {this, takePicks});
}

void EquipStrengthenRankUpPage::ClickRankUpBtn() {
    if (_sendProtocolLock || !_material) return;
    // The order of the checks decides which message appears when several costs are unmet.
    if (!Service<CoinManager>().MoneyIsEnough(_material->Money)) return AlertMessage::Create(GetString(kNoMoneyText));
    if (Service<Character>().Level() < NeededPlayerLv())
        return EquipStrengthenTexts().Show(M2C_EquipStrengthen::ResultType::RankUp_PlayerLv_Limit);
    const Array<Guid>& copies = _equipMaterialSelfObj.SelectEquipIds;
    // Asks the rows that ShowMaterials has filled; with no rows this is true.
    const bool hasItems = std::ranges::all_of(_materialObjs.Cells(), [](const auto& row) { return row->IsMaterialEnough(); });
    // The number must match exactly, so a player who has picked fewer is stopped here.
    if (!hasItems || copies.Count() != NeededCopies()) return AlertMessage::Create(GetString(kNoMaterialText));
    Ask(this, New<C2M_EquipStrengthen>({.EquipId = _equip->UniqueId(), .RankUpLevel = _equip->Rank() + 1, .RankUpCostEeuipIds = copies}),
        &EquipStrengthenRankUpPage::RankUpRecv, _sendProtocolLock);
}

void EquipStrengthenRankUpPage::RankUpRecv(Ref<M2C_EquipStrengthen> reply) {
    // Tested before ShowError, so that wrong copies get a window of their own.
    if (reply->Result == M2C_EquipStrengthen::ResultType::RankUp_RankUpEeuipIds_Error) {
        AlertWnd::Create(kWrongCopiesText);
        return;
    }
    if (EquipStrengthenTexts().ShowError(reply)) return;
    if (!reply->UpdateEquip) return LogManager::LogWarning("M2C_EquipStrengthen UpdateEquip is null.");
    const Ref<BattleEquip> raised = New(BattleEquip(Tables(), reply->UpdateEquip));
    // Compared before UpdateData, which replaces _equip with the raised piece and would leave no
    // difference.
    const Array<EquipStats::SkillPair> skills = EquipStats::RaisedSkills(*_equip, *raised);
    UpdateData(raised);
    EndPressRun(_rankUpBtn->Object());  // the next tier has another price
    ShowResultAction(raised);
    UpdateInfoAction(raised);
    if (!skills.IsEmpty()) SkillUpInfoWnd::Create(skills, 0, /*equipSkill=*/true);
}

}  // namespace game
