#include "timeline/ObjectInfo.h"

#include "engine/render/Particles.h"
#include "engine/scene/World.h"
#include "engine/ui/AlphaGroup.h"

namespace game {
namespace {

constexpr int kUnseenLayer = 31;

}  // namespace

ObjectInfo::ObjectInfo(const Text& id, int layer, const Handle<SceneObject>& parent, Vector3 scale, const Handle<SceneObject>& sourceObject,
                       bool needMirror, bool isUseStartRotation3DX)
    : MirrorObj(World::Make("Id = " + id + " (Mirror & BaseScale)", parent)),
      ParentObj(World::Make("Parent (Scale & Rotate & Position)", MirrorObj)),
      MainObject(Duplicate(sourceObject, ParentObj, Vector3::Zero, Quaternion())),
      _layer(layer) {
    if (needMirror) MirrorObj->SetAngles({0, 180, 0});
    MirrorObj->SetScale(scale);
    MirrorObj->SetLayerBelow(layer);
    if (!MainObject) return;
    MainObject->SetScale(Vector3::One);
    MainObject->Show();
    _particles = MainObject->AllBelow<Particles>();
    _alphaGroup = MainObject->GetOrAdd<AlphaGroup>();
    if (!needMirror || !isUseStartRotation3DX) return;
    for (const Handle<Particles>& particles : _particles) {
        particles->startAngles.X *= -1;
        particles->startAnglesTo.X *= -1;
    }
}

void ObjectInfo::SetWorldPosition(Vector3 position) {
    if (ParentObj) ParentObj->SetWorldPosition(position);
}

void ObjectInfo::SetLocalRecordAngle(Vector3 degrees) {
    _localRecordAngle = degrees;
    if (ParentObj) ParentObj->SetAngles(degrees);
}

void ObjectInfo::SetLocalScale(Vector3 scale) {
    if (ParentObj) ParentObj->SetScale(scale);
}

void ObjectInfo::SetAlpha(float alpha) {
    // The group fades sprites, lines, trails and particles alike.
    if (_alphaGroup) _alphaGroup->alpha = alpha;
}

bool ObjectInfo::IsAlive(bool withChildren) const {
    return std::ranges::any_of(_particles, [&](const Handle<Particles>& one) { return one && one->IsAlive(withChildren); });
}

void ObjectInfo::Stop(bool withChildren) {
    _stop = true;
    for (const Handle<Particles>& particles : _particles) {
        if (particles) particles->StopEmitting(withChildren);
    }
}

void ObjectInfo::Pause() {
    if (std::exchange(_paused, true)) return;
    if (MirrorObj) MirrorObj->SetLayerBelow(kUnseenLayer);
    for (const Handle<Particles>& particles : _particles) {
        if (particles) particles->Pause();
    }
}

void ObjectInfo::Resume() {
    if (!std::exchange(_paused, false)) return;
    if (MirrorObj) MirrorObj->SetLayerBelow(_layer);
    for (const Handle<Particles>& particles : _particles) {
        if (particles && !_stop) particles->Play();
    }
}

void ObjectInfo::Destroy() {
    if (MirrorObj) MirrorObj->Destroy();
}

}  // namespace game
