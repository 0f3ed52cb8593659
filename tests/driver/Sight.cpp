#include "tests/driver/Sight.h"

#include "core/GData.h"
#include "engine/scroll/ScrollList.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TextInput.h"
#include "libs/utilities/Format.h"

namespace game {

namespace {

bool Listens(const SceneObject& object, Gesture gesture) {
    using enum PointerKind;
    return gesture == Gesture::Drag ? object.ListensTo(Drag) : object.ListensTo(Down) || object.ListensTo(Up) || object.ListensTo(Click);
}

/// Who gets the gesture when the finger meets the object.
const SceneObject* Receiver(const SceneObject& met, Gesture gesture) {
    const SceneObject* object = &met;
    while (object && !Listens(*object, gesture)) object = object->Parent().Get();
    return object;
}

bool IsDisabled(const SceneObject& object) {
    Handle<Control> control = object.Get<Control>();
    return control && !(control->interactable && control->IsEnabled());
}

/// Whether a gesture that `receiver` gets counts for `meant`. A button counts for the label on it, and for a widget that only holds it.
bool Serves(const SceneObject& receiver, const SceneObject& meant, Gesture gesture) {
    if (IsDisabled(receiver)) return false;
    return &receiver == &meant || (!Listens(meant, gesture) && (receiver.IsWithin(meant) || &receiver == Receiver(meant, gesture)));
}

Text NameOf(const SceneObject& object) {
    return object.Name().Replace(" (copy)", "");
}

bool HasName(const SceneObject& object, const Text& name) {
    Handle<ListCell> cell = object.Get<ListCell>();
    return NameOf(object) == name || (cell && Format("{0}", cell->DataIndex()) == name) ||
           std::ranges::any_of(object.RawComponents(), [&](const auto& component) { return component->ClassName() == name; });
}

bool LiesOnPath(const SceneObject& object, const Array<Text>& path) {
    uint32_t left = path.Count();
    for (const SceneObject* at = &object; at && left > 0; at = at->Parent().Get()) {
        while (left > 0 && HasName(*at, path[left - 1])) --left;
    }
    return left == 0;
}

Text ShortName(const SceneObject& object) {
    const SceneObject& window = Sight::WindowOf(object);
    if (&window == &object) return NameOf(object);
    Handle<ListCell> cell = object.Above<ListCell>();
    while (cell && cell->DataIndex() < 0) cell = cell->Object().Parent()->Above<ListCell>();  // it belongs to no list
    return NameOf(window) + (cell ? Format("/{0}/", cell->DataIndex()) : Text("/")) + NameOf(object);
}

const Label* LabelOf(const Seen& seen) {
    return dynamic_cast<const Label*>(seen.What);
}

}  // namespace

Array<Target> Sight::Targets() const {
    std::vector<const SceneObject*> listeners;
    std::multimap<const SceneObject*, const Seen*> labels;  // by who gets a press on them
    for (const Seen& seen : _all) {
        if (LabelOf(seen) && !LabelOf(seen)->text.IsEmpty()) labels.emplace(Receiver(seen.What->Object(), Gesture::Press), &seen);
        if (!seen.What->hit) continue;
        for (Gesture gesture : {Gesture::Press, Gesture::Drag}) {
            const SceneObject* object = Receiver(seen.What->Object(), gesture);
            if (object && std::ranges::find(listeners, object) == listeners.end()) listeners.push_back(object);
        }
    }
    Array<Target> targets;
    std::map<Text, int> namesakes;
    for (const SceneObject* object : listeners) {
        auto takes = [&](Gesture gesture) { return Listens(*object, gesture) && Reach(*object, gesture); };
        Target target {.Object = const_cast<SceneObject*>(object),
                       .TakesPress = !object->Get<Scroller>() && takes(Gesture::Press),
                       .TakesDrag = takes(Gesture::Drag)};
        if (!target.TakesPress && !target.TakesDrag) continue;
        target.Name = ShortName(*object);
        target.TakesText = target.TakesPress && object->Get<TextInput>();
        if (int count = ++namesakes[target.Name]; count > 1) target.Name += Format("#{0}", count);
        for (auto [label, end] = labels.equal_range(object); target.TakesPress && label != end; ++label) {
            if (CanRead(*label->second)) target.Captions.Add(LabelOf(*label->second)->Lay().Plain());
        }
        targets.Add(std::move(target));
    }
    return targets;
}

Array<Target> Sight::Find(const Text& name) const {
    const Array<Text> path = name.Split("/");
    const std::function<bool(const Target&)> ways[] {
        [&](const Target& target) { return target.Name == name; },
        [&](const Target& target) { return HasName(*target.Object, path.Last()) && LiesOnPath(*target.Object, path); },
        [&](const Target& target) { return target.Captions.Contains(name); },
        [&](const Target& target) { return LiesOnPath(*target.Object, path); },
    };
    const Array<Target> targets = Targets();
    Array<Target> found;
    for (const auto& fits : ways) {
        for (const Target& target : targets) {
            if (fits(target)) found.Add(target);
        }
        if (!found.IsEmpty()) break;
    }
    return found;
}

std::optional<Vector2> Sight::Reach(const SceneObject& object, Gesture gesture) const {
    constexpr float kShares[] {0.5f, 0.25f, 0.75f, 0.02f, 0.98f};
    // Most of what lies behind a pop-up meets the same veil at every place.
    const Seen* refused = nullptr;
    for (const Seen& seen : _all) {
        if (!seen.What->Object().IsWithin(object) || seen.Alpha <= 0) continue;
        const PixelRect area = AreaOf(seen).Within(seen.Clip);
        if (area.IsEmpty()) continue;
        for (float down : kShares) {
            for (float across : kShares) {
                Vector2 place {float(area.Left) + float(area.Width()) * across, float(area.Top) + float(area.Height()) * down};
                const Seen* top = TopAt(place);
                if (!top || top == refused) continue;
                const SceneObject* receiver = Receiver(top->What->Object(), gesture);
                if (receiver && Serves(*receiver, object, gesture)) return place;
                refused = top;
            }
        }
    }
    return std::nullopt;
}

const Seen* Sight::TopAt(Vector2 place) const {
    return FindTop(_all, place);
}

Array<Text> Sight::Texts() const {
    Array<Text> texts;
    for (const Seen& seen : _all) {
        if (LabelOf(seen) && !LabelOf(seen)->text.IsEmpty() && CanRead(seen)) texts.Add(LabelOf(seen)->Lay().Plain());
    }
    return texts;
}

bool Sight::CanRead(const Label& label) const {
    auto seen = std::ranges::find(_all, &label, &Seen::What);
    return seen != _all.end() && CanRead(*seen);
}

bool Sight::CanRead(const Seen& seen) const {
    if (IsFadedOut(seen)) return false;
    if (LabelOf(seen)->Lay().Plain().Trim().IsEmpty()) return true;
    const PixelRect area = AreaOf(seen).Within(seen.Clip);
    return !area.IsEmpty() && !IsHidden(seen, area);
}

bool Sight::IsHidden(const Seen& seen, const PixelRect& area) const {
    const SceneObject& window = WindowOf(seen.What->Object());
    return std::any_of(&seen + 1, _all.data() + _all.size(), [&](const Seen& above) {
        auto* image = dynamic_cast<const Image*>(above.What);
        if (!image || image->LacksSprite() || above.Alpha * image->color.A < 0.9f || area.Within(AreaOf(above).Within(above.Clip)) != area)
            return false;
        // A sprite of the same window is taken for a frame or a glow.
        return !image->sprite || (image->hit && &WindowOf(image->Object()) != &window);
    });
}

Text Sight::Describe() const {
    Array<Text> windows;
    for (const Seen& seen : _all) {
        if (Text name = NameOf(WindowOf(seen.What->Object())); !windows.Contains(name)) windows.Add(name);
    }
    Text lines = "On the screen:";
    for (const Text& name : windows) lines += " " + name;
    for (const Text& text : Texts()) lines += Format("\n  text  \"{0}\"", text.Replace("\n", " "));
    for (const Target& target : Targets()) {
        lines += Format("\n  {0,-5} {1}", target.TakesText ? "type" : target.TakesPress ? "press" : "drag", target.Name);
        for (const Text& caption : target.Captions) lines += Format(" \"{0}\"", caption.Replace("\n", " "));
    }
    return lines;
}

PixelRect Sight::AreaOf(const Seen& seen) {
    const Rect bounds = seen.What->Object().Bounds();
    return seen.Map.Around(LabelOf(seen) ? LabelOf(seen)->Lay().InkArea(bounds) : bounds);
}

bool Sight::IsFadedOut(const Seen& seen) {
    return seen.Alpha * seen.What->color.A < 0.02f;
}

const SceneObject& Sight::WindowOf(const SceneObject& object) {
    const Handle<SceneObject> canvas = Canvas::Around(object);
    const SceneObject* window = &object;
    while (window != canvas.Get()) {
        const Handle<SceneObject> parent = window->Parent();
        if (!parent || parent == canvas || parent == GData::FrontCanvas) break;
        window = parent.Get();
    }
    return *window;
}

Text Sight::PathOf(const SceneObject& object) {
    return &object == &WindowOf(object) ? NameOf(object) : PathOf(*object.Parent()) + "/" + NameOf(object);
}

}  // namespace game
