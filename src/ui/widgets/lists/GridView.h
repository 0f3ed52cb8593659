#pragma once

#include "engine/scene/Duplicate.h"
#include "engine/scene/Pattern.h"
#include "ui/widgets/lists/ItemsView.h"

namespace game {

/// One line of a `GridView`. Its children are the slots.
class GridLine final : public ListCell {
    COMPONENT(GridLine)
};

/// Where the slots of a grid lie. They keep the list's `spacing` in both directions.
class GridShape {
public:
    /// With a `perLine` of 0, as many slots as have room.
    void Init(const Handle<ScrollList>& scroller, Vector2 slotSize, int perLine);

    const Handle<GridLine>& LineTemplate() const { return _lineTemplate; }
    Vector2 SlotSize() const { return _slotSize; }
    int PerLine() const;
    /// A full line lies in the middle of the list.
    void Place(SceneObject& slot, int place, int perLine) const;

private:
    Handle<ScrollList> _scroller;
    Pattern _pattern;
    Handle<GridLine> _lineTemplate;
    Vector2 _slotSize;
    int _fixedPerLine = 0;

    /// The distance from one slot of a line to the next.
    float Step() const;
};

/// A grid of any length. Only the visible slots exist, and scrolling uses them again. Any component can be a slot.
///
///     GridView<Ref<ShowGetResult>, SuperIcon> _grid;
///
///     _grid.Init(_scroller, _slotTemplate, [](const Ref<ShowGetResult>& reward, SuperIcon& icon) { icon.SetData(reward); });
///     _grid.Show(rewards);
template <class Item, class Slot>
class GridView final : public ItemsView<Item, Slot> {
public:
    /// Without `perLine`, a line holds as many slots as have room, also when the screen changes. In a horizontal list the lines stand
    /// upright.
    void Init(const Handle<ScrollList>& scroller, const Handle<Slot>& slotTemplate, Action<const Item&, Slot&> fill, int perLine = 0) {
        this->_template = slotTemplate;
        this->_fill = std::move(fill);
        _shape.Init(scroller, slotTemplate->Object().Size(), perLine);
        this->_perLine = _shape.PerLine();
        this->Attach(scroller);
        scroller->Object().SizeChanged().Add({this, &GridView::OnResized});
    }
    int PerLine() const { return this->_perLine; }
    /// Empty if the item is not on the screen.
    Handle<Slot> SlotOf(int index) const {
        Handle<ListCell> line = index >= 0 && index < this->ItemCount() ? this->_scroller->CellOnScreen(index / PerLine()) : nullptr;
        return line ? SlotIn(line->Object(), index % PerLine()) : nullptr;
    }

private:
    GridShape _shape;

    static Handle<Slot> SlotIn(const SceneObject& line, int place) { return line.Child(place)->template Get<Slot>(); }

    float CellSize(ScrollList&, int) override { return this->Along(_shape.SlotSize()); }

    Handle<ListCell> CellAt(ScrollList& list, int index) override {
        Handle<GridLine> line = list.Take(_shape.LineTemplate());
        SceneObject& slots = line->Object();
        const int first = index * PerLine(), count = std::min(PerLine(), this->ItemCount() - first);
        while (slots.ChildCount() < count) AddSlot(line);
        for (int place = 0; place < slots.ChildCount(); ++place) {
            Handle<Slot> slot = SlotIn(slots, place);
            slot->Show(place < count);
            if (place >= count) continue;
            _shape.Place(slot->Object(), place, PerLine());
            this->_fill(this->_items[first + place], *slot);
        }
        return line;
    }

    void AddSlot(const Handle<GridLine>& line) {
        const int place = line->Object().ChildCount();
        this->Prepare(*Duplicate(this->_template, line), [this, line, place] { return line->DataIndex() * PerLine() + place; });
    }

    void OnResized() {
        const int before = std::exchange(this->_perLine, _shape.PerLine());
        if (before != PerLine()) this->_scroller->ReloadAtCell(this->_scroller->FirstVisible() * before / PerLine());
    }
};

}  // namespace game
