#include "ui/story/parts/StoryPart.h"

#include "engine/template/Template.h"

namespace game {

COMPONENT_FIELDS(StoryPart)

RoutineHandle StoryPart::StartBeside(Routine routine, Action<> skipEnd) {
    _sideRoutines.RemoveIf([](const SideRoutine& side) { return side.Handle.IsDone(); });
    RoutineHandle handle = Start(std::move(routine));
    _sideRoutines.Add({handle, std::move(skipEnd)});
    return handle;
}

RoutineHandle StoryPart::StartRamp(float seconds, TimeBase base, Action<float> apply) {
    return StartBeside(Ramp(seconds, apply, base), {this, [apply] { apply(1); }});
}

void StoryPart::EndSideRoutines() {
    for (auto& [handle, skipEnd] : std::exchange(_sideRoutines, {})) {
        if (handle.IsDone()) continue;
        handle.Stop();
        skipEnd();
    }
}

Handle<SceneObject> StoryPart::Place(const Asset<Template>& pattern, const Handle<SceneObject>& anchor) {
    Handle<SceneObject> copy = pattern ? Duplicate(pattern->Root(), anchor) : nullptr;
    if (!copy) return {};
    copy->SetLayerBelow(anchor->Layer());
    copy->Show();
    return copy;
}

}  // namespace game
