#pragma once

#include "tests/client/SampleClient.h"
#include "timeline/MapInfo.h"

#include <set>

namespace game {

/// The maps that the stages name.
std::set<Text> BattleMaps();
/// Opens a battle map in place of the whole scene.
Handle<MapInfo> OpenBattleMap(SampleClient& client, const Text& name);
/// Loads the templates of the folder `name` below "Buff/".
Array<Asset<Template>> LoadBuffEffects(SampleClient& client, const Text& name);

}  // namespace game
