#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "engine/scene/Duplicate.h"
#include "ui/story/DialogOptionBtn.h"
#include "ui/story/DialogScreen.h"
#include "ui/story/RubyText.h"

namespace game {

COMPONENT_FIELDS(DialogOptionBtn, _optionText, _clickButton)
COMPONENT_FIELDS(TitleEvent)
COMPONENT_OPERATIONS(TitleEvent, Hide)

namespace {

using TitleType = ShowInfoBase::TitleType;

struct Choice {
    uint32_t TextId, DialogId;
};

std::array<Choice, 3> ChoicesOf(const InsertOptionInfo& info) {
    return {{{info.OptionTextId1, info.OptionDialogId1},
             {info.OptionTextId2, info.OptionDialogId2},
             {info.OptionTextId3, info.OptionDialogId3}}};
}

}  // namespace

void DialogOptionBtn::OnCreated() {
    _clickButton->Click.Add({this, &DialogOptionBtn::Click});
}

void DialogOptionBtn::SetData(const Text& text, uint32_t nextDialogId) {
    _recordString = text;
    _optionText->SetText(text);
    _nextDialogId = nextDialogId;
}

void DialogScreen::InsertOption(const InsertOptionInfo& info) {
    RemoveOptions();
    for (const auto& [textId, dialogId] : ChoicesOf(info)) {
        if (dialogId == 0) continue;
        _optionArea->Show();
        CreateOption(textId, dialogId);
    }
}

void DialogScreen::SkipInsertOption(const InsertOptionInfo& info) {
    _optionArea->Hide();
    const std::array choices = ChoicesOf(info);
    const Choice taken = *std::find_if(choices.begin(), choices.end() - 1, [](const Choice& choice) { return choice.DialogId != 0; });
    AddLog({.Content = _settings->GetText(taken.TextId)});
    _nextDialogId = taken.DialogId;
}

void DialogScreen::CreateOption(uint32_t textId, uint32_t nextDialogId) {
    Handle<DialogOptionBtn> button = Duplicate(_dialogOptionBtnTemplate, _optionAnchor);
    button->Object().SetLayerBelow(_optionAnchor->Layer());
    button->SetData(_settings->GetText(textId), nextDialogId);
    button->ClickAction = {this, &DialogScreen::ClickOption};
}

void DialogScreen::ClickOption(Text optionText, uint32_t nextDialogId) {
    if (_playing) return;
    RemoveOptions();
    if (_isEditor) return _editorClickOption(nextDialogId);
    AddLog({.Content = optionText});
    _nextDialogId = nextDialogId;
    CheckNextDialog();
}

void DialogScreen::RemoveOptions() {
    _optionArea->Hide();
    _optionAnchor->DestroyChildrenObjects();
}

void DialogScreen::InsertTitle(const InsertTitleInfo& info) {
    _needWaitClick = true;
    _titleArea->Show();
    _playNextDialogBtn->Show();
    if (info.Title > TitleType::SectionTitle) return Log::Warning(Format("Inser Title, Unknow Title type = {0}", info.Title));

    const bool isChapter = info.Title == TitleType::ChapterTitle;
    _chapterTitle->Show(isChapter);
    _sectionTitle->Show(!isChapter);
    (isChapter ? _chapterMainText : _sectionMainText)->SetText(_settings->GetText(info.MainTitleTextId));
    (isChapter ? _chapterSubText : _sectionSubText)->SetText(_settings->GetText(info.SubTitleTextId));
    Image& totem = *(isChapter ? _chapterTotem : _sectionTotem);
    totem.sprite = _resourceManager->GetTotem(info.Totem);
    totem.Enable(bool(totem.sprite));
}

void DialogScreen::RemoveTitle(const RemoveTitleInfo& info) {
    if (info.Title > TitleType::SectionTitle) return Log::Warning(Format("Remove Title, Unknow Title Type, type = {0}", info.Title));
    StatePlayer& title = *(info.Title == TitleType::ChapterTitle ? _chapterTitle : _sectionTitle);
    // In a hidden area it would not close now, but as soon as it is shown the next time.
    if (_skiping || !title.Object().IsVisible()) return title.Hide();
    title.Fire("Close");
}

}  // namespace game
