/*
 * Reopens the window from which the player set out, with what the battle brought about. Each
 * method looks up the rows that its window needs and falls back to the home window, or to a plain
 * selection window, when they no longer exist. The stage windows share StageInfoOf and MapInfoOf,
 * which turn a battle's outcome into the stage to show. The temple and the guild war wait for a
 * reply from the server, so their windows open after the call has returned.
 */
#include "core/Ask.h"
#include "core/Tables.h"
#include "protocol/Battles.h"
#include "protocol/Temples.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleEquip.h"
#include "rules/battle/BattleUnit.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/stages/StageRows.h"
#include "state/OpenStageMapInfo.h"
#include "state/heroes/HeroSortFilterData.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/StageManager.h"
#include "ui/arrive/ArriveBossWnd.h"
#include "ui/arrive/ArriveBrushMaterialWnd.h"
#include "ui/arrive/ArriveStageWnd.h"
#include "ui/damage/DamageBattleWnd.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/equipment/EquipStrengthenWnd.h"
#include "ui/guild/war/GuildBossWnd.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/home/MainWnd.h"
#include "ui/profile/PointDetailWnd.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/raids/RaidWnd.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/stages/StageChallengeAPWnd.h"
#include "ui/stages/StageChallengeWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/stages/expedition/ExpeditionMapWnd.h"
#include "ui/stages/expedition/ExpeditionSelectWnd.h"
#include "ui/stages/temple/TempleWnd.h"

