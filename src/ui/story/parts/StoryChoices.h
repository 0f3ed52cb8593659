#pragma once

#include "ui/story/parts/StoryPart.h"

namespace game {

class RubyText;

class DialogOptionBtn final : public Component {
    COMPONENT(DialogOptionBtn)

public:
    Action<Text, uint32_t> ClickAction;

    void SetData(const Text& text, uint32_t nextDialogId);
    void Click() { ClickAction(_recordString, _nextDialogId); }

protected:
    void OnCreated() override;

private:
    Handle<RubyText> _optionText;
    Handle<Button> _clickButton;
    Text _recordString;
    uint32_t _nextDialogId = 0;
};

/// The answers that the player chooses from. A skip takes the first.
class StoryChoices final : public StoryPart {
    COMPONENT(StoryChoices)

public:
    void InsertOption(const InsertOptionInfo& info);
    void SkipInsertOption(const InsertOptionInfo& info);
    void RemoveOptions();
    void SkipHandle() override { RemoveOptions(); }
    bool AreOpen() const { return _optionArea->IsShown(); }

private:
    Handle<DialogOptionBtn> _dialogOptionBtnTemplate;
    Handle<SceneObject> _optionArea, _optionAnchor;

    void CreateOption(uint32_t textId, uint32_t nextDialogId);
};

}  // namespace game
