#include "ui/story/parts/StoryStage.h"

#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "libs/utilities/Probability.h"

namespace game {

COMPONENT_FIELDS(StoryStage, _actionCanvas, _backgroundMaskCanvas, _backgroundPic, _backgroundMask, _situationAnchor, _frontEffectAnchor,
                 _actionArea, _actionTweenP)

constexpr Vector2 kShakeLimits[] {{0, 5}, {15, 0}, {30, 10}};  // from `UpDown` on
constexpr double kShakeSeconds = 1;

// The background

void StoryStage::InsertBackground(const InsertBackgroundInfo& info) {
    _backgroundPic->sprite = Story().ResourceManager->GetBackground(info.Background);
    _backgroundPic->color = _backgroundPic->sprite ? Color::White : Color::Black;
    SceneObject& picture = _backgroundPic->Object();
    picture.SetScale({info.Scale, info.Scale, 1});
    picture.SetPosition(picture.Position() + Vector3(info.OffsetX, info.OffsetY));
    picture.SetAngles({0, info.IsFlipX ? 180.0f : 0.0f, info.IsFlipY ? 180.0f : 0.0f});
}

void StoryStage::BackgroundColor(const BackgroundColorInfo& info) {
    _backgroundMaskCanvas->sortOrder = _actionCanvas->sortOrder.value_or(0) + (info.IsHeroMask ? 1 : -1);
    const Color from = _backgroundMask->color;
    Color to = from;
    Color::TryParse(info.ColorCode, to);
    to.A = info.Alpha;
    StartRamp(info.ShowTime, TimeBase::Game, {this, [=, this](float share) { _backgroundMask->color = Mix(from, to, share); }});
}

void StoryStage::BackgroundMove(const BackgroundMoveInfo& info) {
    const Vector3 scale = _backgroundPic->Object().Scale(), position = _backgroundPic->Object().Position();
    auto move = [=, this](float share) {
        _backgroundPic->Object().SetScale(Mix(scale, Vector3(info.Scale, info.Scale, 1), share));
        _backgroundPic->Object().SetPosition(position + Vector3(info.OffsetX, info.OffsetY) * share);
    };
    StartRamp(info.ShowTime, TimeBase::Game, {this, move});
}

void StoryStage::SceneSituation(const SceneSituationInfo& info) {
    using enum SceneSituationInfo::SituationType;
    if (info.Situation == None) return;
    _situationAnchor->DestroyChildrenObjects();
    if (info.Situation > Snow) return Log::Warning(Format("Unknow Situation, Situation = {0}", info.Situation));
    if (info.Situation != Close) Place(Story().ResourceManager->GetSituationTemplate(info.Situation), _situationAnchor);
}

void StoryStage::SkipHandle() {
    StoryPart::SkipHandle();
    _situationAnchor->DestroyChildrenObjects();
}

// Shakes

void StoryStage::SceneShake(const SceneShakeInfo& info) {
    using enum SceneShakeInfo::ShakeType;
    EndShake();
    if (info.Shake == None) return;
    if (info.Shake > Fall) return Log::Warning(Format("Scene Shake, Unknow Shake Type = {0}", info.Shake));
    if (info.Shake == Fall) Place(Story().ResourceManager->SceneShakeFallEffect, _frontEffectAnchor);
    StartBeside(Shake(kShakeLimits[static_cast<size_t>(info.Shake) - 1]), {this, &StoryStage::EndShake});
}

Routine StoryStage::Shake(Vector2 limits) {
    auto draw = [](float limit) { return limit > 0 ? Probability::GetRandomFloat(-limit, limit) : 0; };
    const double end = Clock::Now() + kShakeSeconds;
    while (!Clock::HasPassed(end, Clock::Now())) {
        _actionTweenP->StartHere();
        _actionTweenP->to = {draw(limits.X), draw(limits.Y)};
        _actionTweenP->Restart();
        co_await Seconds {_actionTweenP->duration};
    }
    EndShake();
}

void StoryStage::EndShake() {
    _actionTweenP->Stop();
    _actionArea->SetPosition({});
}

// Effects

void StoryStage::PlaceEffect(const InsertEffectInfo& info, float secondsLeft) {
    const Asset<Template> pattern = Story().ResourceManager->GetEffect(info.Effect);
    if (!pattern) return;
    DestroyEffect(info.EffectUniqueId);
    const Handle<SceneObject> effect = Place(pattern, _frontEffectAnchor);
    _effects[info.EffectUniqueId] = effect;
    effect->SetPosition({info.OffsetX, info.OffsetY, info.OffsetZ});
    if (info.AliveTime > 0) effect->Destroy(secondsLeft);
}

void StoryStage::DestroyEffect(uint32_t id) {
    if (auto entry = _effects.extract(id); entry && entry.mapped()) entry.mapped()->Destroy();
}

void StoryStage::RemoveAllEffect() {
    while (!_effects.empty()) DestroyEffect(_effects.begin()->first);
}

}  // namespace game
