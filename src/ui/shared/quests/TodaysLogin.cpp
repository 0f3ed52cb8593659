#include "ui/shared/quests/TodaysLogin.h"

#include "core/PermanentControl.h"
#include "core/Resume.h"
#include "core/Tables.h"
#include "core/Window.h"
#include "state/managers/Character.h"

namespace game {

static DateTime EndOfLoginDay() {
    return NextReset(Period::Daily, Service<Character>().LoginTime(), ResetTime());
}

static Routine ResumeSession() {
    const bool hasResumed = co_await Resume({.FullCheck = false});
    if (!hasResumed) Window::Outdate();  // the window shows the new day even without the login
}

Routine AfterTodaysLogin(Routine open) {
    if (GData::ServerTime() >= EndOfLoginDay()) {
        const bool hasResumed = co_await Resume({.FullCheck = false});
        if (!hasResumed) co_return;
    }
    co_await std::move(open);
}

void OpenOnTodaysLogin(Routine open) {
    GData::PermanentControl->OpenLoadWnd(AfterTodaysLogin(std::move(open)));
}

bool TodaysLogin::Renew() {
    const DateTime now = GData::ServerTime();
    if (now < EndOfLoginDay() || now < _tried) return false;
    _tried = NextReset(Period::Daily, now, ResetTime());
    GData::StartRoutine(ResumeSession());
    return true;
}

}  // namespace game
