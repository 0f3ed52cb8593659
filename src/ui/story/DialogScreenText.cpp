/*
 * Puts the story's lines on the screen and gives them emphasis. A line is read into a
 * `DialogLogInfo`, its voice is started, the text areas and portraits turn to its speaker, and
 * then the same data goes to the text area and to the log. `_insertDialogRoutine` holds the line
 * in progress, and each new line stops the one before it. When lines are skipped the speaker and
 * the log are kept up to date, but no text is written. Emphasis sets the size of the letters and
 * swings the talk box with a tween.
 */
#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/tween/Tween.h"
#include "rules/heroes/HeroRows.h"
#include "ui/story/DialogHero.h"
#include "ui/story/DialogScreen.h"
#include "ui/story/RubyText.h"

namespace game {

namespace {

using Speaker = InsertDialogInfo::SpeakerType;

constexpr float kTextSizes[] {28, 36, 22, 40};  // from `NoEffect` on
constexpr float kSmallSwing = 15, kBigSwing = 30, kSwings = 25;

}  // namespace

void DialogScreen::UpdateDialogBlackAlpha() {
    for (const Handle<DialogScreen>& screen : _screens) {
        // The list can hold handles to screens that are gone, and these are passed over.
        if (screen) UpdateDialogBlackAlpha(*screen, PlayerPrefsManager::DialogBlackAlpha.Get());
    }
}

void DialogScreen::UpdateDialogBlackAlpha(DialogScreen& screen, float alpha) {
    // A box is two plates of this alpha: through one the figures show behind the letters, and at 0 it must still be clear.
    for (const Handle<Image>& box : {screen._talkBackground, screen._asideBackground}) {
        // The box needs an image on its first child, which is the second plate. At an alpha of 0.5
        // each, the two together hide three quarters of what is behind them.
        box->color.A = box->Object().Child(0)->Get<Image>()->color.A = alpha;
    }
}

// Lines

void DialogScreen::StartInsertDialog(const InsertDialogInfo& info) {
    // Before the new line speaks, the background voices must be back at full volume and the old
    // fades stopped, or those would go on into this line.
    RestoreBackgroundVoices();
    _needWaitClick = true;
    StopInsertDialogRoutine();
    _insertDialogRoutine = Start(InsertDialog(info));
}

Routine DialogScreen::InsertDialog(InsertDialogInfo info) {
    // An id of 0 means no text: nothing is shown or logged, though the line before has already
    // been stopped.
    if (info.DialogTextId == 0) co_return;
    const DialogLogInfo line = ReadLine(info);
    if (line.Voice) Speak(line.Voice);
    if (!TurnToSpeaker(info)) co_return;
    ShowLine(info, line);
    AddLog(line);
    // The routine goes on just for a hero's line with a voice, for as long as that voice lasts.
    if (info.Speaker != Speaker::Hero || !line.Voice || line.Voice->Seconds() <= 0) co_return;
    co_await Seconds {line.Voice->Seconds()};
    // Tells `StopInsertDialogRoutine` that this line is over, so it has no voice left to end.
    _insertDialogRoutine.reset();
}

void DialogScreen::SkipInsertDialog(const InsertDialogInfo& info) {
    RestoreBackgroundVoices();
    _audioManager->DestroyVoice();
    // The portraits and text areas change as if the line had been played, so the steps after it
    // find the stage they expect.
    if (info.DialogTextId != 0 && TurnToSpeaker(info)) AddLog(ReadLine(info));
}

void DialogScreen::StopInsertDialogRoutine() {
    if (!_insertDialogRoutine) return;
    // The member is emptied before the routine is stopped, so it does not refer to a stopped one.
    std::exchange(_insertDialogRoutine, std::nullopt)->Stop();
    _audioManager->DestroyVoice();
}

DialogLogInfo DialogScreen::ReadLine(const InsertDialogInfo& info) const {
    DialogLogInfo line {.Content = _settings->GetText(info.DialogTextId), .Voice = _resourceManager->GetVoice(info.Voice)};
    // Escaped, because brackets in a player's name could otherwise be read as a ruby mark: a name
    // like "[A]<B>" would lose its signs.
    line.Content = line.Content.Replace("[USER]", RubyText::Escape(DialogInfo->PlayerName));
    // A name given by the step goes before the speaker's own, for example to hide who is talking.
    auto nameOr = [&](const Text& own) { return info.ShowSpeakerName.IsEmpty() ? own : info.ShowSpeakerName; };
    if (info.Speaker == Speaker::Player) line.TalkerName = nameOr(DialogInfo->PlayerName);
    // Without data for the hero, both name and icon stay empty.
    if (auto hero = _resourceManager->GetHeroLoadInfo(info.HeroGroupId); hero && info.Speaker == Speaker::Hero) {
        line.TalkerName = nameOr(hero->HeroBookSetting ? hero->HeroBookSetting->Name : "");
        line.TalkerIcon = hero->HeroIcon;
    }
    return line;
}

/// Closes the other text areas, and dims those who listen.
bool DialogScreen::TurnToSpeaker(const InsertDialogInfo& info) {
    if (info.Speaker > Speaker::Narration) {
        Log::Warning(Format("Insert Dialog, Unknow Speaker Type, type = {0}", info.Speaker));
        return false;
    }
    if (info.Speaker != Speaker::Aside) CloseAsideArea();
    if (info.Speaker != Speaker::Narration) CloseNarrationArea();
    if (info.Speaker == Speaker::Aside || info.Speaker == Speaker::Narration) {
        CloseTalkArea();
        return true;
    }

    // Null when the player speaks or the hero is not on the stage, and then the loop below dims
    // every portrait.
    const Handle<DialogHero> speaker = info.Speaker == Speaker::Hero ? _heros.ValueOr(info.HeroUniqueId) : nullptr;
    for (const Handle<DialogHero>& hero : Heros()) hero->SetMask(hero != speaker);
    if (speaker) speaker->SetTopLayer();
    if (info.Speaker == Speaker::Hero) _talkArea->Show();
    return true;
}

void DialogScreen::ShowLine(const InsertDialogInfo& info, const DialogLogInfo& line) {
    if (info.Speaker == Speaker::Narration) {
        _narrationArea->Show();
        _narrationDialog->SetText(line.Content);
    } else if (info.Speaker == Speaker::Aside) {
        _asideArea->Show();
        _asideDialog->SetText(line.Content);
        _asideFinPic->Show();
    } else {
        _talkArea->Show();
        _talkerName->text = line.TalkerName;
        // The frame is hidden too when there is no icon, or an empty one would be seen.
        _talkerIconArea->Show(info.ShowHeadPic && line.TalkerIcon);
        _talkerIcon->sprite = line.TalkerIcon;
        // Must follow the change of sprite, because the size is taken from it.
        _talkerIcon->UseNativeSize();
        _talkDialog->SetText(line.Content);
        _dialogFinPic->Show();
    }
    _playNextDialogBtn->Show();
}

void DialogScreen::AddLog(DialogLogInfo line) {
    // Without a log window the line is dropped.
    if (_dialogLogWnd) _dialogLogWnd->AddLog(std::move(line));
}

void DialogScreen::CloseTalkArea() {
    _talkArea->Hide();
    _talkerName->text = "";
    _talkDialog->SetText("");
}

void DialogScreen::CloseAsideArea() {
    _asideArea->Hide();
    _asideDialog->SetText("");
}

void DialogScreen::CloseNarrationArea() {
    _narrationArea->Hide();
    _narrationDialog->SetText("");
}

void DialogScreen::RemoveDialog() {
    CloseTalkArea();
    CloseAsideArea();
    CloseNarrationArea();
}

// Emphasis

Routine DialogScreen::DialogEffect(DialogEffectInfo info) {
    SetTextSize(info.TextEffect);
    // The text size lasts beyond this step and so is set even while skipping, but a swing is not
    // worth starting.
    if (_skiping) co_return;
    switch (info.FrameShake) {
        using enum DialogEffectInfo::FrameShakeType;
        case NoEffect: _talkBlockTweenP->Stop(); break;
        case Small: SwingTalkBlock(kSmallSwing, _talkSwingSeconds, kSwings); break;
        case Big: SwingTalkBlock(kBigSwing, _talkSwingSeconds, kSwings); break;
        case Custom:
            // Half the waiting time divided by the length of one run: a `WaitTime` of 2 and a
            // `Duration` of 0.1 give 10 runs. The test before it prevents a division by zero.
            if (info.Duration > 0) SwingTalkBlock(info.MoveX, info.Duration, info.WaitTime * 0.5f / info.Duration);
            break;
        default: Log::Warning(Format("Dialog Effect, Unknow FrameShake Effect, type = {0}", info.FrameShake)); co_return;
    }
    // A swing may end or be stopped off centre, so the box is put back once the tween is at rest.
    co_await Until {[this] { return !_talkBlockTweenP->IsRunning(); }};
    _talkBlock->SetPosition({});
}

void DialogScreen::SetTextSize(DialogEffectInfo::TextEffectType effect) {
    const auto kind = static_cast<size_t>(effect);
    // Values count from 1, so `>` is right: 4 is the last with a size, and 2 gives 36. A 0 leaves
    // the size as it is.
    if (kind > std::size(kTextSizes)) return Log::Warning(Format("Dialog Effect, Unknow Text Effect, type = {0}", effect));
    if (kind != 0) _talkDialog->SetFontSize(kTextSizes[kind - 1]);
}

void DialogScreen::SwingTalkBlock(float width, float seconds, float runs) {
    constexpr float kMostRuns = 1e9f;
    if (runs < 1) return;  // which a tween would take for "no end"
    _talkBlockTweenP->from = {-width, 0};
    _talkBlockTweenP->to = {width, 0};
    _talkBlockTweenP->duration = seconds;
    // Limited before the cast, because converting a float beyond the range of `int32_t` is
    // undefined.
    _talkBlockTweenP->runs = static_cast<int32_t>(std::min(runs, kMostRuns));
    _talkBlockTweenP->Restart();
}

}  // namespace game
