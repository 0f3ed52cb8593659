#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace game {

class AudioManager;
class RubyText;

/// A line or a choice, as the backlog keeps it.
struct DialogLogInfo {
    Text TalkerName = "";
    Asset<Sprite> TalkerIcon {};
    Text Content = "";  // with its ruby marks
    Asset<AudioClip> Voice {};
};

/// An entry in the backlog's list.
class DialogLogUnit final : public Component {
    COMPONENT(DialogLogUnit)

public:
    Action<const Asset<AudioClip>&> PlayVoiceAction;

    void SetData(const DialogLogInfo& info);
    void PlayVoice() { PlayVoiceAction(_voiceClip); }

protected:
    void OnCreated() override;

private:
    Handle<Label> _talkerName;
    Handle<SceneObject> _talkerIconArea;
    Handle<Image> _talkerIcon;
    Handle<RubyText> _talkContent;
    Handle<Button> _voiceBtn;
    Asset<AudioClip> _voiceClip;
};

/// The backlog: all lines and choices of a story so far. `DialogScreen` shows and hides it.
class DialogLogWnd final : public Component {
    COMPONENT(DialogLogWnd)

public:
    void Initialize(Handle<AudioManager> audioManager, Action<> closeAciton);
    void AddLog(DialogLogInfo info);
    /// Lays out the list and scrolls to the newest line.
    void Reload();
    void CloseWnd() { _closeAction(); }
    void PlayVoice(const Asset<AudioClip>& clip);

private:
    Handle<DialogLogUnit> _unitTemplate;
    Handle<SceneObject> _logUnitArea;
    Handle<ScrollArea> _scroller;
    Handle<Button> _closeBtn, _maskBtn;
    Action<> _closeAction;
    Handle<AudioManager> _audioManager;
    Array<DialogLogInfo> _unseen;  // get their objects when the player looks, since a skip can bring thousands

    void ShowUnseen();
};

}  // namespace game
