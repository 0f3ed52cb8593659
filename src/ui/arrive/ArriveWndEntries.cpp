/*
 * Handles the clicks on the event page's entries and opens the window behind each. Some windows
 * open directly from the event row, while raid rankings and damage battles first ask the server
 * and open in the handler of the reply. What the boss, score and ranking entries do depends on the
 * event's type. Windows that replace the page get a way back to this event, and some that change
 * what it shows get `UpdatePage` as a callback.
 */
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/DamageBattles.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/RowSearch.h"
#include "ui/arrive/ArriveBookWnd.h"
#include "ui/arrive/ArriveBossWnd.h"
#include "ui/arrive/ArriveEntries.h"
#include "ui/arrive/ArriveRankingWnd.h"
#include "ui/arrive/ArriveScenery.h"
#include "ui/arrive/ArriveStageWnd.h"
#include "ui/arrive/ArriveStoryWnd.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/damage/DamageBattleTDLVRewardWnd.h"
#include "ui/damage/DamageBattleWnd.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/quests/ArriveQuestWnd.h"
#include "ui/raids/RaidRewardWnd.h"
#include "ui/raids/RaidWnd.h"
#include "ui/ranking/RankingWnd.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/expedition/ExpeditionMapWnd.h"
#include "ui/stages/tower/TowerStageWnd.h"

