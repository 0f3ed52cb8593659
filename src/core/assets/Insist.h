#pragma once

#include "core/assets/AssetLoader.h"

namespace game {

// For what the player can go nowhere without. Each waits for the load; while that has failed, or lacks an archive that it needs, the
// player is asked whether to try again or to quit.

Routine Insist(AssetLoader::LoadAssetOperation<Template>& load, Text path);
Routine Insist(AssetLoader::LoadSceneOperation& load, Text path);

/// For what the player can do without: the same, but in place of quitting the player lets it be. The load then keeps its error.
Routine Offer(AssetLoader::LoadAssetOperation<Template>& load, Text path);

}  // namespace game
