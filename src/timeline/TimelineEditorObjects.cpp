/*
 * Keeps the clips' effects in groups by key and destroys them at once or after a fade. Lookups
 * return copies, and an unknown key gives an empty group, so the methods here need no separate
 * check for it. Groups left at the end are destroyed by the editor's Delete through AllObjects.
 */
#include "timeline/TimelineEditor.h"

namespace game {

void TimelineEditor::RecordObject(const Text& key, ObjectGroup objects) {
    DestroyGroup(key, GetObjectInfos(key));
    _objectInfoGroups[key] = std::move(objects);
}

void TimelineEditor::ObjectRemove(const Text& key, TimelineEnum::ObjectRemoveMode mode) {
    if (mode == TimelineEnum::ObjectRemoveMode::FadeOut && Object().IsVisible()) {
        Start(FadeOut(key, GetObjectInfos(key)));
    } else {
        DestroyGroup(key, GetObjectInfos(key));
    }
}

// Key and group are taken by value, as the routine outlives the call that started it. The group
// keeps its key while it fades, so Delete still finds it if the timeline stops.
Routine TimelineEditor::FadeOut(Text key, ObjectGroup group) {
    if (group.IsEmpty()) co_return;
    for (const auto& object : group) object->Stop(true);
    // Waits at least one frame before the first check.
    do {
        co_await NextFrame {};
    } while (std::ranges::any_of(group, [](const auto& object) { return object->IsAlive(true); }));
    DestroyGroup(key, group);
}

void TimelineEditor::DestroyGroup(const Text& key, const ObjectGroup& group) {
    for (const auto& object : group) object->Destroy();
    // While a group fades out, a newer one may take its key.
    if (GetObjectInfos(key) == group) _objectInfoGroups.erase(key);
}

ObjectGroup TimelineEditor::GetObjectInfos(const Text& key) const {
    auto found = _objectInfoGroups.find(key);
    return found == _objectInfoGroups.end() ? ObjectGroup() : found->second;
}

ObjectGroup TimelineEditor::AllObjects() const {
    ObjectGroup all;
    for (const auto& [key, group] : _objectInfoGroups) all.AddRange(group);
    return all;
}

Handle<SceneObject> TimelineEditor::GetObjectParent(const Text& objectId) const {
    ObjectGroup group = GetObjectInfos(objectId);
    return group.IsEmpty() ? nullptr : group.First()->ParentObj;
}

Vector3 TimelineEditor::GetObjectPosition(const Text& objectId) const {
    Handle<SceneObject> holder = GetObjectParent(objectId);
    return holder ? holder->WorldPosition() : Vector3::Zero;
}

}  // namespace game
