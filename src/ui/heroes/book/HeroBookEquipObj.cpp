/*
 * Fills the catalogue page of gear and of gear sets. Init binds the sub-tabs, lists and buttons,
 * and from then on a tab change, a toggle of the collected-only switch or a confirmed sort all end
 * in ReloadData, which rebuilds the visible list from the setting tables. The sets take their own
 * branch there and ignore sorting and filtering. The sort data and the collected-only flag are
 * shared by the other three tabs.
 */
#include "ui/heroes/book/HeroBookEquipObj.h"

#include "core/Widgets.h"
#include "rules/equips/EquipRows.h"
#include "settings/RowSearch.h"
#include "state/managers/EquipManager.h"
#include "ui/equipment/EquipIntactInfoWnd.h"
#include "ui/equipment/EquipSetInfoWnd.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(HeroBookEquipCellObj, _equipIcon, _placeholders)
COMPONENT_FIELDS(HeroBookEquipSetPiece, _equipIcon, _mask)
COMPONENT_FIELDS(HeroBookEquipSetCell, _setNameText, _setInfoBtn, _pieceGrid, _pieceTemplate)
RECORD_FIELDS("HeroBookEquipObj.SortBtnSet", HeroBookEquipObj::SortBtnSet, _kindArea, _allKinds, _oneKind, _descending, _ascending,
              _kindIcon, _kindText, _sortText)
COMPONENT_FIELDS(HeroBookEquipObj, _equipKindAtlas, _subTabBtns, _listArea, _setArea, _showHaveSelect, _noDataTip, _equipScroller,
                 _setScroller, _equipTemplate, _setTemplate, _sortFilteBtn, _showHaveBtn, _sortBar)

namespace {

constexpr uint32_t kStatusTip = 5455;
constexpr float kSetLineHeight = 100;

bool IsCollected(Row<EquipSetting> xml) {
    return Service<EquipManager>().HaveBook(xml->Id);
}

/// Shows the pieces at their highest rank and level.
void ShowInfo(const Array<Row<EquipSetting>>& xmls, Row<EquipSetting> selected) {
    // The pieces are built in the order of the rows, so the index of the selected row is also its
    // place among the pieces.
    Array<Ref<BattleEquip>> pieces;
    for (Row<EquipSetting> xml : xmls) pieces.Add(EquipExtensions::ToBattleEquip(xml, /*isMax=*/true));
    EquipIntactInfoWnd::Create(xmls.IndexOf(selected), GetString(kStatusTip), std::move(pieces));
}

}  // namespace

// Cells

void HeroBookEquipCellObj::SetData(Row<EquipSetting> xml) {
    ShowOnly(_placeholders, EquipExtensions::ToShowType(xml->Kind));
    // The outline of the kind is set either way, and the icon gets a row only once the book has
    // the piece.
    _equipIcon->SetData(IsCollected(xml) ? xml : nullptr);
}

void HeroBookEquipCellObj::OnClick(Action<> click) {
    _equipIcon->OnClick(std::move(click));
}

void HeroBookEquipSetCell::OnCreated() {
    // The row is read at the click, so a cell that was filled again opens the set it shows now.
    _setInfoBtn->Click.Add({this, [this] { EquipSetInfoWnd::Create(_xml, 0); }});
}

void HeroBookEquipSetCell::SetData(Row<EquipSetSetting> equipSetXml) {
    _xml = equipSetXml;
    _setNameText->text = _xml->SetName;
    // Kept as a member because the click handlers of the slots pass the whole list on long after
    // this call.
    _pieces = RowsNamed(Tables().Equip, _xml->EquipIds);
    _slots.Fill(_pieces, _pieceTemplate, _pieceGrid, [this](Row<EquipSetting> piece, HeroBookEquipSetPiece& slot) {
        // The info window gets all pieces of the set here, collected or not, unlike in the plain
        // lists.
        slot.SetData(piece, {this, [this, piece] { ShowInfo(_pieces, piece); }});
    });
}

void HeroBookEquipSetPiece::OnCreated() {
    // Wired once; SetData only swaps the stored action, so refilling a slot adds no second
    // handler.
    _equipIcon->OnClick({this, [this] { _click(); }});
}

void HeroBookEquipSetPiece::SetData(Row<EquipSetting> xml, Action<> click) {
    _equipIcon->SetData(xml);
    _mask->Show(!IsCollected(xml));
    _click = std::move(click);
}

// The page

