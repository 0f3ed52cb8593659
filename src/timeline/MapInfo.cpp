#include "timeline/MapInfo.h"

#include "core/extensions/EngineExtension.h"
#include "engine/scene/World.h"

namespace game {

COMPONENT_FIELDS(MapInfo, _cameraUnitLighTemplate, CameraControlParent, CameraShakeParent, MainCamera, LightControl, BattleLayerParent,
                 BattleMap, BackgroundCanvas, Background, ForegroundCanvas, Foreground)

namespace {

void FindByTag(Handle<SceneObject>& object, std::string_view tag) {
    if (!object) object = World::FindTagged(tag);
}

void SetPicture(const Handle<Image>& picture, bool active, const Asset<Sprite>& sprite, const Asset<Material>& material,
                const Color& color) {
    if (!picture) return;
    picture->sprite = active ? sprite : nullptr;
    picture->material = active ? material : nullptr;
    if (active) picture->color = color;
    picture->Show(active);
}

}  // namespace

void MapInfo::Initialize() {
    FindByTag(CameraControlParent, "CameraControl");
    FindByTag(CameraShakeParent, "CameraShake");
    FindByTag(LightControl, "LightControl");
    FindByTag(BattleLayerParent, "BattleLayer");
    FindByTag(BattleMap, "BattleMap");
    if (!MainCamera) MainCamera = World::MainCamera();
    HangOnCamera(BackgroundCanvas);
    HangOnCamera(ForegroundCanvas);
    if (!BattleMap) return;
    _mapSpriteRenderers = BattleMap->AllBelow<SpriteView>();
    _mapParticleRenderers = BattleMap->AllBelow<Particles>();
}

void MapInfo::HangOnCamera(const Handle<Canvas>& canvas) {
    if (!canvas) return;
    if (MainCamera) {
        canvas->camera = MainCamera;
        canvas->distance = 1;
    }
    if (CameraControlParent) canvas->Object().SetParent(CameraControlParent);
}

void MapInfo::Reset() {
    SetCameraContorlLocalPosition(Vector3::Zero);
    SetCameraContorlLocalAngle(Vector3::Zero);
    SetCameraShake(Vector3::Zero);
    SetBattleMapColor(Color::White);
    SetBattleMapActive(true);
    SetForeground(false, {}, {}, {});
    SetBackground(false, {}, {}, {});
    SetLightControlActive(true);
}

void MapInfo::SetCameraContorlLocalPosition(Vector3 position) {
    if (CameraControlParent) CameraControlParent->SetPosition(position);
}

void MapInfo::SetCameraContorlLocalAngle(Vector3 angle) {
    _cameraControlLocalAngle = angle;
    if (CameraControlParent) CameraControlParent->SetAngles(angle);
}

void MapInfo::SetCameraShake(Vector3 offset) {
    if (CameraShakeParent) CameraShakeParent->SetPosition(offset);
}

Handle<Light> MapInfo::CreateCameraUnitLight() {
    Handle<Light> light = Duplicate(_cameraUnitLighTemplate, CameraTransform());
    SetActive(light, true);
    return light;
}

void MapInfo::SetLightControlActive(bool active) {
    SetActive(LightControl, active);
}

void MapInfo::SetBattleMapActive(bool active) {
    SetActive(BattleMap, active);
}

void MapInfo::SetBattleMapColor(const Color& color) {
    for (const Handle<SpriteView>& sprite : _mapSpriteRenderers) {
        if (sprite) sprite->color = color;
    }
    for (const Handle<Particles>& particles : _mapParticleRenderers) {
        if (particles) particles->OwnMaterial()->SetColor("_Color", color);
    }
}

void MapInfo::SetForeground(bool active, const Asset<Sprite>& sprite, const Asset<Material>& material, const Color& startColor) {
    SetPicture(Foreground, active, sprite, material, startColor);
}

void MapInfo::SetForegroundColor(const Color& color) {
    if (Foreground) Foreground->color = color;
}

void MapInfo::SetBackground(bool active, const Asset<Sprite>& sprite, const Asset<Material>& material, const Color& startColor) {
    SetPicture(Background, active, sprite, material, startColor);
}

void MapInfo::SetBackgroundColor(const Color& color) {
    if (Background) Background->color = color;
}

}  // namespace game
