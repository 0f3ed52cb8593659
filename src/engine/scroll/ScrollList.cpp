#include "engine/scroll/ScrollList.h"

#include "engine/scene/World.h"
#include "engine/ui/Layout.h"

namespace engine {

COMPONENT_FIELDS(ListCell)
COMPONENT_FIELDS(ScrollList, horizontal, spacing, padding, Scrolled, CellShown, CellHidden, _content)

void ScrollList::OnShown() {
    Scroller::OnShown();
    RunLater();
}

void ScrollList::SetSource(const Handle<ListSource>& source) {
    _source = source;
    _isNewSource = true;
}

void ScrollList::RunLater() {
    if (auto reload = std::exchange(_laterReload, nullptr)) reload();
    if (auto jump = std::exchange(_laterJump, nullptr)) jump();
}

void ScrollList::Reload(float at) {
    if (!CanFill()) return Postpone([this, at] { Reload(at); });
    Measure();
    _lastJump = nullptr;
    GoTo(at * ScrollSize(), /*anew=*/true);
}

void ScrollList::ReloadAtCell(int index) {
    if (!CanFill()) return Postpone([this, index] { ReloadAtCell(index); });
    Measure();
    _lastJump = nullptr;
    GoTo(JumpPlace(index, 0, 0, /*withGap=*/false), /*anew=*/true);
}

void ScrollList::Postpone(std::function<void()> reload) {
    _isNewSource = false;
    _laterReload = std::move(reload);
    _laterJump = nullptr;
}

void ScrollList::Rebind() {
    if (CanFill()) {
        Measure();
        GoTo(_position, /*anew=*/true);
    } else if (!_laterReload) {
        _laterReload = [this] { Rebind(); };
    }
}

void ScrollList::RefreshCells() {
    for (const Handle<ListCell>& cell : VisibleCells()) {
        if (cell) Guard(cell->ClassName(), "OnRefresh", [&] { cell->OnRefresh(); });
    }
}

void ScrollList::JumpTo(int index, float viewEdge, float cellEdge, bool spacing) {
    if (CanFill()) {
        _lastJump = [=, this] { return JumpPlace(index, viewEdge, cellEdge, spacing); };
        GoTo(_lastJump());
        _jumpedTo = _position;
    } else {
        _laterJump = [=, this] { JumpTo(index, viewEdge, cellEdge, spacing); };
    }
}

float ScrollList::JumpPlace(int index, float viewEdge, float cellEdge, bool withGap) const {
    if (index < 0 || _sizes.empty()) return 0;
    auto cell = std::min(static_cast<size_t>(index), _sizes.size() - 1);
    const float gap = cell == 0 ? _starts[0] : spacing;
    const bool showsGap = cellEdge <= 0 && (withGap || cell == 0);  // the room before the first cell belongs to it
    return _starts[cell] + _sizes[cell] * cellEdge - (showsGap ? gap : 0) - ViewSize() * viewEdge;
}

void ScrollList::SetPosition(float position) {
    if (CanFill()) {
        Rest();
        GoTo(position);
    } else {
        _laterJump = [this, position] { SetPosition(position); };
    }
}

Handle<ListCell> ScrollList::CellOnScreen(int index) const {
    auto cell = std::ranges::find(_cells, index, &Cell::Index);
    return cell == _cells.end() ? nullptr : cell->What;
}

Array<Handle<ListCell>> ScrollList::VisibleCells() const {
    Array<Handle<ListCell>> cells = Empty;
    for (const Cell& cell : _cells) cells.Add(cell.What);
    return cells;
}

float ScrollList::ContentSize() const {
    float start = horizontal ? padding.Left : padding.Top, end = horizontal ? padding.Right : padding.Bottom;
    return (_sizes.empty() ? start : _starts.back() + _sizes.back()) + end;
}

void ScrollList::MoveBy(Vector2 way) {
    if (CanFill()) GoTo(_position + (horizontal ? -way.X : way.Y));
}

void ScrollList::Settle() {
    _hasNewCells = false;
    RunLater();
    if (_isNewSource) Reload();
    if (ViewSize() != _lastView) FitView();
    if (std::exchange(_hasMoved, false)) Scrolled.Raise(*this);
    // New cells are drawn in this frame, but have missed its layout.
    if (_hasNewCells) RebuildLayout(_content);
}

void ScrollList::FitView() {
    _hasMoved = true;  // `Progress` and `IsAtEnd` may have changed
    if (!_lastJump || _position != _jumpedTo) return GoTo(_position);
    GoTo(_lastJump());
    _jumpedTo = _position;
}

void ScrollList::Measure() {
    _isNewSource = false;
    std::vector<float> starts, sizes;
    int count = _source ? _source->CellCount(*this) : 0;
    float at = horizontal ? padding.Left : padding.Top;
    for (int i = 0; i < count; ++i) {
        float size = std::max(0.0f, _source->CellSize(*this, i));
        starts.push_back(at);
        sizes.push_back(size);
        at += size + spacing;
    }
    _starts = std::move(starts);
    _sizes = std::move(sizes);
}

void ScrollList::GoTo(float position, bool anew) {
    if (!_hasContent) {
        _hasContent = true;
        if (_content) _content->Destroy();  // in a copy, it holds cells of the list that this was copied from
        _content = World::Make("Content", Object());
    }
    position = position > 0 ? std::min(position, ScrollSize()) : 0;
    _lastView = ViewSize();
    _hasMoved |= anew || position != _position;
    _position = position;

    if (horizontal) {
        _content->SetAnchors({0, 0}, {0, 1});
        _content->SetPivot({0, 0.5f});
        _content->SetCorners({-position, padding.Bottom}, {ContentSize() - position, -padding.Top});
    } else {
        _content->SetAnchors({0, 1}, {1, 1});
        _content->SetPivot({0.5f, 1});
        _content->SetCorners({padding.Left, position - ContentSize()}, {-padding.Right, position});
    }
    // The view begins with the last cell that starts before it, unless that also ends before it.
    auto before = std::ranges::upper_bound(_starts, position) - _starts.begin();
    _first = std::max(static_cast<int>(before) - 1, 0);
    if (before > 0 && _starts[static_cast<size_t>(_first)] + _sizes[static_cast<size_t>(_first)] <= position) ++_first;
    _last = static_cast<int>(std::ranges::lower_bound(_starts, position + _lastView) - _starts.begin()) - 1;
    Fill(anew);
}

void ScrollList::Fill(bool anew) {
    _isFilling = true;
    for (Cell& cell : std::exchange(_cells, {})) {
        bool isInView = cell.Index >= _first && cell.Index <= _last;
        if (!cell.What) continue;
        if (isInView && !anew) {
            _cells.push_back(std::move(cell));
        } else {
            if (!isInView) Leave(cell);
            _pool.push_back(std::move(cell));
        }
    }
    for (_taking = _first; _taking <= _last; ++_taking) {
        if (CellOnScreen(_taking)) continue;
        Guard("ListSource", "CellAt", [&] { _source->CellAt(*this, _taking); });
    }
    _taking = -1;
    for (Cell& cell : _pool) {
        if (cell.What && cell.What->IsShown()) Leave(cell);
    }
    std::erase_if(_pool, [](const Cell& cell) { return !cell.What; });
    std::ranges::sort(_cells, {}, &Cell::Index);
    _isFilling = false;

    for (const auto& cell : std::exchange(_left, {})) CellHidden.Raise(cell);
    for (const auto& cell : std::exchange(_came, {})) CellShown.Raise(cell);
}

void ScrollList::Leave(const Cell& cell) {
    cell.What->Hide();
    _left.push_back(cell.What);
}

Handle<ListCell> ScrollList::TakeCell(const Handle<ListCell>& cellTemplate) {
    if (_taking < 0) throw InvalidOperation("A list gives its cells only while it asks for them.");
    if (!cellTemplate) return {};
    Handle<SceneObject> pattern = cellTemplate;
    auto best = _pool.end();
    for (auto cell = _pool.begin(); cell != _pool.end(); ++cell) {
        if (!cell->What || cell->Template != pattern) continue;
        if (cell->Index == _taking) {
            best = cell;
            break;
        }
        // Other cells that are still shown are kept for their own entries.
        bool isFree = !cell->What->IsShown() || cell->Index > _last || cell->Index < _taking;
        if (isFree) best = cell;
    }
    Cell cell;
    if (best == _pool.end()) {
        cell = {Duplicate(cellTemplate, _content), pattern, -1};
        if (!cell.What) return {};
    } else {
        cell = std::move(*best);
        _pool.erase(best);
        // Hidden for a moment, so that nothing goes on that belongs to the former entry.
        if (cell.Index != _taking && cell.What->IsShown()) Leave(cell);
    }
    bool stays = cell.Index == _taking && cell.What->IsShown();
    cell.Index = cell.What->_index = _taking;
    Place(cell);
    cell.What->Show();
    if (!stays) _came.push_back(cell.What);
    _hasNewCells = true;
    _cells.push_back(cell);
    return cell.What;
}

void ScrollList::Place(const Cell& cell) {
    SceneObject& object = cell.What->Object();
    float start = _starts[static_cast<size_t>(cell.Index)], size = _sizes[static_cast<size_t>(cell.Index)];
    Vector3 place = object.Position();
    if (horizontal) {
        object.SetWidth(size);
        place.X = start + size * object.Pivot().X;
    } else {
        object.SetHeight(size);
        place.Y = -start - size * (1 - object.Pivot().Y);
    }
    object.SetPosition(place);
}

}  // namespace engine
