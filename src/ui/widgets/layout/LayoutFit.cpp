#include "ui/widgets/layout/LayoutFit.h"

namespace game {

RECORD_FIELDS("LayoutFit.Passing", LayoutFit::Passing, fitWidth, fitHeight, padding, scale)
RECORD_FIELDS("LayoutFit.PreferredRect", LayoutFit::PreferredRect, rect)
RECORD_FIELDS("LayoutFit.PreferredElement", LayoutFit::PreferredElement, element)
COMPONENT_FIELDS(LayoutFit, _group, _fitWidth, _fitHeight, _setMinWidth, _minWidth, _setMinHeight, _minHeight, _setToRects, _setToElements)

Vector2 LayoutFit::Passing::Of(Vector2 size, Vector2 now) const {
    const Vector2 passed = size * scale + padding;
    return {fitWidth ? passed.X : now.X, fitHeight ? passed.Y : now.Y};
}

float LayoutFit::Preferred(Axis axis) const {
    const bool isWidth = axis == Axis::Horizontal;
    auto of = [&](const Sized& sized) { return isWidth ? sized.PreferredWidth() : sized.PreferredHeight(); };
    if (_group) return of(*_group);
    for (auto& component : Object().RawComponents()) {
        if (auto* sized = dynamic_cast<const Sized*>(component.get())) return of(*sized);
        if (auto* asked = dynamic_cast<const LayoutSize*>(component.get())) return isWidth ? asked->width : asked->height;
    }
    return -1;
}

void LayoutFit::CheckLayout() {
    for (const Handle<LayoutFit>& fit : Object().AllBelow<LayoutFit>()) fit->CheckSelf();
    CheckSelf();
}

void LayoutFit::CheckSelf() {
    Vector2 size = Object().SizeOverAnchors();
    if (float width = _fitWidth ? Preferred(Axis::Horizontal) : -1; width >= 0) size.X = width;
    if (_setMinWidth) size.X = std::max(size.X, _minWidth);
    Object().SetSizeOverAnchors(size);  // the height of a text depends on its width
    if (float height = _fitHeight ? Preferred(Axis::Vertical) : -1; height >= 0) size.Y = height;
    if (_setMinHeight) size.Y = std::max(size.Y, _minHeight);
    Object().SetSizeOverAnchors(size);

    for (const PreferredRect& to : _setToRects) {
        if (to.rect) to.rect->SetSizeOverAnchors(to.Of(size, to.rect->SizeOverAnchors()));
    }
    for (const PreferredElement& to : _setToElements) {
        if (!to.element) continue;
        const Vector2 asked = to.Of(size, {to.element->width, to.element->height});
        to.element->width = asked.X;
        to.element->height = asked.Y;
    }
}

COMPONENT_FIELDS(ListenRectTransformDimensionsChange, onEvent)

void ListenRectTransformDimensionsChange::OnCreated() {
    Object().SizeChanged().Add({this, [this] { onEvent.Raise(); }});
}

}  // namespace game
