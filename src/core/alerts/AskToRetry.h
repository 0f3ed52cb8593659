#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// Asks whether to try again what has failed. The routine ends when the player wants to. The other answer quits the program, and so does a
/// question that cannot be shown.
///
///     co_await AskToRetry(texts.GetString(kQuestion), texts.GetString(kAgain), texts.GetString(kQuit));
Routine AskToRetry(Text question, Text again, Text quit);
/// Takes the captions of both buttons from the tables.
Routine AskToRetry(Text question);

}  // namespace game
