// The buttons of the arena that start no battle.

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/PVP.h"
#include "protocol/Shops.h"
#include "rules/pvp/PVPRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/RowSearch.h"
#include "state/managers/PVPManager.h"
#include "state/managers/ShopManager.h"
#include "ui/pvp/PVPInfoWnds.h"
#include "ui/pvp/PVPRewardWnds.h"
#include "ui/pvp/PVPTiers.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/pvp/reports/PVPVsListWnd.h"
#include "ui/ranking/RankingWnd.h"
#include "ui/shared/shop/AskForOffer.h"
#include "ui/shop/ShopWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

static constexpr uint32_t kNoMoreRefreshes = 8133, kRefreshTitle = 16311, kRefreshQuestion = 16312, kRefreshed = 16313;

void PVPWnd::OnCreated() {
    _rewardBtn->Click.Add({this, [this] { PVPRewardWnd::Create(_own.Set->Id, _own.Player); }});
    _rankingBtn->Click.Add({this, [this] {
        using enum RankingWnd::RankingType;
        RankingWnd::Create(_own.Set->BattleType == PVPBattleType::_1v1 ? PVP : PVP3v3, WayBack());
    }});
    _defTeamBtn->Click.Add({this, &PVPWnd::EditDefTeamBtnClick});
    _logBtn->Click.Add({this, &PVPWnd::ReportBtnClick});
    _skipBtn->Click.Add({this, &PVPWnd::SkipBtnClick});
    _refreshBtn->Click.Add({this, &PVPWnd::ReflashRivalBtnClick});
    _timesInfoBtn->Click.Add({this, &PVPWnd::TimesInfoBtnClick});
    _overweightBtn->Click.Add({this, &PVPWnd::OpenOverweightInfo});
    _awardBtn->Click.Add({this, &PVPWnd::OpenNextAward});
    // Asks like an opening window, since a mere reload could draw other rivals.
    auto load = [this] { return New<C2M_OpenWndLoadPVP>({.SetId = _own.Set->Id, .IsOpenWndLoad = true}); };
    _renewal.Init(this, load, &PVPWnd::RenewRecv);
}

// The defense.

bool PVPWnd::IsDefTeamEmpty() const {
    return !PVPManager::CheckHasMember(Service<PVPManager>().GetDefTeam(_own.Set->Id));
}

void PVPWnd::EditDefTeamBtnClick() {
    HPEditTeamWnd::CreateForPVP(_own.Set->Id, _own.Player, nullptr, {this, &PVPWnd::EditTeamWndBack}, {});
}

void PVPWnd::EditTeamWndBack() {
    if (IsDefTeamEmpty()) return Back();
    _defTeamTip->Hide();
    if (_rivals.IsEmpty() || !_own.Player) Reload();
}

// Information.

void PVPWnd::ReportBtnClick() {
    Ask(this, New<C2M_GetPVPReport>({.SetId = _own.Set->Id}), &PVPWnd::GetPVPReportRecv, _busy);
}

void PVPWnd::GetPVPReportRecv(Ref<M2C_GetPVPReport> reply) {
    if (!PVPManager::CheckShowError(reply))
        PVPVsListWnd::Create(_own.Set, reply->Reports, reply->ReportClients, {this, &PVPWnd::PVPReplay});
}

void PVPWnd::TimesInfoBtnClick() {
    PVPCheckBattleTimesWnd::Create(_own.Set->Id, _own.Player, {this, [this] { OpenShop(_own.Set->ShopWndGetBattleItemShopTabId); }});
}

void PVPWnd::OpenOverweightInfo() {
    if (_own.Overweight) PVPOverweightInfo::Create(_own.Overweight);
}

void PVPWnd::OpenNextAward() {
    const PVPNextTier next = PVPNextTier::Of(_own.Set->Id, _own.Player);
    if (next.Award) ShowTipInfo::ShowWnd(Tables().Item.Find(next.Award->ScoreUpGetItemId));
}

void PVPWnd::OpenShop(uint32_t tabId) {
    ShopWnd::Create(tabId, WayBack());
}

// Other rivals: free once the time is over, else for a price.

void PVPWnd::ReflashRivalBtnClick() {
    if (!_own.Player || !Service<PVPManager>().GetDefTeam(_own.Set->Id)) return;
    if (_own.Player->RivalUpdateTime <= GData::ServerTime()) return Reload();
    const Row<ShopSetting> offer = PVPManager::GetRivalUpdateTimeZeroShop();
    if (offer) return BuyRivals(offer);
    AlertWnd::Create(kNoMoreRefreshes);
}

void PVPWnd::BuyRivals(Row<ShopSetting> offer) {
    const Action<> buy {this, [this, offer] {
        Ask(this, New<C2M_BuyShopProduct>({.ShopId = offer->Id, .BuyAmount = 1}), &PVPWnd::BuyShopProductRecv, _busy);
    }};
    auto bringsRivals = [](Row<ShopSetting> row) { return row->Effect == ShopEffect::PVPRivalUpdateTimeZero; };
    AskForOffer({.ShopXml = offer,
                 .Title = GetString(kRefreshTitle),
                 .BuyTmes = PVPManager::GetRivalUpdateTimeZeroShopBuyTimes(),
                 .EffectShops = RowsWhere(Tables().Shop, bringsRivals),
                 .CallBack = buy},
                kRefreshQuestion, {this, &PVPWnd::OpenShop});
}

void PVPWnd::BuyShopProductRecv(Ref<M2C_BuyShopProduct> reply) {
    if (ShopManager::CheckShowError(reply)) return;
    _own.Player = reply->PVPPlayerData;
    Reload();
}

void PVPWnd::Reload() {
    Ask(this, New<C2M_OpenWndLoadPVP>({.SetId = _own.Set->Id}), &PVPWnd::ReOpenWndLoadPVPRecv, _busy);
}

void PVPWnd::ReOpenWndLoadPVPRecv(Ref<M2C_OpenWndLoadPVP> reply) {
    TakeReload(reply, kRefreshed);
}

void PVPWnd::TakeReload(const Ref<M2C_OpenWndLoadPVP>& reply, uint32_t message) {
    if (PVPManager::CheckShowError(reply)) return;
    Take(*reply);
    AlertMessage::Create(GetString(message));
    if (reply->EndAward) PVPEndAwardWnd::Create(_own.Set, reply->PlayerData, reply->EndAward);
}

}  // namespace game
