/*
 * Lets the player pick an item from groups on the left and make it on one of two pages on the
 * right. Both rows of tabs lead to `UpdatePage`, which filters the groups by the left tab,
 * corrects the selection and refreshes the list and the page. The selected group and item are
 * shared by these steps: a click sets them, the list marks them and the shown page receives them.
 * A success on the page comes back through `UpdateItemBack`, which repeats the refresh before it
 * tells the opener.
 */
#include "ui/items/synthesis/ItemSynthesisWnd.h"

#include "core/Widgets.h"
#include "settings/RowSearch.h"
#include "state/managers/ItemManager.h"
#include "ui/items/synthesis/SynthesisPage.h"
#include "ui/widgets/icons/ItemObj.h"

namespace game {

COMPONENT_FIELDS(ItemSynthesisObj, _itemObj, _blackMask)
COMPONENT_FIELDS(ItemSynthesisList, _itemSynthesisObjTemplate, _titleText, _cellRoot)
COMPONENT_FIELDS(ItemSynthesisWnd, _leftTabBtns, _rightTabBtns, _leftScroller, _itemSynthesisListTemplate, _pageSynthesis, _pageTransform)
const WindowSetup ItemSynthesisWnd::Setup {.Template = "Assets/Bundles/GUI/ItemSynthesisWnd/ItemSynthesisWnd"};

void ItemSynthesisObj::SetData(Row<ItemSetting> itemXml, bool blaskMask, bool selected, Action<Icon::ActionType> actionCal) {
    _itemObj->Initialize({this, [actionCal](Icon::ActionType type, ItemObj&) { actionCal(type); }});
    _itemObj->SetCount(itemXml->Id, Service<ItemManager>().GetItemAmount(itemXml->Id));
    _itemObj->SetSelect(selected);
    _blackMask->Show(blaskMask);
}

void ItemSynthesisList::SetData(const ItemSynthesisSetting& xml, const std::function<void(Row<ItemSetting>, ItemSynthesisObj&)>& fill) {
    _titleText->text = xml.Title;
    _itemSynthesisObjs.Fill(RowsNamed(Tables().Item, xml.Items), _itemSynthesisObjTemplate, _cellRoot, fill);
}

// The template's own height already has room for one line, so only further lines add to it. With a
// width of 430, cells of 100 and a spacing of 10, a line holds 440 / 110 = 4 cells; 9 items then
// need (9 - 1) / 4 = 2 further lines.
float ItemSynthesisList::HeightFor(const ItemSynthesisSetting& xml) const {
    const Vector2 step = _cellRoot->cell + _cellRoot->spacing;
    // The last cell of a line needs no spacing after it, hence the added spacing. The minimum of 1
    // prevents a division by zero below.
    const auto perLine = std::max(static_cast<uint32_t>((_cellRoot->Object().Width() + _cellRoot->spacing.X) / step.X), 1u);
    // An empty group counts as one item, else the unsigned subtraction would wrap to a huge
    // number.
    const uint32_t furtherLines = (std::max(xml.Items.Count(), 1u) - 1) / perLine;
    return Object().Height() + static_cast<float>(furtherLines) * step.Y;
}

void ItemSynthesisWnd::Create(Action<> updateItemCallback, uint32_t selectItemId) {
    Open<ItemSynthesisWnd>(updateItemCallback, selectItemId);
}

// The right tab and the preselection are set before the `OnShow` handlers, so the final `Select`
// on the left tabs is the one that fills the window, with everything in place.
void ItemSynthesisWnd::SetData(Action<> updateItemCallback, uint32_t selectItemId) {
    _updateItemCallback = std::move(updateItemCallback);
    _list.Init(_leftScroller, _itemSynthesisListTemplate, {this, &ItemSynthesisWnd::FillGroup});
    _list.SizeOf = {this, [this](const Row<ItemSynthesisSetting>& xml) { return _itemSynthesisListTemplate->HeightFor(*xml); }};
    _leftTabs.Bind(_leftTabBtns, {{ItemSynthesisPage::氣息}, {ItemSynthesisPage::配方}});
    _rightTabs.Bind(_rightTabBtns, {{RightTabType::合成}, {RightTabType::轉換}});
    _rightTabs.Select(RightTabType::合成);
    Preselect(selectItemId);
    _leftTabs.OnShow = {this, [this](ItemSynthesisPage) { UpdatePage(); }};
    _rightTabs.OnShow = {this, [this](RightTabType) { UpdatePage(); }};
    _leftTabs.Select(_leftSynthesisXml ? _leftSynthesisXml->Page : ItemSynthesisPage::氣息);
}

// Both pages are asked, since a page hidden by a change of tab can still be waiting for its reply.
bool ItemSynthesisWnd::CanClose() {
    return !_pageSynthesis->IsBusy() && !_pageTransform->IsBusy();
}

// The first group that lists the item decides. When the page of that group has no tab, nothing is
// preselected, even if a later group lists the item too.
void ItemSynthesisWnd::Preselect(uint32_t itemId) {
    for (Row<ItemSynthesisSetting> xml : Tables().ItemSynthesises) {
        if (itemId == 0 || !xml->Items.Contains(itemId)) continue;
        if (xml->Page != ItemSynthesisPage::氣息 && xml->Page != ItemSynthesisPage::配方) return;  // it has no tab
        _leftSynthesisXml = xml;
        _leftItemXml = Tables().Item.Find(itemId);
        return;
    }
}

// The selection is corrected first, because `FillGroup` marks cells by it and `UpdateRight` hands
// it to the page.
void ItemSynthesisWnd::UpdatePage() {
    auto xmls = RowsWhere(Tables().ItemSynthesises, [this](Row<ItemSynthesisSetting> xml) { return xml->Page == _leftTabs.Selected(); });
    CheckCanSelectItem(xmls);
    _list.Update(std::move(xmls));
    UpdateRight();
}

// A transformation accepts any item here; a synthesis needs a row that names a source.
bool ItemSynthesisWnd::CanSelect(Row<ItemSetting> itemXml) const {
    Row<ItemSynthesisSetSetting> set = Tables().ItemSynthesisSets.Find(itemXml->Id);
    return _rightTabs.Selected() == RightTabType::轉換 || (set && set->SynthesisSourceId != 0);
}

void ItemSynthesisWnd::CheckCanSelectItem(const Array<Row<ItemSynthesisSetting>>& xmls) {
    Row<ItemSetting> first;
    Row<ItemSynthesisSetting> groupOfFirst;  // the last group that lists it
    for (Row<ItemSynthesisSetting> xml : xmls) {
        for (Row<ItemSetting> item : RowsNamed(Tables().Item, xml->Items)) {
            if (!CanSelect(item)) continue;
            // The group is left alone too, so an item that several groups list stays marked where
            // the player chose it.
            if (item == _leftItemXml) return;
            if (!first) first = item;
            if (item == first) groupOfFirst = xml;
        }
    }
    // Both become null when no item of this tab can be chosen, and the page is then shown without
    // an item.
    _leftItemXml = first;
    _leftSynthesisXml = groupOfFirst;
}

void ItemSynthesisWnd::FillGroup(const Row<ItemSynthesisSetting>& xml, ItemSynthesisList& list) {
    list.SetData(*xml, [&](Row<ItemSetting> item, ItemSynthesisObj& obj) {
        // Compares the group as well, so that an item listed in two groups is marked in only one
        // of them.
        const bool isSelected = xml == _leftSynthesisXml && item == _leftItemXml;
        const Action<Icon::ActionType> press {this, [this, xml, item](Icon::ActionType type) { OnLeftItemObj(xml, item, type); }};
        obj.SetData(item, !CanSelect(item), isSelected, press);
    });
}

void ItemSynthesisWnd::UpdateRight() {
    for (const Handle<SynthesisPage>& page : {_pageSynthesis, _pageTransform}) page->Show(page == ShownPage());
    ShownPage()->UpdatePage({this, &ItemSynthesisWnd::UpdateItemBack}, _leftSynthesisXml, _leftItemXml);
}

const Handle<SynthesisPage>& ItemSynthesisWnd::ShownPage() const {
    return _rightTabs.Selected() == RightTabType::轉換 ? _pageTransform : _pageSynthesis;
}

// Uses `UpdateItem` and not `UpdateRight`, which would put the count that the player has chosen
// back to 1.
void ItemSynthesisWnd::OnOutdated() {
    _list.Refresh();
    ShownPage()->UpdateItem();
}

// Other kinds of action keep the selection, but the page is still set up again.
void ItemSynthesisWnd::OnLeftItemObj(Row<ItemSynthesisSetting> xml, Row<ItemSetting> itemXml, Icon::ActionType actionType) {
    if (actionType == Icon::ActionType::Click) {
        _leftSynthesisXml = xml;
        _leftItemXml = itemXml;
        _list.Refresh();
    }
    UpdateRight();
}

void ItemSynthesisWnd::UpdateItemBack() {
    UpdatePage();
    _updateItemCallback();
}

}  // namespace game
