#pragma once

#include "core/Prelude.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/TemporaryFolder.h"

#include <gtest/gtest.h>
#include <source_location>

namespace engine {
class ListCell;
}

namespace game {

/// The line of the test. Callers leave it out.
using Caller = std::source_location;

/// What to press, drag or type into: an object, or what `Sight::Find` finds by a name or a caption.
struct Aim {
    template <class T>
    Aim(const Handle<T>& object, const Caller& from = Caller::current()) : Object(object), From(from) {}
    Aim(Text name, const Caller& from = Caller::current()) : Name(std::move(name)), From(from) {}
    Aim(const char* name, const Caller& from = Caller::current()) : Name(name), From(from) {}

    Handle<SceneObject> Object;
    Text Name;
    Caller From;
};

/// What a player could not do, with all that is on the screen. `what()` begins with the line of the test.
class Unable : public NX::InvalidOperation {
public:
    Unable(const Caller& from, const Text& why);
    const char* what() const noexcept override { return _whole.c_str(); }

private:
    std::string _whole;
};

/// A player's hands and eyes on a client that has user data of its own and leaves nothing behind. Tests, the gallery and the walks stand
/// on it; `Sight` lists what there is to press. No real time passes.
///
/// What a player could not do throws `Unable`. Presses, drags and `TextOf` first wait up to three seconds for the thing to appear.
class Driver {
public:
    TemporaryFolder Folder;
    TestEngine Engine;

    explicit Driver(DateTime utc);
    virtual ~Driver();

    // Hands. Each ends with `Settle`.

    void Press(const Aim& aim) { Hold(aim, 0); }
    void Hold(const Aim& aim, double seconds);
    /// `by` is in units of the canvas, x to the right and y up.
    void Drag(const Aim& aim, Vector2 by);
    void DragTo(const Aim& aim, const Aim& goal);
    /// Replaces the text of the input and presses Enter.
    void Type(const Aim& input, const Text& text);
    void Choose(const Aim& dropDown, const Text& option);
    void PressBack();

    // Eyes.

    bool CanPress(const Aim& aim);
    /// Whether a text that can be read contains these words. A failed expectation prints all texts.
    testing::AssertionResult Sees(const Text& words);
    /// The first window or other component of this class that is not hidden; null for none.
    template <class T>
    Handle<T> Shown() {
        return FindShown(T::StaticInfo()).template As<T>();
    }
    /// Saves what a player would see as a PNG file.
    void Screenshot(const Text& file);
    /// The errors that were logged since the last call.
    virtual Array<Text> TakeErrors();
    /// Throws unless there was exactly one.
    Text TakeError(const Caller& from = Caller::current());
    /// The paths of the loads whose `AssetHold` somebody still has.
    Array<Text> HeldAssets() const;

    // Hands and eyes for the fields of a class: `Click<VoteCostWnd>("_sureBtn")`.

    template <class T>
    void Click(std::string_view field, const Caller& from = Caller::current()) {
        Press({Widget<T>(field, from), from});
    }
    void Click(const Handle<Component>& owner, std::string_view field, const Caller& from = Caller::current()) {
        Press({Widget(owner, field, from), from});
    }
    template <class T>
    Text TextOf(std::string_view field, const Caller& from = Caller::current()) {
        return TextOf(Require(T::StaticInfo(), from), field, from);
    }
    Text TextOf(const Handle<Component>& owner, std::string_view field, const Caller& from = Caller::current());
    template <class T>
    Handle<SceneObject> Widget(std::string_view field, const Caller& from = Caller::current()) {
        return Widget(Require(T::StaticInfo(), from), field, from);
    }
    /// If the class has no such field, returns the first object of that name, like the `_closeBtn` that a window binds by itself.
    static Handle<SceneObject> Widget(const Handle<Component>& owner, std::string_view field, const Caller& from = Caller::current());
    /// Scrolls the list to an entry: `Click(CellOf<VoteWnd>("_scroller", 12), "_voteBtn")`.
    template <class T>
    Handle<Component> CellOf(std::string_view list, int index, const Caller& from = Caller::current()) {
        return CellOf(Widget<T>(list, from), index, from);
    }
    Handle<Component> CellOf(const Handle<SceneObject>& list, int index, const Caller& from = Caller::current());

    // Time.

    /// Runs frames until replies and assets have come and no window is opening any more.
    void Settle();
    void Pass(double seconds);
    /// Runs frames until `isSo` returns true. False if it still doesn't after `seconds`.
    bool PassUntil(const std::function<bool()>& isSo, double seconds);
    /// Runs frames until the routine is over, for 30 seconds at most.
    RoutineOutcome Await(Routine routine);

protected:
    /// Makes the canvases and permanent objects that the title scene would bring, and mounts the assets of content/.
    void SetStage();
    /// Whether something is on its way that takes frames, but no time.
    virtual bool IsWaiting() { return false; }

private:
    struct Chance;
    std::unique_ptr<Chance> _chance;
    PlatformSettings _platform;
    Asset<Template> _stage;
    std::vector<std::weak_ptr<const Text>> _holds;
    uint64_t _loadedUntil = 0;  // the frame by which the last load has reached whoever asked

    std::shared_ptr<const void> NoteLoad(const Text& path, bool all);
    void Step(double seconds);
    Handle<Component> FindShown(const ComponentInfo& kind);
    Handle<Component> Require(const ComponentInfo& kind, const Caller& from);
};

}  // namespace game
