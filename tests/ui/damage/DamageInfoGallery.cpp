/*
 * Draws the damage battle windows and the damage list for the gallery, filled with made-up
 * numbers. Pages that need a player's standing share Record, so the same totals, ranks and talents
 * appear on each, while DamageBattleWnd_New passes null to show a battle without one.
 */
#include "core/GData.h"
#include "core/Tables.h"
#include "protocol/DamageBattles.h"
#include "rules/battle/BattleUnit.h"
#include "rules/damage/DamageBattleRows.h"
#include "tests/client/Gallery.h"
#include "ui/damage/DamageBattleCheckTicketWnd.h"
#include "ui/damage/DamageBattleSkills.h"
#include "ui/damage/DamageBattleStageWnd.h"
#include "ui/damage/DamageBattleTDLVRewardWnd.h"
#include "ui/damage/DamageBattleWnd.h"
#include "ui/damage/DamageInfoWnd.h"
#include "ui/shared/heroes/HeroPicker.h"

using namespace game;

static Ref<DamageBattlePlayerAllRanking> Record() {
    auto own = New<DamageBattlePlayerAllRanking>();
    own->SettingId = 2;
    own->MaxDmg = own->DailyMaxDmg = 128450;
    own->TotalDmg = 412700;
    own->MaxDmgRanking = 241;
    own->TotalDmgRanking = 389;
    // All three of the day's attacks are used, and a ResetTime of now keeps them counted.
    own->AtkCnt = 3;
    own->ResetTime = own->DailyMaxDmgTime = GData::ServerTime();
    own->TalentLvs = {3, 1};
    return own;
}

GALLERY(DamageBattleStageWnd, .Player = "late") {
    DamageBattleStageWnd::Create();
}
GALLERY_PAGE(BossSDShow, .Player = "late") {
    // This page builds an object from a template instead of creating a window, so it must hand
    // over the data itself.
    Handle<SceneObject> show = client.Show(R"(<Include template="Assets/Bundles/GUI/DamageBattle/BossSDShow" _showEnable="true"/>)");
    show->Get<BossSDShow>()->SetData(DamageBattleStageWnd::OpenBattles(GData::ServerTime()), 3, {});
    client.Pass(1);
}
GALLERY(DamageBattleWnd, .Player = "late") {
    DamageBattleWnd::Create(Tables().DamageBattle.Find(2), Record());
}
GALLERY(DamageBattleWnd_New, .Player = "late") {
    DamageBattleWnd::Create(Tables().DamageBattle.Find(3), nullptr);
}
GALLERY(DamageBattleSkillStrengthenWnd, .Player = "late") {
    DamageBattleWnd::Create(Tables().DamageBattle.Find(2), Record());
    client.Press("DamageBattleWnd/_btn#2");
}
GALLERY(DamageBattleCheckTicketWnd, .Player = "late") {
    DamageBattleCheckTicketWnd::Create(Tables().DamageBattle.Find(2), Record());
}
GALLERY(DamageBattleTDLVRewardWnd, .Player = "late") {
    DamageBattleTDLVRewardWnd::Create(Tables().DamageBattle.Find(2), Record());
}

GALLERY(DamageInfoWnd) {
    Array<Ref<BattleUnit>> units;
    for (int64_t damage : {128450, 96020, 15, 60210, 0}) {
        // The count before the addition is the index of the next hero, so the five damages fall to
        // the first five heroes in turn.
        units.Add(OwnedHeroUnits()[units.Count()]);
        units.Last()->CumulativeDamage = damage;
    }
    DamageInfoWnd::Create(units);
}
