/*
 * Keeps the purchases of each offer and the refreshes of each tab, and derives from them what can
 * still be bought. The overloads of `GetBuyAmount` and `GetCanBuyAmount` fill in whatever the
 * caller lacks, be it record, row, time or reset span, and each family ends in one static overload
 * that calls `ShopProcess`. Stored amounts may date from before a reset, so read them through
 * these methods and not from the records. `UpdateAction` reports changed purchases; updates of
 * tabs and removals do not raise it.
 */
#include "state/managers/ShopManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Shops.h"
#include "rules/shops/ShopProcess.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/StageManager.h"

namespace game {

static const ManagerService<ShopManager> service;

// The table of texts in `CheckShowError` calls this function because the message needs the AP
// limit filled in, which a text id alone cannot supply.
static void TellApIsFull() {
    constexpr uint32_t kApIsFull = 4922;
    AlertWnd::Create({}, FormatString(kApIsFull, GetParameter(ParameterDefine::Get_AP_Limit)));
}

void ShopManager::LoadData(const Array<Ref<ShopTabData>>& tabs, const Array<Ref<ShopData>>& datas) {
    _tabs.Load(tabs);
    // Clearing first drops offers that the new list lacks. The list then goes through
    // `UpdateData`, so that a load can raise `UpdateAction` too, with the new tabs already in
    // place.
    _purchases.Clear();
    UpdateData(datas);
    SetReady();
}

void ShopManager::UpdateData(const Array<Ref<ShopData>>& datas) {
    if (_purchases.Update(datas)) UpdateAction.Raise();
}

void ShopManager::RemoveData(const Array<uint32_t>& shopIds) {
    _purchases.RemoveAll(shopIds);
}

uint32_t ShopManager::GetBuyAmount(uint32_t shopId) const {
    return GetBuyAmount(GetData(shopId));
}

uint32_t ShopManager::GetBuyAmount(Row<ShopSetting> shopXml) const {
    return GetBuyAmount(shopXml, GData::ServerTime(), ResetTime());
}

uint32_t ShopManager::GetBuyAmount(Row<ShopSetting> shopXml, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    return shopXml ? GetBuyAmount(GetData(shopXml->Id), shopXml, utcNow, refreshTimeSpan) : 0;
}

uint32_t ShopManager::GetBuyAmount(const Ref<ShopData>& data) {
    return GetBuyAmount(data, GData::ServerTime(), ResetTime());
}

uint32_t ShopManager::GetBuyAmount(const Ref<ShopData>& data, Row<ShopSetting> shopXml) {
    return GetBuyAmount(data, shopXml, GData::ServerTime(), ResetTime());
}

uint32_t ShopManager::GetBuyAmount(const Ref<ShopData>& data, DateTime utcNow, TimeSpan refreshTimeSpan) {
    // The record names its own offer, so the row is looked up from it. Without a record there is
    // nothing to look up, and the amount is 0.
    return data ? GetBuyAmount(data, Tables().Shop.Find(data->ShopId), utcNow, refreshTimeSpan) : 0;
}

uint32_t ShopManager::GetBuyAmount(const Ref<ShopData>& data, Row<ShopSetting> shopXml, DateTime utcNow, TimeSpan refreshTimeSpan) {
    return data ? ShopProcess::GetBuyAmount(shopXml, data->RefreshAmount, data->RefreshTime, utcNow, refreshTimeSpan) : 0;
}

uint32_t ShopManager::GetCanBuyAmount(uint32_t shopId, uint32_t buyAmount) const {
    return GetCanBuyAmount(Tables().Shop.Find(shopId), buyAmount);
}

uint32_t ShopManager::GetCanBuyAmount(Row<ShopSetting> shopXml, uint32_t buyAmount) const {
    // `GetData` may return null here, which means that the offer was never bought and is no
    // obstacle to buying it.
    return shopXml ? GetCanBuyAmount(GetData(shopXml->Id), shopXml, buyAmount) : 0;
}

uint32_t ShopManager::GetCanBuyAmount(const Ref<ShopData>& data, uint32_t buyAmount) {
    // With no row given, a null record leaves the offer unknown, so the answer is 0. In the
    // overload that takes a row, null means no purchases yet.
    return data ? GetCanBuyAmount(data, Tables().Shop.Find(data->ShopId), buyAmount) : 0;
}

uint32_t ShopManager::GetCanBuyAmount(const Ref<ShopData>& data, Row<ShopSetting> shopXml, uint32_t buyAmount) {
    // A default record takes the place of a missing one, so an offer never bought still goes
    // through the limit rules.
    ShopData bought = data ? *data : ShopData();
    return ShopProcess::GetCanBuyAmount(shopXml, bought.RefreshAmount, bought.RefreshTime, GData::ServerTime(), buyAmount, ResetTime());
}

bool ShopManager::CanBuy(Row<ShopSetting> shopXml, DateTime utcNow) const {
    // Asking for 1 makes the test work with and without a limit: an offer bought 5 times out of 5
    // gives 0, while one without a limit gives back the 1.
    return shopXml && shopXml->OnSale(utcNow) && GetCanBuyAmount(shopXml, 1) > 0;
}

Array<Row<ShopTabSetting>> ShopManager::GetOpenShopTab(DateTime utcNow) {
    Array<Row<ShopTabSetting>> tabs = Tables().ShopTab.All();
    tabs.RemoveIf([&](auto tab) { return !tab->OnSale(utcNow); });
    // The sort is stable, so tabs with equal `TabSort` keep their table order: 2, 1, 2 becomes the
    // 1, then the first 2, then the second.
    std::ranges::stable_sort(tabs, {}, &ShopTabSetting::TabSort);
    return tabs;
}

bool ShopManager::IsTabUnlocked(const ShopTabSetting& tab) {
    switch (tab.OpenCondType) {
        case ShopTabOpenCondType::ClearStage: return Service<StageManager>().StageIsPass(tab.OpenCondValue);
        // `std::cmp_greater_equal` compares the values correctly even if one side is signed and
        // the other is not.
        case ShopTabOpenCondType::PlayerLevel: return std::cmp_greater_equal(Service<Character>().Level(), tab.OpenCondValue);
        // Any other condition type leaves the tab unlocked.
        default: return true;
    }
}

bool ShopManager::HaveShopTabTip(Row<ShopTabSetting> tabXml, DateTime utcNow) const {
    return tabXml && std::ranges::any_of(Tables().Shop, [&](auto offer) {
        // The cheap tests come first, so purchases are looked up only for free offers of this tab.
        // Whether the tab itself is unlocked or on sale is not tested here.
        return offer->ShopTabId == tabXml->Id && offer->Price == 0 && CanBuy(offer, utcNow);
    });
}

uint32_t ShopManager::GetShopTabDailyBuyTimes(uint32_t shopTabId, TimeSpan refreshTimeSpan) const {
    Ref<ShopTabData> tab = _tabs.Find(shopTabId);
    return tab ? ShopProcess::GetDailyRefreshTimes(tab->RefreshAmount, tab->RefreshTime, GData::ServerTime(), refreshTimeSpan) : 0;
}

Row<ShopSetting> ShopManager::GetShopTabDailyRefreshXml(uint32_t shopTabId, TimeSpan refreshTimeSpan) const {
    return ShopProcess::GetShopTabDailyRefreshXml(Tables(), GData::ServerTime(), refreshTimeSpan,
                                                  _tabs.ValueOf(shopTabId, &ShopTabData::RefreshAmount),
                                                  _tabs.ValueOf(shopTabId, &ShopTabData::RefreshTime));
}

bool ShopManager::CheckShowError(const Ref<M2C_BuyShopProduct>& recv) {
    using enum M2C_BuyShopProduct::ResultType;
    // The text ids do not follow the order of the results, hence the separate runs. Six results
    // from `NoEnoughChargePoint` on take 8126 to 8131, and `StageAreaXmlError` starts at 8132. A
    // run relies on its results staying consecutive in the enum.
    static const ResultTexts<M2C_BuyShopProduct> texts {
        Run(LoadDbFail, 8121, 2),
        Run(NoEnoughMoney, 8124, 2),
        {DataError, 8123},
        Run(NoEnoughChargePoint, 8126, 6),
        {ShopCondNotAchieved, 8135},
        {APIsFull, &TellApIsFull},
        Run(StageAreaXmlError, 8132, 3),
        Run(ShopTabXmlError, 8136, 3),
        {ShopXmlNull, 8120},
        Run(BuyZero, 8139, 2),
        Run(NewReturnCall_DataError, 32502, 3),
        Run(NewReturnCall_NoEnoughNewPoint, 32519, 3),
    };
    return texts.ShowError(recv);
}

}  // namespace game
