#pragma once

#include "core/audio/AudioManager.h"
#include "core/prefs/Pref.h"
#include "ui/story/DialogLogWnd.h"
#include "ui/story/script/DialogResources.h"
#include "ui/story/script/DialogSettingContext.h"
#include "ui/widgets/effects/Ramp.h"

#include <deque>

namespace game {

class DialogHero;
class DialogOptionBtn;
class DialogScreen;

/// All that a story screen is given.
struct DialogInfo {
    std::shared_ptr<const DialogSettingContext> Settings {};
    std::shared_ptr<const DialogResourceManager> ResourceManager = std::make_shared<DialogResourceManager>();
    Handle<game::AudioManager> AudioManager {};
    Text PlayerName = "";
    float DialogSpeed = 1, DurationPerWord = 0.087f;  // of no effect: lines appear whole
    /// The screen stands, and waits for `StartShow`.
    Action<Handle<DialogScreen>> SetFinishAction {};
    /// The story is over; music, cameras, time and the back key are as they were before it.
    Action<> FinishAction {};
    int32_t CameraOverlayIndex = -1;
};

/// Plays a story, id by id: it runs the steps of an id, waits for the player where they showed a line, a title or a choice, and goes on to
/// the next id. An id without steps ends it. Features open one through `DialogLoadScreen`; docs/stories.md tells what scripts can do.
///
/// Each heading below is a source file, DialogScreen<Heading>.cpp.
class DialogScreen final : public Component {
    COMPONENT(DialogScreen)

public:
    static constexpr Text Pref_DialogAuto = "DialogAuto";
    /// 0: off, 1 to 4: that speed, 99: slow.
    static constexpr Pref<int32_t> DialogAuto {PrefOf::Device, Pref_DialogAuto, 0, PrefSave::AtOnce};

    /// To be set before its first frame.
    std::optional<game::DialogInfo> DialogInfo;
    /// It was destroyed before the story's end, as by a change of scene.
    Event<> Interrupted;

    void StartShow() { SetDialogShow(); }
    void ExitDialogScreen();
    /// Gives the text boxes of all stories the alpha of the player's options.
    static void UpdateDialogBlackAlpha();
    Handle<Camera> ActionCamera() const { return _actionCamera; }

    // For the writers' monitor, which plays chosen steps. The screen then neither moves on nor ends by itself.

    /// `playback` hears of the last step when all have run, or of null; `clickOption` of the id that a choice leads to.
    void InitEditor(game::DialogInfo dialogInfo, Action<const DialogShowSetting*> playback, Action<uint32_t> clickOption);
    void ExecuteDialogShow(std::shared_ptr<const DialogSettingContext> settings, const Array<DialogShowSetting>& datas, bool skip);

protected:
    void OnCreated() override;
    Routine OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    using Player = AudioManager::Player;

    // The way through a story: DialogScreen.cpp

    static inline Array<Handle<DialogScreen>> _screens;

    bool _isEditor = false;
    Action<const DialogShowSetting*> _editorPlayback;
    Action<uint32_t> _editorClickOption;
    std::shared_ptr<const DialogSettingContext> _settings;
    std::shared_ptr<const DialogResourceManager> _resourceManager;
    Handle<AudioManager> _audioManager;
    bool _locksBackKey = false, _hasEnded = false;

    uint32_t _playingDialogId = 0, _nextDialogId = 0;  // equal unless a jump was asked for
    std::deque<DialogShowSetting> _dialogShows;        // the steps that are left
    RoutineHandle _dialogShowRoutine;
    bool _playing = false;  // while steps run; the player cannot move on meanwhile
    bool _needWaitClick = false;
    bool _skiping = false;
    uint32_t _skipDialogId = 0;  // where the skip began

    /// What runs beside the steps, and the end at which a skip leaves it.
    struct SideRoutine {
        RoutineHandle Handle;
        Action<> SkipEnd;
    };
    Array<SideRoutine> _sideRoutines;

    void TakeInfo();
    void GiveBack();
    void SetDialogShow();
    void CheckNextDialog();
    void TakeNextDialogId();
    bool QueueSteps();
    bool HasSkipInterrput() const;
    DialogShowSetting RunNextStep();
    void SkipQueuedSteps();
    Routine ExecuteDialogShow();
    void HideWaitingSigns();
    void StopDialogShowRoutine();
    RoutineHandle StartBeside(Routine routine, Action<> skipEnd);
    /// While skipping it is at its end at once.
    RoutineHandle StartRamp(float seconds, TimeBase base, Action<float> apply);
    void EndSideRoutines();
    /// A copy on the layer of its anchor; none of no pattern.
    static Handle<SceneObject> Place(const Asset<Template>& pattern, const Handle<SceneObject>& anchor);

