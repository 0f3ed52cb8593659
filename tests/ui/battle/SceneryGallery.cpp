/*
 * Draws gallery pages of the battle maps and of effects laid out in a grid on a map. The effect
 * pages first gather templates, from fixed paths or from the buff table, and hand them to
 * ShowEffects, which opens the map, places the copies and takes the frames. Loads are waited for
 * by passing the client's time.
 */
#include "core/GameDefine.h"
#include "core/Tables.h"
#include "core/assets/AssetLoader.h"
#include "engine/skeleton/RigView.h"
#include "rules/battle/BattleRows.h"
#include "tests/client/Gallery.h"
#include "tests/ui/battle/Scenery.h"

using namespace game;

namespace {

/// Puts copies of the templates on a map, `across` in each row, and takes a frame at each of the times.
void ShowEffects(GalleryClient& client, const Text& mapName, const Array<Asset<Template>>& effects, uint32_t across,
                 std::initializer_list<double> times) {
    Handle<MapInfo> map = OpenBattleMap(client, mapName);
    for (uint32_t i = 0; i < effects.Count(); ++i) {
        // With 7 across, columns are 1.8 apart and centred on 0, so copy 0 stands at x -5.4 and y
        // 3, and copy 7 starts the next row at y 0.8.
        float x = 12.6f * ((float(i % across) + 0.5f) / float(across) - 0.5f), y = 3 - 2.2f * float(i / across);
        Handle<SceneObject> copy = Duplicate(effects[i]->Root(), map->BattleLayerParent);
        copy->SetPosition({x, y, 0});
        if (copy->Get<RigView>()) copy->SetScale({0.01f, 0.01f, 1});  // a figure is drawn in pixels
    }
    double now = 0;
    for (double time : times) {
        // The times count from the start and must ascend: 0.1, 0.2 and 0.35 pass 0.1, 0.1 and
        // 0.15.
        client.Pass(time - now);
        client.Frame();
        now = time;
    }
}

Asset<Template> Load(GalleryClient& client, const Text& path) {
    auto load = AssetLoader::LoadAsync<Template>(path);
    client.PassUntil([&] { return load.IsDone(); }, 5);
    return load.GetAsset();
}

}  // namespace

GALLERY_PAGE(BattleMaps, .Player = "", .Size = {1280, 720}) {
    for (const Text& name : BattleMaps()) {
        OpenBattleMap(client, name);
        client.Pass(3);
        client.Frame();
    }
}

GALLERY_PAGE(Effects_Elements, .Player = "", .Size = {1280, 720}) {
    Array<Asset<Template>> effects;
    for (const Text& kind : Text("Slash Burst Bolt").Split(" ")) {
        // The empty first piece yields the effect without an element, so each kind has seven and
        // fills one row.
        for (const Text& element : Text(",Fire,Water,Wood,Light,Dark,Chaos").Split(","))
            effects.Add(Load(client, "Assets/Bundles/Effect/" + kind + element));
    }
    ShowEffects(client, "Night", effects, 7, {0.1, 0.2, 0.35});
}

GALLERY_PAGE(Effects_OnUnits, .Player = "", .Size = {1280, 720}) {
    Array<Asset<Template>> effects;
    for (const Text& name : Text("Heal Shield Buff Debuff Death Revival").Split(" "))
        effects.Add(Load(client, "Assets/Bundles/Effect/" + name));
    effects.Add(Load(client, GameDefine::HeroSDPath("de01")));
    std::set<Text> lasting;
    for (Row<BuffSetting> buff : Tables().Buff) {
        // Buffs can share a folder; the failed insert skips a repeat, so its effects appear once.
        if (buff->BuffShow.IsEmpty() || !lasting.insert(buff->BuffShow).second) continue;
        for (const Asset<Template>& effect : LoadBuffEffects(client, buff->BuffShow)) effects.Add(effect);
    }
    ShowEffects(client, "Tower", effects, 5, {0.2, 0.5, 2});
}
