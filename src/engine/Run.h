#pragma once

#include "engine/Geometry.h"

namespace engine {

struct RunOptions {
    Text Title;
    Vector2 Size {1280, 720};
    bool IsShown = true;      // off: frames run without window and sound
    bool NeedsWindow = true;  // off: the same where no window can be opened
};

/// Runs the program: opens a window, calls `start`, which loads the first scene, and runs frames until `Application::Quit`. Then it
/// destroys every object with its hooks and saves the preferences. Throws `IoError` when it can't open the window that it needs.
void Run(const RunOptions& options, const Action<>& start);

}  // namespace engine
