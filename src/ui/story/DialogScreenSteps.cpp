/*
 * Takes the steps of a story off their queue and runs them one at a time. A table maps each type
 * of step to two functions of one signature, one for playing and one for skipping. Templates make
 * these functions out of methods of the story's parts, of the screen or of a portrait, by finding
 * the object and turning the general setting into the class that the method asks for.
 * `RunNextStep` picks the function and gives the finished step back to its caller.
 */
#include "ui/story/DialogScreen.h"
#include "ui/story/parts/StoryCamera.h"
#include "ui/story/parts/StoryCast.h"
#include "ui/story/parts/StoryChoices.h"
#include "ui/story/parts/StoryCurtain.h"
#include "ui/story/parts/StoryLines.h"
#include "ui/story/parts/StoryPicture.h"
#include "ui/story/parts/StorySound.h"
#include "ui/story/parts/StoryStage.h"
#include "ui/story/parts/StoryTitles.h"

namespace game {

// Being nested in `DialogScreen`, it has access to the screen's own members, such as `_cast`.
struct DialogScreen::StepTable {
    using Operation = void (*)(DialogScreen&, const DialogShowSetting&, bool skips);

    // A row with two values does the same whether played or skipped, because `Skip` defaults to
    // `Play`. That needs `Play` to be declared first, as members are initialised in order.
    struct Kind {
        ShowType Show;
        Operation Play;
        Operation Skip = Play;
    };

    /// Calls an operation of a part, of the screen or of a portrait, with the parameters in the class that it asks for.
    template <auto operation>
    static void On(DialogScreen& screen, const DialogShowSetting& step, bool skips) {
        // The type of the method pointer selects the overload of `Call`: a method of `DialogHero`
        // with one parameter fits the narrower one below, others take the general one.
        Call(screen, step, skips, operation);
    }
    // `Info` may be an empty pack, so methods without parameters, such as a plain removal, fit as
    // well.
    template <class Part, class... Info>
    static void Call(DialogScreen& screen, const DialogShowSetting& step, bool skips, void (Part::*operation)(const Info&...)) {
        // The part must be a component of the same object as the screen, since the result is used
        // without a test.
        Part& part = *screen.Object().Get<Part>();
        (part.*operation)(Info(step)...);
        // Rows without a skip method of their own start the same ramps as in normal play, so the
        // side routines are ended after the operation and not before. The test is made at compile
        // time, which lets `DialogScreen` itself pass through here without being a `StoryPart`.
        if constexpr (std::derived_from<Part, StoryPart>) {
            if (skips) part.EndSideRoutines();
        }
    }
    template <class Info>
    static void Call(DialogScreen& screen, const DialogShowSetting& step, bool skips, void (DialogHero::*operation)(const Info&)) {
        // Converted once, because the id in it is needed to find the portrait before the method
        // can be called.
        const Info info = step;
        const Handle<DialogHero> hero = screen._cast->Find(info.HeroUniqueId);
        // A step for a figure that is not on the stage is passed over without a warning.
        if (!hero) return;
        ((*hero).*operation)(info);
        if (skips) hero->SkipHandle();
    }
    // For the skip column of steps whose effect is over after a moment, such as a shake or a
    // flash, and for marks that do nothing themselves.
    static void Nothing(DialogScreen&, const DialogShowSetting&, bool) {}