namespace game {

static constexpr uint32_t kTrialNotOpen = 25004;

/// The boss that the player looked at last, else the first of normal difficulty. Null without one.
static Row<ArriveBossSetting> BossToShow(uint32_t arriveId) {
    const auto bosses = Tables().ArriveBossGroup.GetArriveBossSettings(arriveId);
    const int32_t last = PlayerPrefsManager::GetArriveBossWndBeforeSelectBoss(arriveId);
    // The stored id is signed, the row's id is compared by value. With a plain `==`, a stored -1
    // would turn into 4294967295 against an unsigned 32-bit id.
    const auto seen = FirstRowWhere(bosses, [=](Row<ArriveBossSetting> boss) { return std::cmp_equal(boss->Id, last); });
    if (seen) return seen;
    return FirstRowWhere(bosses, [](Row<ArriveBossSetting> boss) { return boss->Difficulty == ArriveBossDifficulty::normal; });
}

static void LogMissingBoss(uint32_t arriveId) {
    Log::Error(Format("BossXml Null ID:{0}", arriveId));
}

/// The reply's damage battle. Null, with a message to the player, if it is closed.
static Row<DamageBattleSetting> OpenTrialOf(const M2C_LoadDamageBattleSelfRanking& reply) {
    const Row<DamageBattleSetting> battle = Tables().DamageBattle.Find(reply.settingId);
    // A battle without a row also gives null, but without a message. Only a known battle that is
    // not open tells the player.
    if (!battle || reply.state == DamageBattleState::Open) return battle;
    AlertMessage::Create(GetString(kTrialNotOpen));
    return nullptr;
}

Ref<ReturnTarget> ArriveWnd::WayBack() const {
    // Binds the event shown now, so it has to be made when the player leaves, not in advance.
    return ReturnTo(&ArriveWnd::Create, _arriveXml);
}

void ArriveWnd::ClickStage() {
    ArriveStageWnd::Create(_arriveXml);
}

void ArriveWnd::ClickBoss() {
    // What this id refers to depends on the type: a damage battle, an expedition, a reward group
    // or a tower. Read it only together with the type.
    const uint32_t target = _arriveXml->TypePar1;
    switch (_arriveXml->Type) {
        case ArriveType::活動: return OpenBoss();
        case ArriveType::活動封印戰: return AskDamageBattle(&ArriveWnd::OpenDamageBattle);
        case ArriveType::活動地下城:
            // An id without a row leaves the click without effect, here and for the tower below.
            if (Tables().Expedition.Find(target)) ExpeditionMapWnd::CreateForActivityCheck(target);
            return;
        case ArriveType::活動獎勵群組: return BannerRouter::GoToRewardEvent(Tables().ActivityRewardGroups.Find(target));
        case ArriveType::活動塔:
            if (Tables().Tower.Find(target)) TowerStageWnd::Create(target);
            return;
        default:
            // Every type not listed above is tried as a raid. The log entry is written only if no
            // raid window could be made for the event.
            if (!RaidWnd::CreateForEvent(_arriveXml)) LogMissingBoss(_arriveXml->Id);
    }
}

void ArriveWnd::OpenBoss() {
    const Row<ArriveBossSetting> boss = BossToShow(_arriveXml->Id);
    if (!boss) return LogMissingBoss(_arriveXml->Id);
    ArriveBossWnd::Create(_arriveXml, boss);
}

void ArriveWnd::ClickStory() {
    // The entries are worked out only when the page is drawn, so the story window gets a callback
    // to have them drawn anew. The quest and book windows get the same one.
    ArriveStoryWnd::Create(_arriveXml, {this, &ArriveWnd::UpdatePage});
}

void ArriveWnd::ClickQuest() {
    ArriveQuestWnd::Create(_arriveXml, {this, &ArriveWnd::UpdatePage});
}

void ArriveWnd::ClickBook() {
    ArriveBookWnd::Create(_arriveXml, {this, &ArriveWnd::UpdatePage}, _scenery->GetBg());
}

void ArriveWnd::ClickDraw() {
    DrawCardWnd::Create(_arriveXml->DrawId, WayBack());
}

void ArriveWnd::ClickShop() {
    // The event has a shop tab for each half, so the half is determined at the click. A page left
    // open across the change still leads to the right shop. Without a tab, nothing opens.
    const Row<ShopTabSetting> tab = _arriveXml->ShopTab(Tables(), _arriveXml->Half(GData::ServerTime()));
    if (tab) ShopWnd::Create(tab->Id, WayBack());
}

void ArriveWnd::ClickActivityReward() {
    BannerRouter::GoToRewardEvent(Tables().ActivityRewardGroups.Find(_arriveXml->ActivityRewardId), WayBack());
}

void ArriveWnd::ClickScore() {
    // At most one of the two conditions holds. For other types the click does nothing.
    if (_arriveXml->Type == ArriveType::活動RAID) RaidScoreWnd::Create(_arriveXml);
    if (_arriveXml->Type == ArriveType::活動封印戰) AskDamageBattle(&ArriveWnd::OpenDamageBattleReward);
}

void ArriveWnd::ClickRanking() {
    // This ranking window needs no data from here. The other one takes the reply as an argument,
    // so it can open only in `LoadRaidRankingRecv`.
    if (_arriveXml->Type == ArriveType::活動封印戰)
        return RankingWnd::Create(RankingWnd::RankingType::DamageBattleMaxDmg_Arrive, WayBack());
    Ask(this, New<C2M_LoadRaidRanking>({.arriveId = _arriveXml->Id}), &ArriveWnd::LoadRaidRankingRecv, _busy);
}

void ArriveWnd::LoadRaidRankingRecv(Ref<M2C_LoadRaidRanking> reply) {
    ArriveRankingWnd::Create(_arriveXml, reply);
}

void ArriveWnd::GoRankingWnd() {
    RankingWnd::Create(RankingWnd::RankingType::Player, WayBack());
}

// Both uses send the same request, and `recv` decides which window follows. Without a row for the
// battle, nothing is sent and `recv` never runs.
void ArriveWnd::AskDamageBattle(DamageBattleRecv recv) {
    const uint32_t battle = _arriveXml->TypePar1;
    if (Tables().DamageBattle.Find(battle)) Ask(this, New<C2M_LoadDamageBattleSelfRanking>({.SettingId = battle}), recv, _busy);
}

void ArriveWnd::OpenDamageBattle(Ref<M2C_LoadDamageBattleSelfRanking> reply) {
    // Goes by the battle that the reply names, not by the event's own id, so that battle and
    // ranking belong together.
    if (const auto battle = OpenTrialOf(*reply)) DamageBattleWnd::Create(battle, reply->selfRanking, WayBack());
}

void ArriveWnd::OpenDamageBattleReward(Ref<M2C_LoadDamageBattleSelfRanking> reply) {
    if (const auto battle = OpenTrialOf(*reply)) DamageBattleTDLVRewardWnd::Create(battle, reply->selfRanking);
}

}  // namespace game
