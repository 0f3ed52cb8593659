#include "settings/Captions.h"
#include "tests/client/Gallery.h"
#include "tests/ui/items/Goods.h"
#include "ui/items/ItemExpiry.h"
#include "ui/items/ItemInfoWnd.h"
#include "ui/items/ItemIntactInfoWnd.h"
#include "ui/items/SelectItemTreasureWnd.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/items/stamina/AddAPWnd.h"
#include "ui/items/stamina/AddBPWnd.h"
#include "ui/items/stamina/RefillQuestions.h"
#include "ui/items/stamina/Stamina.h"
#include "ui/items/synthesis/ItemSynthesisWnd.h"
#include "ui/items/synthesis/SynthesisPage.h"

using namespace game;

GALLERY(WarehouseWnd, .Player = "late") {
    WarehouseWnd::Create(0);
}

GALLERY(WarehouseWnd_Selling, .Player = "large") {
    WarehouseWnd::Create(0);
    client.Press("WarehouseWnd/_equipSellModeChangeBtns");
    for (int place : {1, 3, 4}) client.Press(client.CellOf<WarehouseWnd>("_equipScroller", 1)->Object().Child(place));
}

GALLERY(WarehouseWnd_Materials) {
    WarehouseWnd::Create(kRichFireEssence);
    client.Press(GetString(TextId("Items.WhereToGet")));
}

GALLERY(WarehouseWnd_Items) {
    WarehouseWnd::Create(kChoiceBox);
}

GALLERY(ItemInfoWnd) {
    ItemInfoWnd::Create(ItemRow(kPicnicBasket));
}

GALLERY(UseItemInfoWnd) {
    UseItemInfoWnd::Create(ItemRow(kStabilizer), {}, true, {});
}

GALLERY(ItemIntactInfoWnd) {
    ItemIntactInfoWnd::Create(ItemRow(kRiceBall), {});
    client.Press(GetString(TextId("Items.WhereToGet")));
}

GALLERY(TreasureInfoWnd) {
    TreasureInfoWnd::Create(ItemRow(kGiftBox));
}

GALLERY(SelectItemTreasureWnd) {
    SelectItemTreasureWnd::Create(StackOf(kChoiceBox), {});
    client.Hold(client.CellOf<SelectItemTreasureWnd>("_scroller", 0)->Object().Find("_addBtn"), 0.75);
}

GALLERY(SelectItemTreasureWnd_Heroes) {
    SelectItemTreasureWnd::Create(StackOf(kHeroTicket), {});
}

GALLERY(ItemSynthesisWnd) {
    ItemSynthesisWnd::Create({}, kPureFireEssence);
}

GALLERY(ItemSynthesisWnd_Transform) {
    ItemSynthesisWnd::Create({});
    client.Press(GetString(30003));
}

GALLERY(ItemSynthesisChangeWnd) {
    ItemSynthesisChangeWnd::Create({.ItemXml = ItemRow(kPureFireEssence), .Count = 4, .UseSafe = true}, {});
}

GALLERY(AddAPWnd) {
    AddAPWnd::Create({}, {});
}

GALLERY(AddBPWnd) {
    client.Server.Change([](server::Player& player) {
        for (uint32_t offer : {kMoraleForPoints, kMoraleForParts, kMoraleForChargePoints}) SellOut(player, offer);
    });
    client.Settle();
    AddBPWnd::Create({}, {});
}

GALLERY(AddApByPointWnd) {
    AddApByPointWnd::Create(Stamina::AP.NextOffer(), {}, {});
}

GALLERY(AddBpByPointWnd) {
    AddBpByPointWnd::Create(Stamina::BP.NextOffer(), {}, {});
}

GALLERY(UseItemWnd) {
    UseItemWnd::Create({UseItemInfo::InfoFeature::AddAP, Service<ItemManager>().GetItem(kRiceBall)}, {});
}

GALLERY(ItemExpirationWnd) {
    ItemExpirationWnd::Create();
}

GALLERY(ItemExpirationReminderWnd) {
    client.Server.Change(AgeBaskets);
    client.Settle();
    client.Await(ItemExpirationReminderWnd::LoadWnd({}));
}

GALLERY(AlertItemExpireConversionWnd) {
    const ItemExpireConversionData pair {
        .OriItemId = kPicnicBasket, .OriItemAmount = 3, .ConversionItemId = kRiceBall, .ConversionItemAmount = 3};
    AlertItemExpireConversionWnd::Create({New(pair)}, 2047, {});
}
