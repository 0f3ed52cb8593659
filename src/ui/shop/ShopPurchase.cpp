/*
 * Takes a row that the player pressed through checks, a question and a request, and then shows
 * what came of it. Goods run from ShopBuy through a question window to Send and end in
 * BuyShopProductRecv, where refusals made here end too. Products run through IAPBuy, which leaves
 * them to an offer page or goes on to BuyProduct. The owner hears of success through Bought, and
 * BuyPoints goes to the windows that ask for points. IsOfEvent leaves out steps on both paths.
 */
#include "ui/shared/shop/ShopPurchase.h"

#include "core/Ask.h"
#include "core/GData.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "rules/items/ItemRows.h"
#include "state/managers/CoinManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/ShopManager.h"
#include "ui/platform/QTMFacade.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shared/shop/BuyProduct.h"
#include "ui/shop/benefits/PassWindows.h"
#include "ui/shop/offers/IAPBuyConfirmSelectWnd.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/shop/questions/IAPBuyShowWnd.h"
#include "ui/shop/questions/ShopChangeWnd.h"
#include "ui/shop/questions/ShopPointBuyWnd.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

namespace {

constexpr uint32_t kRestocked = 8403;

bool IsBox(Row<ItemSetting> item) {
    // The box kinds lie side by side in ItemFeature, so a kind put between these two would count
    // as a box as well.
    return item && item->ItemFeature >= ItemFeature::RepeatTeasure && item->ItemFeature <= ItemFeature::AllGetTeasure;
}

bool IsSoldOut(const IAPSetting& product) {
    return Service<IAPShopManager>().GetCanBuyAmount(product.Id, 1) == 0;
}

bool IsRefresh(const Ref<ShopData>& bought) {
    const Row<ShopSetting> good = bought ? Tables().Shop.Find(bought->ShopId) : nullptr;
    return good && good->Effect == ShopEffect::ShopTabRefresh;
}

}  // namespace

void ShopPurchase::Buy(AnyRow entry) {
    if (Row<ShopSetting> good = entry.As<ShopSetting>()) return ShopBuy(good);
    if (Row<IAPSetting> product = entry.As<IAPSetting>()) IAPBuy(product);
}

// CheckGood comes first, so no question opens for a good that it refuses. Points aren't compared
// here with what is held, unlike money and items.
void ShopPurchase::ShopBuy(Row<ShopSetting> good) {
    if (const Result result = CheckGood(good); result != Result::Success) return Refuse(result);
    if (IsPaidInPoints(*good)) return AskPoints(good);
    if (good->CoinType == CoinType::Money) AskAmount(good, Service<CoinManager>().Money(), Result::NoEnoughMoney);
    if (good->CoinType == CoinType::Item) AskAmount(good, Service<ItemManager>().GetItemAmount(good->CoinParameter), Result::NoEnoughItem);
}

void ShopPurchase::AskPoints(Row<ShopSetting> good) {
    auto create = IsBox(Tables().Item.Find(good->Parameter1)) ? &ShopPointBuyTreasureWnd::Create : &ShopPointBuyWnd::Create;
    create(good, {this, [this](Row<ShopSetting> xml) { Send({.ShopId = xml->Id, .BuyAmount = 1}); }}, BuyPoints);
}

void ShopPurchase::AskAmount(Row<ShopSetting> good, int64_t held, Result notEnough) {
    // This tests the price of one: holding 90 at a price of 100 is refused, and exactly 100 goes
    // on.
    if (held < good->Price) return Refuse(notEnough);
    const uint32_t canBuy = Service<ShopManager>().GetCanBuyAmount(good, 1);
    ShopChangeWnd::ShopChangeItemWndInfo info {good, MostToBuy(*good, canBuy, held), CostItemId(*good), held, good->Price};
    info.SetGet(good->Effect == ShopEffect::GiveEquip ? ArticleType::Equip : ArticleType::Item, good->Parameter1, good->Parameter2);
    // A limit of 0 stands for a good without one.
    info.SetShowChangeNum(canBuy, good->LimitType != ShopLimitType::None ? good->LimitAmount : 0);
    ShopChangeWnd::Create(info, {this, [this](const ShopChangeWnd::ShopChangeItemWndInfo& chosen, int32_t amount) {
        Send({.ShopId = chosen.ShopXml->Id, .BuyAmount = static_cast<uint32_t>(amount)});
    }});
}

