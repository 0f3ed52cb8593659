#pragma once

#include "core/Prelude.h"

namespace game {

/// Opens a window with quests that ask for logins. The server counts those only when it sees the player, so the session is resumed first
/// if a day has begun since. Without a connection the window stays closed.
///
///     OpenOnTodaysLogin(OpenInLine<QuestWnd>(defaultTab));
void OpenOnTodaysLogin(Routine open);
/// The same for a routine that asks the server first, and so must not begin behind the loading overlay: that would lie over the question
/// whether to connect again.
Routine AfterTodaysLogin(Routine open);

}  // namespace game
