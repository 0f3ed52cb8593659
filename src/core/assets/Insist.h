#pragma once

#include "core/assets/AssetLoader.h"
#include "engine/assets/TextAsset.h"

namespace game {

// For what the player can't go on without. Each waits for the load. If it fails, or lacks an archive that it needs, the player is asked
// whether to try again or to quit.

Routine Insist(AssetLoader::LoadAssetOperation<Template>& load, Text path);
Routine Insist(AssetLoader::LoadSceneOperation& load, Text path);

// For what the player can do without. Each waits for the load. If it fails, the player is asked whether to try again. After a no, the load
// is empty.

Routine Offer(AssetLoader::LoadAssetOperation<Template>& load, Text path);
Routine Offer(AssetLoader::LoadAssetOperation<TextAsset>& load, Text path);
Routine Offer(AssetLoader::LoadSceneOperation& load, Text path);

}  // namespace game
