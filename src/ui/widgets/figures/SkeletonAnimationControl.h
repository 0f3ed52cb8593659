#pragma once

#include "core/Prelude.h"
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

// Models that the events of a `.controller` file play and fade.
namespace game {

/// These change nothing if the model lacks the animation.
struct SkeletonAnimationExtension {
    /// Shows the pose at `frameTime` and keeps it.
    static void StopInFrame(RigView& model, const Text& aniName, float frameTime, int32_t trackIndex = 0);
    /// Plays once from the beginning to `endTime`.
    static void PlayToTime(RigView& model, const Text& aniName, float endTime);
    /// Returns the length in seconds.
    static float NxSetAnimation(RigView& model, const Text& aniName, bool loop);
};

/// Plays an effect object from its beginning, if there is one.
void RestartEffect(const Handle<SceneObject>& effect);

/// A model that a control plays.
struct SkeletonControl {
    Handle<RigView> Ani;
    /// Whether the next whole animation loops. Without a value the model's flag counts.
    std::optional<bool> Loop;

    /// Plays once up to `endTime` if that is above 0; else the whole animation, looped or not.
    void Play(const Text& aniName, float endTime = 0);
};

/// Lets events play and fade one model.
class SkeletonAnimationControl final : public Component {
    COMPONENT(SkeletonAnimationControl)

public:
    void SetSkeletonAnimation(const Handle<RigView>& model);
    void AniPlayArray(const Text& aniName);
    /// The event's text names the animation. An int of 1 loops it; a float above 0 plays it once up to that second.
    void AniPlayArrayWithEvent(const EventRecord& event);
    void AniPlayFadeIn(float seconds);
    void AniPlayFadeOut(float seconds);

private:
    OptionalHandle<RigView> _model;
    SkeletonControl _control;
};

/// Lets events play and fade several models. The int of an event is the key of its model.
class SkeletonAnimationMutiControl final : public Component {
    COMPONENT(SkeletonAnimationMutiControl)

public:
    void SetSkeletonAnimationMuti(int32_t key, const Handle<RigView>& model) { _controls[key] = {model}; }
    /// The event's text names the animation, or with "SpAni" the answer to a tap. A float above 0 plays it once up to that second.
    void AniPlayMuti(const EventRecord& event);
    // The event's float is the duration in seconds.
    void AniPlayFadeInMuti(const EventRecord& event);
    void AniPlayFadeOutMuti(const EventRecord& event);
    void SetSkeletonMaterialReplacement();

private:
    std::map<int32_t, SkeletonControl> _controls;

    Handle<RigView> ModelOf(const EventRecord& event) const;
};

/// While it is enabled, the model on its object has another material.
class SkeletonMaterialReplacement final : public Component {
    COMPONENT(SkeletonMaterialReplacement)

public:
    /// Each replacement stands for the original of the same index. Without originals the first replacement stands for any material.
    Array<Asset<Material>> OriginalMaterial, ReplacementMaterial;
    bool ReplacementEnabled = false;
    /// The material's property that is set to `Phase` each frame.
    Text PhasePropertyName = "_FillPhase";
    float Phase = 1;

    /// Enables a model's replacement, if it has one.
    static void EnableOn(const RigView& model);
    /// Applies `ReplacementEnabled` now, not in the next frame.
    void SetReplacementEnabled();

protected:
    Routine OnStart() override;
    void OnFrame() override;

private:
    OptionalHandle<RigView> _model;
    std::optional<Asset<Material>> _original;  // what the model wore at the start
    bool _wasEnabled = false;
};

}  // namespace game
