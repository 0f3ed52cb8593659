#pragma once

namespace game {

/// Tells the lower layers what to open in the higher ones. Called once, before the first scene.
void ConnectDoors();

}  // namespace game
