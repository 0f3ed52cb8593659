#pragma once

namespace game {

/// The frame of the home scene, with the main bar.
class MainScreen final {
public:
    /// Draws the lock marks of the main bar anew. It does nothing while there is no bar, and the bar is still to come.
    static void UpdateMainBarLockBtn() {}
};

}  // namespace game
