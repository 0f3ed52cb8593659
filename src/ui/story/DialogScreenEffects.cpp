#include "core/Widgets.h"
#include "engine/template/Template.h"
#include "engine/tween/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "libs/utilities/Probability.h"
#include "ui/story/DialogScreen.h"

namespace game {

constexpr Vector2 kShakeLimits[] {{0, 5}, {15, 0}, {30, 10}};  // from `UpDown` on
constexpr double kShakeSeconds = 1;

// Shakes

void DialogScreen::SceneShake(const SceneShakeInfo& info) {
    using enum SceneShakeInfo::ShakeType;
    EndShake();
    if (info.Shake == None) return;
    if (info.Shake > Fall) return Log::Warning(Format("Scene Shake, Unknow Shake Type = {0}", info.Shake));
    if (info.Shake == Fall) Place(_resourceManager->SceneShakeFallEffect, _frontEffectAnchor);
    StartBeside(Shake(kShakeLimits[static_cast<size_t>(info.Shake) - 1]), {this, &DialogScreen::EndShake});
}

Routine DialogScreen::Shake(Vector2 limits) {
    auto draw = [](float limit) { return limit > 0 ? Probability::GetRandomFloat(-limit, limit) : 0; };
    for (const double end = Clock::Now() + kShakeSeconds; !Clock::HasPassed(end, Clock::Now());) {
        _actionTweenP->StartHere();
        _actionTweenP->to = {draw(limits.X), draw(limits.Y)};
        _actionTweenP->Restart();
        co_await Seconds {_actionTweenP->duration};
    }
    EndShake();
}

void DialogScreen::EndShake() {
    _actionTweenP->Stop();
    _actionArea->SetPosition({});
}

// Flashes

void DialogScreen::StartFlashes(const FlashInfo& info, Routine (DialogScreen::*one)(float, float)) {
    if (info.Times != 0) StartBeside(Flashes(info, one), {this, [this] { _fullScreen->Hide(); }});
}

Routine DialogScreen::Flashes(FlashInfo info, Routine (DialogScreen::*one)(float, float)) {
    Color color = Color::Black;
    Color::TryParse(info.ColorCode, color);
    const float peak = info.Alpha / 100;
    for (uint32_t i = 0; i < info.Times; ++i) {
        Cover(color, peak);
        co_await (this->*one)(peak, info.Speed);
        _fullScreen->Hide();
        if (i + 1 < info.Times) co_await Seconds {info.CD};
    }
}

Routine DialogScreen::Flash(float, float speed) {
    co_await Seconds {speed > 0 ? 0.5 / speed : 0};
}

Routine DialogScreen::FlashFadeOut(float peak, float speed) {
    return FadeCover(peak, 0, speed / 2);
}

Routine DialogScreen::FlashFadeInOut(float peak, float speed) {
    co_await FadeCover(0, peak, speed / 4);
    co_await FadeCover(peak, 0, speed / 4);
}

Routine DialogScreen::FadeCover(float from, float to, float seconds) {
    return Ramp(seconds, [=, this](float share) { _fullScreenCanvasGroup->alpha = Mix(from, to, share); }, TimeBase::Real);
}

// Effects

void DialogScreen::InsertEffect(const InsertEffectInfo& info) {
    const Asset<Template> pattern = _resourceManager->GetEffect(info.Effect);
    if (!pattern) return;
    DestroyEffect(info.EffectUniqueId);
    const bool passes = info.AliveTime > 0;
    if (passes && _skiping) return;
    Handle<SceneObject> effect = _effects[info.EffectUniqueId] = Place(pattern, _frontEffectAnchor);
    effect->SetPosition({info.OffsetX, info.OffsetY, info.OffsetZ});
    if (passes) effect->Destroy(info.AliveTime);
}

void DialogScreen::DestroyEffect(uint32_t id) {
    if (auto entry = _effects.extract(id); entry && entry.mapped()) entry.mapped()->Destroy();
}

void DialogScreen::RemoveAllEffect() {
    while (!_effects.empty()) DestroyEffect(_effects.begin()->first);
}

}  // namespace game
