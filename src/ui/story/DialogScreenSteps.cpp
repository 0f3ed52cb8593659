#include "engine/scene/Duplicate.h"
#include "engine/ui/Button.h"
#include "ui/story/DialogHero.h"
#include "ui/story/DialogScreen.h"

namespace game {

/// What each kind of step does.
struct DialogScreen::Steps {
    using Screen = DialogScreen;
    using Operation = void (*)(Screen&, const DialogShowSetting&);

    struct Kind {
        ShowType Show;
        Operation Play;
        Operation Skip = Play;  // what takes time is at its end at once
    };

    // An operation gets the parameters in the class that it asks for.
    static void Call(Screen& screen, const DialogShowSetting&, void (Screen::*operation)()) { (screen.*operation)(); }
    template <class Info>
    static void Call(Screen& screen, const DialogShowSetting& step, void (Screen::*operation)(const Info&)) {
        (screen.*operation)(step);
    }
    template <class Info>
    static void Call(Screen& screen, const DialogShowSetting& step, Routine (Screen::*routine)(Info)) {
        screen.Start((screen.*routine)(step));
    }
    template <class Info>
    static void Call(Screen& screen, const DialogShowSetting& step, void (DialogHero::*operation)(const Info&)) {
        const Info info = step;
        if (Handle<DialogHero> hero = screen._heros.ValueOr(info.HeroUniqueId)) ((*hero).*operation)(info);
    }

    template <auto operation>
    static void On(Screen& screen, const DialogShowSetting& step) {
        Call(screen, step, operation);
    }
    template <auto flash>
    static void Repeat(Screen& screen, const DialogShowSetting& step) {
        screen.StartFlashes(step, flash);
    }
    static void Nothing(Screen&, const DialogShowSetting&) {}

