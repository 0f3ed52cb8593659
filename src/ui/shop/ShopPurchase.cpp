#include "ui/shared/shop/ShopPurchase.h"

#include "core/Ask.h"
#include "core/GData.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/equips/EquipRows.h"
#include "rules/items/ItemRows.h"
#include "state/managers/CoinManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/ShopManager.h"
#include "ui/platform/QTMFacade.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shop/benefits/PassWindows.h"
#include "ui/shop/offers/IAPBuyConfirmSelectWnd.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/shop/questions/IAPBuyShowWnd.h"
#include "ui/shop/questions/ShopChangeWnd.h"
#include "ui/shop/questions/ShopPointBuyWnd.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

namespace {

using ContentsKind = MutiShowInfoWnd::CommonShowType;

constexpr uint32_t kPassBought = 8085, kPurchaseComplete = 8158, kRestocked = 8403;

bool IsBox(Row<ItemSetting> item) {
    return item && item->ItemFeature >= ItemFeature::RepeatTeasure && item->ItemFeature <= ItemFeature::AllGetTeasure;
}

void ShowContents(const Array<Ref<ShowGetResult>>& contents, bool isRandom = false) {
    if (contents.IsEmpty()) return;
    MutiShowInfoWnd::Create(isRandom ? ContentsKind::未取得物品_隨機取得以下物品 : ContentsKind::未取得顯示_全部取得以下物品, contents);
}

void ShowGoodInfo(const ShopSetting& good) {
    auto showOne = [&](ShowGetType type) {
        ShowContents({New<ShowGetResult>({.ShowType = type, .ShowId = good.Parameter1, .ShowAmount = good.Parameter2})});
    };
    if (good.Effect == ShopEffect::GiveEquip && Tables().Equip.Find(good.Parameter1)) return showOne(ShowGetType::Equip);
    const Row<ItemSetting> item = good.Effect == ShopEffect::GiveItem ? Tables().Item.Find(good.Parameter1) : nullptr;
    if (IsBox(item)) {
        ShowContents(SuperIcon::CreateData(Tables().Treasures.Find(item->Parameter1)), item->ItemFeature != ItemFeature::AllGetTeasure);
    } else if (item) {
        showOne(ShowGetType::Item);
    }
}

bool IsRefresh(const Ref<ShopData>& bought) {
    const Row<ShopSetting> good = bought ? Tables().Shop.Find(bought->ShopId) : nullptr;
    return good && good->Effect == ShopEffect::ShopTabRefresh;
}

IAPEffect EffectOf(uint32_t iapId) {
    const Row<IAPSetting> product = IAPShopManager::GetIAPSetting(iapId);
    return product ? product->Effect : IAPEffect::GiveItem;
}

}  // namespace

void ShopPurchase::Buy(AnyRow entry) {
    if (Row<ShopSetting> good = entry.As<ShopSetting>()) return ShopBuy(good);
    if (Row<IAPSetting> product = entry.As<IAPSetting>()) IAPBuy(product);
}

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
    if (held < good->Price) return Refuse(notEnough);
    const uint32_t canBuy = Service<ShopManager>().GetCanBuyAmount(good, 1);
    ShopChangeWnd::ShopChangeItemWndInfo info {good, MostToBuy(*good, canBuy, held), CostItemId(*good), held, good->Price};
    info.SetGet(good->Effect == ShopEffect::GiveEquip ? ArticleType::Equip : ArticleType::Item, good->Parameter1, good->Parameter2);
    info.SetShowChangeNum(canBuy, good->LimitType != ShopLimitType::None ? good->LimitAmount : 0);
    ShopChangeWnd::Create(info, {this, [this](const ShopChangeWnd::ShopChangeItemWndInfo& chosen, int32_t amount) {
                                     Send({.ShopId = chosen.ShopXml->Id, .BuyAmount = static_cast<uint32_t>(amount)});
                                 }});
}

