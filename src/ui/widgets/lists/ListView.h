#pragma once

#include "ui/widgets/lists/ItemsView.h"

namespace game {

/// A list of any length, with one item in a line. Only the visible cells exist, and scrolling uses them again.
///
///     ListView<Row<QuestSetting>, QuestObj> _list;
///
///     _list.Init(_scroller, _cellTemplate, {this, [this](const Row<QuestSetting>& quest, QuestObj& cell) { cell.SetData(quest); }});
///     _list.Show(quests);
///
/// A cell is filled again for each item that it comes to show. So the fill adds nothing to a button's `Click`: see `OnClick` and `OnNew`.
///
/// `Cell` derives from `ListCell`. Its layout sets its height and `stretch="width"`.
template <class Item, class Cell>
class ListView final : public ItemsView<Item, Cell> {
public:
    /// Gives each cell its own height, or width in a horizontal list.
    Func<float(const Item&)> SizeOf;

    void Init(const Handle<ScrollList>& scroller, const Handle<Cell>& cellTemplate, Action<const Item&, Cell&> fill) {
        this->_template = cellTemplate;
        this->_fill = std::move(fill);
        this->Attach(scroller);
    }
    /// Empty if the item is not on the screen.
    Handle<Cell> CellOf(int index) const { return this->_scroller->CellOnScreen(index).template As<Cell>(); }

private:
    float CellSize(ScrollList&, int index) override {
        return SizeOf ? SizeOf(this->_items[index]) : this->Along(this->_template->Object().Size());
    }

    Handle<ListCell> CellAt(ScrollList& list, int index) override {
        Handle<Cell> cell = list.Take(this->_template);
        const bool isNew = !std::exchange(cell->Initialised, true);
        if (isNew) this->Prepare(*cell, [cell] { return cell->DataIndex(); });
        this->_fill(this->_items[index], *cell);
        return cell;
    }
};

}  // namespace game
