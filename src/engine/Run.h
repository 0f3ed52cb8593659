#pragma once

#include "engine/Geometry.h"

namespace engine {

struct RunOptions {
    Text Title;
    Vector2 Size {1280, 720};
    bool IsShown = true;  // off: frames run without window and sound
};

/// The whole life of the program: shows a window, calls `start`, which loads the first scene, and runs frames until
/// `Application::Quit`. Then every object is destroyed with its hooks and the preferences are saved. Throws `IoError` when there can be no
/// window.
void Run(const RunOptions& options, const Action<>& start);

}  // namespace engine
