#pragma once

#include "core/Prelude.h"
#include "engine/input/Keys.h"
#include "engine/scroll/ScrollList.h"

namespace game {

/// What `ListView` and `GridView` share, whatever they show.
class ListViewBase : public Node, public ListSource {
public:
    /// Shown while there are no items.
    Handle<SceneObject> WhenEmpty;

    /// Fills the visible cells again, with the same items.
    void Refresh() { _scroller->Rebind(); }
    /// Makes the next `Update` scroll to the start, like the first one.
    void StartOver() { _startsOver = true; }
    /// Scrolls the item to the start of the view, as far as the list goes.
    void JumpTo(int index) { _scroller->JumpTo(index / _perLine); }

protected:
    Handle<ScrollList> _scroller;
    int _perLine = 1;

    void Attach(const Handle<ScrollList>& scroller);
    void Reload(bool isEmpty, bool keepsPlace);
    /// The side of a size that lies in the direction of scrolling.
    float Along(Vector2 size) const { return _scroller->horizontal ? size.X : size.Y; }
    /// Listens to the button on the cell's own object, else to the first one below it.
    static void OnButtonOf(const Component& cell, Action<> click);
    int CellCount(ScrollList&) override { return (ItemCount() + _perLine - 1) / _perLine; }
    virtual int ItemCount() const = 0;

private:
    bool _startsOver = true, _hasSpareLine = false;

    void MakeSpareLine();
};

namespace Detail {
template <class T>
constexpr bool kIsComparable = std::equality_comparable<T>;
template <class A, class B>
constexpr bool kIsComparable<std::pair<A, B>> = kIsComparable<A> && kIsComparable<B>;  // a pair claims to be comparable whatever it holds
}  // namespace Detail

/// The items of a list or a grid, and the owner's actions for their cells. Set the actions before the first `Show`.
template <class Item, class Cell>
class ItemsView : public ListViewBase {
public:
    using ItemAction = Action<const Item&, Cell&>;

    /// Runs once for each new cell, before it is filled.
    Action<Cell&> OnNew;
    /// Runs when the player clicks a cell. Icons and cards report that themselves; of other cells the first button counts.
    ItemAction OnClick;

    /// Shows new items from the start.
    void Show(Array<Item> items) { SetItems(std::move(items), /*keepsPlace=*/false); }
    /// Shows new items and keeps the scroll position, as after a claim.
    void Update(Array<Item> items) { SetItems(std::move(items), /*keepsPlace=*/true); }
    const Array<Item>& Items() const { return _items; }

protected:
    Handle<Cell> _template;
    ItemAction _fill;
    Array<Item> _items;

    int ItemCount() const override { return static_cast<int>(_items.Count()); }

    /// `indexNow` tells which item the cell shows at the time of a click.
    void Prepare(Cell& cell, std::function<int()> indexNow) {
        OnNew(cell);
        if (!OnClick) return;
        Action<> click {this, [this, cell = Handle<Cell>(cell), indexNow] {
            const int index = indexNow();
            if (index >= ItemCount()) return;
            const Item item = _items[index];  // a copy: the action may show others
            OnClick(item, *cell);
        }};
        if constexpr (requires { cell.OnClick(click); }) {
            cell.OnClick(click);
        } else {
            OnButtonOf(cell, click);
        }
    }

private:
    void SetItems(Array<Item> items, bool keepsPlace) {
        const bool hasMoved = HasMoved(items);
        _items = std::move(items);
        Reload(_items.IsEmpty(), keepsPlace);
        if (hasMoved) EndPressRun(_scroller->Object());
    }

    /// True if another item now lies where one was. A new record of the same item does not count, nor do new items at the end.
    bool HasMoved(const Array<Item>& items) const {
        if constexpr (Detail::kIsComparable<Item>) {
            const auto [now, before] = std::ranges::mismatch(items, _items);
            return before != _items.end() && (items.Count() != _items.Count() || _items.Contains(*now));
        } else {
            return items.Count() < _items.Count();
        }
    }
};

}  // namespace game
