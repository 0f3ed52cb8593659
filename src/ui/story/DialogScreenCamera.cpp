#include "engine/render/Camera.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "ui/story/DialogHero.h"
#include "ui/story/DialogScreen.h"

namespace game {

// Cameras

void DialogScreen::SetCameraOverlayIndex(int32_t cameraOverlayIndex) {
    Handle<Camera> main = World::MainCamera();
    if (!main) return;
    CameraStack& stack = main->Overlays();
    if (cameraOverlayIndex >= 0) LeaveCameraStack();
    int place = cameraOverlayIndex < 0 ? stack.Count() : std::min(cameraOverlayIndex, stack.Count());
    for (const Handle<Camera>& camera : {_afterMosaicCamera, _mosaicCamera, _actionCamera}) {
        if (!stack.Contains(camera)) stack.Insert(place++, camera);
    }
}

void DialogScreen::LeaveCameraStack() {
    Handle<Camera> main = World::MainCamera();
    if (!main) return;
    for (const Handle<Camera>& camera : {_afterMosaicCamera, _mosaicCamera, _actionCamera}) main->Overlays().Remove(camera);
}

void DialogScreen::SetCameraOrthographicSize(float orthographicSize) {
    _actionCamera->ViewSize = _mosaicCamera->ViewSize = _afterMosaicCamera->ViewSize = orthographicSize;
}

// What a camera draws lies below every canvas that names none, and so below the scene's windows. The stage is therefore on such a canvas
// itself, and moves against its camera.
void DialogScreen::OnLateFrame() {
    const float zoom = kCanvasHeight / 2 / _actionCamera->ViewSize;
    _cameraView->SetScale({zoom, zoom, 1});
    _cameraView->SetPosition(-_actionCamera->Object().Position() * zoom);
}

void DialogScreen::CameraMoveHero(const CameraMoveHeroInfo& info) {
    for (const Handle<DialogHero>& hero : Heros()) {
        if (hero->Position() != info.Position) continue;
        const Vector2 face = _cameraView->ToLocal(hero->FacePosition()).XY();
        return MoveCamera(face + Vector2 {info.OffsetX, info.OffsetY}, info.GetZoomAdd(), info.MoveTime);
    }
}

void DialogScreen::CameraMovePosition(const CameraMovePositionInfo& info) {
    MoveCamera({info.X, info.Y}, info.GetZoomAdd(), info.MoveTime);
}

void DialogScreen::MoveCamera(Vector2 to, float zoomAdd, float seconds) {
    if (!_actionCamera) return Log::Warning("No Camera or Canvas");
    auto move = [=, this, from = _actionCamera->Object().Position(), size = _actionCamera->ViewSize](float share) {
        _actionCamera->Object().SetPosition(Mix(from, Vector3(to), share));
        SetCameraOrthographicSize(Mix(size, _cameraBaseOrthographicSize + zoomAdd, share));
    };
    StartRamp(seconds > 0 ? seconds : 1, TimeBase::Game, {this, move});
}

// The moving picture

void DialogScreen::InsertDynamicCG(const InsertDynamicCGInfo& info) {
    if (info.DynamicCGId.IsEmpty()) return Log::Warning("InsertDynamicCG Fail, info.DynamicCGId is null");
    const Asset<Template> pattern = _resourceManager->GetDynamicCG(info.DynamicCGId);
    if (!pattern) return Log::Warning("InsertDynamicCG Fail, GetDynamicCG is null, CGId = " + info.DynamicCGId);

    _dynamicCGAnchor->DestroyChildrenObjects();
    _dynamicCG = Place(pattern, _dynamicCGAnchor)->Below<RigView>();
    if (!_dynamicCG) return Log::Warning("InsertDynamicCG Fail, _dynamicCG is null, CGId = " + info.DynamicCGId);
    _mosaicCamera->Show();
    _adaptiveBoundary->Show();
    PlayActions(info.ActionNames, info.Speed, info.IsLoop, info.IsCanChangeActionName);
}

void DialogScreen::DynamicCGChangeAction(const DynamicCGChangeActionInfo& info) {
    if (!_dynamicCG) return;
    const uint32_t index = DynamicCGActionNameIndex();
    if (index >= info.ActionNames.Count() || info.ActionNames[index].IsEmpty()) {
        return Log::Warning("DynamicCG Change Action Fail, info.ActionName is null");
    }
    PlayActions(info.ActionNames, info.TimeScale, info.IsLoop, info.IsCanChangeActionName);
}

void DialogScreen::PlayActions(const Array<Text>& names, float speed, bool isLoop, bool canChange) {
    _changeActionNameBtn->Show(canChange);
    _dynamicCGActionNames = names;
    _dynamicCG->speed = speed;
    _dynamicCG->loop = isLoop;
    _dynamicCG->Play(names[DynamicCGActionNameIndex()], isLoop);
}

uint32_t DialogScreen::DynamicCGActionNameIndex() {
    if (_dynamicCGActionNameIndex >= _dynamicCGActionNames.Count()) _dynamicCGActionNameIndex = 0;
    return _dynamicCGActionNameIndex;
}

void DialogScreen::ClickChangeActionName() {
    if (!_dynamicCG) return;
    ++_dynamicCGActionNameIndex;
    _dynamicCG->Play(_dynamicCGActionNames[DynamicCGActionNameIndex()], _dynamicCG->loop);
}

void DialogScreen::RemoveDynamicCG() {
    _dynamicCGAnchor->DestroyChildrenObjects();
    _mosaicCamera->Hide();
    _adaptiveBoundary->Hide();
    _changeActionNameBtn->Hide();
}

}  // namespace game