namespace game {

// How windows open again after a battle or a detour, where `Create` alone is not enough.

namespace {

void GoHome() {
    MainWnd::Create();
}

/// Also names the stage of a battle that the player has lost or left. Empty when no stage was fought.
std::optional<OpenStageMapInfo> StageInfoOf(const BattleOutcome& outcome) {
    // The outcome's own stage info goes first, as it also tells whether this was a first pass. The
    // one made up below carries just the stage's id.
    if (outcome.StageMap) return *outcome.StageMap;
    // Parameter1 is taken as a stage id for normal battles alone; the damage battle below uses the
    // same field for a different table.
    const bool isOfStage = outcome.Battle && outcome.Battle->Kind == BattleKind::Normal;
    return isOfStage ? std::optional(OpenStageMapInfo {.StageId = outcome.Battle->Parameter1}) : std::nullopt;
}

bool IsLastOfItsDegree(Row<StageSetting> stage) {
    Row<StageSetting> last;
    for (Row<StageSetting> other : Tables().Stage) {
        // The last match in table order wins, so the order of the rows decides which stage ends a
        // difficulty. With stages 11, 12 and 13 of one area and degree in that order, the answer
        // is true for 13 alone.
        if (other->AreaStage == stage->AreaStage && other->Degree == stage->Degree) last = other;
    }
    return last == stage;
}

/// Tells the map to show how the next difficulty opens, if the battle has brought that about.
std::optional<OpenStageMapInfo> MapInfoOf(const BattleOutcome& outcome) {
    std::optional<OpenStageMapInfo> info = StageInfoOf(outcome);
    Row<StageSetting> stage = info ? Tables().Stage.Find(info->StageId) : nullptr;
    // Both conditions are needed: repeating the last stage opens nothing new, and a first pass of
    // an earlier one does not finish the difficulty.
    if (stage && info->IsFirstPass && IsLastOfItsDegree(stage)) info->NextDegreeOpenAni = true;
    return info;
}

// Serves both event bosses and raid bosses, since either row has an ArriveId. A null boss gives a
// null event, so callers need to test just the event.
template <class Boss>
Row<ArriveSetting> EventOf(Row<Boss> boss) {
    return boss ? Tables().Arrive.Find(boss->ArriveId) : nullptr;
}

Routine OpenTemple(uint32_t templeStageId) {
    Ref<M2C_LoadTempleWnd> reply = co_await Ask(New<C2M_LoadTempleWnd>());
    // No reply and any result but success both lead home, so the player is not left without a
    // window.
    if (reply && reply->Result == M2C_LoadTempleWnd::ResultType::Success) {
        TempleWnd::Create(reply->Load, templeStageId);
    } else {
        GoHome();
    }
}

}  // namespace

void StageMapWnd::OpenAfterBattle(const BattleOutcome& outcome) {
    const std::optional<OpenStageMapInfo> info = MapInfoOf(outcome);
    StageMapOpenSelect& selection = Service<StageManager>().StageMapOpen;
    Row<StageSetting> stage = info ? Tables().Stage.Find(info->StageId) : nullptr;
    // A stage that was lost or passed before stays selected, ready for another try.
    if (stage && !info->IsFirstPass) {
        selection.SetSelect(stage);
    } else if (stage && !IsLastOfItsDegree(stage)) {
        selection.SetDefault();
        // Comes after SetDefault so that the difficulty of the battle has the last word.
        selection.SetDegree(stage->Degree);
    }
    Create(info);
}

void StageChallengeWnd::OpenAfterBattle(const BattleOutcome& outcome) {
    // Uses StageInfoOf rather than MapInfoOf, so this window is not told of a newly opened
    // difficulty.
    Create(StageInfoOf(outcome));
}

void StageChallengeAPWnd::OpenAfterBattle(const BattleOutcome& outcome) {
    Create(StageInfoOf(outcome));
}

void ArriveStageWnd::OpenAfterBattle(const BattleOutcome& outcome, Row<ArriveSetting> arriveXml) {
    if (!arriveXml) return GoHome();
    // Event stages have difficulties like the map, so the info may ask for the opening of the next
    // one.
    Create(arriveXml, MapInfoOf(outcome));
}

void ArriveBrushMaterialWnd::OpenAfterBattle(const BattleOutcome& outcome, Row<ArriveBrushMaterialSetting> xml) {
    if (!xml) return GoHome();
    Create(xml, StageInfoOf(outcome));
}

void ArriveBossWnd::Reopen(uint32_t bossId) {
    Row<ArriveBossSetting> boss = Tables().ArriveBoss.Find(bossId);
    Row<ArriveSetting> event = EventOf(boss);
    // Covers both an unknown boss and a boss whose event is not in the table.
    if (!event) return GoHome();
    Create(event, boss);
}

void RaidWnd::Reopen(uint32_t bossId) {
    Row<RaidBossSetting> boss = Tables().RaidBoss.Find(bossId);
    Row<ArriveSetting> event = EventOf(boss);
    if (!event) return GoHome();
    Create(event, boss);
}

void RaidRescueWnd::OpenAfterBattle(uint32_t bossId) {
    Row<RaidBossSetting> boss = Tables().RaidBoss.Find(bossId);
    Row<ArriveSetting> event = EventOf(boss);
    if (!event) return GoHome();
    // Unlike Reopen, this also picks the tab that suits the event.
    RaidWnd::Create(event, boss, TabOf(*event));
}

void ExpeditionSelectWnd::OpenAfterBattle(const BattleOutcome& outcome, uint32_t expeditionId) {
    Row<ExpeditionSetting> expedition = Tables().Expedition.Find(expeditionId);
    // Other kinds of expedition, and unknown ids, go back to the selection window instead of a
    // map.
    if (!expedition || expedition->EffectType != ExpeditionEffectType::Activity) return Create();
    const auto stories = outcome.Result ? outcome.Result->UpdateActivityDialogRecord : nullptr;
    // The closing dialogue plays if the first story record carries the finish tag; no result or no
    // records means no dialogue. BattleBack tells the map that it opens after a battle.
    ExpeditionMapWnd::Create(expeditionId, {.PlayFinishDialog = !stories.IsEmpty() && stories.First()->FinishTag, .BattleBack = true},
                             &GoHome);
}

void PVPWnd::OpenAfterBattle(const BattleOutcome& outcome, uint32_t setId) {
    Ref<BattleEndPVPInfo> info = outcome.Result ? outcome.Result->PVPInfo : nullptr;
    // The set named in the result goes before the one the caller remembered, which serves when
    // there is no result. The callback ignores its text and goes home.
    Create(info, info ? info->SetId : setId, [](Text) { GoHome(); });
}

void DamageBattleWnd::OpenAfterBattle(const BattleOutcome& outcome, Ref<ReturnTarget> back) {
    // Without a battle there is no id to look up, and the null row then leads home.
    Row<DamageBattleSetting> xml = outcome.Battle ? Tables().DamageBattle.Find(outcome.Battle->Parameter1) : nullptr;
    if (!xml) return GoHome();
    Create(xml, outcome.SelfRanking, back);
}

void GuildBossWnd::OpenAfterBattle() {
    // Home is the fallback if the guild cannot be loaded or the player no longer has one.
    BannerRouter::GoToGuildWar({}, &GoHome);
}

void TempleWnd::OpenAfterBattle(uint32_t templeStageId) {
    GData::StartRoutine(OpenTemple(templeStageId));
}

void PointDetailWnd::ReopenOverHome() {
    // After the home window has opened, or that would take the back key.
    MainWnd::Create([](Handle<MainWnd>) { Create(); });
}

void EquipStrengthenWnd::Reopen(const OpenInfo& openInfo) {
    // The piece may have been used up or sold since the window was left, so it is looked up again
    // by its unique id. If it is gone, or none was given, the player chooses another.
    const bool isOwned = openInfo.Equip && Service<EquipManager>().GetData(openInfo.Equip->UniqueId());
    if (!isOwned) return EquipSelectWnd::Create();
    Create(openInfo);
}

}  // namespace game
