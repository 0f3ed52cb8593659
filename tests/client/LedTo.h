#pragma once

#include "core/Window.h"
#include "engine/scene/World.h"
#include "tests/driver/Driver.h"

#include <gtest/gtest.h>

namespace game {

/// Whether the window of this class has opened, or has said that it comes later. It takes the log.
inline bool LedTo(Driver& client, const Text& window) {
    bool isPutOff = false;
    const bool saysSo = client.Sees("still to come");
    for (const LogLine& line : client.Engine.TakeLog()) {
        if (line.Level == engine::LogLevel::Error) ADD_FAILURE() << line.Message;
        isPutOff |= saysSo && line.Message == window + " is not built yet.";
    }
    return isPutOff ||
           std::ranges::any_of(World::FindAll<Window>(), [&](const Handle<Window>& open) { return open->ClassName() == window; });
}

}  // namespace game
