#pragma once

#include "core/Window.h"
#include "engine/scene/World.h"
#include "tests/driver/Driver.h"

#include <gtest/gtest.h>

namespace game {

/// Whether a window of this class is open. Takes the log, and lets the test fail for each error in it.
inline bool LedTo(Driver& client, const Text& window) {
    client.Settle();
    for (const LogLine& line : client.Engine.TakeLog()) {
        if (line.Level == engine::LogLevel::Error) ADD_FAILURE() << line.Message;
    }
    return std::ranges::any_of(World::FindAll<Window>(), [&](const Handle<Window>& open) { return open->ClassName() == window; });
}

}  // namespace game
