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

struct DialogInfo {
    std::shared_ptr<const DialogSettingContext> Settings {};
    std::shared_ptr<const DialogResourceManager> ResourceManager = std::make_shared<DialogResourceManager>();
    Handle<game::AudioManager> AudioManager {};
    Text PlayerName = "";
    float DialogSpeed = 1, DurationPerWord = 0.087f;  // without effect, since lines appear at once
    /// Runs when the screen is ready; it then waits for `StartShow`.
    Action<Handle<DialogScreen>> SetFinishAction {};
    /// Runs when the story is over, and music, cameras, time and the back key are as they were before it.
    Action<> FinishAction {};
    int32_t CameraOverlayIndex = -1;  // among the overlays of the main camera; -1: last
};

enum class StoryPhase : uint8_t {
    Steps,     // of an id run, and the player can only skip them
    Reading,   // a line or a title waits for the player
    Choosing,  // a choice waits for the player
    Ended,
};

/// Plays a story, id by id: it runs the steps of an id, waits for the player where they showed a line, a title or a choice, and goes on to
/// the next id. An id without steps ends it. Features open one through `DialogLoadScreen`; docs/stories.md tells what scripts can do.
///
/// Most steps are played by its parts (parts/), which are components of the same object.
class DialogScreen final : public Component {
    COMPONENT(DialogScreen)

public:
    static constexpr Text Pref_DialogAuto = "DialogAuto";
    /// 0: off, 1 to 4: that speed, 99: slow.
    static constexpr Pref<int32_t> DialogAuto {PrefOf::Device, Pref_DialogAuto, 0, PrefSave::AtOnce};

    /// To be set before its first frame.
    std::optional<game::DialogInfo> DialogInfo;
    /// Raised when the screen is destroyed before the end of the story, for example by a change of scene.
    Event<> Interrupted;

    void StartShow() { SetDialogShow(); }
    void ExitDialogScreen();
    /// Gives the text boxes of all stories the alpha of the player's options.
    static void UpdateDialogBlackAlpha();
    Handle<Camera> ActionCamera() const { return _actionCamera; }

    // For the writers' monitor, which plays chosen steps. The screen then neither moves on nor ends by itself.

    /// `playback` gets the last step when all have run, or null when there were none. `clickOption` gets the id to which a choice leads.
    void InitEditor(game::DialogInfo dialogInfo, Action<const DialogShowSetting*> playback, Action<uint32_t> clickOption);
    void ExecuteDialogShow(std::shared_ptr<const DialogSettingContext> settings, const Array<DialogShowSetting>& datas, bool skip);
    /// Ends the sound at once. A plain destruction would do so at the end of the frame, and silence what the next screen plays.
    void CloseEditor();

    // For its parts

    StoryPhase Phase() const { return _phase; }
    /// Goes on to the next id, whatever this one waits for.
    void CheckNextDialog();
    void ClickOption(Text optionText, uint32_t nextDialogId);
    /// Adds the choice to the backlog; its id comes next.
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
    bool _hasBegun = false;  // `GiveBack` has something to restore

    /// The parts on the same object, so without the portraits.
    Array<Handle<StoryPart>> Parts() const;
    void GiveBack();

    void SetDialogShow();
    Routine PlayToTheEnd();
    /// Queues the steps of the present id, unless some are left. False when it has none.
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
