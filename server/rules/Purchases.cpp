#include "server/rules/Purchases.h"

#include "libs/utilities/Json.h"
#include "rules/account/FatigueProcess.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/events/CumulativeStoredRows.h"
#include "rules/purchases/IAPProcess.h"
#include "rules/purchases/VIPProcess.h"
#include "server/Publisher.h"
#include "server/people/Habits.h"
#include "server/rules/Draws.h"
#include "server/rules/Login.h"
#include "settings/StringWrap.h"

namespace server {

namespace {

using Check = M2C_CheckIAPShop::ResultType;
using Result = M2C_IAPResult::ResultType;

uint32_t TimesBought(Player& player, uint32_t id) {
    const Ref<IAPShopData> bought = Find(player.Get<M2C_LoadIAPShop>()->Datas, &IAPShopData::IAPId, id);
    if (!bought) return 0;
    return IAPProcess::GetBuyAmount(player.Product(id), bought->RefreshAmount, bought->RefreshTime, player.Now, player.ResetTime());
}

DateTime EndOf(Player& player, const IAPSetting& pass, const VIPData& held) {
    return VIPProcess::GetExpireTime(player.Tables, player.Now, held.StartTime, pass.VIPEffectDay(), held.StackCount, false);
}

/// 0 for a pass that the player doesn't have, or that has run out.
TimeSpan TimeLeft(Player& player, const IAPSetting& pass) {
    const Ref<VIPData> held = Find(player.Get<M2C_LoadVIP>()->Datas, &VIPData::IAPId, pass.Id);
    return held ? std::max(EndOf(player, pass, *held) - player.Now, TimeSpan()) : TimeSpan();
}

/// True also in the hours of grace after the end of a ticket.
bool IsActive(Player& player, const IAPSetting& pass) {
    const Ref<VIPData> held = Find(player.Get<M2C_LoadVIP>()->Datas, &VIPData::IAPId, pass.Id);
    const bool isProtected = pass.Effect == IAPEffect::PeriodTicket;
    return held && VIPProcess::CalcHaveFunc(player.Tables, player.Now, held->StartTime, pass.VIPEffectDay(), held->StackCount, isProtected);
}

const DrawSet* DrawSetOf(const Player& player, const IAPSetting& product) {
    const Row<DrawCardSetting> pool = player.Tables.DrawCard.Find(product.DrawId());
    if (!pool) return nullptr;
    auto set = std::ranges::find_if(
        pool->DrawSets, [&](const DrawSet& set) { return set.DrawType == DrawCardCostType::IAP && set.Draw_Cost_Type_Id == product.Id; });
    return set == pool->DrawSets.end() ? nullptr : &*set;
}

bool HasOtherOfGroup(Player& player, const IAPSetting& product) {
    if (product.GroupId == 0) return false;
    return std::ranges::any_of(player.Tables.IAP, [&](Row<IAPSetting> other) {
        if (other->Platform != product.Platform || other->GroupId != product.GroupId || other->Id == product.Id) return false;
        return other->IsVIP() ? IsActive(player, *other) : TimesBought(player, other->Id) > 0;
    });
}

bool OwnsOverlapping(Player& player, const IAPSetting& product) {
    return std::ranges::any_of(IAPProcess::OverlappingProducts(player.Tables, product.Id),
                               [&](uint32_t other) { return Owns(player, other); });
}

Check CheckOffer(Player& player, const IAPSetting& product) {
    if (product.BuyConditionLimitTimeMinute == 0) return Check::Success;
    const Ref<IAPShopTimeOpenData> offer = Find(player.Get<M2C_LoadIAPShop>()->OpenTimeDatas, &IAPShopTimeOpenData::IAPId, product.Id);
    if (!offer) return Check::OpenCondNotFin;
    return player.Now - offer->StartTime < TimeSpan::Minutes(product.BuyConditionLimitTimeMinute) ? Check::Success
                                                                                                  : Check::OverCanBuyLimitTime;
}

/// What the oldest payment grants that was made on a web page; null when none waits. A payment whose product the tables have lost is kept
/// until they have it again.
Row<IAPSetting> PaidProduct(Player& player) {
    for (uint32_t id : player.Kept<PublisherUser>().PaidProducts) {
        if (const Row<IAPSetting> product = player.Product(id)) return product;
    }
    return nullptr;
}

Check CheckProduct(Player& player, uint32_t id) {
    const Row<IAPSetting> product = player.Product(id);
    if (!product) return Check::IAPXmlError;
    if (PaidProduct(player)) return Check::HaveProcessIAP;
    if (!product->OnSale(player.Now)) return Check::NoOpenShop;
    if (IAPProcess::GetCanBuyAmount(product, TimesBought(player, id), player.Now, player.Now, 1, player.ResetTime()) == 0)
        return Check::OverLimit;
    if (HasOtherOfGroup(player, *product) || OwnsOverlapping(player, *product)) return Check::GroupLimit;
    if (product->Effect == IAPEffect::PeriodTicket && IsActive(player, *product)) return Check::IsBuyExpire;
    if (product->VIPMaxEffectDay() > 0 && TimeLeft(player, *product) > TimeSpan::Days(product->VIPMaxEffectDay())) {
        return Check::NotAvailableBuyExpireTime;
    }
    if (product->Effect == IAPEffect::DrawCard && !DrawSetOf(player, *product)) return Check::DrawSetIdError;
    return CheckOffer(player, *product);
}

/// 0 for a benefit that gives no item.
uint32_t ItemOf(const Player& player, const VIPSetting& benefit) {
    switch (benefit.ArticleType) {
        case VIPArticleType::無償點數: return player.Parameter(ParameterDefine::ItemShow_FreePointItemId);
        case VIPArticleType::遊戲幣: return player.Parameter(ParameterDefine::ItemShow_MoneyItemId);
        case VIPArticleType::道具: return benefit.Article_ItemId();
        default: return 0;
    }
}

void GrantPass(Player& player, const IAPSetting& pass) {
    const bool isRenewal = TimeLeft(player, pass) > TimeSpan();
    VIPData& held = *player.FindOrAdd(player.Get<M2C_LoadVIP>()->Datas, &VIPData::IAPId, pass.Id);
    held.StackCount = isRenewal ? held.StackCount + 1 : 0;
    if (!isRenewal) held.StartTime = held.UpdateTime = player.Now;
    for (Row<VIPSetting> benefit : player.Tables.VIP) {
        const bool isDue = benefit->ProcessType == VIPProcessType::直接 || (benefit->ProcessType == VIPProcessType::續費 && isRenewal);
        if (benefit->GroupId == pass.VIPGroupId() && isDue) player.GrantItem(ItemOf(player, *benefit), benefit->Article_ItemAmount());
    }
}

Ref<M2C_DrawCard> Draw(Player& player, const IAPSetting& product) {
    const DrawSet& set = *Require(DrawSetOf(player, product), Result::DrawSetIdError);
    auto drawn = New<M2C_DrawCard>();
    DrawCards(player, *player.Tables.DrawCard.Find(product.DrawId()), set, 1, *drawn);
    return drawn;
}

void CountSpending(Player& player, const IAPSetting& product) {
    for (Row<CumulativeStoredGroupSetting> event : player.Tables.CumulativeStoredGroups) {
        if (product.Price == 0 || !event->Open || !event->IsTimeOpen(player.Now)) continue;
        auto& totals = player.Get<M2C_LoadCumulativeStored>()->Datas;
        player.FindOrAdd(totals, &CumulativeStoredData::CumulativeStoredId, event->Id)->CumulativeAmount += product.Price;
    }
}

void Grant(Player& player, const IAPSetting& product, M2C_IAPResult& reply) {
    const uint32_t times = TimesBought(player, product.Id) + 1;
    IAPShopData& bought = *player.FindOrAdd(player.Get<M2C_LoadIAPShop>()->Datas, &IAPShopData::IAPId, product.Id);
    bought.RefreshAmount = times;
    bought.RefreshTime = player.Now;
    reply.IAPId = product.Id;
    reply.TransactionId = player.NewId().ToText();

    player.GrantChargePoints(product.GetPoint);
    player.GrantPoints(product.GetFreePoint);
    switch (product.Effect) {
        case IAPEffect::GiveItem: player.GrantItem(product.ItemId(), product.ItemAmount()); break;
        case IAPEffect::GiftPackage: player.GrantAllOf(product.TreasureId()); break;
        case IAPEffect::DrawCard: reply.RecvDrawCard = Draw(player, product); break;
        case IAPEffect::PeriodTicket:
        case IAPEffect::MonthCard: GrantPass(player, product); break;
        default: break;  // the points, or the record of the purchase, are all that there is to it
    }
    CountSpending(player, product);
}

void CheckIAPShop(Player& player, const C2M_CheckIAPShop& request, M2C_CheckIAPShop& reply) {
    RequireSuccess(CheckProduct(player, request.IAPId));
    reply.IAPId = request.IAPId;
}

void IAPFree(Player& player, const C2M_IAPFree& request, M2C_IAPResult& reply) {
    const Row<IAPSetting> product = Require(player.Product(request.IAPId), Result::IAPXmlError);
    Require(product->Price == 0 && CheckProduct(player, product->Id) == Check::Success, Result::IAPDataCheckError);
    Grant(player, *product, reply);
}

MarivelPurchaseData ReadReceipt(const Text& json) {
    try {
        const auto receipt = FromJson<IAPResult>(json);
        Require(receipt.Store == "MarivelInAppPurchase", Result::UnknownPlatform);
        return FromJson<MarivelPurchaseData>(receipt.Payload);
    } catch (const FormatError&) {
        Refuse(Result::ReceiptConvertError);
    }
}

void PayWithCoins(Player& player, const C2M_IAPResult& request, M2C_IAPResult& reply) {
    const MarivelPurchaseData order = ReadReceipt(request.Receipt);
    Require(player.Kept<PublisherUser>().HasToken(order.token), Result::VerifyFail);
    Row<IAPSetting> product;
    for (Row<IAPSetting> row : player.Tables.IAP) {
        if (row->Platform == PayPlatform::QTM && row->ProductId == order.productId) product = row;
    }
    Require(product, Result::UnknownProduct);
    Require(CheckProduct(player, product->Id) == Check::Success, Result::IAPDataCheckError);
    int32_t& coins = player.Kept<PublisherUser>().Coins;
    Require(std::cmp_greater_equal(coins, product->Price), Result::PointNotEnough);
    coins -= static_cast<int32_t>(product->Price);
    Grant(player, *product, reply);
}

/// What is paid is granted, also when its sale has ended since.
void ReceiveQTMPayment(Player& player, const C2M_ReceiveQTMPayment&, M2C_IAPResult& reply) {
    const Row<IAPSetting> product = Require(PaidProduct(player), Result::CheckNoData);
    Array<uint32_t>& paid = player.Kept<PublisherUser>().PaidProducts;
    paid.RemoveAt(paid.IndexOf(product->Id));
    Grant(player, *product, reply);
}

/// Sends what the passes give each day into the gift box, from the day after the purchase to the day on which the pass ends, even if it has
/// ended by then.
void SendDailyBenefits(Player& player) {
    const DateTime today = PeriodStart(player, Period::Daily);
    for (const Ref<VIPData>& held : player.Get<M2C_LoadVIP>()->Datas) {
        const Row<IAPSetting> pass = player.Product(held->IAPId);
        if (!pass || !player.HasReset(held->UpdateTime) || EndOf(player, *pass, *held) <= today) continue;
        held->UpdateTime = today;  // not now, which `LowerLimits` would take for a pass whose end it has seen
        for (Row<VIPSetting> benefit : player.Tables.VIP) {
            const uint32_t itemId = ItemOf(player, *benefit);
            if (benefit->GroupId != pass->VIPGroupId() || benefit->ProcessType != VIPProcessType::每日 || itemId == 0) continue;
            player.SendGift(GiftBoxType::Item, itemId, benefit->Article_ItemAmount(),
                            StringWrap::CreateSettingToken(*pass, &IAPSetting::Name));
        }
    }
}

void CrossDayRefreshVIP(Player& player, const C2M_CrossDayRefreshVIP&, M2C_CrossDayRefreshVIP&) {
    SendDailyBenefits(player);
    // Also those that have run out, or the client would ask again at each visit to Home.
    for (const Ref<VIPData>& held : player.Get<M2C_LoadVIP>()->Datas) held->UpdateTime = player.Now;
}

/// When a card that raises the limit of AP ends, more points can be missing than the pool still holds. From that moment on they recover as
/// from 0, also while the player is away. Without this, the next point would come only after the surplus.
void LowerLimits(Player& player) {
    for (const Ref<VIPData>& held : player.Get<M2C_LoadVIP>()->Datas) {
        const Row<IAPSetting> card = player.Product(held->IAPId);
        if (!card) continue;
        const bool isProtected = card->Effect == IAPEffect::PeriodTicket;
        const DateTime end =
            VIPProcess::GetExpireTime(player.Tables, player.Now, held->StartTime, card->VIPEffectDay(), held->StackCount, isProtected);
        if (end > player.Now || held->UpdateTime >= end) continue;
        SendDailyBenefits(player);  // those of the last day, which the next line would bar
        held->UpdateTime = end;     // not now, or the client wouldn't ask for its refresh on the next day
        DateTime& fullTime = player.Get<M2C_LoadFatigue>()->Data->APFullTime;
        fullTime = std::min(fullTime, end.AddMinutes(FatigueProcess::NeedTimePerRecoverOneAP(player.Tables) * player.MaxAP()));
    }
}

void Welcome(Player& player, LoginResultData& result) {
    result.NeedCheckIap = static_cast<bool>(PaidProduct(player));
    SendDailyBenefits(player);
    LowerLimits(player);
}

const Rules rules {CheckIAPShop, IAPFree, PayWithCoins, ReceiveQTMPayment, CrossDayRefreshVIP};
const OnLogin onLogin {Welcome};
const OnTimePasses onTimePasses {[](Player& player, DateTime) { LowerLimits(player); }};

}  // namespace

bool Owns(Player& player, uint32_t productId) {
    Row<IAPSetting> product = player.Product(productId);
    return product && (TimesBought(player, productId) > 0 || HasOtherOfGroup(player, *product));
}

bool BookPayment(Player& player, const IAPSetting& product) {
    if (CheckProduct(player, product.Id) != Check::Success) return false;
    player.Kept<PublisherUser>().PaidProducts.Add(product.Id);
    player.Notices.Add(New<M2C_CheckIap>());
    return true;
}

}  // namespace server
