#pragma once

#include "core/Window.h"

namespace game {

/// The attempts on bosses that today's stamina has earned, with a button to the stages.
class CheckPtWnd final : public Window {
    COMPONENT(CheckPtWnd)

public:
    static const WindowSetup Setup;
    /// If the war is not open, only says so and returns null.
    static Handle<Window> Create(const Handle<CheckPtWnd>& pattern, bool isOpen);
    void SetData();

private:
    Handle<Label> _attemptsLeft, _apValue, _attemptsEarned;
    Handle<Image> _bar;
    Handle<Button> _stageBtn;
};

}  // namespace game
