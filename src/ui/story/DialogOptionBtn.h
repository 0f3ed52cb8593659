#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class RubyText;

/// One of the choices that a story offers.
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

/// Stands on a story's title, whose closing animation ends by calling `Hide`.
class TitleEvent final : public Component {
    COMPONENT(TitleEvent)

public:
    void Hide() { Component::Hide(); }
};

}  // namespace game
