/*
 * Gives battle scenery tests and galleries their maps and buff effects, passing the client's time
 * until each asynchronous load reports that it is done.
 */
#include "tests/ui/battle/Scenery.h"

#include "core/GameDefine.h"
#include "core/Tables.h"
#include "core/assets/AssetLoader.h"
#include "rules/stages/StageRows.h"

namespace game {

std::set<Text> BattleMaps() {
    std::set<Text> names;
    // Stages that share a map add its name only once, so callers open each map a single time.
    for (Row<StageSetting> stage : Tables().Stage) names.insert(stage->BattleMap);
    return names;
}

Handle<MapInfo> OpenBattleMap(SampleClient& client, const Text& name) {
    auto load = AssetLoader::LoadSceneAsync(GameDefine::BattleMapPath(name));
    client.PassUntil([&] { return load.IsDone(); }, 5);
    Handle<MapInfo> map = World::Make("Map")->Add<MapInfo>();
    map->Initialize();
    client.Engine.Step();
    return map;
}

Array<Asset<Template>> LoadBuffEffects(SampleClient& client, const Text& name) {
    auto load = AssetLoader::LoadAllAsync<Template>(GameDefine::BuffPath(name));
    client.PassUntil([&] { return load.IsDone(); }, 5);
    return load.GetAllAssets();
}

}  // namespace game
