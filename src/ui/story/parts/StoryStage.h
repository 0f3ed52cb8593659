#pragma once

#include "ui/story/parts/StoryPart.h"

namespace game {

/// Where a scene plays: the background and its tint, the weather, effects, and what shakes it all.
class StoryStage final : public StoryPart {
    COMPONENT(StoryStage)

public:
    void InsertBackground(const InsertBackgroundInfo& info);
    void BackgroundColor(const BackgroundColorInfo& info);
    void BackgroundMove(const BackgroundMoveInfo& info);
    void SceneSituation(const SceneSituationInfo& info);
    void SceneShake(const SceneShakeInfo& info);

    void InsertEffect(const InsertEffectInfo& info) { PlaceEffect(info, info.AliveTime); }
    void SkipInsertEffect(const InsertEffectInfo& info) { PlaceEffect(info, 0); }
    void RemoveEffect(const RemoveEffectInfo& info) { DestroyEffect(info.EffectUniqueId); }
    void RemoveAllEffect();

    void SkipHandle() override;

private:
    Handle<Canvas> _actionCanvas, _backgroundMaskCanvas;
    Handle<Image> _backgroundPic, _backgroundMask;
    Handle<SceneObject> _situationAnchor, _frontEffectAnchor, _actionArea;
    Handle<PositionTween> _actionTweenP;
    std::map<uint32_t, Handle<SceneObject>> _effects;

    Routine Shake(Vector2 limits);
    void EndShake();
    /// `secondsLeft` counts only for an effect with a lifetime. Others stay.
    void PlaceEffect(const InsertEffectInfo& info, float secondsLeft);
    void DestroyEffect(uint32_t id);
};

}  // namespace game
