#include "engine/input/Pointers.h"

#include "engine/platform/Screen.h"
#include "engine/render/Stage.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {

constexpr float kDragDistance = 10;  // pixels

/// The object itself or the nearest one above it that listens to one of the kinds.
Handle<SceneObject> Nearest(const Handle<SceneObject>& from, std::initializer_list<PointerKind> kinds) {
    for (Handle<SceneObject> object = from; object; object = object->Parent()) {
        for (PointerKind kind : kinds) {
            if (object->ListensTo(kind)) return object;
        }
    }
    return {};
}

Handle<SceneObject> PressTarget(const Handle<SceneObject>& aimed) {
    return Nearest(aimed, {PointerKind::Down, PointerKind::Up, PointerKind::Click});
}

}  // namespace

Pointers::Aim Pointers::Find(Vector2 position) {
    std::optional<Seen> seen = FindTop(position);
    if (!seen) return {{}, {}, kCanvasHeight / Screen::Size().Y};
    return {seen->What->Object(), seen->By, 2 * (seen->By ? seen->By->ViewSize : kCanvasHeight / 2) / Screen::Size().Y};
}

Pointers::Pointer& Pointers::Get(int32_t touch, Vector2 position) {
    for (Pointer& pointer : _pointers) {
        if (pointer.Touch == touch) return pointer;
    }
    return _pointers.emplace_back(Pointer {.Touch = touch, .Position = position, .Last = position});
}

void Pointers::Raise(PointerKind kind, const Pointer& pointer, const Handle<SceneObject>& object, const Aim& aim, Vector2 delta) {
    if (!object || !object->IsVisible() || !object->ListensTo(kind)) return;
    PointerEvent event {.Kind = kind,
                        .Position = pointer.Position,
                        .Delta = delta,
                        .DeltaUnits = delta * aim.UnitsPerPixel,
                        .Dragging = pointer.IsDragging,
                        .Pressed = pointer.Pressed,
                        .Camera = pointer.IsDown ? pointer.PressedBy : aim.SeenBy,
                        .Finger = pointer.Touch};
    object->Pointer(kind).Raise(event);
}

void Pointers::Enter(Pointer& pointer, const Aim& aim) {
    std::vector<Handle<SceneObject>> inside;
    for (Handle<SceneObject> object = aim.Object; object; object = object->Parent()) inside.push_back(object);
    std::vector<Handle<SceneObject>> before = std::exchange(pointer.Inside, inside);
    auto tellMissing = [&](PointerKind kind, const auto& objects, const auto& others) {
        for (const Handle<SceneObject>& object : objects) {
            if (std::ranges::find(others, object) == others.end()) Raise(kind, pointer, object, aim);
        }
    };
    tellMissing(PointerKind::Exit, before, inside);
    tellMissing(PointerKind::Enter, inside, before);
}

void Pointers::EndRun(const SceneObject& within) {
    // A press that is under way was meant for what was there before. It ends like one that becomes a drag.
    for (Pointer& pointer : _pointers) {
        if (pointer.IsDragging || !pointer.Pressed || !pointer.Pressed->IsWithin(within)) continue;
        Pointer ended = pointer;
        ended.IsDragging = true;
        pointer.Pressed = {};
        Raise(PointerKind::Up, ended, ended.Pressed, {});
    }
    // The last press may have fallen on nothing: on what covers the screen until the reply has come.
    if (_lastPress.On && !_lastPress.On->IsWithin(within)) return;
    _lastPress.On = {};
    _lastPress.OnPassed = -0.4;  // with `kWhile`, a second to see what has changed
}

void Pointers::MoveRun(SceneObject& to) {
    _lastPress.On = to;
    _lastPress.MustPause = false;
    _lastPress.Pause = kQuick;
}

void Pointers::Rest(double seconds, double pause) {
    _lastPress.MustPause = true;
    _lastPress.Pause = std::max(_lastPress.Pause, pause);
    _rest = std::max(_rest, seconds);
}

bool Pointers::Takes(Vector2 position) const {
    return Counts(PressTarget(Find(position).Object), position);
}

bool Pointers::IsAtLastPlace(Vector2 position) const {
    return (position - _lastPress.Position).Length() < 40 * Screen::Size().Y / kCanvasHeight;
}

/// The second press of a double click would fall on what the first has opened or uncovered, which nobody can have read. So quick presses at
/// one place count only for what the first of them fell on. Who goes on pressing means it after a while. After a rest he must pause first,
/// and for some time presses a little slower than that are quick ones, too.
bool Pointers::Counts(const Handle<SceneObject>& pressed, Vector2 position) const {
    constexpr double kWhile = 0.6, kLongestPause = 2.5;  // seconds
    const double pause = _rest > -kLongestPause ? _lastPress.Pause : kQuick;
    const bool runsOn = _lastPress.Passed < pause && IsAtLastPlace(position) && (_lastPress.OnPassed < kWhile || _lastPress.MustPause);
    return _rest <= 0 && (!runsOn || (pressed == _lastPress.On && !_lastPress.MustPause));
}

void Pointers::Hover(Vector2 position) {
    Move(Touch::kLeftButton, position);
}

