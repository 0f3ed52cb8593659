#pragma once

#include "ui/passes/sprint/SprintWindow.h"

namespace game {

class NoviceSprintLoginGiftPage;
class NoviceSprintQuestPage;

/// The first days of a new player: login gifts for a week and for a month, and quests for each day of the first week.
class NoviceSprintWnd final : public SprintWindow {
    COMPONENT(NoviceSprintWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

private:
    Handle<NoviceSprintLoginGiftPage> _7DayLoginGigt, _30DayLoginGigt;
    Handle<NoviceSprintQuestPage> _noviceSprintQuestPage;
};

}  // namespace game
