/*
 * Draws the story's background and the transitions into and out of a scene. A background step sets
 * its picture or mask at once, or hands a function of the passed share to a ramp on game time. A
 * transition runs as one routine kept in `_sceneEffectRoutine`, and both start methods stop the
 * one before it. Simple effects are drawn on the full-screen image or the mask image, others are
 * templates placed under `_stageEffectAnchor`. Leaving builds up a cover and entering takes it
 * away, and the skip methods go straight to the end state.
 */
#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "engine/render/Stage.h"
#include "engine/template/Template.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Canvas.h"
#include "ui/story/DialogScreen.h"

namespace game {

namespace {

using Enter = SceneEnterInfo::TransitionsEffect;
using Leave = SceneLeaveInfo::TransitionsEffect;

// Relies on `WhiteFadeOut` being the last known value. It just logs, and the caller goes on with
// the unknown effect.
void WarnIfUnknown(Leave effect) {
    if (effect > Leave::WhiteFadeOut) Log::Warning(Format("Scene Leave, Unknow TransitionsEffect = {0}", effect));
}

}  // namespace

// The background

void DialogScreen::InsertBackground(const InsertBackgroundInfo& info) {
    _backgroundPic->Show();
    _backgroundMask->Show();
    _backgroundPic->color = Color::White;
    _backgroundPic->sprite = _resourceManager->GetBackground(info.Background);
    SceneObject& picture = _backgroundPic->Object();
    picture.SetScale({info.Scale, info.Scale, 1});
    picture.SetPosition(picture.Position() + Vector3(info.OffsetX, info.OffsetY));
    picture.SetAngles({0, info.IsFlipX ? 180.0f : 0.0f, info.IsFlipY ? 180.0f : 0.0f});
}

void DialogScreen::BackgroundColor(const BackgroundColorInfo& info) {
    // One step above or below the action canvas: with that at 10, the mask gets 11 and lies in
    // front of the figures, or 9 and lies behind them.
    _backgroundMaskCanvas->sortOrder = _actionCanvas->sortOrder.value_or(0) + (info.IsHeroMask ? 1 : -1);
    const Color from = _backgroundMask->color;
    // Begins as the present colour, because the result of `TryParse` is not looked at. The alpha
    // then comes from the step, whatever the colour code says.
    Color to = from;
    Color::TryParse(info.ColorCode, to);
    to.A = info.Alpha;
    StartRamp(info.ShowTime, TimeBase::Game, {this, [=, this](float share) { _backgroundMask->color = Mix(from, to, share); }});
}

void DialogScreen::BackgroundMove(const BackgroundMoveInfo& info) {
    // The start is read once and kept by value, so each frame is worked out from it and no error
    // adds up. The scale is a target but the offset is relative: from x = 100 with an offset of
    // 50, a share of 0.5 gives 125.
    const Vector3 scale = _backgroundPic->Object().Scale(), position = _backgroundPic->Object().Position();
    auto move = [=, this](float share) {
        _backgroundPic->Object().SetScale(Mix(scale, Vector3(info.Scale, info.Scale, 1), share));
        _backgroundPic->Object().SetPosition(position + Vector3(info.OffsetX, info.OffsetY) * share);
    };
    StartRamp(info.ShowTime, TimeBase::Game, {this, move});
}

void DialogScreen::SceneSituation(const SceneSituationInfo& info) {
    using enum SceneSituationInfo::SituationType;
    // `None` keeps the weather that is there, while `Close` gets past this line and clears it. An
    // unknown value clears it too, and then warns.
    if (info.Situation == None) return;
    _situationAnchor->DestroyChildrenObjects();
    if (info.Situation > Snow) return Log::Warning(Format("Unknow Situation, Situation = {0}", info.Situation));
    if (info.Situation != Close) Place(_resourceManager->GetSituationTemplate(info.Situation), _situationAnchor);
}

// What transitions share

void DialogScreen::CheckSceneEffect() {
    // A transition that ended by itself has nothing to stop, and what it left on the stage stays
    // until the new one clears it.
    if (_sceneEffectRoutine.IsDone()) return;
    _sceneEffectRoutine.Stop();
    ClearForTransition();
}

void DialogScreen::ClearForTransition() {
    RemoveDialog();
    _stageEffectAnchor->DestroyChildrenObjects();
}

void DialogScreen::Cover(Color color, float alpha, float fill) {
    _fullScreen->color = color;
    _fullScreen->fill = fill;
    _fullScreenCanvasGroup->alpha = alpha;
    _fullScreen->Show();
}

void DialogScreen::Uncover() {
    // The inverse of `Cover`, and of the captured picture as well, which is let go here and not
    // just hidden.
    _fullScreen->Hide();
    _maskImage->Hide();
    _maskImage->SetPicture({});
}

/// One that is animated keeps its last frame, and so this goes on until the next transition or a skip.
Routine DialogScreen::PlayTransition(Asset<Template> pattern, float speed) {
    Handle<SceneObject> transition = Place(pattern, _stageEffectAnchor);
    Handle<StatePlayer> animation = transition ? transition->Get<StatePlayer>() : nullptr;
    if (!animation) co_return;
    // The speed is set anew each frame because the game's scale may change midway. At a speed of 1
    // and a scale of 2 the animation gets 0.5, which looks the same in real time. A scale of 0
    // would divide by zero, so the last speed stays.
    while (animation) {
        // Transitions count real time, but an animation counts the game's.
        if (Clock::Scale() > 0) animation->speed = speed / static_cast<float>(Clock::Scale());
        co_await NextFrame();
    }
}

// Entering a scene: cover, hold while the next steps set the stage, reveal

void DialogScreen::StartSceneEnter(const SceneEnterInfo& info) {
    CheckSceneEffect();
    _sceneEffectRoutine = StartBeside(SceneEnter(info), {this, &DialogScreen::Uncover});
}

// Takes the parameters by value, since the routine outlives the call that started it.
Routine DialogScreen::SceneEnter(SceneEnterInfo info) {
    // Comes before the capture, so that a cover left by the last scene does not get into the
    // picture.
    Uncover();
    if (info.Effect > Enter::PresceneFadeIn) {
        Log::Warning(Format("Scene Enter, Unknow TransitionsEffect = {0}", info.Effect));
    } else if (info.Effect == Enter::PresceneFadeIn) {
        // The capture needs a finished frame. The old lines and effects are still on the stage
        // then, which is why `ClearForTransition` comes after it.
        co_await EndOfFrame();
        const Picture capturePic = Capture();
        _maskImage->SetPicture(capturePic);
        _maskImage->color.A = 1;
        _maskImage->Show(bool(capturePic));
    } else if (info.Effect != Enter::None) {
        Cover(info.Effect == Enter::WhiteFadeIn ? Color::White : Color::Black);
    }
    ClearForTransition();
    // The cover stays up for this long, in real time. Without an effect there is no cover, and the
    // routine just waits and ends.
    if (info.ShowTime > 0) co_await RealSeconds {info.ShowTime};
    if (info.Effect == Enter::None) co_return;

    // `ShowSpeed` has two meanings: for a drawn effect it is the length of the reveal in seconds,
    // for a template it is a play rate. A template starts on a stage that has just been uncovered.
    if (info.IsDrawn()) co_await Reveal(info);
    Uncover();
    if (info.IsDrawn()) co_return;
    co_await PlayTransition(_resourceManager->GetSceneEnterEffect(info.Effect), info.ShowSpeed);
    _stageEffectAnchor->DestroyChildrenObjects();
}

Routine DialogScreen::Reveal(SceneEnterInfo info) {
    // Copies the effect, because this method returns the ramp without waiting for it and `info` is
    // gone by the time the frames are drawn.
    auto reveal = [this, effect = info.Effect](float share) {
        if (effect == Enter::PresceneFadeIn) {
            _maskImage->color.A = 1 - share;
        } else if (effect == Enter::StepBlackToClockwise) {
            // Turns the other way from `DrawLeave`, with a fill that shrinks: at a share of 0.25,
            // three quarters are still black.
            _fullScreen->clockwise = false;
            Cover(Color::Black, 1, 1 - share);
        } else {
            _fullScreenCanvasGroup->alpha = 1 - share;
        }
    };
    return Ramp(info.ShowSpeed, reveal, TimeBase::Real);
}

void DialogScreen::SkipSceneEnter() {
    ClearForTransition();
    Uncover();
}

// Leaving a scene: cover, hold, black

void DialogScreen::StartSceneLeave(const SceneLeaveInfo& info) {
    CheckSceneEffect();
    // What this draws depends on how far `SceneLeave` has got: the effect in full before the hold,
    // and during it the black that follows.
    auto skipEnd = [this, effect = info.Effect] { _isHoldingCover ? Cover(Color::Black) : DrawLeave(effect, 1); };
    _sceneEffectRoutine = StartBeside(SceneLeave(info), {this, skipEnd});
}

Routine DialogScreen::SceneLeave(SceneLeaveInfo info) {
    _isHoldingCover = false;
    ClearForTransition();
    WarnIfUnknown(info.Effect);
    if (!info.IsDrawn()) {
        co_await PlayTransition(_resourceManager->GetSceneLeaveEffect(info.Effect), info.ShowSpeed);
    } else if (info.Effect != Leave::None) {
        // Capturing by reference works here, unlike in `Reveal`, because `info` lives in this
        // routine's frame while it waits for the ramp.
        co_await Ramp(info.ShowSpeed, [&](float share) { DrawLeave(info.Effect, share); }, TimeBase::Real);
    }
    // After a hold the screen is black whatever the effect was: a white fade with a `ShowTime` of
    // 2 stays white for two seconds and then turns black. Without a hold the effect's last look
    // remains.
    if (info.ShowTime > 0) {
        _isHoldingCover = true;
        co_await RealSeconds {info.ShowTime};
        Cover(Color::Black);
    }
    _stageEffectAnchor->DestroyChildrenObjects();
}

void DialogScreen::SkipSceneLeave(const SceneLeaveInfo& info) {
    ClearForTransition();
    WarnIfUnknown(info.Effect);
    // The same end as `SceneLeave` reaches: the effect at its full share, then black if there
    // would have been a hold.
    DrawLeave(info.Effect, 1);
    if (info.ShowTime > 0) Cover(Color::Black);
}

// Shared by the ramp and by the skips, so both end in the same picture. Effects not named here
// draw nothing.
void DialogScreen::DrawLeave(Leave effect, float share) {
    if (effect == Leave::StepBlackToClockwise) {
        _fullScreen->clockwise = true;
        Cover(Color::Black, 1, share);
    } else if (effect == Leave::BlackFadeOut || effect == Leave::WhiteFadeOut) {
        Cover(effect == Leave::WhiteFadeOut ? Color::White : Color::Black, share);
    }
}

}  // namespace game
