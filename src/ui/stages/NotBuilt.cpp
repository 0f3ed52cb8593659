// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/stages/ExpeditionMapWnd.h"
#include "ui/stages/ExpeditionSelectWnd.h"
#include "ui/stages/ExploreWnd.h"
#include "ui/stages/HPEnemyInfoWnd.h"
#include "ui/stages/TempleWnd.h"
#include "ui/stages/TowerStageWnd.h"

namespace game {

void HPEnemyInfoWnd::Create(Row<TowerStageSetting>, uint32_t, const Handle<SceneObject>&) {
    NotBuiltYet("HPEnemyInfoWnd");
}

void HPEnemyInfoWnd::Create(Row<ExpeditionSetting>, uint32_t, const Handle<SceneObject>&) {
    NotBuiltYet("HPEnemyInfoWnd");
}

void HPEnemyInfoWnd::Create(Ref<GuildWarBossClient>, uint32_t, const Handle<SceneObject>&) {
    NotBuiltYet("HPEnemyInfoWnd");
}

void HPEnemyInfoWnd::Create(Ref<ArriveBossData>, uint32_t, const Handle<SceneObject>&) {
    NotBuiltYet("HPEnemyInfoWnd");
}

void HPEnemyInfoWnd::Create(Row<RaidBossSetting>, uint32_t, const Handle<SceneObject>&) {
    NotBuiltYet("HPEnemyInfoWnd");
}

void HPEnemyInfoWnd::Create(Row<DamageBattleSetting>, uint32_t, const Handle<SceneObject>&) {
    NotBuiltYet("HPEnemyInfoWnd");
}

void TowerStageWnd::Create(uint32_t) {
    NotBuiltYet("TowerStageWnd");
}

void TowerStageWnd::CreateWithTowerStage(uint32_t) {
    NotBuiltYet("TowerStageWnd");
}

void TempleWnd::Create(Ref<TempleLoad>, uint32_t) {
    NotBuiltYet("TempleWnd");
}

void ExpeditionSelectWnd::Create() {
    NotBuiltYet("ExpeditionSelectWnd");
}

void ExpeditionMapWnd::Create(uint32_t, bool, bool, bool, Action<> errorBack) {
    NotBuiltYet("ExpeditionMapWnd", errorBack);
}

void ExpeditionMapWnd::CreateForActivityCheck(uint32_t) {
    NotBuiltYet("ExpeditionMapWnd");
}

void ExploreWnd::Create() {
    NotBuiltYet("ExploreWnd");
}

}  // namespace game