void Pointers::Down(int32_t touch, Vector2 position) {
    bool isFirst = std::ranges::none_of(_pointers, [](const Pointer& other) { return other.IsDown; });
    Pointer& pointer = Get(touch, position);
    if (pointer.IsDown || (IsSingle && !isFirst)) return;
    Aim aim = Find(position);
    pointer.Position = pointer.Last = pointer.Start = position;
    pointer.IsDown = true;
    pointer.IsDragging = false;
    pointer.Pressed = PressTarget(aim.Object);
    const bool counts = Counts(pointer.Pressed, position);
    if (counts || !IsAtLastPlace(position)) {
        _lastPress.On = pointer.Pressed;
        _lastPress.OnPassed = 0;
        _lastPress.MustPause = false;
        _lastPress.Pause = kQuick;
    }
    if (!counts) pointer.Pressed = {};
    _lastPress.Position = position;
    _lastPress.Passed = 0;
    pointer.Dragged = Nearest(aim.Object, {PointerKind::Drag});
    // A press that does not count can still scroll a list, but not pick up anything.
    if (!counts && pointer.Dragged && pointer.Dragged->ListensTo(PointerKind::Down)) pointer.Dragged = {};
    pointer.PressedHidden = pointer.Pressed ? pointer.Pressed->TimesHidden() : 0;
    pointer.DraggedHidden = pointer.Dragged ? pointer.Dragged->TimesHidden() : 0;
    pointer.PressedBy = aim.SeenBy;
    Enter(pointer, aim);
    Raise(PointerKind::Down, pointer, pointer.Pressed, aim);
}

void Pointers::Move(int32_t touch, Vector2 position) {
    Pointer& pointer = Get(touch, position);
    Aim aim = Find(position);
    pointer.Position = position;
    Enter(pointer, aim);
    if (!pointer.IsDown) {
        pointer.Last = position;
        return;
    }
    Vector2 delta = position - pointer.Last;
    if (!pointer.Dragged || delta == Vector2::Zero) return;
    if (!pointer.IsDragging) {
        if ((position - pointer.Start).Length() < kDragDistance) return;
        pointer.IsDragging = true;
        Raise(PointerKind::BeginDrag, pointer, pointer.Dragged, aim, delta);
        if (pointer.Pressed != pointer.Dragged) {
            Raise(PointerKind::Up, pointer, pointer.Pressed, aim, delta);
            pointer.Pressed = {};
        }
    }
    pointer.Last = position;
    Raise(PointerKind::Drag, pointer, pointer.Dragged, aim, delta);
}

void Pointers::Up(int32_t touch, Vector2 position) {
    Pointer& pointer = Get(touch, position);
    if (!(pointer.Position == position)) Move(touch, position);
    if (pointer.IsDown) Release(pointer, false);
    Leave(touch);
}

void Pointers::Release(Pointer& pointer, bool isCanceled) {
    // Everything is decided before the first event, whatever its actions move or switch.
    Aim aim = Find(pointer.Position);
    Pointer then = pointer;
    then.IsDragging |= isCanceled;  // others take it for a click unless it ends a drag
    bool isClicked = !isCanceled && _rest <= 0 && then.Pressed && PressTarget(aim.Object) == then.Pressed;
    Handle<SceneObject> taker = isClicked || isCanceled || !then.IsDragging ? nullptr : Nearest(aim.Object, {PointerKind::Drop});
    pointer.IsDown = pointer.IsDragging = false;
    pointer.Pressed = pointer.Dragged = {};

    Raise(PointerKind::Up, then, then.Pressed, aim);
    if (isClicked) Raise(PointerKind::Click, then, then.Pressed, aim);
    Raise(PointerKind::Drop, then, taker, aim);
    if (then.IsDragging) Raise(PointerKind::EndDrag, then, then.Dragged, aim);
}

void Pointers::Leave(int32_t touch) {
    if (touch < 0) return;  // a mouse stays where it is
    Enter(Get(touch, {}), {});
    std::erase_if(_pointers, [&](const Pointer& pointer) { return pointer.Touch == touch; });
}

void Pointers::Wheel(float steps) {
    Pointer& mouse = Get(Touch::kLeftButton, {});
    Aim aim = Find(mouse.Position);
    Raise(PointerKind::Wheel, mouse, Nearest(aim.Object, {PointerKind::Wheel}), aim, {0, steps});
}

void Pointers::Cancel() {
    while (!_pointers.empty()) {
        Enter(_pointers.back(), {});  // first: some take an `Up` for a click while the pointer is over them
        if (_pointers.back().IsDown) Release(_pointers.back(), true);
        _pointers.pop_back();
    }
}

void Pointers::Refresh() {
    // Presses made during a long frame arrive after it, one a frame. So that they still read as quick ones, it counts as a short one.
    const double passed = std::min(Clock::RealFrameSeconds(), 0.1);
    _lastPress.Passed += passed;
    _lastPress.OnPassed += passed;
    _rest -= passed;
    for (size_t i = 0; i < _pointers.size(); ++i) {
        Pointer& pointer = _pointers[i];
        // Who was hidden during its press gets nothing more, even if it comes back.
        if (pointer.Pressed && pointer.Pressed->TimesHidden() != pointer.PressedHidden) pointer.Pressed = {};
        if (pointer.Dragged && pointer.Dragged->TimesHidden() != pointer.DraggedHidden) pointer.Dragged = {};
        Enter(pointer, Find(pointer.Position));
    }
}

}  // namespace engine
