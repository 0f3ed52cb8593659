#pragma once

namespace game {

/// Tells the lower layers which windows of the higher ones to open. Called once, before the first scene.
void ConnectDoors();

}  // namespace game
