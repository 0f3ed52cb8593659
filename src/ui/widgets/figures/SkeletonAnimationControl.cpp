/*
 * Plays, cuts and fades skeleton animations on behalf of events, and swaps a model's material.
 * SkeletonAnimationControl drives one model, SkeletonAnimationMutiControl several, picked by the
 * event's Int; both hand the playing to SkeletonControl::Play and the fading to one Fade routine.
 * SkeletonMaterialReplacement works by polling: EnableOn just sets its flag, and its frame step
 * carries the change out.
 */
#include "ui/widgets/figures/SkeletonAnimationControl.h"

#include "engine/skeleton/RigView.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

COMPONENT_FIELDS(SkeletonAnimationControl, _model)
COMPONENT_OPERATIONS(SkeletonAnimationControl, AniPlayArray, AniPlayArrayWithEvent, AniPlayFadeIn, AniPlayFadeOut)
COMPONENT_FIELDS(SkeletonAnimationMutiControl)
COMPONENT_OPERATIONS(SkeletonAnimationMutiControl, AniPlayMuti, AniPlayFadeInMuti, AniPlayFadeOutMuti, SetSkeletonMaterialReplacement)
COMPONENT_FIELDS(SkeletonMaterialReplacement, OriginalMaterial, ReplacementMaterial, ReplacementEnabled, _model, PhasePropertyName, Phase)

namespace {

bool Has(const RigView& model, const Text& aniName) {
    return model.Animations().Contains(aniName);
}

void PlayPart(RigView& model, const Text& aniName, int32_t track, float from, float to) {
    // Tested before the tracks are cleared, so an unknown name leaves the running animation as it
    // is. Equal from and to, as StopInFrame passes them, hold a single frame.
    if (!Has(model, aniName)) return;
    model.ClearTracks();
    RigEntry& entry = model.Track(track).Play(aniName, false);
    entry.From = from;
    entry.To = to;
}

// Works by the clock, not by frames: 0.5 seconds into a fade-in of 2 seconds alpha is 0.25. A
// length of 0 skips the loop and its division. The model is tested after each wait because it may
// be destroyed meanwhile.
Routine Fade(Handle<RigView> model, float seconds, float from, float to) {
    const double start = Clock::Now();
    if (model) model->Alpha = from;
    for (double passed = 0; model && passed < seconds; passed = Clock::Now() - start) {
        model->Alpha = std::lerp(from, to, static_cast<float>(passed / seconds));
        co_await NextFrame {};
    }
    co_await EndOfFrame {};
    // The loop stops short of the end value, so it is set exactly here.
    if (model) model->Alpha = to;
}

}  // namespace

void SkeletonAnimationExtension::StopInFrame(RigView& model, const Text& aniName, float frameTime, int32_t trackIndex) {
    PlayPart(model, aniName, trackIndex, frameTime, frameTime);
}

void SkeletonAnimationExtension::PlayToTime(RigView& model, const Text& aniName, float endTime) {
    PlayPart(model, aniName, 0, 0, endTime);
}

float SkeletonAnimationExtension::NxSetAnimation(RigView& model, const Text& aniName, bool loop) {
    model.Play(aniName, loop);
    return model.Length(aniName);
}

void RestartEffect(const Handle<SceneObject>& effect) {
    if (!effect) return;
    effect->Hide();
    effect->Show();
}

void SkeletonControl::Play(const Text& aniName, float endTime) {
    if (!Ani || !Has(*Ani, aniName)) return;
    // A loop flag from an event counts once; without one the model's own flag is used.
    const bool loop = Loop.value_or(Ani->loop);
    Loop.reset();
    if (endTime <= 0) return Ani->Play(aniName, loop);
    // A cut play does not loop, so the flag is put back for the next full one.
    Loop = loop;
    SkeletonAnimationExtension::PlayToTime(*Ani, aniName, endTime);
}

void SkeletonAnimationControl::SetSkeletonAnimation(const Handle<RigView>& model) {
    _model = model;
    _control = {};
}

void SkeletonAnimationControl::AniPlayArray(const Text& aniName) {
    _control.Ani = _model;
    _control.Play(aniName);
}

void SkeletonAnimationControl::AniPlayArrayWithEvent(const EventRecord& event) {
    _control = {.Ani = _model, .Loop = event.Int == 1};
    _control.Play(event.Text, event.Float);
}

void SkeletonAnimationControl::AniPlayFadeIn(float seconds) {
    Start(Fade(_model, seconds, 0, 1));
}

void SkeletonAnimationControl::AniPlayFadeOut(float seconds) {
    Start(Fade(_model, seconds, 1, 0));
}

Handle<RigView> SkeletonAnimationMutiControl::ModelOf(const EventRecord& event) const {
    auto control = _controls.find(event.Int);
    return control == _controls.end() ? nullptr : control->second.Ani;
}

void SkeletonAnimationMutiControl::AniPlayMuti(const EventRecord& event) {
    Handle<RigView> model = ModelOf(event);
    if (!model) return;
    // SpAni names a child, not an animation: the model plays sp and the child's effect restarts.
    const bool isTap = event.Text == HeroPicObj::spAniObgName;
    _controls[event.Int].Play(isTap ? HeroPicObj::spName : event.Text, event.Float);
    if (isTap) RestartEffect(model->Object().Child(event.Text.View()));
}

void SkeletonAnimationMutiControl::AniPlayFadeInMuti(const EventRecord& event) {
    Start(Fade(ModelOf(event), event.Float, 0, 1));
}

void SkeletonAnimationMutiControl::AniPlayFadeOutMuti(const EventRecord& event) {
    Start(Fade(ModelOf(event), event.Float, 1, 0));
}

void SkeletonAnimationMutiControl::SetSkeletonMaterialReplacement() {
    for (const auto& [key, control] : _controls) {
        if (control.Ani) SkeletonMaterialReplacement::EnableOn(*control.Ani);
    }
}

void SkeletonMaterialReplacement::EnableOn(const RigView& model) {
    if (auto replacement = model.Object().Get<SkeletonMaterialReplacement>()) replacement->ReplacementEnabled = true;
}

Routine SkeletonMaterialReplacement::OnStart() {
    SetReplacementEnabled();
    return {};
}

void SkeletonMaterialReplacement::OnFrame() {
    SetReplacementEnabled();
    if (_model && _model->material) _model->OwnMaterial()->SetFloat(PhasePropertyName, Phase);
}

void SkeletonMaterialReplacement::SetReplacementEnabled() {
    if (!_model) _model = Object().Get<RigView>();
    if (!_model) return;
    // Taken once, before the first swap, or a replacement could pass for the original.
    if (!_original) _original = _model->material;
    if (_wasEnabled == ReplacementEnabled) return;
    _wasEnabled = ReplacementEnabled;
    // Back to the original first, so switching off or finding no pair ends there.
    _model->material = *_original;
    if (!ReplacementEnabled) return;
    for (uint32_t i = 0; i < ReplacementMaterial.Count(); ++i) {
        // Without originals the first replacement fits any model. Otherwise the lists pair by
        // index: an original found at 1 takes replacement 1, and a later match wins.
        const bool isPair = OriginalMaterial.IsEmpty() ? i == 0 : i < OriginalMaterial.Count() && OriginalMaterial[i] == *_original;
        if (isPair && ReplacementMaterial[i]) _model->material = ReplacementMaterial[i];
    }
}

}  // namespace game
