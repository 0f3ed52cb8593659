#pragma once

#include "core/assets/AssetLoader.h"
#include "engine/assets/TextAsset.h"

namespace game {

// For what the player can go nowhere without. Each waits for the load; while that has failed, or lacks an archive that it needs, the
// player is asked whether to try again or to quit.

Routine Insist(AssetLoader::LoadAssetOperation<Template>& load, Text path);
Routine Insist(AssetLoader::LoadSceneOperation& load, Text path);

// For what the player has asked for: the same, but the other choice is to let it be. The load is then empty.

Routine Offer(AssetLoader::LoadAssetOperation<Template>& load, Text path);
Routine Offer(AssetLoader::LoadAssetOperation<TextAsset>& load, Text path);
Routine Offer(AssetLoader::LoadSceneOperation& load, Text path);

}  // namespace game
