#include "server/rules/Shop.h"

#include "protocol/PVP.h"
#include "protocol/Shops.h"
#include "rules/shops/ShopProcess.h"
#include "rules/stages/StageProcess.h"
#include "server/rules/Arena.h"
#include "server/rules/Calls.h"
#include "server/rules/Login.h"
#include "server/rules/Purchases.h"

namespace server {

namespace {

using enum M2C_BuyShopProduct::ResultType;

Ref<ShopData> RecordOf(Player& player, uint32_t shopId) {
    return Find(player.Get<M2C_LoadShop>()->Datas, &ShopData::ShopId, shopId);
}

uint32_t TimesBought(Player& player, Row<ShopSetting> good) {
    const Ref<ShopData> bought = good ? RecordOf(player, good->Id) : nullptr;
    return bought ? ShopProcess::GetBuyAmount(good, bought->RefreshAmount, bought->RefreshTime, player.Now, player.ResetTime()) : 0;
}

void RequireOpen(Player& player, const ShopSetting& good) {
    const ShopTabSetting& tab = *Require(player.Tables.ShopTab.Find(good.ShopTabId), DataError);
    Require(good.OnSale(player.Now) && tab.OnSale(player.Now), NoOpenShop);
    if (tab.OpenCondType == ShopTabOpenCondType::ClearStage) Require(player.HasPassed(tab.OpenCondValue), ShopTabCondNotAchieved);
    if (tab.OpenCondType == ShopTabOpenCondType::PlayerLevel) Require(player.HasLevel(tab.OpenCondValue), ShopTabCondNotAchieved);
    if (good.OpenCondType == ShopOpenCondType::HaveHero) Require(player.Hero(good.OpenCondPar), ShopCondNotAchieved);
    if (good.OpenCondType == ShopOpenCondType::ClearStage) Require(player.HasPassed(good.OpenCondPar), ShopCondNotAchieved);
    if (good.OpenCondType == ShopOpenCondType::PlayerLevel) Require(player.HasLevel(good.OpenCondPar), ShopCondNotAchieved);
}

/// The price rises with each purchase, a row for each step. Each tab or area counts its own, so the row's limit doesn't hold.
bool IsStepOfLadder(const ShopSetting& good) {
    return good.Effect == ShopEffect::StageWeekTimes || (good.Effect == ShopEffect::ShopTabRefresh && good.Parameter1 == 0);
}

void RefreshTab(Player& player, Row<ShopSetting> good, uint32_t tabId) {
    Require(player.Tables.ShopTab.Find(tabId) && (good->Parameter1 == 0 || good->Parameter1 == tabId), ShopTabXmlError);
    if (good->Parameter1 == 0) {
        ShopTabData& tab = *player.FindOrAdd(player.Get<M2C_LoadShop>()->DataTabs, &ShopTabData::ShopTabId, tabId);
        Require(good == ShopProcess::GetShopTabDailyRefreshXml(player.Tables, player.Now, player.ResetTime(), tab.RefreshAmount,
                                                               tab.RefreshTime),
                ShopTabXmlBuyLimit);
        tab.RefreshAmount = player.Today(tab.RefreshAmount, tab.RefreshTime) + 1;
        tab.RefreshTime = player.Now;
    }
    bool isRestocked = false;
    for (Row<ShopSetting> daily : player.Tables.Shop) {
        if (daily->ShopTabId != tabId || !daily->CanReset || daily->LimitType != ShopLimitType::Day || TimesBought(player, daily) == 0)
            continue;
        ShopData& bought = *RecordOf(player, daily->Id);
        bought.RefreshAmount = 0;
        bought.RefreshTime = {};
        isRestocked = true;
    }
    Require(isRestocked, ShopTabXmlNoRefresh);
}

void AddStageTimes(Player& player, Row<ShopSetting> good, uint32_t areaId) {
    const StageAreaSetting& xml = *Require(player.Tables.StageArea.Find(areaId), StageAreaXmlError);
    StageAreaData& area = *player.FindOrAdd(player.Get<M2C_LoadStage>()->AreaDatas, &StageAreaData::StageAreaId, areaId);
    Require(good == StageProcess::GetDailyBuyUseShopXml(player.Tables, xml, player.Now, player.ResetTime(), area.DailyBuyTimes,
                                                        area.DailyBuyUpdateTime),
            StageAreaXmlBuyLimit);
    area.DailyBuyTimes = player.Today(area.DailyBuyTimes, area.DailyBuyUpdateTime) + 1;
    area.DailyBuyUpdateTime = player.Now;
}

uint32_t Times(uint32_t each, uint32_t amount) {
    Require(uint64_t {each} * amount <= INT32_MAX, AmountMoreThanCanbuyAmount);
    return each * amount;
}

/// A good that names no amount of stamina gives a whole pool.
int32_t Refill(Row<ShopSetting> good, uint32_t amount, int32_t pool) {
    return static_cast<int32_t>(Times(good->Parameter1 != 0 ? good->Parameter1 : static_cast<uint32_t>(pool), amount));
}

void Deliver(Player& player, Row<ShopSetting> good, uint32_t amount, uint32_t parameter, M2C_BuyShopProduct& reply) {
    switch (good->Effect) {
        case ShopEffect::GiveItem: return player.GrantItem(good->Parameter1, Times(good->Parameter2, amount));
        case ShopEffect::GiveEquip: player.Grant(ArticleType::Equip, good->Parameter1, Times(good->Parameter2, amount)); return;
        case ShopEffect::GuildStickers: return player.GrantSticker(good->Parameter1);
        case ShopEffect::ShopTabRefresh: return RefreshTab(player, good, parameter);
        case ShopEffect::StageWeekTimes: return AddStageTimes(player, good, parameter);
        case ShopEffect::MainBG:
            return player.Shown.Add(New<ShowGetResult>({.ShowType = ShowGetType::MainBG, .ShowId = good->Parameter1, .ShowAmount = 1}));
        case ShopEffect::AddAP:
            Require(player.AP() < player.Parameter<int32_t>(ParameterDefine::Get_AP_Limit), APIsFull);
            reply.AddApAmount = Refill(good, amount, player.MaxAP());
            return player.SetAP(player.AP() + reply.AddApAmount);
        case ShopEffect::AddBP:
            Require(player.BP() < player.Parameter<int32_t>(ParameterDefine::Get_BP_Limit), BPIsFull);
            reply.AddBpAmount = Refill(good, amount, player.MaxBP());
            return player.SetBP(player.BP() + reply.AddBpAmount);
        case ShopEffect::PVPRivalUpdateTimeZero:
            reply.PVPPlayerData =
                Require(Find(player.Get<M2C_LoadPVP>()->PlayerDatas, &PVPPlayerData::SetId, ArenaSetInView(player)), PVPPlayerNull);
            reply.PVPPlayerData->RivalUpdateTime = {};
            return;
        default: return;  // the record of the purchase is all that there is to it
    }
}

void Buy(Player& player, Row<ShopSetting> good, uint32_t amount, uint32_t parameter, M2C_BuyShopProduct& reply) {
    RequireOpen(player, *good);
    const uint32_t left = IsStepOfLadder(*good) ? 1 : AmountLeft(player, good, std::max(amount, 1u));
    Require(left > 0, NoBuyTimes);
    Require(amount > 0, BuyZero);
    Require(amount <= left, AmountMoreThanCanbuyAmount);
    if (good->CoinType > CoinType::Item) {
        PayCallPoints(player, good->CoinType, uint64_t {good->Price} * amount);
    } else {
        PayFor(player, *good, amount, ShopXmlNull);
    }
    Deliver(player, good, amount, parameter, reply);
    NotePurchase(player, good, amount);
}

/// Knows only the conditions that the sample world's offers have.
bool HasEarned(Player& player, const IAPSetting& offer) {
    const uint32_t target = offer.BuyConditionTarget();
    switch (offer.BuyCondition) {
        case IAPBuyConditionype::玩家等級大於: return player.HasLevel(target);
        case IAPBuyConditionype::商品ID: return TimesBought(player, player.Tables.Shop.Find(target)) >= offer.BuyConditionParameter2;
        default: return false;
    }
}

void BuyShopProduct(Player& player, const C2M_BuyShopProduct& request, M2C_BuyShopProduct& reply) {
    auto goodOf = [&](uint32_t id) { return Require(player.Tables.Shop.Find(id), ShopXmlNull); };
    if (!request.IsMutiBuy()) Buy(player, goodOf(request.ShopId), request.BuyAmount, request.Parameter, reply);
    for (uint32_t id : request.ShopIds) {
        Require(std::ranges::count(request.ShopIds, id) == 1, RepeatMutiBuy);
        Buy(player, goodOf(id), AmountLeft(player, goodOf(id), 1), 0, reply);
    }
    OpenOffers(player);
}

void TellOfOffers(Player& player, LoginResultData& result) {
    result.NewAddOpenTimeIAP = OpenOffers(player);
}

const Rules rules {BuyShopProduct};
const OnLogin onLogin {TellOfOffers};

}  // namespace

uint32_t AmountLeft(Player& player, Row<ShopSetting> good, uint32_t wanted) {
    return ShopProcess::GetCanBuyAmount(good, TimesBought(player, good), player.Now, player.Now, wanted, player.ResetTime());
}

void NotePurchase(Player& player, Row<ShopSetting> good, uint32_t amount) {
    const uint32_t times = TimesBought(player, good) + amount;
    ShopData& bought = *player.FindOrAdd(player.Get<M2C_LoadShop>()->Datas, &ShopData::ShopId, good->Id);
    bought.RefreshAmount = times;
    bought.RefreshTime = player.Now;
}

Array<uint32_t> OpenOffers(Player& player) {
    Array<uint32_t> ids = Empty;
    for (Row<IAPSetting> offer : player.Tables.IAP) {
        if (offer->BuyConditionLimitTimeMinute == 0 || !offer->OnSale(player.Now) || !HasEarned(player, *offer)) continue;
        IAPShopTimeOpenData& opened =
            *player.FindOrAdd(player.Get<M2C_LoadIAPShop>()->OpenTimeDatas, &IAPShopTimeOpenData::IAPId, offer->Id);
        if (opened.StartTime != DateTime()) continue;
        opened.StartTime = player.Now;
        opened.CastNum = offer->BuyConditionParameter2;
        ids.Add(offer->Id);
    }
    return ids;
}

}  // namespace server
