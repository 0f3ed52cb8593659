/*
 * Declares the catalogue page together with the cells it fills: single pieces in a grid, and sets
 * in a list whose lines hold a smaller list of their own. Cells keep the row they were last given,
 * and their click handlers work from that. The page owns the sort data and passes it to the sort
 * window, which hands back a changed copy.
 */
#pragma once

#include "ui/heroes/book/HeroBookEquipSortFilterWnd.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class EquipObj;
struct EquipSetSetting;

/// A piece in the catalogue; only the outline of its kind until it is collected.
class HeroBookEquipCellObj final : public Component {
    COMPONENT(HeroBookEquipCellObj)

public:
    void SetData(Row<EquipSetting> xml);
    void OnClick(Action<> click);

private:
    Handle<EquipObj> _equipIcon;
    // Indexed by the show type of the piece's kind, so the order of the array matters.
    Array<Handle<SceneObject>> _placeholders;  // by `EquipShowTabType`
};

/// A piece of a set, covered until it is collected.
class HeroBookEquipSetPiece final : public Component {
    COMPONENT(HeroBookEquipSetPiece)

public:
    void SetData(Row<EquipSetting> xml, Action<> click);

protected:
    void OnCreated() override;

private:
    Handle<EquipObj> _equipIcon;
    Handle<SceneObject> _mask;
    // Replaced with every SetData, while the icon's handler is added just once.
    Action<> _click;
};

// One line per set: its name, an info button and a slot for each piece.
class HeroBookEquipSetCell final : public ListCell {
    COMPONENT(HeroBookEquipSetCell)

public:
    void SetData(Row<EquipSetSetting> equipSetXml);

protected:
    void OnCreated() override;

private:
    Handle<Label> _setNameText;
    Handle<Button> _setInfoBtn;
    Handle<SceneObject> _pieceGrid;
    Handle<HeroBookEquipSetPiece> _pieceTemplate;
    Row<EquipSetSetting> _xml;
    Array<Row<EquipSetting>> _pieces;
    RecycleList<HeroBookEquipSetPiece> _slots;
};

/// The hero book's catalogue of all gear and of its sets.
class HeroBookEquipObj final : public TabPage {
    COMPONENT(HeroBookEquipObj)

public:
    // The first three are cast to EquipShowTabType, so their values must stay in step with that
    // enum.
    enum class EquipTabType : uint8_t { Arms, Accessory, Amulet, Set };

    // The bar that tells the current kind, sort type and direction. It only displays; the page
    // holds the data.
    struct SortBtnSet {
        Handle<SceneObject> _kindArea, _allKinds, _oneKind, _descending, _ascending;
        Handle<Image> _kindIcon;
        Handle<Label> _kindText, _sortText;

        void UpdateShow(EquipTabType selectType, const HeroBookEquipSortFilteData& data, const Asset<SpriteAtlas>& equipKindAtlas);
        RECORD(SortBtnSet)
    };

    // Loading hangs on the OnShow of the tabs, so the page selects its current tab again instead
    // of filling a list itself.
    void UpdatePage() override { _subTabs.Select(_subTabs.Selected()); }

protected:
    void Init() override;

private:
    Asset<SpriteAtlas> _equipKindAtlas;
    Array<Handle<TabButtonObj>> _subTabBtns;
    Handle<SceneObject> _listArea, _setArea, _showHaveSelect, _noDataTip;
    Handle<ScrollList> _equipScroller, _setScroller;
    Handle<HeroBookEquipCellObj> _equipTemplate;
    Handle<HeroBookEquipSetCell> _setTemplate;
    Handle<Button> _sortFilteBtn, _showHaveBtn;
    SortBtnSet _sortBar;

    TabSet<EquipTabType> _subTabs;
    GridView<Row<EquipSetting>, HeroBookEquipCellObj> _equips;
    ListView<Row<EquipSetSetting>, HeroBookEquipSetCell> _sets;
    HeroBookEquipSortFilteData _sortFilterData;
    // Starts off with each new page, as it is not stored with the sort order.
    bool _showHave = false;

    EquipShowTabType TransShowType() const;
    void ReloadData();
    float HeightOf(const Row<EquipSetSetting>& set);
    void ShowHaveBtnClick();
    void SortFilteBtnClick();
    void HeroBookEquipSortFilterWndBact(HeroBookEquipSortFilteData data);
};

}  // namespace game
