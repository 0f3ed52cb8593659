/*
 * Leads the player from a quest to the window where it can be fulfilled. Go first checks that the
 * quest's feature is unlocked, then has WayOf turn the quest's place into a Way, a function that
 * opens the window later. Only when there is a way does it close the window to be left and call
 * that function. Because of this split, a quest that leads nowhere leaves the player where they
 * are.
 */
#include "ui/shared/ways/QuestRouter.h"

#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleUnit.h"
#include "rules/items/ItemRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/quests/QuestKinds.h"
#include "rules/stages/StageRows.h"
#include "settings/RowSearch.h"
#include "state/extensions/QuestExtensions.h"
#include "ui/arrive/ArriveBrushMaterialWnd.h"
#include "ui/arrive/ArriveStageWnd.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/guild/GuildWnd.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/raids/RaidRescueWnd.h"
#include "ui/residents/ResidentWnd.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/StageChallengeAPWnd.h"
#include "ui/stages/StageChallengeWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/stages/expedition/ExpeditionSelectWnd.h"
#include "ui/stages/explore/ExploreWnd.h"
#include "ui/stages/tower/TowerStageWnd.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

namespace {

constexpr uint32_t kNotUnlockedText = 18601, kEventClosedText = 21094;

/// Opens the window to which a quest leads; empty if it leads nowhere.
using Way = std::function<void()>;

void OpenHub() {
    StageAreaWnd::Create();
}

void OpenArena() {
    PVPWnd::Create(PVPBattleType::_1v1, {});
}

template <class Setting>
bool IsRunning(Row<Setting> event) {
    // A null row counts as not running, so callers can pass the result of Find unchecked.
    return event && event->IsOpen(GData::ServerTime(), ResetTime());
}

Way ToMaterialStages(uint32_t id) {
    Row<ArriveBrushMaterialSetting> event = Tables().ArriveBrushMaterial.Find(id);
    if (!IsRunning(event)) return {};
    // The row is captured by value, because the way is run after this function has returned.
    return [event] { ArriveBrushMaterialWnd::Create(event); };
}

Way ToEventStages(uint32_t id) {
    Row<ArriveSetting> event = Tables().Arrive.Find(id);
    if (!IsRunning(event)) return {};
    return [event] { ArriveStageWnd::Create(event); };
}

/// Tells the player if the stage belongs to an event that is closed.
Way ToStage(uint32_t stageId) {
    Row<StageSetting> stage = Tables().Stage.Find(stageId);
    // An unknown stage or area stays null; both tests below are then false and the quest leads to
    // the hub.
    Row<StageAreaSetting> area = stage ? Tables().StageArea.Find(stage->AreaStage) : nullptr;
    const bool isOfEvent = area && area->AreaType == StageAreaType::Arrive;
    const bool isForMaterial = area && area->AreaType == StageAreaType::ArriveBrushMaterial;
    if (!isOfEvent && !isForMaterial) return OpenHub;

    uint32_t eventId = 0;
    // Text that is no number counts as event 0, which is then looked up like any other id.
    if (!TryParse(area->TypeParam1, eventId)) eventId = 0;
    const Way way = isForMaterial ? ToMaterialStages(eventId) : ToEventStages(eventId);
    if (way) return way;
    // The message appears while the way is being worked out, before any window is closed.
    AlertMessage::Create(GetString(kEventClosedText));
    // For closed material stages the hub still opens after the message. For other events the way
    // is empty, so Go leaves the present window open.
    return isForMaterial ? Way(OpenHub) : Way();
}

Way ToStageType(StageTypeValue type) {
    using enum StageTypeValue;
    // Both range tests depend on the order of the enumerators. A new stage type placed between the
    // bounds is caught here and does not reach the switch.
    if (type >= MainStage && type <= MainStageAny) return [] { StageMapWnd::Create(); };
    if (type >= Daily_Stage && type <= RoleGift_Stage) return [] { StageChallengeWnd::Create(); };
    switch (type) {
        case ChallengeAP_Stage: return [] { StageChallengeAPWnd::Create(); };
        case PVP_Stage: return OpenArena;
        case Tower_Stage: return [] { TowerStageWnd::Create(); };
        case Expedition_Stage: return [] { ExpeditionSelectWnd::Create(); };
        default: return OpenHub;
    }
}

Way ToEventRaid(uint32_t eventId) {
    // Id 0 means no particular event, so the list of calls for help opens without a check of the
    // event's time.
    if (eventId == 0) return [] { RaidRescueWnd::Create(RaidRescueWnd::PresentHelpList()); };
    Row<ArriveSetting> event = Tables().Arrive.Find(eventId);
    if (!IsRunning(event)) return {};
    return [event] { ArriveWnd::Create(event); };
}

void OpenSynthesis() {
    const auto material = FirstRowWhere(Tables().Item, [](Row<ItemSetting> item) { return item->ItemType == ItemType::EquipStrengthen; });
    // Opens the warehouse at the first item that strengthens gear, or with 0 if the table has
    // none.
    WarehouseWnd::Create(material ? material->Id : 0);
}

Way WayOf(const QuestSetting& quest, const QuestRoute& route) {
    const uint32_t target = quest.FinishTarget;
    switch (QuestKind::Of(quest.TargetType).Place) {
        case QuestPlace::Nowhere: return {};
        case QuestPlace::AdventureHub: return OpenHub;
        // If the caller does not want event stages, the hub opens without the stage being looked
        // up, so no message about a closed event can appear.
        case QuestPlace::Stage: return route.EventStages ? ToStage(target) : Way(OpenHub);
        case QuestPlace::StageType: return ToStageType(quest.StageType());
        case QuestPlace::MaterialStages: return ToMaterialStages(target);
        case QuestPlace::Tower: return [target] { TowerStageWnd::Create(target); };
        case QuestPlace::Explore: return [] { ExploreWnd::Create(); };
        case QuestPlace::PermanentRaid: return [] { PermanentRaidWnd::Create(); };
        // An empty way here makes Go do nothing, for callers that must not lead to raids.
        case QuestPlace::EventRaid: return route.Raids ? ToEventRaid(target) : Way();
        case QuestPlace::Arena: return OpenArena;
        case QuestPlace::Guild: return [] { GuildWnd::Create(); };
        case QuestPlace::GuildWar: return [] { BannerRouter::GoToGuildWar(); };
        case QuestPlace::Recruiting: return [] { DrawCardWnd::Create(); };
        case QuestPlace::Heroes: return [target] { HeroStrengthenWnd::CreateOn(HeroStrengthenWnd::Page::Status, target); };
        case QuestPlace::Gear: return [] { EquipSelectWnd::Create(); };
        case QuestPlace::Synthesis: return OpenSynthesis;
        // Just the tab is copied, as route is a reference that the stored function should not hold
        // on to.
        case QuestPlace::Shop: return [tab = route.ShopTab] { ShopWnd::Create(tab); };
        case QuestPlace::Residents: return [] { ResidentWnd::Create(); };
    }
    // Reached if the place is none of those listed; the quest then leads nowhere.
    return {};
}

}  // namespace

bool QuestRouter::CanGoOutsideRaids(Row<QuestSetting> quest) {
    // The quest is read before CanGoWnd sees it, so it must not be null, unlike in Go.
    return QuestKind::Of(quest->TargetType).Place != QuestPlace::EventRaid && QuestExtensions::CanGoWnd(quest);
}

void QuestRouter::Go(Row<QuestSetting> quest, const QuestRoute& route) {
    if (!QuestExtensions::CheckQuestCanGoWndOpen(quest)) {
        // A null quest can fail the check above too, and then has no conditions to list.
        const Text conditions = quest ? UnlockSystemWnd::ConditionsOf(QuestExtensions::FeatureOf(quest)) : Text();
        // The line break is added just when conditions follow, so the text does not end in an
        // empty line.
        AlertWnd::Create(Text(), GetString(kNotUnlockedText) + (conditions.IsEmpty() ? "" : "\n") + conditions);
        return;
    }
    const Way way = WayOf(*quest, route);
    if (!way) return;
    // Closed after the way is known and before the new window opens, so the window being left is
    // not open at the same time as its successor.
    if (route.Leave) route.Leave->CloseWnd();
    way();
}

}  // namespace game
