#pragma once

#include "ui/widgets/buttons/PointerListener.h"

namespace game {

/// Hands the pointer events of its object to handlers, in the order in which they were added. A layout adds its own with
/// `<on event="Clicked" .../>`; those run first.
class ButtonEvent : public PointerListener {
    COMPONENT(ButtonEvent)

public:
    using Handler = Action<const PointerEvent&>;

    void AddPointerEnterEvent(Handler eventAction) { AddEvent(std::move(eventAction), PointerKind::Enter); }
    void AddPointerExitEvent(Handler eventAction) { AddEvent(std::move(eventAction), PointerKind::Exit); }
    void AddPointerDownEvent(Handler eventAction) { AddEvent(std::move(eventAction), PointerKind::Down); }
    void AddPointerUpEvent(Handler eventAction) { AddEvent(std::move(eventAction), PointerKind::Up); }
    void AddPointerClickEvent(Handler eventAction) { AddEvent(std::move(eventAction), PointerKind::Click); }
    /// Throws `ArgumentError` for another kind than those five.
    void AddEvent(Handler eventAction, PointerKind kind) { GetEventButtonEntry(kind).Add(std::move(eventAction)); }
    void Execute(PointerKind kind, const PointerEvent& eventData) { GetEventButtonEntry(kind).Raise(eventData); }

protected:
    void OnPointerEnter(const PointerEvent& event) override { Execute(PointerKind::Enter, event); }
    void OnPointerExit(const PointerEvent& event) override { Execute(PointerKind::Exit, event); }
    void OnPointerDown(const PointerEvent& event) override { Execute(PointerKind::Down, event); }
    void OnPointerUp(const PointerEvent& event) override { Execute(PointerKind::Up, event); }
    void OnPointerClick(const PointerEvent& event) override { Execute(PointerKind::Click, event); }

private:
    Event<const PointerEvent&> Entered, Exited, Pressed, Released, Clicked;

    Event<const PointerEvent&>& GetEventButtonEntry(PointerKind kind);
};

}  // namespace game
