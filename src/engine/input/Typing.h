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
    /// Also when a key is held and repeats. `control` is that of the usual short cuts.
    virtual void OnKey(Key key, bool control, bool shift) {}
};

class Typing {
public:
    /// Everything typed goes to this component from now on, while it is visible. The rectangle of the screen, in pixels, is where an
    /// input method shows its list.
    static void Begin(const Handle<TextTaker>& taker, const Rect& place);
    /// Does nothing when somebody else has taken over.
    static void End(const Handle<TextTaker>& taker);
    static const Handle<TextTaker>& Taker();
};

}  // namespace engine
