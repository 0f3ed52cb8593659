#pragma once

#include "ui/story/parts/StoryPart.h"

namespace game {

class StoryCast;

/// The camera of the stage and its two helpers for moving pictures. They are overlays of the main camera.
class StoryCamera final : public StoryPart {
    COMPONENT(StoryCamera)

public:
    void CameraMoveHero(const CameraMoveHeroInfo& info);
    void CameraMovePosition(const CameraMovePositionInfo& info);
    void Begin() override;
    void GiveBack() override;

protected:
    Routine OnStart() override;
    void OnLateFrame() override;

private:
    Handle<SceneObject> _cameraView;  // holds the stage and its cameras
    Handle<Camera> _actionCamera, _mosaicCamera, _afterMosaicCamera;
    float _cameraBaseOrthographicSize = 360;
    Handle<StoryCast> _cast;

    /// Puts them at this place among the overlays. Below 0, those that are not there yet come last.
    void SetCameraOverlayIndex(int32_t cameraOverlayIndex);
    void SetCameraOrthographicSize(float orthographicSize);
    void MoveCamera(Vector2 to, float zoomAdd, float seconds);
};

}  // namespace game