// ShopWnd sends its refresh and its ticked goods through here too, so they share _busy and the
// handling of the reply.
void ShopPurchase::Send(C2M_BuyShopProduct request) {
    Ask(this, New<C2M_BuyShopProduct>(std::move(request)), &ShopPurchase::BuyShopProductRecv, _busy);
}

// Wraps a local refusal as a reply, so that it is shown the same way as one from the server. The
// result must be a failure, as Success would run on into the rewards.
void ShopPurchase::Refuse(Result result) {
    BuyShopProductRecv(New<M2C_BuyShopProduct>({.Result = result}));
}

void ShopPurchase::BuyShopProductRecv(Ref<M2C_BuyShopProduct> reply) {
    if (ShopManager::CheckShowError(reply)) return;
    Grant drawn, rewards {.Rewards = reply->ShowResult};
    if (!IsOfEvent) {
        drawn.Drawn = reply->DrawResults;
        rewards.Offers = OffersOf(reply->CreateItemUpdateData);
    }
    // Bought comes before the notice, so the owner has already reacted when it appears. A reply
    // that restocked a tab gets the restocked alert in place of GoodBought.
    const Action<> tell {this, [this, reply] {
        Bought();
        if (std::ranges::none_of(reply->UpdateShops, &IsRefresh)) return GoodBought(reply);
        AlertWnd::Create(kRestocked);
    }};
    // The heroes that a good brings come first: the window's own messages would cover them.
    ShowGrant(drawn, {&*GData::PermanentControl, [rewards, tell] {
        // This callback hangs on the permanent control, while tell stays tied to this object,
        // whose members it uses.
        ShowGrant(rewards);
        tell();
    }});
}

void ShopPurchase::IAPBuy(Row<IAPSetting> iapXml) {
    const M2C_CheckIAPShop::ResultType result = CheckProduct(iapXml);
    if (result != M2C_CheckIAPShop::ResultType::Success) return QTMFacade::ShowIAPShopError(result);
    // True means that the effect was dealt with there, so the usual question is left out.
    if (OpenOfferPage(iapXml)) return;
    const PurchaseReply granted {this, [this](Ref<M2C_IAPResult>) { Bought(); }};
    const Action<> buy {this, [iapXml, granted] { BuyProduct(iapXml, {.Granted = granted}); }};
    if (IsOfEvent) return buy();
    IAPBuyShowWnd::Create(iapXml, buy);
}

bool ShopPurchase::OpenOfferPage(Row<IAPSetting> iapXml) {
    if (iapXml->Effect == IAPEffect::MonthlyActivity || (IsOfEvent && iapXml->Effect == IAPEffect::BuyIAPId)) {
        IAPBuyConfirmWnd::Create({}, {IsSoldOut(*iapXml) ? EndedOffer(iapXml->Id) : TimelessOffer(iapXml->Id)});
    } else if (iapXml->Effect == IAPEffect::BuyIAPId) {
        if (IsGrowthFund(*iapXml)) IAPBuyConfirmSelectWnd::Create({TimelessOffer(iapXml->Id)});
    } else {
        return false;
    }
    return true;
}

void ShopPurchase::ShowInfo(AnyRow entry) {
    if (Row<IAPSetting> product = entry.As<IAPSetting>()) return ShowProductInfo(product);
    ShowTipInfo::ShowWnd(entry);
}

void ShopPurchase::ShowProductInfo(Row<IAPSetting> iapXml) {
    // The time limit is tested first, so a limited product shows its offer even if it is also a
    // VIP one. If it is neither sold out nor has open time data, no offer is passed on.
    if (iapXml->BuyConditionLimitTimeMinute != 0) {
        if (auto offer = Service<IAPShopManager>().GetOpenTimeData(iapXml->Id))
            IAPBuyConfirmWnd::Create({}, {IsSoldOut(*iapXml) ? EndedOffer(iapXml->Id) : offer});
    } else if (iapXml->IsVIP()) {
        ShopCommodityShowInfoWnd::Create(iapXml);
    } else if (!OpenOfferPage(iapXml)) {
        const Array<Ref<ShowGetResult>> contents = ContentsOf(*iapXml);
        if (!contents.IsEmpty()) MutiShowInfoWnd::Create(MutiShowInfoWnd::CommonShowType::未取得顯示_全部取得以下物品, contents);
    }
}

}  // namespace game
