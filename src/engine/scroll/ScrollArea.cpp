#include "engine/scroll/ScrollArea.h"

#include "engine/ui/Layout.h"

namespace engine {

COMPONENT_FIELDS(ScrollArea, content, viewport, horizontal, vertical, Scrolled)

ScrollArea::Reach ScrollArea::Along(Axis axis) const {
    Rect view = View().Bounds(), inside = content->Bounds();
    Vector3 place = content->Position(), scale = content->Scale();
    if (axis == Axis::Horizontal) {
        return {view.X - (place.X + inside.X * scale.X), place.X + inside.Right() * scale.X - view.Right()};
    }
    return {place.Y + inside.Top() * scale.Y - view.Top(), view.Y - (place.Y + inside.Y * scale.Y)};
}

float ScrollArea::Progress() const {
    if (!content) return 0;
    Reach reach = Along(vertical ? Axis::Vertical : Axis::Horizontal);
    float whole = reach.Before + reach.After;
    return whole > 0 ? std::clamp(reach.Before / whole, 0.0f, 1.0f) : 0;
}

void ScrollArea::SetProgress(float progress) {
    if (!content) return;
    Rest();
    Reach reach = Along(vertical ? Axis::Vertical : Axis::Horizontal);
    float way = (reach.Before + reach.After) * progress - reach.Before;
    MoveBy(vertical ? Vector2 {0, way} : Vector2 {-way, 0});
}

void ScrollArea::ShowChild(const Handle<SceneObject>& object) {
    if (!content || !object) return;
    Rest();
    Rect view = View().Bounds(), bounds = object->Bounds();
    Vector3 low = View().ToLocal(object->ToWorld({bounds.X, bounds.Y, 0})),
            high = View().ToLocal(object->ToWorld({bounds.Right(), bounds.Top(), 0}));
    // Where it is larger than the view, its start counts.
    auto into = [](float low, float high, float from, float to, bool startsLow) {
        float up = std::max(from - low, 0.0f), down = std::min(to - high, 0.0f);
        return up > 0 && down < 0 ? (startsLow ? up : down) : up + down;
    };
    MoveBy({into(low.X, high.X, view.X, view.Right(), true), into(low.Y, high.Y, view.Y, view.Top(), false)});
}

Vector2 ScrollArea::GetSnapToPosition(const SceneObject& child) const {
    RebuildLayout(content);
    Vector3 place = child.Position() + (viewport ? viewport->Position() : Vector3 {});
    return {-place.X, -place.Y};
}

void ScrollArea::SnapTo(const SceneObject& child) {
    if (!content) return;
    Rest();
    Vector2 place = GetSnapToPosition(child);
    content->SetPosition({place.X, place.Y, 0});
}

void ScrollArea::MoveBy(Vector2 way) {
    if (!content) return;
    Vector3 place = content->Position();
    if (horizontal) {
        // What is smaller than the view stays at its start.
        Reach reach = Along(Axis::Horizontal);
        place.X += std::min(std::max(way.X, -reach.After), reach.Before);
    }
    if (vertical) {
        Reach reach = Along(Axis::Vertical);
        place.Y += std::max(std::min(way.Y, reach.After), -reach.Before);
    }
    content->SetPosition(place);
}

void ScrollArea::Settle() {
    if (!content) return;
    MoveBy({});
    Vector3 place = content->Position();
    if (place == _lastPlace) return;
    _lastPlace = place;
    Scrolled.Raise(*this);
}

}  // namespace engine
