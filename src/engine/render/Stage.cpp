#include "engine/render/Stage.h"

#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/render/SpriteView.h"
#include "engine/render/Surface.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

namespace engine {

/// Goes through the tree once and notes what is drawn, with all that decides about its order.
class DrawWalk {
public:
    DrawWalk() : _screen(ScreenArea()) {
        _over.Screen = {float(_screen.Width()), float(_screen.Height())};
        if (Handle<Camera> main = World::MainCamera()) {
            AddCamera(main);
            for (const Handle<Camera>& camera : main->Overlays().All()) AddCamera(camera);
        }
    }

    std::vector<Seen> Run() {
        for (const Handle<SceneObject>& root : World::Roots()) {
            if (root->IsVisible()) Visit(*root, {}, {.Clip = _screen}, -1);
        }
        // A mask is its rectangle. What shows outside of masks is not cut yet.
        for (Found& found : _found) {
            if (found.What.What->maskMode == MaskMode::Inside && !_masked.IsEmpty()) found.What.Clip = found.What.Clip.Within(_masked);
        }
        std::stable_sort(_found.begin(), _found.end(), [](const Found& a, const Found& b) { return a.Rank < b.Rank; });
        std::vector<Seen> seen;
        seen.reserve(_found.size());
        for (const Found& found : _found) seen.push_back(found.What);
        return seen;
    }

private:
    struct Rank {
        size_t Camera;
        SortLayer Layer;
        int32_t Order;
        int Place;  // in the tree; that of the group for what is drawn as one thing
        SortLayer LayerInGroup;
        int32_t OrderInGroup;
        int PlaceInGroup;

        auto operator<=>(const Rank&) const = default;
    };
    struct Found {
        DrawWalk::Rank Rank;
        Seen What;
    };
    struct Eye {
        Camera* Camera;
        engine::View View;
    };

    PixelRect _screen;
    View _over;
    std::vector<Eye> _eyes;
    std::vector<Found> _found;
    PixelRect _masked;
    int _place = 0;

    void AddCamera(const Handle<Camera>& camera) {
        if (camera && camera->IsActive()) _eyes.push_back({camera.Get(), camera->GetView()});
    }

    /// The camera that sees the object, as a place in the drawing order; behind the last one lies what is over everything.
    size_t EyeFor(const SceneObject& object, const DrawState& state) const {
        constexpr int kUnseen = 31;
        if (object.Layer() == kUnseen) return kNone;
        for (size_t i = 0; i < _eyes.size(); ++i) {
            if (state.IsCanvas ? _eyes[i].Camera == state.SeenBy : _eyes[i].Camera->Object().Layer() == object.Layer()) return i;
        }
        return state.IsCanvas && !state.SeenBy ? _eyes.size() : kNone;
    }
    static constexpr size_t kNone = ~size_t(0);

    void Visit(const SceneObject& object, const Matrix& parent, DrawState state, int group) {
        for (auto& component : object.RawComponents()) {
            // Before its start a window does not show yet what it will be.
            if (component->IsActive() && !component->HasStarted()) return;
        }
        Matrix world = parent * object.LocalMatrix();
        int place = _place++;
        size_t eye = EyeFor(object, state);
        bool isSeen = Look(eye, world, state);
        for (auto& component : object.RawComponents()) {
            auto* scope = dynamic_cast<DrawScope*>(component.get());
            if (!scope || !scope->IsActive()) continue;
            scope->Change(state);
            if (state.IsGroup && group < 0) group = place;
            if (size_t other = EyeFor(object, state); other != eye) isSeen = Look(eye = other, world, state);
        }
        if (isSeen && !state.Clip.IsEmpty()) {
            for (auto& component : object.RawComponents()) {
                if (!component->IsActive()) continue;
                if (auto* drawable = dynamic_cast<Drawable*>(component.get())) {
                    Note(*drawable, state, eye, place, group);
                } else if (dynamic_cast<SpriteMask*>(component.get())) {
                    DrawState own = state;
                    own.ClipTo(object.Bounds());
                    _masked = _masked.Around(own.Clip);
                }
            }
        }
        for (auto& child : object.RawChildren()) {
            if (child->IsShown()) Visit(*child, world, state, group);
        }
    }