    // Steps: the table of their kinds, and the portraits

    struct Steps;

    Handle<DialogHero> _dialogHeroTemplate;
    Handle<SceneObject> _heroAnchor;
    OrderedMap<uint32_t, Handle<DialogHero>> _heros;

    void RunStep(const DialogShowSetting& step);
    void InsertHero(const InsertHeroInfo& info);
    void RemoveHero(const RemoveHeroInfo& info);
    void RemoveAllHero(const RemoveAllHeroInfo& info);
    Array<Handle<DialogHero>> Heros() const;
    void NextDialog(const NextDialogInfo& info) { _nextDialogId = info.NextDialogId; }
    void SkipButton(const SkipButtonInfo& info);

    // Text

    Handle<SceneObject> _talkArea, _talkBlock, _talkerIconArea, _dialogFinPic, _asideArea, _asideFinPic, _narrationArea;
    Handle<Image> _talkBackground, _talkerIcon, _asideBackground;
    Handle<PositionTween> _talkBlockTweenP;
    Handle<Label> _talkerName;
    Handle<RubyText> _talkDialog, _asideDialog, _narrationDialog;
    float _talkSwingSeconds = 0;                        // as the layout has it
    std::optional<RoutineHandle> _insertDialogRoutine;  // set as long as the line's voice may speak

    static void UpdateDialogBlackAlpha(DialogScreen& screen, float alpha);
    void StartInsertDialog(const InsertDialogInfo& info);
    Routine InsertDialog(InsertDialogInfo info);
    void SkipInsertDialog(const InsertDialogInfo& info);
    void StopInsertDialogRoutine();
    DialogLogInfo ReadLine(const InsertDialogInfo& info) const;
    bool TurnToSpeaker(const InsertDialogInfo& info);
    void ShowLine(const InsertDialogInfo& info, const DialogLogInfo& line);
    void AddLog(DialogLogInfo line);
    void CloseTalkArea();
    void CloseAsideArea();
    void CloseNarrationArea();
    void RemoveDialog();
    Routine DialogEffect(DialogEffectInfo info);
    void SetTextSize(DialogEffectInfo::TextEffectType effect);
    void SwingTalkBlock(float width, float seconds, float runs);

    // Controls

    Handle<SceneObject> _dialogArea, _btnGrid, _logWndArea;
    Handle<Button> _playNextDialogBtn, _menuBtn, _skipBtn, _openLogBtn, _hideInterfaceBtn, _showInterfaceBtn, _setBtn;
    Handle<Button> _autoOffBtn, _autoOnX07Btn, _autoOnX1Btn, _autoOnX2Btn, _autoOnX3Btn, _autoOnX4Btn;
    Handle<DialogLogWnd> _dialogLogWndTemplate, _dialogLogWnd;
    bool _ctrlDown = false;

    struct AutoSpeed {
        int32_t Setting;
        double Scale;
        Handle<Button> DialogScreen::* Shown;
    };
    static const std::array<AutoSpeed, 6> kAutoSpeeds;

    void BindButtons();
    bool IsIdle() const { return !_playing && !_optionArea->IsShown(); }
    void ClickPlayNextDialog();
    void ClickAutoBtn(int32_t set);
    void SetAutoBtn(int32_t set);
    void ClickSkipBtn();
    void OpenLogWnd();
    void ClickHideInterface();
    void ClickShowInterface();
    void ClickSetBtn();
    void StartCtrlDown();
    void StopCtrlDown();
    void CheckCtrlDown();
    void MouseScrollUp();
    void MouseScrollDown();

    // Choices, and titles

    Handle<DialogOptionBtn> _dialogOptionBtnTemplate;
    Handle<SceneObject> _optionArea, _optionAnchor, _titleArea;
    Handle<StatePlayer> _chapterTitle, _sectionTitle;
    Handle<Image> _chapterTotem, _sectionTotem;
    Handle<RubyText> _chapterMainText, _chapterSubText, _sectionMainText, _sectionSubText;

    void InsertOption(const InsertOptionInfo& info);
    void SkipInsertOption(const InsertOptionInfo& info);
    void CreateOption(uint32_t textId, uint32_t nextDialogId);
    void ClickOption(Text optionText, uint32_t nextDialogId);
    void RemoveOptions();
    void InsertTitle(const InsertTitleInfo& info);
    void RemoveTitle(const RemoveTitleInfo& info);

    // Scene: backgrounds and transitions

    Handle<Canvas> _actionCanvas, _backgroundMaskCanvas;
    Handle<Image> _backgroundPic, _backgroundMask, _maskImage, _fullScreen;
    Handle<AlphaGroup> _fullScreenCanvasGroup;
    Handle<SceneObject> _situationAnchor, _stageEffectAnchor;
    RoutineHandle _sceneEffectRoutine;
    bool _isHoldingCover = false;  // a scene has been left, and its cover will turn black

