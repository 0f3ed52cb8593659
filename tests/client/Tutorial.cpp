#include "tests/client/Tutorial.h"

#include "engine/platform/Screen.h"
#include "libs/utilities/Format.h"
#include "tests/driver/Sight.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

namespace {

constexpr Vector2 kShapes[] {{960, 720}, {1280, 720}, {1680, 720}};

/// A part of the tutorial's window; null when it can't be seen.
Handle<SceneObject> PartOfOverlay(std::string_view name) {
    const Handle<SceneObject> part = GuideWnd::Instance ? GuideWnd::Instance->Object().Find(name) : nullptr;
    return part && part->IsVisible() ? part : nullptr;
}

/// The area of the first thing that the object draws.
PixelRect AreaOf(const SceneObject& object) {
    for (const Seen& seen : SeeAll()) {
        if (seen.What->Object().IsWithin(object)) return Sight::AreaOf(seen);
    }
    return {};
}

Text Describe(const PixelRect& area) {
    return Format("{0} by {1} around {2} {3}", area.Width(), area.Height(), area.Left + area.Width() / 2, area.Top + area.Height() / 2);
}

/// True when each shares most of its area with the other.
bool Coincide(const PixelRect& frame, const PixelRect& control) {
    const PixelRect shared = frame.Within(control);
    auto share = [&](const PixelRect& of) { return double(shared.Width() * shared.Height()) / (of.Width() * of.Height()); };
    return !shared.IsEmpty() && share(control) > 0.8 && share(frame) > 0.5;
}

void CheckFrame(Driver& player, const Text& control) {
    const Handle<SceneObject> view = PartOfOverlay("_view"), frame = PartOfOverlay("_frameTable");
    if (!frame) throw InvalidOperation("This step has no frame.");
    view->Hide();
    const Array<Target> found = Sight().Find(control);
    const Text below = Sight().Describe();
    view->Show();
    if (found.IsEmpty()) throw InvalidOperation(Format("No control has this name below the tutorial:\n{0}", below));

    const Vector2 before = Screen::Size();
    Text faults = "";
    for (const Vector2 shape : kShapes) {
        Screen::Set(shape);
        player.Pass(0.2);
        const PixelRect framed = AreaOf(*frame);
        PixelRect wanted;
        for (const Target& target : found) wanted = wanted.Around(AreaOf(*target.Object));
        if (!Coincide(framed, wanted))
            faults += Format("At a width of {0} the frame is {1}, the control {2}.\n", shape.X, Describe(framed), Describe(wanted));
    }
    Screen::Set(before);
    player.Pass(0.2);
    if (!faults.IsEmpty()) throw InvalidOperation(faults.Trim());
}

}  // namespace

void ObeyTutorial(Driver& player, const Text& control) {
    if (!player.PassUntil([] { return PartOfOverlay("_maskBtn") || PartOfOverlay("_spMask"); }, 60))
        throw InvalidOperation("The tutorial asks for nothing.");
    player.Settle();
    if (!control.IsEmpty()) CheckFrame(player, control);
    if (!PartOfOverlay("_spMask")) return player.Press(PartOfOverlay(PartOfOverlay("_frameTable") ? "_sltBtn" : "_maskBtn"));

    // The step asks for a drag.
    const Vector2 middle = player.Engine.PlaceOf(PartOfOverlay("_frameTable"));
    player.Engine.Press(middle);
    player.Engine.DragTo(middle + Vector2 {0.4f * float(AreaOf(*PartOfOverlay("_frameTable")).Width()), 0});
    player.Pass(0.2);
    player.Engine.Release();
    player.Settle();
}

}  // namespace game
