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
    void Flash(const FlashInfo& info) { StartFlashes(info, &StoryCurtain::FlashOnce); }
    void FlashFadeOut(const FlashInfo& info) { StartFlashes(info, &StoryCurtain::FadeOut); }
    void FlashFadeInOut(const FlashInfo& info) { StartFlashes(info, &StoryCurtain::FadeInOut); }
    void SkipHandle() override;

private:
    Handle<Image> _fullScreen, _maskImage;
    Handle<AlphaGroup> _fullScreenCanvasGroup;
    Handle<SceneObject> _stageEffectAnchor;
    Handle<StoryLines> _lines;
    RoutineHandle _sceneEffectRoutine;
    bool _isHoldingCover = false;  // a scene has been left, and its cover will turn black

    void CheckSceneEffect();
    void ClearForTransition();
    void Cover(Color color, float alpha = 1, float fill = 1);
    void Uncover();
    Routine PlayTransition(Asset<Template> pattern, float speed);
    Routine SceneEnter(SceneEnterInfo info);
    Routine Reveal(SceneEnterInfo info);
    Routine SceneLeave(SceneLeaveInfo info);
    void DrawLeave(SceneLeaveInfo::TransitionsEffect effect, float share);

    using OneFlash = Routine (StoryCurtain::*)(float peak, float speed);
    void StartFlashes(const FlashInfo& info, OneFlash one);
    Routine Flashes(FlashInfo info, OneFlash one);
    Routine FlashOnce(float peak, float speed);
    Routine FadeOut(float peak, float speed);
    Routine FadeInOut(float peak, float speed);
    Routine FadeCover(float from, float to, float seconds);
};

}  // namespace game
