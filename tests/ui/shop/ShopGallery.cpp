#include "core/Tables.h"
#include "tests/client/Gallery.h"
#include "tests/ui/shop/Wares.h"
#include "ui/shop/BuyPointLogWnd.h"
#include "ui/shop/ShopAreaWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/shop/benefits/PassWindows.h"
#include "ui/shop/offers/IAPBuyConfirmSelectWnd.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/shop/questions/IAPBuyShowWnd.h"
#include "ui/shop/questions/ShopChangeWnd.h"
#include "ui/shop/questions/ShopPointBuyWnd.h"

using namespace game;

GALLERY(ShopAreaWnd) {
    ShopAreaWnd::Create();
    client.Pass(3);
}

GALLERY(ShopWnd) {
    client.Server.Change([](server::Player& player) {
        player.Get<M2C_LoadShop>()->Datas.Add(New<ShopData>({.ShopId = 1103, .RefreshAmount = 2, .RefreshTime = player.Now}));
    });
    client.Settle();
    ShopWnd::Create(kItemsTab);
}

GALLERY(ShopWnd_Monthly) {
    ShopWnd::Create(kMonthlyTab);
}

GALLERY(ShopWnd_Passes) {
    GivePass(client, kMonthCard);
    ShopWnd::Create(kPassesTab);
}

GALLERY(ShopWnd_Gems) {
    ShopWnd::Create(kGemsTab);
}

GALLERY(ShopWnd_Packs, .Player = "late") {
    ShopWnd::Create(kPacksTab);
}

GALLERY(ShopWnd_Exchange, .Player = "new") {
    ShopWnd::Create(kPartsTab);
    client.Click(client.CellOf<ShopWnd>("_scroller", 0)->Object().Child(0)->Child(1)->Get<ShopExchange>(), "_mutiSelectBtn");
}

GALLERY(ShopWnd_Event) {
    ShopWnd::Create(kFestivalTab);
}

GALLERY(ShopChangeWnd) {
    ShopChangeWnd::ShopChangeItemWndInfo info {Tables().Shop.Find(1101), 5, 101, 150'000, 2'000};
    info.SetShowChangeNum(5, 5);
    ShopChangeWnd::Create(info, {});
}

GALLERY(ShopPointBuyWnd) {
    ShopPointBuyWnd::Create(Tables().Shop.Find(1208), {}, {});
}

GALLERY(ShopPointBuyTreasureWnd) {
    ShopPointBuyTreasureWnd::Create(Tables().Shop.Find(1318), {}, {});
}

GALLERY(IAPBuyShowWnd) {
    IAPBuyShowWnd::Create(IAPShopManager::GetIAPSetting(221), {});
}

GALLERY(IAPBuyShowWnd_Pass) {
    IAPBuyShowWnd::Create(IAPShopManager::GetIAPSetting(kTicket), {});
}

GALLERY(IAPBuyPercentOffWnd) {
    IAPBuyPercentOffWnd::Create(IAPShopManager::GetIAPSetting(kBargain));
}

GALLERY(IAPBuyConfirmWnd) {
    IAPBuyConfirmWnd::Create({}, {OpenOffer(client, kTravelOffer)});
}

GALLERY(IAPBuyConfirmWnd_Pass) {
    IAPBuyConfirmWnd::Create({}, {TimelessOffer(kSeasonPass)});
}

GALLERY(IAPBuyConfirmSelectWnd) {
    IAPBuyConfirmSelectWnd::Create({OpenOffer(client, kLevelOffer), OpenOffer(client, kTravelOffer), TimelessOffer(kGrowthFund)});
}

GALLERY(ShopCommodityShowInfoWnd) {
    ShopCommodityShowInfoWnd::Create(IAPShopManager::GetIAPSetting(kMonthCard));
}

GALLERY(ShopCommodityShowFuncWnd) {
    GivePass(client, kMonthCard);
    GivePass(client, kTicket);
    ShopCommodityShowFuncWnd::Create();
}

GALLERY(BuyPointLogWnd) {
    BuyPointLogWnd::Create();
}
