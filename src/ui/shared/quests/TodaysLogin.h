#pragma once

#include "core/Prelude.h"

// Quests that ask for logins. The server counts those only when it sees the player, so a window with such quests resumes the session first
// when a day has begun since.

namespace game {

/// Opens such a window. Without a connection it stays closed.
///
///     OpenOnTodaysLogin(OpenInLine<QuestWnd>(defaultTab));
void OpenOnTodaysLogin(Routine open);
/// The same for a routine that asks the server first, and so must not begin behind the loading overlay: that would lie over the question
/// whether to connect again.
Routine AfterTodaysLogin(Routine open);

/// For such a window that is still open when a day begins:
///
///     void OnOutdated() override { if (!_todaysLogin.Renew()) UpdatePage(); }
class TodaysLogin {
public:
    /// True when it resumes the session. `OnOutdated` comes again then, also when there is no connection.
    bool Renew();

private:
    DateTime _tried;  // who has no connection is asked for it once a day
};

}  // namespace game
