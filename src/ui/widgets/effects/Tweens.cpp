#include "ui/widgets/effects/Tweens.h"

#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"

namespace game {

COMPONENT_FIELDS(TweenSlider, from, to)
COMPONENT_FIELDS(TweenFillAmount, from, to)
COMPONENT_FIELDS(TweenCutoff, from, to)
COMPONENT_FIELDS(TweenGroup, tweenGroup, ReplayOnEnable, PlayForward)

float TweenSlider::Value() const {
    return cachedTarget() ? cachedTarget()->Value() : 0;
}

void TweenSlider::SetValue(const float& value) {
    if (cachedTarget()) cachedTarget()->SetValue(value);
}

float TweenFillAmount::Value() const {
    return cachedTarget() ? float(cachedTarget()->fill) : 0;
}

void TweenFillAmount::SetValue(const float& value) {
    if (cachedTarget()) cachedTarget()->fill = value;
}

static constexpr std::string_view kCutoff = "_Cutoff";

static Asset<Material> CutoffMaterial(const SceneObject& object) {
    Handle<Drawable> drawable = object.Get<Drawable>();
    return drawable && drawable->material && drawable->material->Has(kCutoff) ? drawable->OwnMaterial() : nullptr;
}

Handle<TweenCutoff> TweenCutoff::Begin(const Handle<SceneObject>& object, float duration, float to) {
    Handle<TweenCutoff> tween = Tween::Begin<TweenCutoff>(object, duration);
    tween->to = to;
    if (duration <= 0) tween->ToEnd();
    return tween;
}

float TweenCutoff::Value() const {
    Asset<Material> material = CutoffMaterial(Object());
    return material ? material->GetFloat(kCutoff) : 0;
}

void TweenCutoff::SetValue(const float& value) {
    if (Asset<Material> material = CutoffMaterial(Object())) material->SetFloat(kCutoff, value);
}

void TweenCutoff::Apply(float factor, bool) {
    SetValue(std::lerp(from, to, std::clamp(factor, 0.0f, 1.0f)));
}

Array<Handle<Tween>> TweenGroup::Members() const {
    Array<Handle<Tween>> tweens = Object().AllBelow<Tween>();
    tweens.RemoveIf([this](const Handle<Tween>& tween) { return !InGroup(tween); });
    return tweens;
}

void TweenGroup::Play(bool forward) {
    for (const auto& tween : Members()) tween->Play(forward);
}

void TweenGroup::ResetToBeginning(bool forward) {
    for (const auto& tween : Members()) tween->Reset(forward);
}

void TweenGroup::ResetToPlay(bool forward) {
    for (const auto& tween : Members()) tween->Restart(forward);
}

void TweenGroup::ToEnd() {
    for (const auto& tween : Members()) {
        if (tween->style == TweenStyle::Once) tween->ToEnd();
    }
}

void TweenGroup::OnShown() {
    if (ReplayOnEnable) return ResetToPlay(PlayForward);
    Play(PlayForward);
}

}  // namespace game
