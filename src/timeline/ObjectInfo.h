#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class AlphaGroup;
class Particles;
}  // namespace engine

namespace game {

/// One copy of an effect, in two holders so that mirroring and clips never fight. Every call is harmless once the effect is gone.
class ObjectInfo {
public:
    /// `isUseStartRotation3DX`: a mirrored copy also mirrors the tilt with which its particles start.
    ObjectInfo(const Text& id, int layer, const Handle<SceneObject>& parent, Vector3 scale, const Handle<SceneObject>& sourceObject,
               bool needMirror, bool isUseStartRotation3DX);

    /// The outer holder: mirroring and base scale.
    const Handle<SceneObject> MirrorObj;
    /// The inner holder: what clips move, turn and scale.
    const Handle<SceneObject> ParentObj;
    const Handle<SceneObject> MainObject;

    Vector3 WorldPosition() const { return ParentObj ? ParentObj->WorldPosition() : Vector3::Zero; }
    void SetWorldPosition(Vector3 position);
    /// As it was set, also beyond a full turn.
    Vector3 LocalRecordAngle() const { return m_LocalRecordAngle; }
    void SetLocalRecordAngle(Vector3 degrees);
    Vector3 LocalScale() const { return ParentObj ? ParentObj->Scale() : Vector3::One; }
    void SetLocalScale(Vector3 scale);
    void SetAlpha(float alpha);

    /// It sends out particles, or some are left.
    bool IsAlive(bool withChildren) const;
    /// Sends out no more.
    void Stop(bool withChildren);
    /// Hides it as well.
    void Pause();
    void Resume();
    void Destroy();

private:
    Vector3 m_LocalRecordAngle;
    Array<Handle<Particles>> _particles;
    Handle<AlphaGroup> _alphaGroup;
    bool _paused = false, _stop = false;
    int _layer;
};

/// The copies that one clip has made.
using ObjectGroup = Array<std::shared_ptr<ObjectInfo>>;

}  // namespace game
