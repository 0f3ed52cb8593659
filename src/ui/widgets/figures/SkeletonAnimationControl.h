#pragma once

#include "core/Prelude.h"
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

// Models that the events of a `.controller` file play and fade.
namespace game {

/// Each leaves the model as it is when that lacks the animation.
struct SkeletonAnimationExtension {
    /// Holds the pose of one moment.
    static void StopInFrame(RigView& model, const Text& aniName, float frameTime, int32_t trackIndex = 0);
    /// Once, from the beginning up to that moment.
    static void PlayToTime(RigView& model, const Text& aniName, float endTime);
    /// Gives the animation's seconds.
    static float NxSetAnimation(RigView& model, const Text& aniName, bool loop);
};

/// Plays an effect object from its beginning, if there is one.
void RestartEffect(const Handle<SceneObject>& effect);

/// A model in the hands of a control.
struct SkeletonControl {
    Handle<RigView> Ani;
    /// Whether it loops, while it plays something once.
    std::optional<bool> Loop;

    /// With an end above 0 once, up to that moment; else as the model's loop flag says.
    void Play(const Text& aniName, float endTime = 0);
};

/// Drives one model.
class SkeletonAnimationControl final : public Component {
    COMPONENT(SkeletonAnimationControl)

public:
    void SetSkeletonAnimation(const Handle<RigView>& model);
    void AniPlayArray(const Text& aniName);
    /// The text names the animation, an int of 1 loops it, a float above 0 plays it once up to that moment.
    void AniPlayArrayWithEvent(const EventRecord& event);
    void AniPlayFadeIn(float seconds);
    void AniPlayFadeOut(float seconds);

private:
    OptionalHandle<RigView> _model;
    SkeletonControl _control;
};

/// Drives several models; an event's int is the key of the one that it means.
class SkeletonAnimationMutiControl final : public Component {
    COMPONENT(SkeletonAnimationMutiControl)

public:
    void SetSkeletonAnimationMuti(int32_t key, const Handle<RigView>& model) { _controls[key] = {model}; }
    /// The text names the animation ("SpAni": the answer to a tap, with its effect), a float above 0 plays it once up to that moment.
    void AniPlayMuti(const EventRecord& event);
    /// The float is the seconds.
    void AniPlayFadeInMuti(const EventRecord& event);
    void AniPlayFadeOutMuti(const EventRecord& event);
    void SetSkeletonMaterialReplacement();

private:
    std::map<int32_t, SkeletonControl> _controls;

    Handle<RigView> ModelOf(const EventRecord& event) const;
};

/// While it is switched on, the model on its object wears other materials.
class SkeletonMaterialReplacement final : public Component {
    COMPONENT(SkeletonMaterialReplacement)

public:
    /// Pairs, by their place. Without originals the first replacement stands for whatever the model wears at the start.
    Array<Asset<Material>> OriginalMaterial, ReplacementMaterial;
    bool ReplacementEnabled = false;
    /// A value that the model's material gets each frame.
    Text PhasePropertyName = "_FillPhase";
    float Phase = 1;

    /// Switches on that of a model, if it has one.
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
