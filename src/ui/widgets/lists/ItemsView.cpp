#include "ui/widgets/lists/ItemsView.h"

#include "engine/ui/Button.h"

namespace game {

void ListViewBase::Attach(const Handle<ScrollList>& scroller) {
    _scroller = scroller;
    scroller->SetSource(static_cast<ListSource*>(this));
}

void ListViewBase::Reload(bool isEmpty, bool keepsPlace) {
    if (WhenEmpty) WhenEmpty->Show(isEmpty);
    const bool startsOver = std::exchange(_startsOver, false);
    if (keepsPlace && !startsOver) return _scroller->Rebind();
    _scroller->Reload();
    MakeSpareLine();
}

/// A list that moves shows a line more than one that rests at its start. Making that line now keeps the first drag smooth.
void ListViewBase::MakeSpareLine() {
    if (_hasSpareLine || !_scroller->Object().IsVisible() || _scroller->ScrollSize() <= 0) return;
    _hasSpareLine = true;
    const float start = _scroller->horizontal ? _scroller->padding.Left : _scroller->padding.Top;
    _scroller->SetPosition(start + CellSize(*_scroller, 0) - 0.01f);
    _scroller->SetPosition(0);
}

void ListViewBase::OnButtonOf(const Component& cell, Action<> click) {
    if (Handle<Button> button = cell.Object().Below<Button>(true)) button->Click.Add(std::move(click));
}

}  // namespace game