void HeroBookEquipObj::SortBtnSet::UpdateShow(EquipTabType selectType, const HeroBookEquipSortFilteData& data,
                                              const Asset<SpriteAtlas>& equipKindAtlas) {
    _kindArea->Show(selectType == EquipTabType::Arms);
    _allKinds->Show(data.SelectFilterAll);
    _oneKind->Show(!data.SelectFilterAll);
    EquipExtensions::SetKindPic(data.SelectFilteType, _kindIcon, equipKindAtlas);
    _kindText->text = EquipExtensions::GetFilterTypeText(data.SelectFilteType);
    _sortText->text = EquipExtensions::GetSortTypeText(data.SelectSortType);
    _descending->Show(!data.IsPositive);
    _ascending->Show(data.IsPositive);
}

void HeroBookEquipObj::Init() {
    _sortFilterData = HeroBookEquipSortFilteData::Stored();
    _equips.Init(_equipScroller, _equipTemplate, [](const Row<EquipSetting>& xml, HeroBookEquipCellObj& slot) { slot.SetData(xml); });
    _equips.WhenEmpty = _noDataTip;
    // The window leafs through the collected pieces among those listed now, so it follows the
    // current filter and order.
    _equips.OnClick = {
        this, [this](const Row<EquipSetting>& xml, HeroBookEquipCellObj&) { ShowInfo(RowsWhere(_equips.Items(), IsCollected), xml); }};
    _sets.Init(_setScroller, _setTemplate, [](const Row<EquipSetSetting>& xml, HeroBookEquipSetCell& cell) { cell.SetData(xml); });
    // Sets differ in their number of pieces, so each line is measured on its own.
    _sets.SizeOf = {this, &HeroBookEquipObj::HeightOf};
    _showHaveBtn->Click.Add({this, &HeroBookEquipObj::ShowHaveBtnClick});
    _sortFilteBtn->Click.Add({this, &HeroBookEquipObj::SortFilteBtnClick});
    using enum EquipTabType;
    _subTabs.Bind(_subTabBtns, {{Arms}, {Accessory}, {Amulet}, {Set}});
    _subTabs.OnShow = {this, [this](EquipTabType) { ReloadData(); }};
}

EquipShowTabType HeroBookEquipObj::TransShowType() const {
    // The cast needs Arms, Accessory and Amulet to have the same values in both enums. Set has no
    // counterpart and falls back to Arms.
    return _subTabs.Selected() == EquipTabType::Set ? EquipShowTabType::Arms : static_cast<EquipShowTabType>(_subTabs.Selected());
}

void HeroBookEquipObj::ReloadData() {
    const bool isSet = _subTabs.Selected() == EquipTabType::Set;
    _listArea->Show(!isSet);
    _setArea->Show(isSet);
    // Returns before the sort bar and the filters, which apply to the plain lists only.
    if (isSet) return _sets.Show(Tables().EquipSet.All());

    _showHaveSelect->Show(_showHave);
    _sortBar.UpdateShow(_subTabs.Selected(), _sortFilterData, _equipKindAtlas);
    auto rows = RowsWhere(Tables().Equip, [this](Row<EquipSetting> xml) {
        return EquipExtensions::ToShowType(xml->Kind) == TransShowType() && (!_showHave || IsCollected(xml));
    });
    // The kind filter is for arms only. A chosen kind stays in the sort data on the other tabs,
    // where applying it would remove every row.
    _equips.Show(_sortFilterData.SortFilter(std::move(rows), _subTabs.Selected() == EquipTabType::Arms));
}

/// A line of a set holds as many pieces as a line of the other lists.
float HeroBookEquipObj::HeightOf(const Row<EquipSetSetting>& set) {
    // The template's height already covers the first line. With 4 pieces a line, 4 pieces give 3 /
    // 4 = 0 further lines and 5 give 4 / 4 = 1, which adds 100. The max keeps an empty set from
    // going below zero.
    const int furtherLines = std::max(static_cast<int>(set->EquipIds.Count()) - 1, 0) / _equips.PerLine();
    return _setTemplate->Object().Height() + kSetLineHeight * static_cast<float>(furtherLines);
}

void HeroBookEquipObj::ShowHaveBtnClick() {
    _showHave = !_showHave;
    ReloadData();
}

void HeroBookEquipObj::SortFilteBtnClick() {
    HeroBookEquipSortFilterWnd::Create(TransShowType(), _sortFilterData, {this, &HeroBookEquipObj::HeroBookEquipSortFilterWndBact});
}

void HeroBookEquipObj::HeroBookEquipSortFilterWndBact(HeroBookEquipSortFilteData data) {
    _sortFilterData = data;
    ReloadData();
}

}  // namespace game
