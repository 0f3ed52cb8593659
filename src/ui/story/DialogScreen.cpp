#include "ui/story/DialogScreen.h"

#include "core/EscapeManager.h"
#include "core/GData.h"
#include "engine/input/Keys.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "ui/story/parts/StoryCast.h"
#include "ui/story/parts/StoryChoices.h"
#include "ui/story/parts/StoryControls.h"
#include "ui/story/parts/StoryLines.h"
#include "ui/story/parts/StorySound.h"
#include "ui/story/parts/StoryTitles.h"

#include <set>

namespace game {

COMPONENT_FIELDS(DialogScreen, _actionCamera, _playNextDialogBtn, _skipBtn, _dialogLogWndTemplate, _logWndArea, _cast, _choices, _controls,
                 _lines, _sound, _titles)

constexpr double kReadingSeconds = 1.5;  // how long automatic play leaves a line on the screen

// Beginning and end

Routine DialogScreen::OnStart() {
    if (_isEditor) return {};
    if (!DialogInfo || !DialogInfo->Settings) {
        ExitDialogScreen();
        return {};
    }

    _hasBegun = true;
    if (GData::EscapeManager) GData::EscapeManager->Lock = true;
    _dialogLogWnd = Duplicate(_dialogLogWndTemplate, _logWndArea);
    _dialogLogWnd->Object().SetLayerBelow(_logWndArea->Layer());
    _dialogLogWnd->Initialize(DialogInfo->AudioManager, {this, [this] { _logWndArea->Hide(); }});
    _playNextDialogBtn->Click.Add({this, &DialogScreen::ClickPlayNextDialog});
    _skipBtn->Click.Add({this, &DialogScreen::ClickSkipBtn});
    for (const Handle<StoryPart>& part : Parts()) part->Begin();
    MovePressRun(_playNextDialogBtn->Object());  // quick taps from another story count here, too
    _playingDialogId = DialogInfo->Settings->GetStartDialogId();
    DialogInfo->SetFinishAction(this);
    return {};
}

Array<Handle<StoryPart>> DialogScreen::Parts() const {
    Array<Handle<StoryPart>> parts;
    for (const auto& component : Object().RawComponents()) {
        if (auto* part = dynamic_cast<StoryPart*>(component.get())) parts.Add(part);
    }
    return parts;
}

void DialogScreen::ExitDialogScreen() {
    if (_isEditor || _phase == StoryPhase::Ended) return;
    // Comes first, since `FinishAction` may start music or another story.
    GiveBack();
    Object().Destroy();
    RestPresses();  // quick taps that were meant for the text must not buy anything below it
    if (DialogInfo) DialogInfo->FinishAction();
}

void DialogScreen::OnDestroyed() {
    if (_phase == StoryPhase::Ended) return;
    GiveBack();
    Interrupted.Raise();
}

void DialogScreen::GiveBack() {
    _phase = StoryPhase::Ended;
    if (!_hasBegun) return;
    if (!_isEditor && GData::EscapeManager) GData::EscapeManager->Lock = false;
    for (const Handle<StoryPart>& part : Parts()) part->GiveBack();
}

// The way through the story

void DialogScreen::SetDialogShow() {
    if (_isEditor || _phase == StoryPhase::Ended) return;
    _dialogShowRoutine.Stop();
    _dialogShowRoutine = Start(PlayToTheEnd());
}

/// Plays from the present id to the end. When the player moves on, `CheckNextDialog` starts it anew at the next one.
Routine DialogScreen::PlayToTheEnd() {
    while (QueueSteps()) {
        co_await PlaySteps();
        co_await WaitForPlayer();
        HideWaitingSigns();
        TakeNextDialogId();
    }
    ExitDialogScreen();
}

bool DialogScreen::QueueSteps() {
    _nextDialogId = _playingDialogId;
    if (_dialogShows.empty()) std::ranges::copy(DialogInfo->Settings->GetShowSettings(_playingDialogId), std::back_inserter(_dialogShows));
    return !_dialogShows.empty();
}

Routine DialogScreen::PlaySteps() {
    _phase = StoryPhase::Steps;
    bool isRead = false;
    while (!_dialogShows.empty()) {
        const DialogShowSetting step = RunNextStep(false);
        if (step.IsRead()) {
            isRead = true;
            _playNextDialogBtn->Show();
        }
        co_await Seconds {step.Delay > 0 ? step.Delay : 0};
    }
    if (isRead) _phase = StoryPhase::Reading;
    if (_choices->AreOpen()) {
        _phase = StoryPhase::Choosing;
        _lines->HideEndMarks();
    }
}

/// Ends only when the story goes on by itself.
Routine DialogScreen::WaitForPlayer() {
    if (_phase == StoryPhase::Steps) co_return;  // there is nothing to read
    const bool waitsForPress = _phase == StoryPhase::Choosing || !_controls->IsMovingOn();
    if (waitsForPress) co_await Until {[] { return false; }};  // a press stops this routine
    co_await Until {[this] { return !_lines->IsLineRunning(); }};
    co_await Seconds {kReadingSeconds};
}

void DialogScreen::CheckNextDialog() {
    TakeNextDialogId();
    SetDialogShow();
}

void DialogScreen::TakeNextDialogId() {
    _lines->StopInsertDialogRoutine();
    _playingDialogId = _playingDialogId == _nextDialogId ? _playingDialogId + 1 : _nextDialogId;
}

void DialogScreen::HideWaitingSigns() {
    _playNextDialogBtn->Hide();
    _titles->HideArea();
}

void DialogScreen::ClickPlayNextDialog() {
    _controls->StopAuto();
    if (_phase == StoryPhase::Steps) return;
    if (std::ranges::any_of(_cast->Heros(), [](const auto& hero) { return hero->IsPlaying(); })) return;
    _sound->RestoreBackgroundVoices();
    _playNextDialogBtn->Hide();
    CheckNextDialog();
}

void DialogScreen::ClickOption(Text optionText, uint32_t nextDialogId) {
    if (_phase == StoryPhase::Steps) return;
    _choices->RemoveOptions();
    if (_isEditor) return _editorClickOption(nextDialogId);
    TakeOption(optionText, nextDialogId);
    CheckNextDialog();
}

void DialogScreen::TakeOption(const Text& optionText, uint32_t nextDialogId) {
    AddLog({.Content = optionText});
    _nextDialogId = nextDialogId;
}

// The skip

/// Skips to the next id with a `SkipInterrput`, to one that was skipped already, or to the end of the story.
void DialogScreen::ClickSkipBtn() {
    _controls->StopAuto();
    _dialogShowRoutine.Stop();
    // Otherwise moves and fades would go on after the skip, and overwrite what its steps have set.
    for (const Handle<StoryPart>& part : Parts()) part->SkipHandle();
    if (_phase == StoryPhase::Steps) SkipSteps();
    const uint32_t skipDialogId = _playingDialogId;
    std::set<uint32_t> skipped;
    TakeNextDialogId();
    while (QueueSteps()) {
        if (_playingDialogId != skipDialogId && HasSkipInterrupt()) break;
        if (skipped.contains(_playingDialogId)) break;
        skipped.insert(_playingDialogId);
        SkipSteps();
        TakeNextDialogId();
    }
    SetDialogShow();
}

void DialogScreen::SkipSteps() {
    while (!_dialogShows.empty()) RunNextStep(true);
    HideWaitingSigns();
}

bool DialogScreen::HasSkipInterrupt() const {
    return std::ranges::any_of(_dialogShows, &DialogShowSetting::IsSkipInterrput);
}

void DialogScreen::SkipButton(const SkipButtonInfo& info) {
    _skipBtn->Show(info.IsShow);
}

// The backlog

void DialogScreen::AddLog(DialogLogInfo line) {
    if (_dialogLogWnd) _dialogLogWnd->AddLog(std::move(line));
}

void DialogScreen::OpenLogWnd() {
    if (_isEditor || _phase == StoryPhase::Steps) return;
    _controls->StopAuto();
    _logWndArea->Show();
    _dialogLogWnd->Reload();
}

void DialogScreen::UpdateDialogBlackAlpha() {
    for (const Handle<StoryLines>& box : World::FindAll<StoryLines>()) box->UpdateDialogBlackAlpha();
}

// The monitor

void DialogScreen::InitEditor(game::DialogInfo dialogInfo, Action<const DialogShowSetting*> playback, Action<uint32_t> clickOption) {
    _editorPlayback = std::move(playback);
    _editorClickOption = std::move(clickOption);
    _isEditor = _hasBegun = true;
    DialogInfo = std::move(dialogInfo);
}

void DialogScreen::CloseEditor() {
    GiveBack();
    Object().Destroy();
}

void DialogScreen::ExecuteDialogShow(std::shared_ptr<const DialogSettingContext> settings, const Array<DialogShowSetting>& datas,
                                     bool skip) {
    DialogInfo->Settings = std::move(settings);
    _dialogShowRoutine.Stop();
    _choices->RemoveOptions();
    _dialogShows.assign(datas.begin(), datas.end());
    if (skip) {
        for (const Handle<StoryPart>& part : Parts()) part->SkipHandle();
        SkipSteps();
    }
    if (_dialogShows.empty()) return _editorPlayback(datas.IsEmpty() ? nullptr : &datas.Last());
    _dialogShowRoutine = Start(PlayForEditor(datas.Last()));
}

Routine DialogScreen::PlayForEditor(DialogShowSetting last) {
    co_await PlaySteps();
    _editorPlayback(&last);
}

}  // namespace game
