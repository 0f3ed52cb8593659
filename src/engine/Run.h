#pragma once

#include "engine/Prelude.h"

namespace engine {

struct RunOptions {
    Text Title;
    int Width = 1280, Height = 720;
    bool ShowsWindow = true;  // else, and where there is no display, frames are drawn to memory
};

/// The whole life of the program: shows a window, calls `start`, which loads the first scene, and runs frames until
/// `Application::Quit`. Then every object is destroyed with its hooks and the preferences are saved.
void Run(const RunOptions& options, const Action<>& start);

}  // namespace engine
