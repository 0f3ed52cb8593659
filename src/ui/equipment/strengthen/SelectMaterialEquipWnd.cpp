#include "ui/equipment/strengthen/SelectMaterialEquipWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "state/managers/EquipManager.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"
#include "ui/widgets/icons/EquipObj.h"

namespace game {

COMPONENT_FIELDS(SelectMaterialEquipCell, _equipObj, _equipSelectObj, _equipSelectText)
COMPONENT_FIELDS(SelectMaterialEquipWnd, _scroller, _cellTemplate, _noSelectTip, _sureBtn)
const WindowSetup SelectMaterialEquipWnd::Setup {.Template = "Assets/Bundles/GUI/EquipStrengthenWnd/SelectMaterialEquipWnd",
                                                 .On = Layer::Front};

static constexpr uint32_t kInUseQuestion = 983, kUnlockEquipQuestion = 984;

static Ref<EquipData> PieceOf(const Guid& id) {
    return Service<EquipManager>().GetData(id);
}

/// The highest tier first, and within it the lowest level.
static Array<Guid> OtherCopiesOf(const Guid& id) {
    const Ref<EquipData> piece = PieceOf(id);
    Array<Ref<EquipData>> copies = Service<EquipManager>().Datas();
    copies.RemoveIf([&](const Ref<EquipData>& other) { return !piece || other->EquipId != piece->EquipId || other == piece; });
    std::ranges::stable_sort(copies, {}, [](const Ref<EquipData>& copy) { return std::pair(-copy->Rank, copy->Level); });
    Array<Guid> ids;
    for (const Ref<EquipData>& copy : copies) ids.Add(copy->UniqueId);
    return ids;
}

void SelectMaterialEquipCell::OnClick(Action<> click) {
    _equipObj->OnClick(std::move(click));
}

void SelectMaterialEquipCell::SetData(const Ref<EquipData>& piece, int32_t selectIndex, uint32_t maxSelectNum) {
    _equipObj->SetData(piece);
    _equipObj->SetTip(piece ? CheckEquipInTeam::TipOf(piece->UniqueId) : 0);
    _equipSelectObj->Show(piece && selectIndex >= 0);
    _equipSelectText->text = Format("{0}/{1}", selectIndex + 1, maxSelectNum);
}

void SelectMaterialEquipWnd::Create(const Guid& equipUid, uint32_t maxNum, const Array<Guid>& defaultSelects,
                                    Action<Array<Guid>> selectBack) {
    Open<SelectMaterialEquipWnd>(selectBack, equipUid, maxNum, defaultSelects);
}

void SelectMaterialEquipWnd::SetData(const Guid& equipUid, uint32_t maxNum, const Array<Guid>& defaultSelects) {
    _equipUid = equipUid;
    _maxSelectNum = maxNum;
    _selectIds = defaultSelects;
    _sureBtn->Click.Add({this, [this] { AnswerFirst(_selectIds); }});
    _list.Init(_scroller, _cellTemplate, {this, [this](const Guid& id, SelectMaterialEquipCell& cell) {
        cell.SetData(PieceOf(id), GetSelectIndex(id), _maxSelectNum);
    }});
    _list.OnClick = {this, &SelectMaterialEquipWnd::ClickBack};
    _list.WhenEmpty = _noSelectTip;
    _list.Show(OtherCopiesOf(equipUid));
}

void SelectMaterialEquipWnd::OnOutdated() {
    _selectIds.RemoveIf([](const Guid& id) { return !CheckEquipInTeam::FreePiece(id); });
    _list.Update(OtherCopiesOf(_equipUid));
}

void SelectMaterialEquipWnd::ClickBack(const Guid& id, SelectMaterialEquipCell&) {
    const Ref<EquipData> piece = PieceOf(id);
    const Action<> refresh {this, [this] { _list.Refresh(); }};
    if (!piece) return refresh();
    if (CheckEquipInTeam::IsEquipInTeam(id)) return _actions.AskTakeOff(id, refresh, kInUseQuestion);
    if (piece->IsLock) {
        auto unlock = [this, id, refresh] {
            // The request toggles, and an earlier one may have been answered meanwhile.
            if (Ref<EquipData> now = PieceOf(id); now && now->IsLock) _actions.ToggleLock(id, refresh);
        };
        AlertYesNoWnd::Create(kUnlockEquipQuestion, {this, unlock});
    } else if (const int32_t index = GetSelectIndex(id); index >= 0) {
        _selectIds.RemoveAt(index);
    } else if (_selectIds.Count() < _maxSelectNum) {
        _selectIds.Add(id);
    }
    refresh();
}

}  // namespace game