    static const Kind* Find(ShowType show) {
        static constexpr Kind kKinds[] {
            {ShowType::InsertDialog, On<&Screen::StartInsertDialog>, On<&Screen::SkipInsertDialog>},
            {ShowType::InsertHero, On<&Screen::InsertHero>},
            {ShowType::InsertTitle, On<&Screen::InsertTitle>, Nothing},
            {ShowType::InsertOption, On<&Screen::InsertOption>, On<&Screen::SkipInsertOption>},
            {ShowType::InsertBackground, On<&Screen::InsertBackground>},
            {ShowType::InsertSound, On<&Screen::InsertSound>},
            {ShowType::InsertBGM, On<&Screen::InsertBGM>},
            {ShowType::InsertBackgroundVoice, On<&Screen::InsertBackgroundVoice>},
            {ShowType::InsertEffect, On<&Screen::InsertEffect>},
            {ShowType::InsertDynamicCG, On<&Screen::InsertDynamicCG>},

            {ShowType::RemoveHero, On<&Screen::RemoveHero>},
            {ShowType::RemoveAllHero, On<&Screen::RemoveAllHero>},
            {ShowType::RemoveSound, On<&Screen::RemoveSound>},
            {ShowType::RemoveBGM, On<&Screen::RemoveBGM>},
            {ShowType::RemoveBackgroundVoice, On<&Screen::RemoveBackgroundVoice>},
            {ShowType::RemoveEffect, On<&Screen::RemoveEffect>},
            {ShowType::RemoveAllEffect, On<&Screen::RemoveAllEffect>},
            {ShowType::RemoveDynamiceCG, On<&Screen::RemoveDynamicCG>},
            {ShowType::RemoveDialog, On<&Screen::RemoveDialog>},
            {ShowType::RemoveTitle, On<&Screen::RemoveTitle>},

            {ShowType::HeroColor, On<&DialogHero::HeroColor>},
            {ShowType::HeroDistance, On<&DialogHero::HeroDistance>, On<&DialogHero::SkipHeroDistance>},
            {ShowType::HeroExpressionChange, On<&DialogHero::HeroExpressionChange>},
            {ShowType::HeroEmoticon, On<&DialogHero::HeroEmoticon>, Nothing},
            {ShowType::HeroShake, On<&DialogHero::HeroShake>, Nothing},
            {ShowType::HeroPosition, On<&DialogHero::HeroPosition>, On<&DialogHero::SkipHeroPosition>},
            {ShowType::HeroFlip, On<&DialogHero::HeroFlip>},

            {ShowType::BackgroundColor, On<&Screen::BackgroundColor>},
            {ShowType::BackgroundMove, On<&Screen::BackgroundMove>},
            {ShowType::SceneEnter, On<&Screen::StartSceneEnter>, On<&Screen::SkipSceneEnter>},
            {ShowType::SceneLeave, On<&Screen::StartSceneLeave>, On<&Screen::SkipSceneLeave>},
            {ShowType::SceneSituation, On<&Screen::SceneSituation>},
            {ShowType::SceneShake, On<&Screen::SceneShake>, Nothing},
            {ShowType::Flash, Repeat<&Screen::Flash>, Nothing},
            {ShowType::FlashFadeOut, Repeat<&Screen::FlashFadeOut>, Nothing},
            {ShowType::FlashFadeInOut, Repeat<&Screen::FlashFadeInOut>, Nothing},

            {ShowType::DialogEffect, On<&Screen::DialogEffect>},
            {ShowType::NextDialog, On<&Screen::NextDialog>},
            {ShowType::CameraMoveHero, On<&Screen::CameraMoveHero>},
            {ShowType::CameraMovePosition, On<&Screen::CameraMovePosition>},
            {ShowType::DynamicCGChangeAction, On<&Screen::DynamicCGChangeAction>},
            {ShowType::SkipButton, On<&Screen::SkipButton>},
            {ShowType::SkipInterrput, Nothing},  // a mark that `SetDialogShow` reads
        };
        const Kind* kind = std::ranges::find(kKinds, show, &Kind::Show);
        return kind == std::end(kKinds) ? nullptr : kind;
    }
};

void DialogScreen::RunStep(const DialogShowSetting& step) {
    if (const Steps::Kind* kind = Steps::Find(step.Show)) (_skiping ? kind->Skip : kind->Play)(*this, step);
}

void DialogScreen::SkipButton(const SkipButtonInfo& info) {
    _skipBtn->Show(info.IsShow);
}

Array<Handle<DialogHero>> DialogScreen::Heros() const {
    Array<Handle<DialogHero>> heros;
    for (const auto& [id, hero] : _heros) {
        if (hero) heros.Add(hero);
    }
    return heros;
}

void DialogScreen::InsertHero(const InsertHeroInfo& info) {
    if (Handle<DialogHero> former = _heros.ValueOr(info.HeroUniqueId)) former->Delete();
    _heros.Remove(info.HeroUniqueId);
    Handle<DialogHero> hero = Duplicate(_dialogHeroTemplate, _heroAnchor);
    hero->Object().SetLayerBelow(_heroAnchor->Layer());
    if (_skiping ? hero->SkipInsertHero(info, _resourceManager) : hero->InsertHero(info, _resourceManager))
        _heros[info.HeroUniqueId] = hero;
}

void DialogScreen::RemoveHero(const RemoveHeroInfo& info) {
    const auto how = _skiping ? ShowInfoBase::RemoveType::Immediately : info.Remove;
    if (Handle<DialogHero> hero = _heros.ValueOr(info.HeroUniqueId)) {
        hero->RemoveHero(info.Direction, how, info.OffsetX, info.OffsetY, info.ShowTime);
    }
    _heros.Remove(info.HeroUniqueId);
}

void DialogScreen::RemoveAllHero(const RemoveAllHeroInfo& info) {
    const auto how = _skiping ? ShowInfoBase::RemoveType::Immediately : info.Remove;
    for (const Handle<DialogHero>& hero : Heros()) hero->RemoveHero(info.Direction, how, 0, 0, info.ShowTime);
    _heros.Clear();
}

}  // namespace game
