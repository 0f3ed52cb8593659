#pragma once

#include "ui/story/parts/StoryPart.h"

namespace game {

class RubyText;
class StoryCast;
class StorySound;

/// The lines of a story. Each has words in one of three places (the box of those who talk, that for asides, the whole screen for
/// narration), a portrait that speaks, a voice, and an entry in the backlog.
class StoryLines final : public StoryPart {
    COMPONENT(StoryLines)

public:
    void StartInsertDialog(const InsertDialogInfo& info);
    void SkipInsertDialog(const InsertDialogInfo& info);
    void RemoveDialog();
    void DialogEffect(const DialogEffectInfo& info);
    void SkipDialogEffect(const DialogEffectInfo& info) { SetTextSize(info.TextEffect); }

    /// True while the voice of a hero's line plays.
    bool IsLineRunning() const { return _insertDialogRoutine && _insertDialogRoutine->IsRunning(); }
    void StopInsertDialogRoutine();
    /// Hides the arrows that ask for a press on the text.
    void HideEndMarks();
    /// Gives the boxes the alpha of the player's options.
    void UpdateDialogBlackAlpha();

protected:
    void OnCreated() override;
    void OnObjectShown() override { UpdateDialogBlackAlpha(); }

private:
    Handle<SceneObject> _talkArea, _talkBlock, _talkerIconArea, _dialogFinPic, _asideArea, _asideFinPic, _narrationArea;
    OptionalHandle<SceneObject> _narrationFinPic;
    Handle<Image> _talkBackground, _talkerIcon, _asideBackground;
    Handle<PositionTween> _talkBlockTweenP;
    Handle<Label> _talkerName;
    Handle<RubyText> _talkDialog, _asideDialog, _narrationDialog;
    Handle<StoryCast> _cast;
    Handle<StorySound> _sound;
    float _talkSwingSeconds = 0;                        // as the layout has it
    std::optional<RoutineHandle> _insertDialogRoutine;  // set while the line's voice may still be heard

    Routine InsertDialog(InsertDialogInfo info);
    DialogLogInfo ReadLine(const InsertDialogInfo& info) const;
    bool TurnToSpeaker(const InsertDialogInfo& info);
    void ShowLine(const InsertDialogInfo& info, const DialogLogInfo& line);
    void CloseTalkArea();
    void CloseAsideArea();
    void CloseNarrationArea();
    void SetTextSize(DialogEffectInfo::TextEffectType effect);
    Routine ShakeFrame(DialogEffectInfo info);
    void SwingTalkBlock(float width, float seconds, float runs);
};

}  // namespace game