    bool Look(size_t eye, const Matrix& world, DrawState& state) const {
        if (eye == kNone) return false;
        return (eye < _eyes.size() ? _eyes[eye].View : _over).Find(world, state.Map);
    }

    void Note(Drawable& drawable, const DrawState& state, size_t eye, int place, int group) {
        SortLayer layer = drawable._sortLayer.value_or(state.IsGroup ? SortLayer::Default : state.Layer);
        int32_t order = drawable._sortOrder.value_or(state.IsGroup ? 0 : state.Order);
        Rank rank = state.IsGroup ? Rank {eye, state.Layer, state.Order, group, layer, order, place}
                                  : Rank {eye, layer, order, place, SortLayer::Default, 0, place};
        Camera* camera = eye < _eyes.size() ? _eyes[eye].Camera : nullptr;
        _found.push_back({rank, {&drawable, camera, state.Map, state.Clip, state.Alpha}});
    }
};

std::vector<Seen> SeeAll() {
    return DrawWalk().Run();
}

std::optional<Seen> FindTop(Vector2 position) {
    std::vector<Seen> all = SeeAll();
    const Seen* top = FindTop(all, {position.X, Screen::Size().Y - position.Y});
    return top ? std::optional(*top) : std::nullopt;
}

const Seen* FindTop(std::span<const Seen> all, Vector2 pixel) {
    for (auto seen = all.rbegin(); seen != all.rend(); ++seen) {
        Vector2 point;
        bool isHit = seen->What->hit && seen->Clip.Contains(PixelAt(pixel.X), PixelAt(pixel.Y)) && seen->Map.ToPoint(pixel, point) &&
                     seen->What->Covers(point);
        if (isHit) return &*seen;
    }
    return nullptr;
}

std::optional<Vector2> FindOnScreen(const SceneObject& object) {
    for (const Seen& seen : SeeAll()) {
        const SceneObject& shown = seen.What->Object();
        if (!shown.IsWithin(object)) continue;
        Rect area = shown.Bounds();
        auto place = [&](float x, float y) {
            Vector2 pixel = seen.Map * Vector2 {area.X + area.Width * x, area.Y + area.Height * y};
            return Vector2 {pixel.X, Screen::Size().Y - pixel.Y};
        };
        for (Vector2 share : {Vector2 {0.5f, 0.5f}, {0.05f, 0.05f}, {0.95f, 0.05f}, {0.05f, 0.95f}, {0.95f, 0.95f}}) {
            std::optional<Seen> top = FindTop(place(share.X, share.Y));
            if (top && top->What->Object().IsWithin(object)) return place(share.X, share.Y);
        }
        return place(0.5f, 0.5f);
    }
    return std::nullopt;
}

std::optional<Seen> FindSeen(const SceneObject& object) {
    std::vector<Seen> all = SeeAll();
    auto found = std::ranges::find(all, &object, [](const Seen& seen) { return &seen.What->Object(); });
    return found == all.end() ? std::nullopt : std::optional(*found);
}

std::optional<Vector2> FindPoint(const SceneObject& object, Vector2 pixel) {
    std::optional<Seen> seen = FindSeen(object);
    Vector2 point;
    if (!seen || !seen->Map.ToPoint({pixel.X, Screen::Size().Y - pixel.Y}, point)) return std::nullopt;
    return point;
}

void DrawAll(Drawing& drawing) {
    PixelRect screen = ScreenArea();
    drawing.Begin(screen.Right, screen.Bottom);
    for (const Seen& seen : SeeAll()) {
        Ink ink {.Tint = Color::White.WithAlpha(seen.Alpha)};
        if (seen.What->material) ink = seen.What->material->Wear(ink);
        Pen pen(drawing, seen.Map, seen.Clip, ink);
        Guard(seen.What->ClassName(), "Draw", [&] { seen.What->Draw(pen); });
    }
}

Picture Capture() {
    Drawing drawing;
    DrawAll(drawing);
    Surface memory;
    memory.Show(drawing);
    return memory.Shown();
}

static const StepRegistrar drawingStep {Step::Drawing, [] {
                                            if (!Window::Get()) return;
                                            static Drawing drawing;
                                            DrawAll(drawing);
                                            ShowInWindow(drawing);
                                        }};

}  // namespace engine
