#pragma once

#include "engine/input/Keys.h"
#include "engine/scene/Handle.h"

namespace engine {

/// A component that the player types into.
class TextTaker {
public:
    virtual ~TextTaker() = default;

    /// Whole characters, as the keyboard or an input method gives them.
    virtual void OnTyped(const Text& text) = 0;
    /// What an input method is still working on; empty when it is done.
    virtual void OnComposing(const Text& text) {}
    /// Also runs when a held key repeats. `control` is true while Control or Command is down.
    virtual void OnKey(Key key, bool control, bool shift) {}
};

class Typing {
public:
    /// Sends everything typed to this component, while it is visible and enabled. An input method shows its list beside `place`, in pixels.
    static void Begin(const Handle<TextTaker>& taker, const Rect& place);
    /// Does nothing when somebody else has taken over.
    static void End(const Handle<TextTaker>& taker);
    static const Handle<TextTaker>& Taker();
    /// For a key that was meant for the text: `Keys` reports no release of it.
    static void HideRelease(Key key);
};

}  // namespace engine
