#pragma once

#include "core/Prelude.h"

namespace game {

/// The whole body of a `Create` whose window comes later. It says so to the player, frees the screen and the back key, and runs the end.
///
///     void GuildWnd::Create(Action<> end) { NotBuiltYet("GuildWnd", end); }
void NotBuiltYet(const Text& name, const Action<>& end = {});

}  // namespace game
