#pragma once

#include "engine/scene/OptionalHandle.h"
#include "engine/scroll/Scroller.h"

namespace engine {

class ScrollList;

/// The base of what a `ScrollList` shows: one entry, or one line of them.
class ListCell : public Component {
    COMPONENT(ListCell)

public:
    /// The index of the entry that it shows.
    int DataIndex() const { return _index; }
    /// For the source to set: false on a new cell, kept when the cell is used again.
    bool Initialised = false;

    /// Called by `ScrollList::RefreshCells`.
    virtual void OnRefresh() {}

private:
    friend class ScrollList;
    int _index = -1;
};

/// Tells a list what it shows. A component, or another `Node`:
///
///     Handle<ListCell> MyWnd::CellAt(ScrollList& list, int index) {
///         auto cell = list.Take(_questTemplate);
///         cell->SetData(_quests[index]);
///         return cell;
///     }
class ListSource {
public:
    virtual int CellCount(ScrollList& list) = 0;
    /// Its height, or its width in a horizontal list.
    virtual float CellSize(ScrollList& list, int index) = 0;
    virtual Handle<ListCell> CellAt(ScrollList& list, int index) = 0;

protected:
    virtual ~ListSource() = default;
};

/// Shows a list of any length with as many cells as fit into the view. Those that leave it are hidden and used again.
///
/// Calls take effect at once. While the list is hidden, or asks its source, they wait; then only the last reload is done, and the last jump
/// after it.
class ScrollList final : public Scroller {
    COMPONENT(ScrollList)

public:
    bool horizontal = false;
    float spacing = 0;
    Sides padding;

    /// Raised at most once a frame, also after a reload and when the size of the view has changed.
    Event<ScrollList&> Scrolled;
    Event<const Handle<ListCell>&> CellShown, CellHidden;

    /// Reloads by itself before the frame ends, unless the caller does so.
    void SetSource(const Handle<ListSource>& source);
    /// For `ListSource::CellAt`: a cell of this template, already shown.
    template <std::derived_from<ListCell> T>
    Handle<T> Take(const Handle<T>& cellTemplate) {
        return TakeCell(cellTemplate).template As<T>();
    }

    /// Asks for everything anew and scrolls to `at`: 0 is the start, 1 the end.
    void Reload(float at = 0);
    /// Asks for everything anew and scrolls to this cell.
    void ReloadAtCell(int index);
    /// Asks for everything anew and keeps the scroll position. Visible entries keep their cells.
    void Rebind();
    /// Calls `OnRefresh` of each visible cell.
    void RefreshCells();

    /// Puts an edge of the cell on an edge of the view; 0 is the start, 1 the end of each. `spacing` shows the gap before the cell, too.
    void JumpTo(int index, float viewEdge = 0, float cellEdge = 0, bool spacing = true);
    /// In units from the start.
    float Position() const { return _position; }
    void SetPosition(float position);
    /// The highest position.
    float ScrollSize() const { return std::max(ContentSize() - ViewSize(), 0.0f); }
    /// 0 at the start, 1 at the end.
    float Progress() const { return ScrollSize() > 0 ? _position / ScrollSize() : 0; }
    /// Also true when all cells fit into the view.
    bool IsAtEnd() const { return _position >= ScrollSize() - 0.5f; }

    int CellCount() const { return static_cast<int>(_sizes.size()); }
    // `LastVisible` is below `FirstVisible` when there are none.
    int FirstVisible() const { return _first; }
    int LastVisible() const { return _last; }
    /// Empty when this entry is out of view.
    Handle<ListCell> CellOnScreen(int index) const;
    Array<Handle<ListCell>> VisibleCells() const;
    float ViewSize() const { return horizontal ? Object().Width() : Object().Height(); }
    float ContentSize() const;

protected:
    void OnShown() override;
    void MoveBy(Vector2 way) override;
    void Settle() override;

private:
    struct Cell {
        Handle<ListCell> What;
        Handle<SceneObject> Template;
        int Index;
    };

    Handle<ListSource> _source;
    OptionalHandle<SceneObject> _content;
    std::vector<float> _starts, _sizes;
    std::vector<Cell> _cells, _pool;             // those in view, and hidden ones to use again
    std::vector<Handle<ListCell>> _came, _left;  // for the events
    std::function<void()> _laterReload, _laterJump;
    std::function<float()> _lastJump;  // returns its place in the view's present size; null after a reload
    float _position = 0, _jumpedTo = 0, _lastView = -1;
    int _first = 0, _last = -1, _taking = -1;
    bool _isNewSource = false, _hasMoved = false, _hasNewCells = false, _isFilling = false, _hasContent = false;

    bool CanFill() const { return Object().IsVisible() && !_isFilling; }
    void RunLater();
    /// Takes over the new size of the view. If the list has not moved since its last jump, it jumps there again.
    void FitView();
    void Measure();
    /// Keeps the reload for later, in place of all calls that wait.
    void Postpone(std::function<void()> reload);
    /// Scrolls there and asks for the cells that come into view; with `anew` also for those that stay.
    void GoTo(float position, bool anew = false);
    void Fill(bool anew);
    void Place(const Cell& cell);
    void Leave(const Cell& cell);
    float JumpPlace(int index, float viewEdge, float cellEdge, bool withGap) const;
    Handle<ListCell> TakeCell(const Handle<ListCell>& cellTemplate);
};

}  // namespace engine
