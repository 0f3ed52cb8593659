#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class AlphaGroup;
class Particles;
}  // namespace engine

namespace game {

/// One copy of an effect, in two holders so that mirroring and clips don't overwrite each other. Calls are harmless once it is gone.
class ObjectInfo {
public:
    /// With `isUseStartRotation3DX`, `needMirror` also mirrors the angle around x at which particles start.
    ObjectInfo(const Text& id, int layer, const Handle<SceneObject>& parent, Vector3 scale, const Handle<SceneObject>& sourceObject,
               bool needMirror, bool isUseStartRotation3DX);

    /// The outer holder: mirroring and base scale.
    const Handle<SceneObject> MirrorObj;
    /// The inner holder: what clips move, turn and scale.
    const Handle<SceneObject> ParentObj;
    const Handle<SceneObject> MainObject;

    Vector3 WorldPosition() const { return ParentObj ? ParentObj->WorldPosition() : Vector3::Zero; }
    void SetWorldPosition(Vector3 position);
    /// In degrees as it was set, so 720 stays 720.
    Vector3 LocalRecordAngle() const { return _localRecordAngle; }
    void SetLocalRecordAngle(Vector3 degrees);
    Vector3 LocalScale() const { return ParentObj ? ParentObj->Scale() : Vector3::One; }
    void SetLocalScale(Vector3 scale);
    void SetAlpha(float alpha);

    /// True while it sends out particles, or some are left.
    bool IsAlive(bool withChildren) const;
    /// Sends out no more particles.
    void Stop(bool withChildren);
    /// Also hides the effect.
    void Pause();
    void Resume();
    void Destroy();

private:
    Vector3 _localRecordAngle;
    Array<Handle<Particles>> _particles;
    Handle<AlphaGroup> _alphaGroup;
    bool _paused = false, _stop = false;
    int _layer;
};

/// The copies that one clip has made.
using ObjectGroup = Array<std::shared_ptr<ObjectInfo>>;

}  // namespace game
