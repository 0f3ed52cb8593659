#include "ui/story/DialogScreen.h"

#include "core/EscapeManager.h"
#include "core/GData.h"
#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/animation/StatePlayer.h"
#include "engine/template/Template.h"
#include "engine/tween/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Canvas.h"
#include "ui/story/DialogHero.h"
#include "ui/story/DialogOptionBtn.h"
#include "ui/story/RubyText.h"

#include <set>

namespace game {

COMPONENT_FIELDS(DialogScreen, _dialogHeroTemplate, _dialogOptionBtnTemplate, _dialogLogWndTemplate, _actionCanvas, _actionArea,
                 _actionTweenP, _cameraView, _actionCamera, _mosaicCamera, _afterMosaicCamera, _cameraBaseOrthographicSize, _backgroundPic,
                 _backgroundMask, _backgroundMaskCanvas, _heroAnchor, _dynamicCGAnchor, _frontEffectAnchor, _situationAnchor,
                 _stageEffectAnchor, _maskImage, _fullScreen, _fullScreenCanvasGroup, _adaptiveBoundary, _dialogArea, _talkArea,
                 _talkBackground, _talkBlock, _talkBlockTweenP, _talkerName, _talkerIconArea, _talkerIcon, _talkDialog, _dialogFinPic,
                 _asideArea, _asideBackground, _asideDialog, _asideFinPic, _narrationArea, _narrationDialog, _optionArea, _optionAnchor,
                 _titleArea, _chapterTitle, _chapterTotem, _chapterMainText, _chapterSubText, _sectionTitle, _sectionTotem,
                 _sectionMainText, _sectionSubText, _playNextDialogBtn, _menuBtn, _btnGrid, _skipBtn, _openLogBtn, _autoOnX07Btn,
                 _autoOnX1Btn, _autoOnX2Btn, _autoOnX3Btn, _autoOnX4Btn, _autoOffBtn, _hideInterfaceBtn, _showInterfaceBtn, _setBtn,
                 _changeActionNameBtn, _logWndArea)

constexpr double kReadingSeconds = 1.5;  // for which automatic play leaves a line

// Beginning and end

void DialogScreen::OnCreated() {
    _screens.Add(this);
    _backgroundPic->Show();
    _backgroundMask->Show();
    _backgroundPic->color = Color::Black;
    _adaptiveBoundary->Hide();
    _changeActionNameBtn->Hide();
    _mosaicCamera->Hide();
    _talkSwingSeconds = _talkBlockTweenP->duration;
    UpdateDialogBlackAlpha(*this, PlayerPrefsManager::DialogBlackAlpha.Get());
}

Routine DialogScreen::OnStart() {
    if (_isEditor) {
        SetCameraOverlayIndex(-1);
        return {};
    }
    if (GData::EscapeManager) GData::EscapeManager->Lock = _locksBackKey = true;
    if (!DialogInfo || !DialogInfo->Settings) {
        ExitDialogScreen();
        return {};
    }

    SetCameraOverlayIndex(DialogInfo->CameraOverlayIndex);
    TakeInfo();
    _settings = DialogInfo->Settings;
    _bgmRecordInfo = _audioManager->BgmPlayer()->RecordInfo();
    _dialogLogWnd = Duplicate(_dialogLogWndTemplate, _logWndArea);
    _dialogLogWnd->Object().SetLayerBelow(_logWndArea->Layer());
    _dialogLogWnd->Initialize(_audioManager, {this, [this] { _logWndArea->Hide(); }});
    BindButtons();
    SetAutoBtn(DialogAuto.Get());
    _playingDialogId = _nextDialogId = _settings->GetStartDialogId();
    DialogInfo->SetFinishAction(this);
    return {};
}

void DialogScreen::TakeInfo() {
    _resourceManager = DialogInfo->ResourceManager;
    _audioManager = DialogInfo->AudioManager;
}

void DialogScreen::ExitDialogScreen() {
    if (_isEditor || _hasEnded) return;
    // First, for whoever is told of the end may start music or another story.
    GiveBack();
    Object().Destroy();
    if (DialogInfo) DialogInfo->FinishAction();
}

void DialogScreen::OnDestroyed() {
    _screens.RemoveIf([](const Handle<DialogScreen>& screen) { return !screen; });
    if (_hasEnded) return;
    GiveBack();
    Interrupted.Raise();
}

void DialogScreen::GiveBack() {
    _hasEnded = true;
    if (_locksBackKey && GData::EscapeManager) GData::EscapeManager->Lock = false;
    if (_audioManager) RestoreSound();
    LeaveCameraStack();
    Clock::SetScale(1);
}

// From id to id

void DialogScreen::SetDialogShow() {
    if (_isEditor || _hasEnded) return;
    StopDialogShowRoutine();
    // A skip goes through all of its ids here, until one interrupts it or comes up again.
    for (std::set<uint32_t> skipped; QueueSteps(); TakeNextDialogId()) {
        if (_skiping && (HasSkipInterrput() || !skipped.insert(_playingDialogId).second)) _skiping = false;
        if (!_skiping) {
            _dialogShowRoutine = Start(ExecuteDialogShow());
            return;
        }
        SkipQueuedSteps();
    }
    ExitDialogScreen();
}

void DialogScreen::CheckNextDialog() {
    TakeNextDialogId();
    SetDialogShow();
}

void DialogScreen::TakeNextDialogId() {
    StopInsertDialogRoutine();
    _playingDialogId = _playingDialogId == _nextDialogId ? _playingDialogId + 1 : _nextDialogId;
}

bool DialogScreen::QueueSteps() {
    _nextDialogId = _playingDialogId;
    if (_dialogShows.empty()) std::ranges::copy(_settings->GetShowSettings(_playingDialogId), std::back_inserter(_dialogShows));
    return !_dialogShows.empty();
}

bool DialogScreen::HasSkipInterrput() const {
    return _playingDialogId != _skipDialogId && std::ranges::any_of(_dialogShows, &DialogShowSetting::IsSkipInterrput);
}

DialogShowSetting DialogScreen::RunNextStep() {
    DialogShowSetting step = std::move(_dialogShows.front());
    _dialogShows.pop_front();
    // A step that fails must not leave the player in a story that stands still.
    Guard("DialogScreen", "RunStep", [&] { RunStep(step); });
    return step;
}

void DialogScreen::SkipQueuedSteps() {
    while (!_dialogShows.empty()) RunNextStep();
    _playing = false;
    HideWaitingSigns();
}

Routine DialogScreen::ExecuteDialogShow() {
    _needWaitClick = false;
    _playing = true;
    std::optional<DialogShowSetting> lastShow;
    while (!_dialogShows.empty()) {
        lastShow = RunNextStep();
        if (!_skiping) co_await Seconds {lastShow->Delay > 0 ? lastShow->Delay : 0};
    }
    _playing = false;

    if (_isEditor) {
        _editorPlayback(lastShow ? &*lastShow : nullptr);
        co_return;
    }
    if (_optionArea->IsShown()) co_return;
    if (_needWaitClick) _playNextDialogBtn->Show();
    if (DialogAuto.Get() > 0 || _ctrlDown) {
        co_await Until {[this] { return !_insertDialogRoutine || _insertDialogRoutine->IsDone(); }};
        if (_needWaitClick) co_await Seconds {kReadingSeconds};
    } else if (_needWaitClick) {
        co_return;
    }
    _dialogShowRoutine = {};
    HideWaitingSigns();
    CheckNextDialog();
}

void DialogScreen::HideWaitingSigns() {
    _playNextDialogBtn->Hide();
    _titleArea->Hide();
}

void DialogScreen::StopDialogShowRoutine() {
    std::exchange(_dialogShowRoutine, {}).Stop();
}

// The monitor

void DialogScreen::InitEditor(game::DialogInfo dialogInfo, Action<const DialogShowSetting*> playback, Action<uint32_t> clickOption) {
    _editorPlayback = std::move(playback);
    _editorClickOption = std::move(clickOption);
    _isEditor = true;
    DialogInfo = std::move(dialogInfo);
    TakeInfo();
}

void DialogScreen::ExecuteDialogShow(std::shared_ptr<const DialogSettingContext> settings, const Array<DialogShowSetting>& datas,
                                     bool skip) {
    _settings = std::move(settings);
    StopDialogShowRoutine();
    RemoveOptions();
    _dialogShows.assign(datas.begin(), datas.end());
    _skiping = skip;
    if (skip) EndSideRoutines();
    // Steps that are skipped end inside the call, and `_editorPlayback` may have started others by then.
    if (RoutineHandle routine = Start(ExecuteDialogShow()); routine.IsRunning()) _dialogShowRoutine = routine;
}

// What the steps share

RoutineHandle DialogScreen::StartBeside(Routine routine, Action<> skipEnd) {
    _sideRoutines.RemoveIf([](const SideRoutine& side) { return side.Handle.IsDone(); });
    RoutineHandle handle = Start(std::move(routine));
    _sideRoutines.Add({handle, std::move(skipEnd)});
    return handle;
}

RoutineHandle DialogScreen::StartRamp(float seconds, TimeBase base, Action<float> apply) {
    return StartBeside(Ramp(_skiping ? 0 : seconds, apply, base), {this, [apply] { apply(1); }});
}

void DialogScreen::EndSideRoutines() {
    for (auto& [handle, skipEnd] : std::exchange(_sideRoutines, {})) {
        if (handle.IsDone()) continue;
        handle.Stop();
        skipEnd();
    }
}

Handle<SceneObject> DialogScreen::Place(const Asset<Template>& pattern, const Handle<SceneObject>& anchor) {
    Handle<SceneObject> copy = pattern ? Duplicate(pattern->Root(), anchor) : nullptr;
    if (!copy) return {};
    copy->SetLayerBelow(anchor->Layer());
    copy->Show();
    return copy;
}

}  // namespace game
