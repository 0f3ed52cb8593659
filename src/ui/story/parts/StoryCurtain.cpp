#include "ui/story/parts/StoryCurtain.h"

#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "engine/render/Stage.h"
#include "engine/scene/Frame.h"
#include "engine/ui/AlphaGroup.h"
#include "ui/story/parts/StoryLines.h"

namespace game {

COMPONENT_FIELDS(StoryCurtain, _fullScreen, _maskImage, _fullScreenCanvasGroup, _stageEffectAnchor, _lines)

namespace {

using Enter = SceneEnterInfo::TransitionsEffect;
using Leave = SceneLeaveInfo::TransitionsEffect;

void WarnIfUnknown(Leave effect) {
    if (effect > Leave::WhiteFadeOut) Log::Warning(Format("Scene Leave, Unknow TransitionsEffect = {0}", effect));
}

}  // namespace

// What transitions share

void StoryCurtain::CheckSceneEffect() {
    if (_sceneEffectRoutine.IsDone()) return;
    _sceneEffectRoutine.Stop();
    ClearForTransition();
}

void StoryCurtain::ClearForTransition() {
    _lines->RemoveDialog();
    _stageEffectAnchor->DestroyChildrenObjects();
}

void StoryCurtain::SkipHandle() {
    StoryPart::SkipHandle();
    _stageEffectAnchor->DestroyChildrenObjects();
}

void StoryCurtain::Cover(Color color, float alpha, float fill) {
    _fullScreen->color = color;
    _fullScreen->fill = fill;
    _fullScreenCanvasGroup->alpha = alpha;
    _fullScreen->Show();
}

void StoryCurtain::Uncover() {
    _fullScreen->Hide();
    _maskImage->Hide();
    _maskImage->SetPicture({});
}

/// An animated transition keeps its last frame, so this goes on until the next transition or a skip removes it.
Routine StoryCurtain::PlayTransition(Asset<Template> pattern, float speed) {
    Handle<SceneObject> transition = Place(pattern, _stageEffectAnchor);
    Handle<StatePlayer> animation = transition ? transition->Get<StatePlayer>() : nullptr;
    if (!animation) co_return;
    while (animation) {
        // Transitions count real time, but an animation counts the game's.
        if (Clock::Scale() > 0) animation->speed = speed / static_cast<float>(Clock::Scale());
        co_await NextFrame();
    }
}

// Entering a scene: cover, hold while the next steps set the stage, reveal

void StoryCurtain::StartSceneEnter(const SceneEnterInfo& info) {
    CheckSceneEffect();
    _sceneEffectRoutine = StartBeside(SceneEnter(info), {this, &StoryCurtain::Uncover});
}

Routine StoryCurtain::SceneEnter(SceneEnterInfo info) {
    Uncover();
    if (info.Effect > Enter::PresceneFadeIn) {
        Log::Warning(Format("Scene Enter, Unknow TransitionsEffect = {0}", info.Effect));
    } else if (info.Effect == Enter::PresceneFadeIn) {
        co_await EndOfFrame();
        const Picture capturePic = Capture();
        _maskImage->SetPicture(capturePic);
        _maskImage->color.A = 1;
        _maskImage->Show(bool(capturePic));
        StartNow(_maskImage->Object());  // it takes the place of what it shows in this very frame
    } else if (info.Effect != Enter::None) {
        Cover(info.Effect == Enter::WhiteFadeIn ? Color::White : Color::Black);
    }
    ClearForTransition();
    if (info.ShowTime > 0) co_await RealSeconds {info.ShowTime};
    if (info.Effect == Enter::None) co_return;

    if (info.IsDrawn()) {
        co_await Reveal(info);
        Uncover();
        co_return;
    }
    Uncover();
    co_await PlayTransition(Story().ResourceManager->GetSceneEnterEffect(info.Effect), info.ShowSpeed);
    _stageEffectAnchor->DestroyChildrenObjects();
}

Routine StoryCurtain::Reveal(SceneEnterInfo info) {
    auto reveal = [this, effect = info.Effect](float share) {
        if (effect == Enter::PresceneFadeIn) {
            _maskImage->color.A = 1 - share;
        } else if (effect == Enter::StepBlackToClockwise) {
            _fullScreen->clockwise = false;
            Cover(Color::Black, 1, 1 - share);
        } else {
            _fullScreenCanvasGroup->alpha = 1 - share;
        }
    };
    return Ramp(info.ShowSpeed, reveal, TimeBase::Real);
}

void StoryCurtain::SkipSceneEnter() {
    ClearForTransition();
    Uncover();
}

// Leaving a scene: cover, hold, black

void StoryCurtain::StartSceneLeave(const SceneLeaveInfo& info) {
    CheckSceneEffect();
    auto skipEnd = [this, effect = info.Effect] {
        if (_isHoldingCover) return Cover(Color::Black);
        DrawLeave(effect, 1);
    };
    _sceneEffectRoutine = StartBeside(SceneLeave(info), {this, skipEnd});
}

Routine StoryCurtain::SceneLeave(SceneLeaveInfo info) {
    _isHoldingCover = false;
    ClearForTransition();
    WarnIfUnknown(info.Effect);
    if (!info.IsDrawn()) {
        co_await PlayTransition(Story().ResourceManager->GetSceneLeaveEffect(info.Effect), info.ShowSpeed);
    } else if (info.Effect != Leave::None) {
        co_await Ramp(info.ShowSpeed, [&](float share) { DrawLeave(info.Effect, share); }, TimeBase::Real);
    }
    if (info.ShowTime > 0) {
        _isHoldingCover = true;
        co_await RealSeconds {info.ShowTime};
        Cover(Color::Black);
    }
    _stageEffectAnchor->DestroyChildrenObjects();
}

void StoryCurtain::SkipSceneLeave(const SceneLeaveInfo& info) {
    ClearForTransition();
    WarnIfUnknown(info.Effect);
    DrawLeave(info.Effect, 1);
    if (info.ShowTime > 0) Cover(Color::Black);
}

void StoryCurtain::DrawLeave(Leave effect, float share) {
    if (effect == Leave::StepBlackToClockwise) {
        _fullScreen->clockwise = true;
        Cover(Color::Black, 1, share);
    } else if (effect == Leave::BlackFadeOut || effect == Leave::WhiteFadeOut) {
        Cover(effect == Leave::WhiteFadeOut ? Color::White : Color::Black, share);
    }
}

// Flashes

void StoryCurtain::StartFlashes(const FlashInfo& info, float fadeIn, std::optional<double> stand, float fadeOut) {
    StartBeside(Flashes(info, fadeIn, stand, fadeOut), {this, [this] { _fullScreen->Hide(); }});
}

Routine StoryCurtain::Flashes(FlashInfo info, float fadeIn, std::optional<double> stand, float fadeOut) {
    Color color = Color::Black;
    Color::TryParse(info.ColorCode, color);
    const float peak = info.Alpha / 100;
    auto fade = [this](float from, float to, float seconds) {
        return Ramp(seconds, [=, this](float share) { _fullScreenCanvasGroup->alpha = Mix(from, to, share); }, TimeBase::Real);
    };
    for (uint32_t i = 0; i < info.Times; ++i) {
        Cover(color, peak);
        co_await fade(0, peak, fadeIn);
        if (stand) co_await Seconds {*stand};
        co_await fade(peak, 0, fadeOut);
        _fullScreen->Hide();
        if (i + 1 < info.Times) co_await Seconds {info.CD};
    }
}

}  // namespace game
