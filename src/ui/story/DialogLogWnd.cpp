#include "ui/story/DialogLogWnd.h"

#include "core/Widgets.h"
#include "core/audio/AudioManager.h"
#include "engine/scene/Duplicate.h"
#include "engine/scroll/ScrollArea.h"
#include "ui/story/RubyText.h"

namespace game {

COMPONENT_FIELDS(DialogLogUnit, _talkerName, _talkerIconArea, _talkerIcon, _talkContent, _voiceBtn)
COMPONENT_FIELDS(DialogLogWnd, _unitTemplate, _logUnitArea, _scroller, _closeBtn, _maskBtn)

void DialogLogUnit::OnCreated() {
    _voiceBtn->Click.Add({this, &DialogLogUnit::PlayVoice});
}

void DialogLogUnit::SetData(const DialogLogInfo& info) {
    _voiceClip = info.Voice;
    _talkerName->text = info.TalkerName;
    _talkerName->Show(!info.TalkerName.IsEmpty());
    _talkerIcon->sprite = info.TalkerIcon;
    _talkerIcon->UseNativeSize();
    _talkerIconArea->Show(bool(info.TalkerIcon));
    _talkContent->SetText(info.Content);
    _voiceBtn->Show(bool(info.Voice));
}

void DialogLogWnd::Initialize(Handle<AudioManager> audioManager, Action<> closeAciton) {
    _audioManager = audioManager;
    _closeAction = std::move(closeAciton);
    for (const Handle<Button>& button : {_closeBtn, _maskBtn}) button->Click.Add({this, &DialogLogWnd::CloseWnd});
}

void DialogLogWnd::AddLog(DialogLogInfo info) {
    _unseen.Add(std::move(info));
    if (Object().IsVisible()) ShowUnseen();
}

void DialogLogWnd::ShowUnseen() {
    for (const DialogLogInfo& info : std::exchange(_unseen, {})) {
        Handle<DialogLogUnit> unit = Duplicate(_unitTemplate, _logUnitArea);
        unit->PlayVoiceAction = {this, &DialogLogWnd::PlayVoice};
        unit->SetData(info);
    }
}

void DialogLogWnd::Reload() {
    ShowUnseen();
    RebuildLayout(this);
    _scroller->SetProgress(1);
}

void DialogLogWnd::PlayVoice(const Asset<AudioClip>& clip) {
    if (_audioManager) _audioManager->PlayVoice(clip);
}

}  // namespace game
