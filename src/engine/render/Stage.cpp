#include "engine/render/Stage.h"

#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/render/SpriteView.h"
#include "engine/render/Surface.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

/// What is left of the rectangles when `hole` is cut out of them.
std::vector<PixelRect> Without(const std::vector<PixelRect>& parts, const PixelRect& hole) {
    std::vector<PixelRect> rest;
    for (const PixelRect& part : parts) {
        PixelRect cut = part.Within(hole);
        if (cut.IsEmpty()) {
            rest.push_back(part);
            continue;
        }
        for (PixelRect side : {PixelRect {part.Left, part.Top, part.Right, cut.Top},
                               {part.Left, cut.Top, cut.Left, cut.Bottom},
                               {cut.Right, cut.Top, part.Right, cut.Bottom},
                               {part.Left, cut.Bottom, part.Right, part.Bottom}}) {
            if (!side.IsEmpty()) rest.push_back(side);
        }
    }
    return rest;
}

/// A distance in whole steps, so that what was put at one depth stays there, however its matrix is rounded.
int32_t Steps(float distance) {
    constexpr float kPerUnit = 256, kFar = 1e6f;
    return std::abs(distance) < kFar ? static_cast<int32_t>(std::lround(distance * kPerUnit)) : 0;
}

}  // namespace

/// Goes through the tree once and notes what is drawn.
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
            if (root->IsVisible()) Visit(*root, {}, {.Clip = _screen}, {});
        }
        for (Found& found : _found) {
            if (found.Seen.What->maskMode != MaskMode::None) Mask(found);
        }
        std::erase_if(_found, [](const Found& found) { return found.Seen.Clip.IsEmpty(); });
        std::ranges::stable_sort(_found, [](const Found& a, const Found& b) { return a.Rank < b.Rank; });
        std::vector<Seen> seen;
        seen.reserve(_found.size());
        for (Found& found : _found) seen.push_back(std::move(found.Seen));
        return seen;
    }

