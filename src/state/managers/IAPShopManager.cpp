#include "state/managers/IAPShopManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/purchases/IAPProcess.h"
#include "rules/shops/ShopRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/DrawCardManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/VIPManager.h"

namespace game {

static const ManagerService<IAPShopManager> service;

namespace {

/// Empty for an offer that is unknown or was never bought.
std::optional<uint32_t> BoughtInShop(Row<ShopSetting> offer, DateTime utcNow, TimeSpan refreshTimeSpan) {
    Ref<ShopData> data = offer ? Service<ShopManager>().GetData(offer->Id) : nullptr;
    return data ? std::optional(ShopManager::GetBuyAmount(data, offer, utcNow, refreshTimeSpan)) : std::nullopt;
}

uint32_t DrawsPaidWithPoints(Row<DrawCardSetting> pool, DateTime utcNow, TimeSpan refreshTimeSpan) {
    if (!pool) return 0;
    uint32_t draws = 0;
    for (const DrawSet& set : pool->DrawSets) {
        Row<ShopSetting> offer = set.DrawType == DrawCardCostType::Shop ? Tables().Shop.Find(set.Draw_Cost_Type_Id) : nullptr;
        if (!offer || (offer->CoinType != CoinType::Point && offer->CoinType != CoinType::ChargePoint)) continue;
        draws += BoughtInShop(offer, utcNow, refreshTimeSpan).value_or(0);
    }
    return draws;
}

/// A product with a recurring limit asks for a play of the stage today, any other for a win at any time.
bool HasPlayedStageOf(Row<IAPSetting> product, DateTime utcNow, TimeSpan refreshTimeSpan) {
    Ref<StageData> stage = Service<StageManager>().GetData(product->BuyConditionTarget());
    if (!stage) return false;
    if (!IAPProcess::IsNeedCheckRefresh(product)) return stage->WinTimes != 0;
    return StageManager::GetDailyUseTimes(stage->DailyTimes, stage->DailyUpdateTime, utcNow, refreshTimeSpan) != 0;
}

}  // namespace

void IAPShopManager::LoadData(const Array<Ref<IAPShopData>>& datas, const Array<Ref<IAPShopTimeOpenData>>& openTimeDatas,
                              const Ref<protocol::ChargeRewardData>& chargeRewardData) {
    _purchases.Load(datas);
    _offers.Load(openTimeDatas);
    _chargeReward = chargeRewardData;
    SetReady();
}

void IAPShopManager::RemoveData(const Array<uint32_t>& iapIds, const Array<uint32_t>& openTimeIds) {
    _purchases.RemoveAll(iapIds);
    _offers.RemoveAll(openTimeIds);
}

void IAPShopManager::UpdateChargeRewardData(const Ref<protocol::ChargeRewardData>& data) {
    if (data) _chargeReward = data;
}

Row<IAPSetting> IAPShopManager::GetIAPSetting(uint32_t iapId) {
    return IAPProcess::GetIAPSetting(Tables(), iapId, Service<Character>().Platform);
}

PayPlatform IAPShopManager::GetPayPlatform() {
    return IAPProcess::GetPayPlatform(Service<Character>().Platform);
}

uint32_t IAPShopManager::GetBuyAmount(uint32_t iapId) const {
    return GetBuyAmount(GetData(iapId));
}

uint32_t IAPShopManager::GetBuyAmount(Row<IAPSetting> iapXml) const {
    return iapXml ? GetBuyAmount(GetData(iapXml->Id), iapXml) : 0;
}

uint32_t IAPShopManager::GetBuyAmount(const Ref<IAPShopData>& data) {
    return data ? GetBuyAmount(data, GetIAPSetting(data->IAPId)) : 0;
}

uint32_t IAPShopManager::GetBuyAmount(const Ref<IAPShopData>& data, Row<IAPSetting> iapXml) {
    return GetBuyAmount(data, iapXml, GData::ServerTime(), ResetTime());
}

uint32_t IAPShopManager::GetBuyAmount(const Ref<IAPShopData>& data, Row<IAPSetting> iapXml, DateTime utcNow, TimeSpan refreshTimeSpan) {
    return data ? IAPProcess::GetBuyAmount(iapXml, data->RefreshAmount, data->RefreshTime, utcNow, refreshTimeSpan) : 0;
}

uint32_t IAPShopManager::GetCanBuyAmount(uint32_t iapId, uint32_t buyAmount) const {
    return GetCanBuyAmount(GetIAPSetting(iapId), buyAmount);
}

uint32_t IAPShopManager::GetCanBuyAmount(Row<IAPSetting> iapXml, uint32_t buyAmount) const {
    return iapXml ? GetCanBuyAmount(GetData(iapXml->Id), iapXml, buyAmount) : 0;
}

uint32_t IAPShopManager::GetCanBuyAmount(const Ref<IAPShopData>& data, uint32_t buyAmount) {
    return data ? GetCanBuyAmount(data, GetIAPSetting(data->IAPId), buyAmount) : 0;
}

uint32_t IAPShopManager::GetCanBuyAmount(const Ref<IAPShopData>& data, Row<IAPSetting> iapXml, uint32_t buyAmount) {
    IAPShopData bought = data ? *data : IAPShopData();
    return IAPProcess::GetCanBuyAmount(iapXml, bought.RefreshAmount, bought.RefreshTime, GData::ServerTime(), buyAmount, ResetTime());
}

bool IAPShopManager::IsNeedCheckRefresh(Row<IAPSetting> iapXml) {
    return IAPProcess::IsNeedCheckRefresh(iapXml);
}

bool IAPShopManager::HasGroupIaps(uint32_t iapId) const {
    return HasGroupIaps(GetIAPSetting(iapId));
}

bool IAPShopManager::HasGroupIaps(Row<IAPSetting> iapXml) const {
    if (!iapXml) return false;
    if (GetBuyAmount(iapXml->Id) > 0) return true;
    return iapXml->GroupId != 0 &&
           std::ranges::any_of(Tables().IAP, [&](auto other) { return other->GroupId == iapXml->GroupId && GetBuyAmount(other->Id) > 0; });
}

bool IAPShopManager::IAPGroupCheck(Row<IAPSetting> iapXml, Text& name) const {
    name = "";
    if (!iapXml || iapXml->GroupId == 0) return false;
    for (Row<IAPSetting> other : Tables().IAP) {
        if (other->Platform != iapXml->Platform || other->GroupId != iapXml->GroupId || other->Id == iapXml->Id) continue;
        bool isOwned = other->IsVIP() ? Service<VIPManager>().CalcHaveFunc(other, GData::ServerTime()) : _purchases.Contains(other->Id);
        if (!isOwned) continue;
        name = other->Name;
        return true;
    }
    return false;
}

bool IAPShopManager::BuyConditionCheck(Row<IAPSetting> iapXml, DateTime utcNow, TimeSpan refreshTimeSpan, DateTime createRoleTime) const {
    if (!iapXml) return false;
    uint32_t target = iapXml->BuyConditionParameter1, count = iapXml->BuyConditionParameter2;
    using enum IAPBuyConditionype;
    switch (iapXml->BuyCondition) {
        case 儲值商品ID: {
            Row<IAPSetting> other = GetIAPSetting(target);
            return other && GetData(target) && GetBuyAmount(GetData(target), other, utcNow, refreshTimeSpan) >= count;
        }
        case 商品ID: return BoughtInShop(Tables().Shop.Find(target), utcNow, refreshTimeSpan) >= count;
        case 玩家等級小於: return std::cmp_less_equal(Service<Character>().Level(), target);
        case 玩家等級大於: return std::cmp_greater_equal(Service<Character>().Level(), target);
        case 關卡勝利觸發: return HasPlayedStageOf(iapXml, utcNow, refreshTimeSpan);
        case 商城幣招募觸發: return DrawsPaidWithPoints(Tables().DrawCard.Find(target), utcNow, refreshTimeSpan) >= count;
        case 指定招募觸發: return Service<DrawCardManager>().GetDrawTimes(Tables().DrawCard.Find(target)) >= count;
        case 獲得角色觸發: return Service<HeroManager>().GetHero(target) != nullptr;
        case 創角時間小於: return createRoleTime < iapXml->BuyConditionParameter4DateTime;
        case 創角時間大於: return createRoleTime > iapXml->BuyConditionParameter4DateTime;
        default: return true;  // none, or one that only the server can judge
    }
}

Array<Ref<IAPShopTimeOpenData>> IAPShopManager::GetShowOpenTimeDatas(DateTime utcNow, const Array<Ref<IAPShopTimeOpenData>>& offers) const {
    Array<Ref<IAPShopTimeOpenData>> shown = Empty;
    for (const Ref<IAPShopTimeOpenData>& offer : offers) {
        Row<IAPSetting> product = offer ? GetIAPSetting(offer->IAPId) : nullptr;
        if (!product || utcNow - offer->StartTime >= TimeSpan::Minutes(product->BuyConditionLimitTimeMinute)) continue;
        if (product->IsBuyConditionWithNum() && offer->CastNum < product->BuyConditionParameter2) continue;
        if (product->OnSale(utcNow) && GetCanBuyAmount(product, 1) > 0) shown.Add(offer);
    }
    return shown;
}

bool IAPShopManager::HaveShopTabTip(Row<ShopTabSetting> tabXml, DateTime utcNow, TimeSpan refreshTimeSpan, DateTime createRoleTime) const {
    if (!tabXml) return false;
    PayPlatform platform = GetPayPlatform();
    return std::ranges::any_of(Tables().IAP, [&](Row<IAPSetting> product) {
        const bool isInTab = product->Platform == platform && product->ShopTabId == tabXml->Id;
        return isInTab && product->Price == 0 && product->OnSale(utcNow) &&
               BuyConditionCheck(product, utcNow, refreshTimeSpan, createRoleTime) && GetCanBuyAmount(product, 1) > 0;
    });
}

bool IAPShopManager::IsGrowthFundBuy() const {
    return _purchases.Contains(GetParameter<uint32_t>(ParameterDefine::IAPShop_GrowthFund));
}

bool IAPShopManager::IsGrowthFund_2_Buy() const {
    return _purchases.Contains(GetParameter<uint32_t>(ParameterDefine::IAPShop_GrowthFund2));
}

}  // namespace game
