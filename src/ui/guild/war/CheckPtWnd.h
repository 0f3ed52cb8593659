#pragma once

#include "core/Window.h"

namespace game {

/// How many attempts on bosses today's stamina has earned, and the way to earn more.
class CheckPtWnd final : public Window {
    COMPONENT(CheckPtWnd)

public:
    static const WindowSetup Setup;
    /// Where the war is not open it only says so.
    static Handle<Window> Create(const Handle<CheckPtWnd>& pattern, bool isOpen);
    void SetData();

private:
    Handle<Label> _attemptsLeft, _apValue, _attemptsEarned;
    Handle<Image> _bar;
    Handle<Button> _stageBtn;
};

}  // namespace game
