#pragma once

#include "ui/story/parts/StoryPart.h"

namespace game {

class StoryLines;

/// What covers the whole screen: the transitions between scenes, and flashes.
class StoryCurtain final : public StoryPart {
    COMPONENT(StoryCurtain)

public:
    void StartSceneEnter(const SceneEnterInfo& info);
    void SkipSceneEnter();
    void StartSceneLeave(const SceneLeaveInfo& info);
    void SkipSceneLeave(const SceneLeaveInfo& info);
    void Flash(const FlashInfo& info) { StartFlashes(info, 0, info.Speed > 0 ? 0.5 / info.Speed : 0, 0); }
    void FlashFadeOut(const FlashInfo& info) { StartFlashes(info, 0, {}, info.Speed / 2); }
    void FlashFadeInOut(const FlashInfo& info) { StartFlashes(info, info.Speed / 4, {}, info.Speed / 4); }
    void SkipHandle() override;

private:
    Handle<Image> _fullScreen, _maskImage;
    Handle<AlphaGroup> _fullScreenCanvasGroup;
    Handle<SceneObject> _stageEffectAnchor;
    Handle<StoryLines> _lines;
    RoutineHandle _sceneEffectRoutine;
    bool _isHoldingCover = false;  // a scene has been left, and its cover will turn black

    /// Stops a transition that is still running.
    void CheckSceneEffect();
    void ClearForTransition();
    void Cover(Color color, float alpha = 1, float fill = 1);
    void Uncover();
    Routine PlayTransition(Asset<Template> pattern, float speed);
    Routine SceneEnter(SceneEnterInfo info);
    Routine Reveal(SceneEnterInfo info);
    Routine SceneLeave(SceneLeaveInfo info);
    void DrawLeave(SceneLeaveInfo::TransitionsEffect effect, float share);

    /// Each flash fades in, stands and fades out for so many seconds.
    void StartFlashes(const FlashInfo& info, float fadeIn, std::optional<double> stand, float fadeOut);
    Routine Flashes(FlashInfo info, float fadeIn, std::optional<double> stand, float fadeOut);
};

}  // namespace game
