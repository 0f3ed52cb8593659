#include "ui/widgets/lists/GridView.h"

namespace game {

COMPONENT_FIELDS(GridLine)

void GridShape::Init(const Handle<ScrollList>& scroller, Vector2 slotSize, int perLine) {
    _scroller = scroller;
    _slotSize = slotSize;
    _fixedPerLine = perLine;
    if (!_lineTemplate) _lineTemplate = _pattern.Make("Line").Add<GridLine>();
}

float GridShape::Step() const {
    return (_scroller->horizontal ? _slotSize.Y : _slotSize.X) + _scroller->spacing;
}

int GridShape::PerLine() const {
    if (_fixedPerLine > 0) return _fixedPerLine;
    const Sides& padding = _scroller->padding;
    const Vector2 size = _scroller->Object().Size();
    const float room = _scroller->horizontal ? size.Y - padding.Top - padding.Bottom : size.X - padding.Left - padding.Right;
    return Step() > 0 ? std::max(static_cast<int>((room + _scroller->spacing) / Step()), 1) : 1;
}

void GridShape::Place(SceneObject& slot, int place, int perLine) const {
    const float offset = (static_cast<float>(place) - static_cast<float>(perLine - 1) / 2) * Step();
    slot.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    slot.SetPivot({0.5f, 0.5f});
    slot.SetSizeOverAnchors(_slotSize);
    slot.SetAnchorPosition(_scroller->horizontal ? Vector3 {0, -offset, 0} : Vector3 {offset, 0, 0});
}

}  // namespace game
