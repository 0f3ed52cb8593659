#include "ui/shared/ways/QuestRouter.h"

#include "core/Ask.h"
#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Guilds.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleUnit.h"
#include "rules/items/ItemRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/stages/StageRows.h"
#include "settings/RowSearch.h"
#include "state/extensions/QuestExtensions.h"
#include "state/managers/BannerManager.h"
#include "state/managers/GuildManager.h"
#include "ui/arrive/ArriveBrushMaterialWnd.h"
#include "ui/arrive/ArriveStageWnd.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/guild/GuildBossMapWnd.h"
#include "ui/guild/GuildWnd.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/raids/RaidRescueWnd.h"
#include "ui/residents/ResidentWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/StageChallengeAPWnd.h"
#include "ui/stages/StageChallengeWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/stages/expedition/ExpeditionSelectWnd.h"
#include "ui/stages/explore/ExploreWnd.h"
#include "ui/stages/tower/TowerStageWnd.h"

namespace game {

namespace {

constexpr uint32_t kNotUnlockedText = 18601, kEventClosedText = 21094;

/// Opens a window; empty when the quest leads nowhere.
using Way = std::function<void()>;

void OpenHub() {
    StageAreaWnd::Create();
}

void OpenArena() {
    PVPWnd::Create(PVPBattleType::_1v1, {});
}

template <class Setting>
bool IsRunning(Row<Setting> event) {
    return event && event->IsOpen(GData::ServerTime(), ResetTime());
}

Way ToMaterialStages(uint32_t id) {
    Row<ArriveBrushMaterialSetting> event = Tables().ArriveBrushMaterial.Find(id);
    if (!IsRunning(event)) return {};
    return [event] { ArriveBrushMaterialWnd::Create(event); };
}

Way ToStage(uint32_t stageId) {
    Row<StageSetting> stage = Tables().Stage.Find(stageId);
    Row<StageAreaSetting> area = stage ? Tables().StageArea.Find(stage->AreaStage) : nullptr;
    if (!area || (area->AreaType != StageAreaType::Arrive && area->AreaType != StageAreaType::ArriveBrushMaterial)) return OpenHub;

    uint32_t eventId = 0;
    if (!TryParse(area->TypeParam1, eventId)) eventId = 0;
    if (area->AreaType == StageAreaType::ArriveBrushMaterial) {
        if (Way way = ToMaterialStages(eventId)) return way;
    } else if (Row<ArriveSetting> event = Tables().Arrive.Find(eventId); IsRunning(event)) {
        return [event] { ArriveStageWnd::Create(event); };
    }
    AlertMessage::Create(GetString(kEventClosedText));
    return area->AreaType == StageAreaType::ArriveBrushMaterial ? Way(OpenHub) : Way();
}

Way ToStageType(StageTypeValue type) {
    using enum StageTypeValue;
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
    using enum RaidRescueWnd::TabType;
    if (eventId == 0)
        return
            [] { RaidRescueWnd::Create(Service<BannerManager>().GetActivityRaidBossIds().IsEmpty() ? PermanentHelpList : EventHelpList); };
    Row<ArriveSetting> event = Tables().Arrive.Find(eventId);
    if (!IsRunning(event)) return {};
    return [event] { ArriveWnd::Create(event); };
}

Routine OpenGuildWar() {
    const Ref<M2C_OpenWndLoadGuild> reply = co_await Ask(New<C2M_OpenWndLoadGuild>());
    if (reply && !GuildManager::CheckShowError(reply) && Service<GuildManager>().HaveGuild()) GuildBossMapWnd::Create();
}

void OpenSynthesis() {
    const auto material = FirstRowWhere(Tables().Item, [](Row<ItemSetting> item) { return item->ItemType == ItemType::EquipStrengthen; });
    WarehouseWnd::Create(material ? material->Id : 0);
}

bool IsOfRaid(const QuestSetting& quest) {
    return quest.TargetType >= QuestTargetType::ArriveMutiRaidBossJoin && quest.TargetType <= QuestTargetType::ArriveSingleRaidBossKill;
}

Way WayOf(const QuestSetting& quest, const QuestRoute& route) {
    using enum QuestTargetType;
    const uint32_t target = quest.FinishTarget;
    auto within = [&](QuestTargetType first, QuestTargetType last) { return quest.TargetType >= first && quest.TargetType <= last; };
    if (within(DrawCradTimes, DrawCradNotHeroTimes)) return [] { DrawCardWnd::Create(); };
    if (within(HaveHero, HaveOverLvHeroCount)) return [target] { HeroStrengthenWnd::CreateOn(HeroStrengthenWnd::Page::Status, target); };
    if (within(EquipLvUpTimes, EquipTypeRefinedTimes)) return [] { EquipSelectWnd::Create(); };
    if (within(GuildCheckInTimes, GuildJoinTimes)) return [] { GuildWnd::Create(); };
    if (within(GuildWarExploreTimes, GuildWarBoss)) return [] { GData::StartRoutine(OpenGuildWar()); };
    if (IsOfRaid(quest)) return route.Raids ? ToEventRaid(target) : Way();
    switch (quest.TargetType) {
        case StageFinishTimes:
        case StageFinishTimes_WithCheckTarget:
        case StageStarTimes: return route.EventStages ? ToStage(target) : Way(OpenHub);
        case StageTypeFinishTimes:
        case DailyTypeStageTimes: return ToStageType(quest.StageType());
        case StageFinishWithHeroTimes:
        case CostAp:
        case BattleMonsterGroupIdAmount:
        case BattleMonsterIdAmount:
        case BattleMonsterAmountWithFeature:
        case CreateDamageBattle: return OpenHub;
        case CostBp: return [] { PermanentRaidWnd::Create(); };
        case ExploreStartTimes: return [] { ExploreWnd::Create(); };
        case PVPTimes: return OpenArena;
        case ResidentStartTimes: return [] { ResidentWnd::Create(); };
        case ArriveBrushMaterialTimes: return ToMaterialStages(target);
        case QTMPoint_Cost: return [tab = route.ShopTab] { ShopWnd::Create(tab); };
        case ItemSynthesisTimes: return OpenSynthesis;
        case TowerPass:
        case TowerExPass: return [target] { TowerStageWnd::Create(target); };
        default: return {};
    }
}

}  // namespace

bool QuestRouter::CanGoOutsideRaids(Row<QuestSetting> quest) {
    return !IsOfRaid(*quest) && QuestExtensions::CanGoWnd(quest);
}

void QuestRouter::Go(Row<QuestSetting> quest, const QuestRoute& route) {
    if (!QuestExtensions::CheckQuestCanGoWndOpen(quest)) {
        AlertWnd::Create(kNotUnlockedText);
        return;
    }
    const Way way = WayOf(*quest, route);
    if (!way) return;
    if (route.Leave) route.Leave->CloseWnd();
    way();
}

}  // namespace game
