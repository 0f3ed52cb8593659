#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class AlertYesNoWnd;

/// Lies over each battle of an automatic run along the stage map, and lets the player stop the run. It closes when the run ends.
class AutoNextBattleScreen final : public Component {
    COMPONENT(AutoNextBattleScreen)

public:
    Handle<Label> tip;
    Action<> NextAgainAction;

    /// Only the first call counts.
    void StartCountdown();
    /// Ends the run.
    void Interrupt();
    /// Removes this screen and its question.
    void NextStage();

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    Handle<Button> _stopBtn;
    Handle<AlertYesNoWnd> _stopQuestion;
    bool _isCountdown = false;

    void ClickBtn();
    Routine CountDown();
};

}  // namespace game
