#include "engine/scroll/ScrollArea.h"

#include "engine/ui/Layout.h"

namespace engine {

COMPONENT_FIELDS(ScrollArea, Content, Viewport, Horizontal, Vertical, Scrolled)

ScrollArea::Reach ScrollArea::Along(Axis axis) const {
    Rect view = View().Bounds(), content = Content->Bounds();
    Vector3 place = Content->Position(), scale = Content->Scale();
    if (axis == Axis::Horizontal) {
        return {view.X - (place.X + content.X * scale.X), place.X + content.Right() * scale.X - view.Right()};
    }
    return {place.Y + content.Top() * scale.Y - view.Top(), view.Y - (place.Y + content.Y * scale.Y)};
}

float ScrollArea::Progress() const {
    if (!Content) return 0;
    Reach reach = Along(Vertical ? Axis::Vertical : Axis::Horizontal);
    float whole = reach.Before + reach.After;
    return whole > 0 ? std::clamp(reach.Before / whole, 0.0f, 1.0f) : 0;
}

void ScrollArea::SetProgress(float progress) {
    if (!Content) return;
    Rest();
    Reach reach = Along(Vertical ? Axis::Vertical : Axis::Horizontal);
    float way = (reach.Before + reach.After) * progress - reach.Before;
    MoveBy(Vertical ? Vector2 {0, way} : Vector2 {-way, 0});
}

void ScrollArea::ShowChild(const Handle<SceneObject>& object) {
    if (!Content || !object) return;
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
    RebuildLayout(Content);
    Vector3 place = child.Position() + (Viewport ? Viewport->Position() : Vector3 {});
    return {-place.X, -place.Y};
}

void ScrollArea::SnapTo(const SceneObject& child) {
    if (!Content) return;
    Rest();
    Vector2 place = GetSnapToPosition(child);
    Content->SetPosition({place.X, place.Y, 0});
}

void ScrollArea::MoveBy(Vector2 way) {
    if (!Content) return;
    Vector3 place = Content->Position();
    if (Horizontal) {
        // What is smaller than the view stays at its start.
        Reach reach = Along(Axis::Horizontal);
        place.X += std::min(std::max(way.X, -reach.After), reach.Before);
    }
    if (Vertical) {
        Reach reach = Along(Axis::Vertical);
        place.Y += std::max(std::min(way.Y, reach.After), -reach.Before);
    }
    Content->SetPosition(place);
}

void ScrollArea::Settle() {
    if (!Content) return;
    MoveBy({});
    Vector3 place = Content->Position();
    if (!(std::exchange(_lastPlace, place) == place)) Scrolled.Raise(*this);
}

}  // namespace engine
