#include "ui/shared/quests/TodaysLogin.h"

#include "core/PermanentControl.h"
#include "core/Resume.h"
#include "core/Tables.h"
#include "state/managers/Character.h"

namespace game {

Routine AfterTodaysLogin(Routine open) {
    const bool isNewDay = GData::ServerTime() > NextReset(Period::Daily, Service<Character>().LoginTime(), ResetTime());
    if (isNewDay && !co_await Resume({.FullCheck = false})) co_return;
    co_await std::move(open);
}

void OpenOnTodaysLogin(Routine open) {
    GData::PermanentControl->OpenLoadWnd(AfterTodaysLogin(std::move(open)));
}

}  // namespace game