    void InsertBackground(const InsertBackgroundInfo& info);
    void BackgroundColor(const BackgroundColorInfo& info);
    void BackgroundMove(const BackgroundMoveInfo& info);
    void CheckSceneEffect();
    void ClearForTransition();
    void StartSceneEnter(const SceneEnterInfo& info);
    Routine SceneEnter(SceneEnterInfo info);
    Routine Reveal(SceneEnterInfo info);
    void SkipSceneEnter();
    void StartSceneLeave(const SceneLeaveInfo& info);
    Routine SceneLeave(SceneLeaveInfo info);
    void SkipSceneLeave(const SceneLeaveInfo& info);
    void DrawLeave(SceneLeaveInfo::TransitionsEffect effect, float share);
    Routine PlayTransition(Asset<Template> pattern, float speed);
    void Cover(Color color, float alpha = 1, float fill = 1);
    void Uncover();
    void SceneSituation(const SceneSituationInfo& info);

    // Effects, shakes and flashes

    Handle<SceneObject> _actionArea, _frontEffectAnchor;
    Handle<PositionTween> _actionTweenP;
    std::map<uint32_t, Handle<SceneObject>> _effects;

    void SceneShake(const SceneShakeInfo& info);
    Routine Shake(Vector2 limits);
    void EndShake();
    void StartFlashes(const FlashInfo& info, Routine (DialogScreen::*one)(float peak, float speed));
    Routine Flashes(FlashInfo info, Routine (DialogScreen::*one)(float peak, float speed));
    Routine Flash(float peak, float speed);
    Routine FlashFadeOut(float peak, float speed);
    Routine FlashFadeInOut(float peak, float speed);
    Routine FadeCover(float from, float to, float seconds);
    void InsertEffect(const InsertEffectInfo& info);
    void RemoveEffect(const RemoveEffectInfo& info) { DestroyEffect(info.EffectUniqueId); }
    void DestroyEffect(uint32_t id);
    void RemoveAllEffect();

    // Camera, and the moving picture

    Handle<SceneObject> _cameraView;  // holds the stage and its cameras
    Handle<Camera> _actionCamera, _mosaicCamera, _afterMosaicCamera;
    float _cameraBaseOrthographicSize = 360;
    Handle<SceneObject> _dynamicCGAnchor, _adaptiveBoundary;
    Handle<Button> _changeActionNameBtn;
    Handle<RigView> _dynamicCG;
    Array<Text> _dynamicCGActionNames;
    uint32_t _dynamicCGActionNameIndex = 0;

    void SetCameraOverlayIndex(int32_t cameraOverlayIndex);
    void LeaveCameraStack();
    void SetCameraOrthographicSize(float orthographicSize);
    void CameraMoveHero(const CameraMoveHeroInfo& info);
    void CameraMovePosition(const CameraMovePositionInfo& info);
    void MoveCamera(Vector2 to, float zoomAdd, float seconds);
    void InsertDynamicCG(const InsertDynamicCGInfo& info);
    void DynamicCGChangeAction(const DynamicCGChangeActionInfo& info);
    void PlayActions(const Array<Text>& names, float speed, bool isLoop, bool canChange);
    uint32_t DynamicCGActionNameIndex();
    void ClickChangeActionName();
    void RemoveDynamicCG();

    // Sound

    Array<Player> _soundPlayers, _backgroundVoicePlayers;
    std::map<Player, RoutineHandle> _volumeRamps;
    RoutineHandle _backgroundVoiceFadeOutRoutine, _backgroundVoiceFadeInRoutine;
    std::optional<AudioRecordInfo> _bgmRecordInfo;

    void InsertSound(const InsertSoundInfo& info);
    void InsertBGM(const InsertBGMInfo& info);
    void InsertBackgroundVoice(const InsertBackgroundVoiceInfo& info);
    void RemoveSound(const RemoveSoundInfo& info);
    void RemoveBGM(const RemoveBGMInfo& info);
    void RemoveBackgroundVoice(const RemoveBackgroundVoiceInfo& info);
    void FadeAway(const Array<Player>& players, const RemoveSoundInfo& info, std::string_view warning, bool removePlayer);
    void FadeMusic(float startVolume, float endVolume, float showTime, const Player& player, bool removePlayer);
    void EndVolumeRamp(const Player& player);
    void Speak(const Asset<AudioClip>& voice);
    Routine FadeOutBackgroundVoice(float showTime);
    Routine FadeInBackgroundVoice(float delaySeconds);
    void ScaleBackgroundVoices(float share);
    void RestoreBackgroundVoices();
    void RestoreSound();
};

}  // namespace game
