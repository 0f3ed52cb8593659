#pragma once

#include "core/audio/AudioManager.h"
#include "core/prefs/Pref.h"
#include "ui/story/DialogLogWnd.h"
#include "ui/story/script/DialogResources.h"
#include "ui/story/script/DialogSettingContext.h"

#include <deque>

namespace game {

class DialogScreen;
class StoryCast;
class StoryChoices;
class StoryControls;
class StoryLines;
class StoryPart;
class StorySound;
class StoryTitles;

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

enum class StoryPhase : uint8_t {
    Steps,     // of an id run, and the player can only skip them
    Reading,   // a line or a title stands there until the player moves on
    Choosing,  // the same for a choice
    Ended,
};

/// Plays a story, id by id: it runs the steps of an id, waits for the player where they showed a line, a title or a choice, and goes on to
/// the next id. An id without steps ends it. Features open one through `DialogLoadScreen`; docs/stories.md tells what scripts can do.
///
/// What the steps show and sound is the matter of its parts, a class each in parts/. They stand beside it in the layout.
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
    /// At once: a plain destruction would silence, at the end of the frame, what the next screen has begun to play.
    void CloseEditor();

    // For its parts

    StoryPhase Phase() const { return _phase; }
    /// Goes on to the next id, whatever this one waits for.
    void CheckNextDialog();
    void ClickOption(Text optionText, uint32_t nextDialogId);
    /// Its id follows this one.
    void TakeOption(const Text& optionText, uint32_t nextDialogId);
    void AddLog(DialogLogInfo line);
    void OpenLogWnd();

protected:
    Routine OnStart() override;
    void OnDestroyed() override;

private:
    struct StepTable;

    Handle<Camera> _actionCamera;
    Handle<Button> _playNextDialogBtn, _skipBtn;
    Handle<DialogLogWnd> _dialogLogWndTemplate, _dialogLogWnd;
    Handle<SceneObject> _logWndArea;
    Handle<StoryCast> _cast;
    Handle<StoryChoices> _choices;
    Handle<StoryControls> _controls;
    Handle<StoryLines> _lines;
    Handle<StorySound> _sound;
    Handle<StoryTitles> _titles;

    bool _isEditor = false;
    Action<const DialogShowSetting*> _editorPlayback;
    Action<uint32_t> _editorClickOption;

    StoryPhase _phase = StoryPhase::Steps;
    uint32_t _playingDialogId = 0, _nextDialogId = 0;  // equal unless a jump was asked for
    std::deque<DialogShowSetting> _dialogShows;        // the steps that are left
    RoutineHandle _dialogShowRoutine;
    bool _hasBegun = false;  // and has taken the music, the back key and the like

    /// Those beside it. The cast looks after its portraits.
    Array<Handle<StoryPart>> Parts() const;
    void GiveBack();

    void SetDialogShow();
    Routine PlayToTheEnd();
    bool QueueSteps();
    Routine PlaySteps();
    Routine WaitForPlayer();
    void TakeNextDialogId();
    void HideWaitingSigns();
    void ClickPlayNextDialog();

    void ClickSkipBtn();
    void SkipSteps();
    bool HasSkipInterrupt() const;
    Routine PlayForEditor(DialogShowSetting last);

    DialogShowSetting RunNextStep(bool skips);
    void NextDialog(const NextDialogInfo& info) { _nextDialogId = info.NextDialogId; }
    void SkipButton(const SkipButtonInfo& info);
};

}  // namespace game
