#include "ui/story/parts/StoryChoices.h"

#include "core/Widgets.h"
#include "engine/scene/Duplicate.h"
#include "ui/story/RubyText.h"

namespace game {

COMPONENT_FIELDS(StoryChoices, _dialogOptionBtnTemplate, _optionArea, _optionAnchor)
COMPONENT_FIELDS(DialogOptionBtn, _optionText, _clickButton)

namespace {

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

void StoryChoices::InsertOption(const InsertOptionInfo& info) {
    RemoveOptions();
    for (const auto& [textId, dialogId] : ChoicesOf(info)) {
        if (dialogId == 0) continue;
        _optionArea->Show();
        CreateOption(textId, dialogId);
    }
}

void StoryChoices::SkipInsertOption(const InsertOptionInfo& info) {
    _optionArea->Hide();
    const std::array choices = ChoicesOf(info);
    const auto last = choices.end() - 1;  // taken when no choice has an id
    const auto taken = std::find_if(choices.begin(), last, [](const Choice& choice) { return choice.DialogId != 0; });
    Screen().TakeOption(Story().Settings->GetText(taken->TextId), taken->DialogId);
}

void StoryChoices::CreateOption(uint32_t textId, uint32_t nextDialogId) {
    Handle<DialogOptionBtn> button = Duplicate(_dialogOptionBtnTemplate, _optionAnchor);
    button->Object().SetLayerBelow(_optionAnchor->Layer());
    button->SetData(Story().Settings->GetText(textId), nextDialogId);
    button->ClickAction = {&Screen(), &DialogScreen::ClickOption};
}

void StoryChoices::RemoveOptions() {
    _optionArea->Hide();
    _optionAnchor->DestroyChildrenObjects();
}

}  // namespace game