private:
    /// What decides about the order, the most important first. In a `SortGroup` all before `LayerInGroup` is that of the group.
    struct Rank {
        size_t Camera;
        SortLayer Layer;
        int32_t Order;
        int32_t Nearness;
        int Place;  // in the tree
        SortLayer LayerInGroup;
        int32_t OrderInGroup;
        int32_t NearnessInGroup;
        int PlaceInGroup;

        auto operator<=>(const Rank&) const = default;
    };
    struct Found {
        DrawWalk::Rank Rank;
        engine::Seen Seen;
    };
    struct FoundMask {
        const SpriteMask* Mask;
        size_t Camera;
        int Group;
        PixelRect Area;
    };
    /// What an object hands down to its children beside the `DrawState`.
    struct Branch {
        int Group = -1;     // the place of the sort group that it lies in; -1: none
        int32_t Depth = 0;  // of the canvas or group that it is drawn with
        // On a canvas only z counts as depth, so that a card that turns over stays in front of its table.
        std::optional<int32_t> CanvasDepth;  // of the outermost canvas; none outside of it
        float Z = 0;                         // the sum of all z below that canvas

        int32_t DepthOnCanvas() const { return *CanvasDepth + Steps(std::round(Z)); }
        /// Notes what begins with an object: a group, the canvas, or a depth for all that is drawn with it.
        void Enter(const DrawState& state, int place, int32_t depth) {
            if (state.IsGroup && Group < 0) Group = place;
            bool beginsCanvas = state.IsCanvas && !CanvasDepth;
            if (beginsCanvas) CanvasDepth = depth;
            if (state.HasOwnOrder || (beginsCanvas && !state.IsGroup)) Depth = depth;
        }
    };
    struct Eye {
        Camera* Camera;
        engine::View View;
    };
    struct Sight {
        size_t Eye;   // as `EyeFor` gives it
        bool IsSeen;  // it does not lie behind that camera
    };

    PixelRect _screen;
    View _over;
    std::vector<Eye> _eyes;
    std::vector<Found> _found;
    std::vector<FoundMask> _masks;
    int _place = 0;

    void AddCamera(const Handle<Camera>& camera) {
        if (camera && camera->IsActive()) _eyes.push_back({camera.Get(), camera->GetView()});
    }

    /// The index in `_eyes` of the camera that sees the object; the one after the last for what lies over everything, `kNone` when nobody
    /// sees it.
    size_t EyeFor(const SceneObject& object, const DrawState& state) const {
        constexpr int kUnseen = 31;
        if (object.Layer() == kUnseen) return kNone;
        for (size_t i = 0; i < _eyes.size(); ++i) {
            Camera* camera = _eyes[i].Camera;
            bool seesIt = state.IsCanvas ? camera == state.SeenBy : camera->Object().Layer() == object.Layer();
            if (seesIt) return i;
        }
        return state.IsCanvas && !state.SeenBy ? _eyes.size() : kNone;
    }
    static constexpr size_t kNone = ~size_t(0);

    void Visit(const SceneObject& object, const Matrix& parent, DrawState state, Branch branch) {
        if (!HasStarted(object)) return;
        Matrix world = parent * object.LocalMatrix();
        int place = _place++;
        auto [eye, isSeen] = ApplyScopes(object, world, state);
        if (branch.CanvasDepth) branch.Z += object.Position().Z;
        int32_t depth = branch.CanvasDepth ? branch.DepthOnCanvas() : DepthOf(eye, world);
        branch.Enter(state, place, depth);
        if (isSeen && !state.Clip.IsEmpty()) {
            for (auto& component : object.RawComponents()) {
                if (!component->IsActive()) continue;
                if (auto* drawable = dynamic_cast<Drawable*>(component.get())) {
                    Note(*drawable, state, eye, place, branch, depth);
                } else if (auto* mask = dynamic_cast<SpriteMask*>(component.get())) {
                    _masks.push_back({mask, eye, branch.Group, state.Clip.Within(state.Map.Around(object.Bounds()))});
                }
            }
        }
        for (auto& child : object.RawChildren()) {
            if (child->IsShown()) Visit(*child, world, state, branch);
        }
    }

    /// An object is not drawn before its start, since a window is only filled there. A component that it gets or enables later doesn't hide
    /// it again. Neither does one that fills and draws nothing, like a tween.
    static bool HasStarted(const SceneObject& object) {
        const auto& components = object.RawComponents();
        const auto isToBeFilled = [](auto& component) {
            return component->IsActive() && (component->Info().HasStart || dynamic_cast<Drawable*>(component.get()));
        };
        return std::ranges::any_of(components, [](auto& component) { return component->HasStarted(); }) ||
               std::ranges::none_of(components, isToBeFilled);
    }

    /// Each scope goes by where the object lies on the screen, so that is found anew when one gives it to another camera.
    Sight ApplyScopes(const SceneObject& object, const Matrix& world, DrawState& state) const {
        size_t eye = EyeFor(object, state);
        bool isSeen = FindMap(eye, world, state);
        state.HasOwnOrder = false;
        for (auto& component : object.RawComponents()) {
            auto* scope = dynamic_cast<DrawScope*>(component.get());
            if (!scope || !scope->IsActive()) continue;
            scope->Change(state);
            size_t other = EyeFor(object, state);
            if (other == eye) continue;
            eye = other;
            isSeen = FindMap(eye, world, state);
        }
        return {eye, isSeen};
    }

    bool FindMap(size_t eye, const Matrix& world, DrawState& state) const {
        if (eye == kNone) return false;
        return (eye < _eyes.size() ? _eyes[eye].View : _over).Find(world, state.Map);
    }

    int32_t DepthOf(size_t eye, const Matrix& world) const {
        return eye < _eyes.size() ? Steps(_eyes[eye].View.ToScreen(world.Origin).Z) : 0;
    }

    void Note(Drawable& drawable, const DrawState& state, size_t eye, int place, const Branch& branch, int32_t depth) {
        SortLayer layer = drawable._sortLayer.value_or(state.IsGroup ? SortLayer::Default : state.Layer);
        int32_t order = drawable._sortOrder.value_or(state.IsGroup ? 0 : state.Order);
        if (state.IsCanvas && !drawable._sortOrder) depth = branch.Depth;
        Rank rank = state.IsGroup ? Rank {eye, state.Layer, state.Order, -branch.Depth, branch.Group, layer, order, -depth, place}
                                  : Rank {eye, layer, order, -depth, place, SortLayer::Default, 0, 0, place};
        Camera* camera = eye < _eyes.size() ? _eyes[eye].Camera : nullptr;
        _found.push_back({rank, {&drawable, camera, state.Map, state.Clip, state.Alpha, state.Sides, {}}});
    }

    static bool Reaches(const FoundMask& mask, const Rank& rank) {
        if (mask.Camera != rank.Camera) return false;
        if (mask.Group < 0) return mask.Mask->Reaches(rank.Layer, rank.Order);
        return mask.Group == rank.Place && mask.Mask->Reaches(rank.LayerInGroup, rank.OrderInGroup);
    }

    void Mask(Found& found) const {
        Seen& seen = found.Seen;
        std::vector<PixelRect> inside, outside {seen.Clip};
        for (const FoundMask& mask : _masks) {
            if (!Reaches(mask, found.Rank)) continue;
            for (const PixelRect& part : outside) {
                if (PixelRect covered = part.Within(mask.Area); !covered.IsEmpty()) inside.push_back(covered);
            }
            outside = Without(outside, mask.Area);
        }
        std::vector<PixelRect>& shown = seen.What->maskMode == MaskMode::Inside ? inside : outside;
        seen.Clip = {};
        for (const PixelRect& part : shown) seen.Clip = seen.Clip.Around(part);
        if (shown.size() > 1) seen.Parts = std::move(shown);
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
        auto holdsIt = [&](const PixelRect& part) { return part.Contains(PixelAt(pixel.X), PixelAt(pixel.Y)); };
        if (!seen->What->hit || std::ranges::none_of(seen->Shown(), holdsIt)) continue;
        if (seen->Map.ToPoint(pixel, point) && seen->What->Covers(point)) return &*seen;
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
        if (seen.What->material) {
            ink = seen.What->material->Apply(ink, seen.Sides.IsEmpty() ? seen.Map.Around(seen.What->Object().Bounds()) : seen.Sides);
        }
        for (const PixelRect& part : seen.Shown()) {
            Pen pen(drawing, seen.Map, part, ink);
            Guard(seen.What->ClassName(), "Draw", [&] { seen.What->Draw(pen); });
        }
    }
}

Picture Capture() {
    Drawing drawing;
    DrawAll(drawing);
    Surface memory;
    memory.Show(drawing);
    return memory.Shown();
}

static bool keepsLast = false;

void KeepLastPicture() {
    keepsLast = true;
}

static const StepRegistrar drawingStep {Step::Drawing, [] {
    const bool isKept = std::exchange(keepsLast, false);
    if (!Window::IsSeen()) return;
    static Drawing drawing;
    if (!isKept || drawing.Area() != ScreenArea()) DrawAll(drawing);
    ShowInWindow(drawing);  // also what is kept, since the system may have lost it
}};

}  // namespace engine
