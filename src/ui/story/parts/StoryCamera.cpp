#include "ui/story/parts/StoryCamera.h"

#include "engine/render/Camera.h"
#include "ui/story/parts/StoryCast.h"

namespace game {

COMPONENT_FIELDS(StoryCamera, _cameraView, _actionCamera, _mosaicCamera, _afterMosaicCamera, _cameraBaseOrthographicSize, _cast)

// The stack

void StoryCamera::Begin() {
    SetCameraOverlayIndex(Story().CameraOverlayIndex);
}

/// For the writers' monitor, where `Begin` does not run.
Routine StoryCamera::OnStart() {
    SetCameraOverlayIndex(-1);
    return {};
}

void StoryCamera::SetCameraOverlayIndex(int32_t cameraOverlayIndex) {
    Handle<Camera> main = World::MainCamera();
    if (!main) return;
    CameraStack& stack = main->Overlays();
    if (cameraOverlayIndex >= 0) GiveBack();
    int place = cameraOverlayIndex < 0 ? stack.Count() : std::min(cameraOverlayIndex, stack.Count());
    for (const Handle<Camera>& camera : {_afterMosaicCamera, _mosaicCamera, _actionCamera}) {
        if (!stack.Contains(camera)) stack.Insert(place++, camera);
    }
}

void StoryCamera::GiveBack() {
    Handle<Camera> main = World::MainCamera();
    if (!main) return;
    for (const Handle<Camera>& camera : {_afterMosaicCamera, _mosaicCamera, _actionCamera}) main->Overlays().Remove(camera);
}

// Moves

void StoryCamera::SetCameraOrthographicSize(float orthographicSize) {
    _actionCamera->ViewSize = _mosaicCamera->ViewSize = _afterMosaicCamera->ViewSize = orthographicSize;
}

// What a camera draws lies below every canvas without a camera, and so below the scene's windows. To cover these, the stage is on such a
// canvas, too, and moves opposite to its camera.
void StoryCamera::OnLateFrame() {
    const float zoom = kCanvasHeight / 2 / _actionCamera->ViewSize;
    _cameraView->SetScale({zoom, zoom, 1});
    _cameraView->SetPosition(-_actionCamera->Object().Position() * zoom);
}

void StoryCamera::CameraMoveHero(const CameraMoveHeroInfo& info) {
    for (const Handle<DialogHero>& hero : _cast->Heros()) {
        if (hero->Position() != info.Position) continue;
        const Vector2 face = _cameraView->ToLocal(hero->FacePosition()).XY();
        return MoveCamera(face + Vector2 {info.OffsetX, info.OffsetY}, info.GetZoomAdd(), info.MoveTime);
    }
}

void StoryCamera::CameraMovePosition(const CameraMovePositionInfo& info) {
    MoveCamera({info.X, info.Y}, info.GetZoomAdd(), info.MoveTime);
}

void StoryCamera::MoveCamera(Vector2 to, float zoomAdd, float seconds) {
    if (!_actionCamera) return Log::Warning("No Camera or Canvas");
    auto move = [=, this, from = _actionCamera->Object().Position(), size = _actionCamera->ViewSize](float share) {
        _actionCamera->Object().SetPosition(Mix(from, Vector3(to), share));
        SetCameraOrthographicSize(Mix(size, _cameraBaseOrthographicSize + zoomAdd, share));
    };
    StartRamp(seconds > 0 ? seconds : 1, TimeBase::Game, {this, move});
}

}  // namespace game