    // The pointer leads into a static table, so it stays valid, and null means that the type has
    // no row.
    static const Kind* Find(ShowType show) {
        // The rows are searched by type and need not follow the order of the enum. A new
        // `ShowType` needs a row here, or its steps will pass without any effect or message.
        static constexpr Kind kKinds[] {
            {ShowType::InsertDialog, On<&StoryLines::StartInsertDialog>, On<&StoryLines::SkipInsertDialog>},
            {ShowType::InsertHero, On<&StoryCast::InsertHero>, On<&StoryCast::SkipInsertHero>},
            {ShowType::InsertTitle, On<&StoryTitles::InsertTitle>, Nothing},
            {ShowType::InsertOption, On<&StoryChoices::InsertOption>, On<&StoryChoices::SkipInsertOption>},
            {ShowType::InsertBackground, On<&StoryStage::InsertBackground>},
            {ShowType::InsertSound, On<&StorySound::InsertSound>},
            {ShowType::InsertBGM, On<&StorySound::InsertBGM>},
            {ShowType::InsertBackgroundVoice, On<&StorySound::InsertBackgroundVoice>},
            {ShowType::InsertEffect, On<&StoryStage::InsertEffect>, On<&StoryStage::SkipInsertEffect>},
            {ShowType::InsertDynamicCG, On<&StoryPicture::InsertDynamicCG>},

            {ShowType::RemoveHero, On<&StoryCast::RemoveHero>, On<&StoryCast::SkipRemoveHero>},
            {ShowType::RemoveAllHero, On<&StoryCast::RemoveAllHero>, On<&StoryCast::SkipRemoveAllHero>},
            {ShowType::RemoveSound, On<&StorySound::RemoveSound>},
            {ShowType::RemoveBGM, On<&StorySound::RemoveBGM>},
            {ShowType::RemoveBackgroundVoice, On<&StorySound::RemoveBackgroundVoice>},
            {ShowType::RemoveEffect, On<&StoryStage::RemoveEffect>},
            {ShowType::RemoveAllEffect, On<&StoryStage::RemoveAllEffect>},
            {ShowType::RemoveDynamiceCG, On<&StoryPicture::RemoveDynamicCG>},
            {ShowType::RemoveDialog, On<&StoryLines::RemoveDialog>},
            {ShowType::RemoveTitle, On<&StoryTitles::RemoveTitle>, On<&StoryTitles::SkipRemoveTitle>},

            {ShowType::HeroColor, On<&DialogHero::HeroColor>},
            {ShowType::HeroDistance, On<&DialogHero::HeroDistance>},
            {ShowType::HeroExpressionChange, On<&DialogHero::HeroExpressionChange>},
            {ShowType::HeroEmoticon, On<&DialogHero::HeroEmoticon>, Nothing},
            {ShowType::HeroShake, On<&DialogHero::HeroShake>, Nothing},
            {ShowType::HeroPosition, On<&DialogHero::HeroPosition>},
            {ShowType::HeroFlip, On<&DialogHero::HeroFlip>},

            {ShowType::BackgroundColor, On<&StoryStage::BackgroundColor>},
            {ShowType::BackgroundMove, On<&StoryStage::BackgroundMove>},
            {ShowType::SceneEnter, On<&StoryCurtain::StartSceneEnter>, On<&StoryCurtain::SkipSceneEnter>},
            {ShowType::SceneLeave, On<&StoryCurtain::StartSceneLeave>, On<&StoryCurtain::SkipSceneLeave>},
            {ShowType::SceneSituation, On<&StoryStage::SceneSituation>},
            {ShowType::SceneShake, On<&StoryStage::SceneShake>, Nothing},
            {ShowType::Flash, On<&StoryCurtain::Flash>, Nothing},
            {ShowType::FlashFadeOut, On<&StoryCurtain::FlashFadeOut>, Nothing},
            {ShowType::FlashFadeInOut, On<&StoryCurtain::FlashFadeInOut>, Nothing},

            {ShowType::DialogEffect, On<&StoryLines::DialogEffect>, On<&StoryLines::SkipDialogEffect>},
            {ShowType::NextDialog, On<&DialogScreen::NextDialog>},
            {ShowType::CameraMoveHero, On<&StoryCamera::CameraMoveHero>},
            {ShowType::CameraMovePosition, On<&StoryCamera::CameraMovePosition>},
            {ShowType::DynamicCGChangeAction, On<&StoryPicture::DynamicCGChangeAction>},
            {ShowType::SkipButton, On<&DialogScreen::SkipButton>},
            {ShowType::SkipInterrput, Nothing},  // a mark that `ClickSkipBtn` reads
        };
        const Kind* kind = std::ranges::find(kKinds, show, &Kind::Show);
        return kind == std::end(kKinds) ? nullptr : kind;
    }
};

// The queue must not be empty, as `front` has no meaning then. The caller has to check this.
DialogShowSetting DialogScreen::RunNextStep(bool skips) {
    DialogShowSetting step = std::move(_dialogShows.front());
    // The step is moved out and removed before it runs, so an operation that looks at the queue or
    // changes it finds the next step in front, and `step` remains valid.
    _dialogShows.pop_front();
    if (const StepTable::Kind* kind = StepTable::Find(step.Show)) {
        const StepTable::Operation run = skips ? kind->Skip : kind->Play;
        // A step that fails must not stop the story.
        Guard("DialogScreen", "RunStep", [&] { run(*this, step, skips); });
    }
    // Returned also when the type is unknown or the operation failed, so the caller can still see
    // which step it was.
    return step;
}

}  // namespace game
