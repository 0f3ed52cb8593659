#pragma once

#include "core/Prelude.h"
#include "engine/render/Atmosphere.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteView.h"
#include "engine/scene/OptionalHandle.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace game {

/// Keeps the fog of `SetData`, and restores it in `Resume`.
class FogInfo {
public:
    void SetData() { _fog = Fog::Current; }
    void Resume() const { Fog::Current = _fog; }

private:
    Fog _fog;
};

/// The stage on which skills play: camera rig, scenery, lights, and a picture behind and in front of everything. Calls for a part that it
/// lacks do nothing. Clips may leave the stage changed, so its owner calls `Reset` after each timeline.
class MapInfo : public Component {
    COMPONENT(MapInfo)

public:
    // The first holds the second, which holds the camera. At rest both are at zero.
    OptionalHandle<SceneObject> CameraControlParent, CameraShakeParent;
    OptionalHandle<Camera> MainCamera;
    OptionalHandle<SceneObject> LightControl;
    /// Holds the units and the effects.
    OptionalHandle<SceneObject> BattleLayerParent;
    /// The scenery.
    OptionalHandle<SceneObject> BattleMap;
    OptionalHandle<Canvas> BackgroundCanvas, ForegroundCanvas;
    OptionalHandle<Image> Background, Foreground;

    /// Finds by their tags the objects that the template has left out, and notes which scenery can be tinted.
    virtual void Initialize();
    virtual void Reset();

    Handle<SceneObject> CameraTransform() const { return MainCamera; }
    Vector3 CameraControlLocalPosition() const { return CameraControlParent ? CameraControlParent->Position() : Vector3::Zero; }
    /// In degrees as it was set, so 720 stays 720.
    Vector3 CameraControlLocalAngle() const { return _cameraControlLocalAngle; }
    virtual void SetCameraContorlLocalPosition(Vector3 position);
    virtual void SetCameraContorlLocalAngle(Vector3 angle);
    virtual void SetCameraShake(Vector3 offset);
    /// Makes a light on the camera. The caller destroys it.
    virtual Handle<Light> CreateCameraUnitLight();

    virtual void SetLightControlActive(bool active);
    virtual void SetBattleMapActive(bool active);
    virtual void SetBattleMapColor(const Color& color);
    virtual void SetForeground(bool active, const Asset<Sprite>& sprite, const Asset<Material>& material, const Color& startColor);
    virtual void SetForegroundColor(const Color& color);
    virtual void SetBackground(bool active, const Asset<Sprite>& sprite, const Asset<Material>& material, const Color& startColor);
    virtual void SetBackgroundColor(const Color& color);

private:
    OptionalHandle<Light> _cameraUnitLighTemplate;
    Vector3 _cameraControlLocalAngle;
    Array<Handle<SpriteView>> _mapSpriteRenderers;
    Array<Handle<Particles>> _mapParticleRenderers;

    void HangOnCamera(const Handle<Canvas>& canvas);
};

}  // namespace game
