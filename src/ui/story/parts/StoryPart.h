#pragma once

#include "ui/story/DialogScreen.h"
#include "ui/widgets/effects/Ramp.h"

namespace game {

/// A part of the screen that plays a story: a component beside its `DialogScreen`, or a portrait on the stage, with the widgets and the
/// state that are its own. Its public operations play steps; the table in DialogScreenSteps.cpp says which.
class StoryPart : public Component {
    COMPONENT(StoryPart)

public:
    /// The screen stands, and its player will read. The writers' monitor has no such moment.
    virtual void Begin() {}
    /// The player skips: what runs is at its end at once.
    virtual void SkipHandle() { EndSideRoutines(); }
    /// The story is over: the game gets back what the part took from it.
    virtual void GiveBack() {}

    void EndSideRoutines();

protected:
    DialogScreen& Screen() const { return *Object().Above<DialogScreen>(); }
    const DialogInfo& Story() const { return *Screen().DialogInfo; }

    /// Runs it beside the steps that follow. A skip stops it and runs `skipEnd`.
    RoutineHandle StartBeside(Routine routine, Action<> skipEnd);
    RoutineHandle StartRamp(float seconds, TimeBase base, Action<float> apply);
    /// A copy on the layer of its anchor; none of no pattern.
    static Handle<SceneObject> Place(const Asset<Template>& pattern, const Handle<SceneObject>& anchor);

private:
    struct SideRoutine {
        RoutineHandle Handle;
        Action<> SkipEnd;
    };
    Array<SideRoutine> _sideRoutines;
};

}  // namespace game
