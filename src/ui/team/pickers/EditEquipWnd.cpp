/*
 * Edits the gear of a team's members on a working copy, and hands it to the opener only on
 * confirmation. EquipChoice holds the copy, the original, the shown position and tab, and the
 * pieces taken from other waves; the window draws from it and passes clicks on to it. A click on a
 * piece changes the choice first, and then the grid and the panels are drawn again. A new position
 * or tab goes through ShowPage, which likewise updates the choice before anything reads it.
 */
#include "ui/team/pickers/EditEquipWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "rules/battle/BattleUnit.h"
#include "rules/equips/EquipProcess.h"
#include "ui/equipment/EquipSetInfoWnd.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/shared/equipment/EquipSortFilterWnd.h"
#include "ui/team/pickers/PickerParts.h"
#include "ui/widgets/icons/EquipObj.h"

namespace game {

COMPONENT_FIELDS(EditEquipObj, _equipObj, _removeBtn, _changeSetBtn, _removeSelect, _inUseObj)
COMPONENT_FIELDS(EditEquipWnd, _scroller, _slotTemplate, _equipInfo, _equipSort, _positions, _typeTabs, _noSelectTip, _setInfoBtn, _sureBtn,
                 _smallEquips)
const WindowSetup EditEquipWnd::Setup {.On = Layer::Front};

namespace {

constexpr uint32_t kNoSetText = 5462, kChooseHeroFirstText = 6056, kApplyQuestionText = 6058, kWornText = 6063;
/// In the order of the tabs.
constexpr std::array kPieces {&EditEquipData::Equip1, &EditEquipData::Equip2, &EditEquipData::Equip3};

Text WornAtText(int32_t position) {
    // The texts for the positions follow kWornText: position 2 reads 6063 + 2 = 6065. Position 0
    // stands for nobody and gives a blank.
    return position >= 1 && position <= MaxPosition ? GetString(kWornText + position) : Text("");
}

}  // namespace

Guid EquipChoice::InUse() const {
    // The tab's value is the index into kPieces, so both orders have to match. A value beyond the
    // three pieces throws.
    return DataInUse().*kPieces.at(static_cast<size_t>(_showTab));
}

int32_t EquipChoice::CheckEquipInOtherMember(const Guid& equipId) const {
    // An empty id would match any empty gear place of another member, and so look like a worn
    // piece.
    if (equipId.IsEmpty()) return 0;
    for (int32_t position = 0; position < MaxPosition; ++position) {
        const std::optional<EditEquipData>& data = _fakeDatas.at(position);
        if (position == _position || !data) continue;
        // Returns the position counted from 1, so that 0 is left for nobody: a match at index 2
        // gives 3.
        if (std::ranges::any_of(kPieces, [&](auto piece) { return (*data).*piece == equipId; })) return position + 1;
    }
    return 0;
}

WavePlace EquipChoice::CheckOtherWaveDo(const Guid& equipId) const {
    // A piece that was already taken counts as free. Without this it would need the move button
    // again on each later change, as _rules is not told of the move.
    return _takenFromOtherWaves.Contains(equipId) ? WavePlace() : _rules.CheckEquipOtherWaveAction(equipId);
}

// Clears the piece at the shown position as well, which does no harm since ClickEquip puts it
// there right after.
void EquipChoice::TakeFromMembers(const Guid& equipId) {
    for (std::optional<EditEquipData>& data : _fakeDatas) {
        for (auto piece : kPieces) {
            if (data && (*data).*piece == equipId) (*data).*piece = {};
        }
    }
}

// A free piece is worn at once. One that another member or wave holds is only selected by the
// first click, which makes MarksOf offer the move button; that button calls this again with
// changeSetBtn set, and then the piece changes hands.
void EquipChoice::ClickEquip(const Guid& equipId, bool changeSetBtn) {
    // Both have to match. A piece that is selected but still held elsewhere must get past this
    // line, or the move button would do nothing.
    if (Selected() == equipId && InUse() == equipId) return;
    _selectEquipIdValue = equipId;
    if (CheckEquipInOtherMember(equipId) > 0) {
        if (!changeSetBtn) return;
        TakeFromMembers(equipId);
    } else if (CheckOtherWaveDo(equipId).Wave > 0) {
        if (!changeSetBtn) return;
        // The gear of other waves is not part of _fakeDatas, so the move is only noted here and
        // goes out with the answer.
        _takenFromOtherWaves.Add(equipId);
    }
    // value() throws for a position without data. Create and ClickPositionTab refuse such
    // positions before they are shown.
    _fakeDatas.at(_position).value().*kPieces.at(static_cast<size_t>(_showTab)) = equipId;
}

EquipChoice::Marks EquipChoice::MarksOf(const Guid& equipId) const {
    const int32_t member = CheckEquipInOtherMember(equipId);
    const WavePlace other = CheckOtherWaveDo(equipId);
    // A holder in this team takes precedence over one in another wave, in the same order as in
    // ClickEquip.
    return {.Tip = member > 0 ? WornAtText(member) : InWaveText(other.Wave, WornAtText(other.Position)),
            .OffersMove = (member > 0 || other.Wave > 0) && equipId == Selected()};
}

bool EquipChoice::HasChange() const {
    auto isSame = [](const auto& origin, const auto& edited) { return !origin || !origin->HasChange(edited); };
    // A piece taken from another wave counts as a change even if it was put back off again, since
    // the opener gets those pieces as a list of their own. A position that had no data at the
    // start counts as unchanged.
    return !_takenFromOtherWaves.IsEmpty() || !std::ranges::equal(_originDatas, _fakeDatas, isSame);
}

void EditEquipObj::Initialize(Action<Guid, bool> clickAction) {
    _equipObj->Initialize();
    // The id is read at the click and not captured, because SetData can give the same slot another
    // piece later.
    _equipObj->OnClick({this, [this, clickAction] { clickAction(_equipId, false); }});
    for (const Handle<Button>& button : {_changeSetBtn, _removeBtn})
        button->Click.Add({this, [this, clickAction] { clickAction(_equipId, true); }});
}

void EditEquipObj::SetData(const Ref<BattleEquip>& equip, const EquipChoice& choice) {
    _equipId = equip ? equip->UniqueId() : Guid();
    const EquipChoice::Marks marks = choice.MarksOf(_equipId);
    _equipObj->SetData(equip);
    _removeBtn->Show(!equip);
    _removeSelect->Show(choice.Selected().IsEmpty());
    _changeSetBtn->Show(marks.OffersMove);
    _inUseObj->Show(equip && _equipId == choice.InUse());
    // The entry for taking off ends here, as the rest describes a piece.
    if (!equip) return;
    _equipObj->SetSelect(choice.Selected());
    _equipObj->SetTip(marks.Tip);
}

void EditEquipWnd::Create(const Handle<EditEquipWnd>& pattern, Action<TeamEquips, Array<Guid>> resetTeamAction, int32_t selectPosition,
                          const TeamEquips& originDatas, const TeamRules& rules) {
    const std::optional<EditEquipData>& data = originDatas.at(selectPosition);
    if (!data) return;
    if (!OwnUnit(data->HeroId)) return AlertMessage::Create(GetString(kChooseHeroFirstText));
    OpenFrom(pattern, resetTeamAction, selectPosition, originDatas, rules);
}

void EditEquipWnd::SetData(int32_t selectPosition, const TeamEquips& originDatas, const TeamRules& rules) {
    using enum EquipShowTabType;
    // Set before the grid and the tabs, whose callbacks read it.
    _choice = {originDatas, rules};
    _choice.Show(selectPosition, Arms);
    _allEquips = OwnedEquips();
    _sortFilterData = {EquipSortUse::EditEquipWnd, Arms};
    _equipInfo->Initialize({this, &EditEquipWnd::ClickLockEquip}, {this, &EditEquipWnd::GetHeroEquiping});
    _positions->Initialize({this, &EditEquipWnd::ClickPositionTab});
    _grid.Init(_scroller, _slotTemplate,
               {this, [this](const Ref<BattleEquip>& equip, EditEquipObj& slot) { slot.SetData(equip, _choice); }});
    // The click handlers are added once for a new slot. Adding them with each SetData would pile
    // them up, and one click would then act several times.
    _grid.OnNew = {this, [this](EditEquipObj& slot) { slot.Initialize({this, &EditEquipWnd::ClickEquip}); }};
    _equipSort->OnClick({this, &EditEquipWnd::ClickSortBtn});
    _equipSort->SetData(_sortFilterData);
    _setInfoBtn->Click.Add({this, &EditEquipWnd::ShowSetInfo});
    _sureBtn->Click.Add({this, &EditEquipWnd::Confirm});
    _tabs.Bind(_typeTabs, {{Arms}, {Accessory}, {Amulet}});
    _tabs.OnShow = {this, [this](EquipShowTabType tab) { ShowPage(_choice.Position(), tab); }};
    // Comes last, because showing the tab runs ShowPage, which uses the grid, the positions and
    // the sort data set up above.
    _tabs.Select(Arms);
}

Ref<BattleUnit> EditEquipWnd::HeroAt(int32_t position) const {
    const std::optional<EditEquipData>& data = _choice.Datas().at(position);
    return data ? OwnUnit(data->HeroId) : nullptr;
}

// Compares the id of the table row and not the unique id. If two members wear the same kind of
// piece, the lower position is returned; 0 means that no one wears it.
uint32_t EditEquipWnd::GetHeroEquiping(uint32_t equipId) {
    auto isThatPiece = [&](Row<EquipSetting> row) { return row && row->Id == equipId; };
    for (int32_t position = 0; position < MaxPosition; ++position) {
        const Ref<BattleUnit> hero = HeroAt(position);
        if (hero && std::ranges::any_of(EquipRowsOf(_choice.Datas().at(position).value()), isThatPiece)) return hero->Id;
    }
    return 0;
}

Array<Ref<BattleEquip>> EditEquipWnd::Entries() const {
    Array<Ref<BattleEquip>> pieces = _sortFilterData.Filter(_allEquips);
    if (_choice.ShowTab() == EquipShowTabType::Arms) {
        const Ref<BattleUnit> hero = HeroAt(_choice.Position());
        const EquipKind armsKind = hero ? HeroArmsToEquipKind(hero->Arms) : EquipKind::None;
        // Only arms depend on the hero. Accessories and amulets are listed for everyone.
        pieces.RemoveIf([&](const Ref<BattleEquip>& piece) { return piece->Kind() != armsKind; });
    }
    pieces = _sortFilterData.Sort(pieces);
    // Inserted after the filter and the sort, so that neither meets a null and the entry stays on
    // top.
    pieces.Insert(0, nullptr);  // "take off"
    return pieces;
}

void EditEquipWnd::ShowPage(int32_t position, EquipShowTabType tab) {
    _choice.Show(position, tab);
    _sortFilterData.ChangeTabType(tab);
    _positions->Show(position, [&](int32_t at) {
        const Ref<BattleUnit> hero = HeroAt(at);
        return hero ? hero->Id : 0;
    });
    ReloadDataJumpToSelectEquip();
    UpdateSelection();
}

void EditEquipWnd::ReloadDataJumpToSelectEquip() {
    _grid.Show(Entries());
    // The null entry never matches, so with nothing selected the grid does not jump. It still
    // counts in the index, which puts the first real piece at 1.
    auto isSelected = [&](const Ref<BattleEquip>& piece) { return piece && piece->UniqueId() == _choice.Selected(); };
    if (auto found = std::ranges::find_if(_grid.Items(), isSelected); found != _grid.Items().end())
        _grid.JumpTo(static_cast<int>(found - _grid.Items().begin()));
}

void EditEquipWnd::UpdateSelection() {
    const Ref<BattleEquip> selected = OwnedEquip(_choice.Selected());
    _equipInfo->Show(bool(selected));
    _noSelectTip->Show(!selected);
    if (selected) _equipInfo->SetData(selected);
    // These icons show what is worn, while the panel above shows what is selected. The two differ
    // as long as a piece held elsewhere is selected but not moved.
    _smallEquips.Show(EquipRowsOf(_choice.DataInUse()));
}

void EditEquipWnd::ClickPositionTab(int32_t position) {
    const std::optional<EditEquipData>& data = _choice.Datas().at(position);
    if (!data || data->HeroId.IsEmpty()) return AlertMessage::Create(GetString(kChooseHeroFirstText));
    ShowPage(position, _choice.ShowTab());
}

void EditEquipWnd::ClickEquip(Guid equipId, bool changeSetBtn) {
    _choice.ClickEquip(equipId, changeSetBtn);
    // The whole grid is drawn again, since the slots of the former selection and of the piece worn
    // before change their marks too.
    _grid.Refresh();
    UpdateSelection();
}

void EditEquipWnd::ClickLockEquip() {
    _actions.ToggleLock(_choice.Selected(), {this, [this] {
        // Read again after the toggle, so that the entries are built from the current pieces and
        // not from those fetched at the opening.
        _allEquips = OwnedEquips();
        _grid.Update(Entries());
        UpdateSelection();
    }});
}

void EditEquipWnd::ClickSortBtn() {
    EquipCommonSortFilterWnd::Create(_sortFilterData, {this, [this](EquipSortFilterData edited) {
        if (!_sortFilterData.TakeOver(edited)) return;
        _equipSort->SetData(_sortFilterData);
        _grid.Show(Entries());
    }});
}

void EditEquipWnd::ShowSetInfo() {
    Array<uint32_t> equipIds;
    // An empty place goes in as 0, so the list keeps one entry for each place.
    for (Row<EquipSetting> row : EquipRowsOf(_choice.DataInUse())) equipIds.Add(row ? row->Id : 0);
    const auto [set, count] = Tables().EquipSettingRelation.GetEquipSetWithCount(equipIds);
    if (!set) return AlertMessage::Create(GetString(kNoSetText));
    // Two matching pieces show the effect for two, and three show the effect for three.
    EquipSetInfoWnd::Create(set, count < 3 ? set->Effect_2_Id : set->Effect_3_Id);
}

void EditEquipWnd::Confirm() {
    // Without a change the opener gets no answer at all.
    if (!_choice.HasChange()) return Close();
    AnswerFirst(_choice.Datas(), _choice.TakenFromOtherWaves());
}

void EditEquipWnd::CloseWnd() {
    if (!_choice.HasChange()) return Close();
    // Refusing closes the window and drops the working copy. Agreeing takes the same path as the
    // sure button.
    AskToApply(kApplyQuestionText, {this, &EditEquipWnd::Confirm}, {this, [this] { Close(); }});
}

}  // namespace game
