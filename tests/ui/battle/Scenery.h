#pragma once

#include "tests/client/SampleClient.h"
#include "timeline/MapInfo.h"

#include <set>

namespace game {

/// The maps that the stages name.
std::set<Text> BattleMaps();
/// In place of everything that was there.
Handle<MapInfo> OpenBattleMap(SampleClient& client, const Text& name);
/// The templates of a folder below "Buff/".
Array<Asset<Template>> LoadBuffEffects(SampleClient& client, const Text& name);

}  // namespace game
