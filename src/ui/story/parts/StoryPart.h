#pragma once

#include "ui/story/DialogScreen.h"
#include "ui/widgets/effects/Ramp.h"

namespace game {

/// A part of the screen that plays a story: a component beside its `DialogScreen`, or a portrait on the stage, with the widgets and the
/// state that are its own. Its public operations play steps; the table in DialogScreenSteps.cpp says which.
class StoryPart : public Component {
    COMPONENT(StoryPart)

public:
    /// Runs when the screen is ready, but not for the writers' monitor.
    virtual void Begin() {}
    /// Runs when the player skips. Ends at once what is still running.
    virtual void SkipHandle() { EndSideRoutines(); }
    /// Runs when the story is over. Undoes what the part has changed in the game.
    virtual void GiveBack() {}

    void EndSideRoutines();

protected:
    DialogScreen& Screen() const { return *Object().Above<DialogScreen>(); }
    const DialogInfo& Story() const { return *Screen().DialogInfo; }

    /// Runs the routine while the next steps play. A skip stops it and runs `skipEnd`.
    RoutineHandle StartBeside(Routine routine, Action<> skipEnd);
    /// A skip calls `apply(1)`.
    RoutineHandle StartRamp(float seconds, TimeBase base, Action<float> apply);
    /// Shows a copy below the anchor. Empty without a pattern.
    static Handle<SceneObject> Place(const Asset<Template>& pattern, const Handle<SceneObject>& anchor);

private:
    struct SideRoutine {
        RoutineHandle Handle;
        Action<> SkipEnd;
    };
    Array<SideRoutine> _sideRoutines;
};

}  // namespace game
