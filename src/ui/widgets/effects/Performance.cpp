#include "ui/widgets/effects/Performance.h"

#include "core/PermanentControl.h"
#include "engine/animation/StatePlayer.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "ui/widgets/effects/Tweens.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

COMPONENT_FIELDS(Performance, _ani, _tweens, _backBg, _aniPlayTime, _staysOpen)
COMPONENT_OPERATIONS(Performance, AnimationEnd, Skip)

Routine Performance::OnStart() {
    if (_backBg) _backBg->Click.Add({this, &Performance::Skip});
    if (_ani) _ani->Enable(false);
    co_await Until {[this] { return !IsLoading(); }};
    OnReady();
    _phase = Phase::Playing;
    if (_ani) _ani->Enable();
    if (_tweens) _tweens->Enable();
    if (_aniPlayTime <= 0) co_return;
    co_await RealSeconds {_aniPlayTime};
    AnimationEnd();
}

Routine Performance::Host(Routine open, Handle<Performance> (*find)()) {
    struct Hosting {
        Handle<Performance> Show;
        bool IsCovered = true;

        void Uncover() {
            if (!std::exchange(IsCovered, false)) return;
            if (GData::PermanentControl) GData::PermanentControl->CloseLoading();
        }
        ~Hosting() {
            Uncover();
            if (Show) Show->Close();
            if (GData::EscapeManager) GData::EscapeManager->Lock = false;
        }
    } hosting;
    GData::EscapeManager->Lock = true;
    GData::PermanentControl->OpenLoading();
    co_await std::move(open);
    hosting.Show = find();
    // Without its figures the stage would stand empty, so the player sees only the loading overlay until the show has begun.
    const Handle<AlphaGroup> stage = hosting.Show ? hosting.Show->Object().GetOrAdd<AlphaGroup>() : nullptr;
    if (stage) stage->alpha = 0;
    co_await Until {[&] { return !hosting.Show || hosting.Show->_phase != Phase::Loading; }};
    co_await NextFrame {};  // its animation, which was disabled, starts then
    if (stage) stage->alpha = 1;
    hosting.Uncover();
    co_await Until {[&] { return !hosting.Show; }};
}

bool Performance::IsLoading() const {
    const auto isFigureLoading = [](const Handle<HeroSDObj>& figure) { return !figure->LoadComplete(); };
    const auto isPictureLoading = [](const Handle<HeroPicObj>& picture) { return picture->isLoading(); };
    return std::ranges::any_of(Object().AllBelow<HeroSDObj>(true), isFigureLoading) ||
           std::ranges::any_of(Object().AllBelow<HeroPicObj>(true), isPictureLoading);
}

void Performance::Skip() {
    if (_phase != Phase::Playing) return;
    if (_tweens) _tweens->ToEnd();
    if (_ani) _ani->Finish();
    AnimationEnd();
}

void Performance::AnimationEnd() {
    if (_phase != Phase::Playing) return;
    _phase = Phase::Over;
    OnOver();
    if (!_staysOpen) Close();
}

}  // namespace game