void ShopPurchase::Send(C2M_BuyShopProduct request) {
    Ask(this, New<C2M_BuyShopProduct>(std::move(request)), &ShopPurchase::BuyShopProductRecv, _busy);
}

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
    const Action<> tell {this, [this, reply] {
                             Bought();
                             if (std::ranges::any_of(reply->UpdateShops, &IsRefresh)) return void(AlertWnd::Create(kRestocked));
                             GoodBought(reply);
                         }};
    // What the window has to say would lie over the heroes that a good has brought.
    ShowGrant(drawn, {&*GData::PermanentControl, [rewards, tell] {
                          ShowGrant(rewards);
                          tell();
                      }});
}

void ShopPurchase::IAPBuy(Row<IAPSetting> iapXml) {
    const M2C_CheckIAPShop::ResultType result = CheckProduct(iapXml);
    if (result != M2C_CheckIAPShop::ResultType::Success) return QTMFacade::ShowIAPShopError(result);
    if (OpenOfferPage(iapXml)) return;
    const Action<> buy {this, [this, iapXml] { QTMFacade::BuyProduct(iapXml, {this, &ShopPurchase::BuyIAPProductRecv}); }};
    IsOfEvent ? buy() : IAPBuyShowWnd::Create(iapXml, buy);
}

bool ShopPurchase::OpenOfferPage(Row<IAPSetting> iapXml) {
    if (iapXml->Effect == IAPEffect::MonthlyActivity || (IsOfEvent && iapXml->Effect == IAPEffect::BuyIAPId)) {
        const bool isSoldOut = Service<IAPShopManager>().GetCanBuyAmount(iapXml, 1) == 0;
        IAPBuyConfirmWnd::Create(Reload, {isSoldOut ? EndedOffer(iapXml->Id) : TimelessOffer(iapXml->Id)});
    } else if (iapXml->Effect == IAPEffect::BuyIAPId) {
        if (IsGrowthFund(*iapXml)) IAPBuyConfirmSelectWnd::Create(Reload, {TimelessOffer(iapXml->Id)});
    } else {
        return false;
    }
    return true;
}

void ShopPurchase::BuyIAPProductRecv(Ref<M2C_IAPResult> reply) {
    if (QTMFacade::CheckIAPResultError(reply)) return;
    const Grant grant {.Rewards = reply->ShowResult, .Offers = OffersOf(reply->CreateItemUpdateData)};
    const IAPEffect effect = EffectOf(reply->IAPId);
    if (!grant.Rewards.IsEmpty()) {
        ShowGrant(grant);
    } else if (effect == IAPEffect::MonthlyActivity || effect == IAPEffect::BuyIAPId) {
        AlertWnd::Create(kPassBought, 0, {this, [grant] { ShowGrant(grant); }});
    } else {
        AlertWnd::Create(kPurchaseComplete);
    }
    if (const Ref<IAPShopData>& bought = reply->UpdateIAPShop; bought && EffectOf(bought->IAPId) == IAPEffect::MonthCard) {
        PlayerPrefsManager::Set_NoShowIAPBuyNoteWnd(bought->IAPId, false);
    }
    Bought();
}

void ShopPurchase::ShowInfo(AnyRow entry) {
    if (Row<ShopSetting> good = entry.As<ShopSetting>()) return ShowGoodInfo(*good);
    if (Row<IAPSetting> product = entry.As<IAPSetting>()) return ShowProductInfo(product);
    ShowTipInfo::ShowWnd(entry);
}

void ShopPurchase::ShowProductInfo(Row<IAPSetting> iapXml) {
    if (iapXml->BuyConditionLimitTimeMinute != 0) {
        if (auto offer = Service<IAPShopManager>().GetOpenTimeData(iapXml->Id)) IAPBuyConfirmWnd::Create(Reload, {offer});
    } else if (iapXml->IsVIP()) {
        ShopCommodityShowInfoWnd::Create(iapXml);
    } else if (!OpenOfferPage(iapXml)) {
        ShowContents(ContentsOf(*iapXml));
    }
}

}  // namespace game
