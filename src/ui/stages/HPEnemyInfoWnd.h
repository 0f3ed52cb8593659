#pragma once

#include "core/Prelude.h"

namespace protocol {
struct ArriveBossData;
struct GuildWarBossClient;
}  // namespace protocol

namespace game {

struct DamageBattleSetting;
struct ExpeditionSetting;
struct RaidBossSetting;
struct TowerStageSetting;

/// The enemies of a floor or a boss, before a background that the opener has.
class HPEnemyInfoWnd {
public:
    static void Create(Row<TowerStageSetting> floor, uint32_t defaultMonsterGroupId, const Handle<SceneObject>& background);
    static void Create(Row<ExpeditionSetting> expedition, uint32_t defaultMonsterGroupId, const Handle<SceneObject>& background);
    static void Create(Ref<GuildWarBossClient> boss, uint32_t defaultMonsterGroupId, const Handle<SceneObject>& background);
    static void Create(Ref<ArriveBossData> boss, uint32_t defaultMonsterGroupId, const Handle<SceneObject>& background);
    static void Create(Row<RaidBossSetting> boss, uint32_t defaultMonsterGroupId, const Handle<SceneObject>& background);
    static void Create(Row<DamageBattleSetting> boss, uint32_t defaultMonsterGroupId, const Handle<SceneObject>& background);
};

}  // namespace game
