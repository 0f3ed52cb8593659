#pragma once

#include "core/Prelude.h"

// For windows with quests that count logins. The server counts a login only when it hears from the player, so when a new day has begun,
// such a window first resumes the session.

namespace game {

/// Opens such a window. Without a connection it stays closed.
///
///     OpenOnTodaysLogin(OpenInLine<QuestWnd>(defaultTab));
void OpenOnTodaysLogin(Routine open);
/// Resumes the session if necessary, and then runs `open`. For routines that ask the server first: a loading overlay would lie over the
/// question whether to connect again.
Routine AfterTodaysLogin(Routine open);

/// Resumes the session for a window that is still open when a day begins:
///
///     void OnOutdated() override { if (!_todaysLogin.Renew()) UpdatePage(); }
class TodaysLogin {
public:
    /// True when it resumes the session. `OnOutdated` then runs again, even without a connection.
    bool Renew();

private:
    DateTime _tried;  // no other attempt before this time
};

}  // namespace game
