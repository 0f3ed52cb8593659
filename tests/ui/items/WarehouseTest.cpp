#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/Account.h"
#include "protocol/Teams.h"
#include "rules/battle/BattleEquip.h"
#include "state/managers/CoinManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/draw/DrawSteps.h"
#include "tests/ui/items/Goods.h"
#include "ui/equipment/sell/EquipSellWnd.h"
#include "ui/items/SelectItemTreasureWnd.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"
#include "ui/shared/items/HeldItems.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

using namespace game;

namespace {

struct Warehouse : HomeClient {
    Warehouse() : HomeClient("late") {}

    static bool IsWorn(const Ref<EquipData>& piece) { return CheckEquipInTeam::IsEquipInTeam(piece->UniqueId); }

    // The icons in the grid's first two lines: those of worn pieces, and the rest.
    Array<Handle<EquipObj>> WornIcons() { return Icons(true); }
    Array<Handle<EquipObj>> SpareIcons() { return Icons(false); }
    Array<Handle<EquipObj>> Icons(bool worn) {
        Array<Handle<EquipObj>> icons;
        for (int line : {0, 1}) icons.AddRange(CellOf<WarehouseWnd>("_equipScroller", line)->Object().AllBelow<EquipObj>());
        icons.RemoveIf([&](const Handle<EquipObj>& icon) { return IsWorn(icon->BattleEquip->Data) != worn; });
        return icons;
    }
    void BeginSelling() {
        WarehouseWnd::Create(0);
        Press("Sell Gear");
    }
    Text Marked() { return TextOf<WarehouseWnd>("_equipSellAmount"); }
};

struct Treasures : HomeClient {
    Handle<SelectItemTreasureObj> Offer(int place) {
        return CellOf<SelectItemTreasureWnd>("_scroller", 0)->Object().AllBelow<SelectItemTreasureObj>()[place];
    }
};

}  // namespace

TEST_F(Warehouse, SellsWhatIsMarkedForWhatWasPromised) {
    Server.Change([](server::Player& player) {
        for (const Ref<EquipData>& piece : player.Equips()) piece->Rank = 3;
    });
    BeginSelling();
    PressBack();
    Press("WarehouseWnd/_equipSellModeChangeBtns");
    EXPECT_FALSE(CanPress(Widget<WarehouseWnd>("_equipSellSendBtn")));
    const auto spare = SpareIcons();
    const Array<Guid> ids {spare[2]->BattleEquip->UniqueId(), spare[1]->BattleEquip->UniqueId()};
    for (int i : {0, 2, 1, 0}) Press(spare[i]);
    Press(WornIcons().First());
    EXPECT_TRUE(Marked().StartsWith("2"));

    Click<WarehouseWnd>("_equipSellSendBtn");
    const Text money = TextOf<EquipSellWnd>("_getMoneyAmount"), parts = TextOf<EquipSellWnd>("_getItemAmount");
    const uint32_t moneyBefore = Service<CoinManager>().Money(), partsBefore = Held(kOldParts);
    Click<EquipSellWnd>("_sureBtn");
    EXPECT_FALSE(Server.Last<C2M_EquipSell>());  // it asks once more for a high tier
    Click<AlertYesNoWnd>("_sureBtn");

    EXPECT_EQ(Server.Last<C2M_EquipSell>()->Ids, ids);
    EXPECT_FALSE(Service<EquipManager>().GetData(ids[0]));
    EXPECT_EQ(Format("{0}", Service<CoinManager>().Money() - moneyBefore), money);
    EXPECT_EQ(Format("{0}", Held(kOldParts) - partsBefore), parts);
    EXPECT_EQ(TextOf<EquipSellResultWnd>("_getMoneyAmount"), money);
    PressBack();
    EXPECT_FALSE(Shown<MutiShowInfoWnd>()) << "The gain would be told twice.";
}

TEST_F(Warehouse, ALateSaleLeavesAnotherPieceSelected) {
    BeginSelling();
    const Handle<EquipObj> spare = SpareIcons().First();
    const Guid sold = spare->BattleEquip->UniqueId();
    Press(spare);
    Click<WarehouseWnd>("_equipSellSendBtn");
    Click<EquipSellWnd>("_sureBtn");
    AnswerLate(*this, [this] { Click<AlertYesNoWnd>("_sureBtn"); });  // it is rare
    EXPECT_FALSE(Service<EquipManager>().GetData(sold));
    EXPECT_FALSE(Shown<EquipSellWnd>());
    EXPECT_TRUE(CanPress("_lockBtn"));
}

TEST_F(Warehouse, LockingUnmarksAPieceAndKeepsItUnmarked) {
    BeginSelling();
    Press(SpareIcons().First());
    EXPECT_TRUE(Marked().StartsWith("1"));
    Press("_lockBtn");
    EXPECT_TRUE(Marked().StartsWith("0"));
    Press(SpareIcons().First());
    EXPECT_TRUE(Marked().StartsWith("0"));
}

TEST_F(Warehouse, APieceThatIsTakenOffCanBeMarkedWithTheOthers) {
    BeginSelling();
    Press(SpareIcons().First());
    const Handle<EquipObj> worn = WornIcons().First();
    const Guid id = worn->BattleEquip->UniqueId();
    Press(worn);
    Click<WarehouseWnd>("_removeEquipBtn");
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_FALSE(CanPress(Widget<WarehouseWnd>("_removeEquipBtn")));
    for (const Handle<EquipObj>& icon : SpareIcons()) {
        if (icon->CheckToSelect(id)) Press(icon);
    }
    EXPECT_TRUE(Marked().StartsWith("2"));
}

TEST_F(Warehouse, QuickSaleTakesNothingRareLockedOrWorn) {
    Server.Change([](server::Player& player) {
        for (uint32_t i = 0; i < player.Equips().Count(); i += 3) player.Equips()[i]->IsLock = true;
        player.Get<M2C_LoadTeam>()->Teams[0]->Members[0]->EquipId1 = player.Equips()[1]->UniqueId;
    });
    Settle();
    Array<Guid> expected;
    for (const Ref<BattleEquip>& equip : OwnedEquips()) {
        const bool isArms = EquipExtensions::ToShowType(equip->Kind()) == EquipShowTabType::Arms;
        if (isArms && equip->Rare() != EquipRare::SSR && !equip->IsLock() && !IsWorn(equip->Data)) expected.Add(equip->UniqueId());
    }
    BeginSelling();
    Press("Quick Sell");
    Press("ArmsSellFilterWnd/_sureBtn");
    Click<EquipSellWnd>("_sureBtn");
    if (Shown<AlertYesNoWnd>()) Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_TRUE(std::ranges::is_permutation(Server.Last<C2M_EquipSell>()->Ids, expected));
    EXPECT_TRUE(Shown<EquipSellResultWnd>());
}

TEST_F(Warehouse, StoresTheAutomaticSale) {
    WarehouseWnd::Create(0);
    Press("Auto-Sell");
    Press("N");
    Press("Accessories");
    Press("EquipSellSetWnd/_sureBtn");
    EXPECT_EQ(Server.Last<C2M_SetAutoEquipSellSet>()->EquipRare, EquipRare::N);
    EXPECT_EQ(Server.Last<C2M_SetAutoEquipSellSet>()->EquipKind, EquipKind::Accessory);
    EXPECT_TRUE(Widget<WarehouseWnd>("_equipSellSetTip")->IsShown());

    Server.Reply<C2M_SetAutoEquipSellSet>({.Result = M2C_SetAutoEquipSellSet::ResultType::DataError});
    Press("Auto-Sell");
    Press("Reset");
    Press("EquipSellSetWnd/_sureBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "Set Error");
    EXPECT_TRUE(Widget<WarehouseWnd>("_equipSellSetTip")->IsShown());
}

TEST_F(Warehouse, ListsChestsThenStaminaAndOfEachWhatRunsOutFirst) {
    constexpr uint32_t kFestivalToken = 601;
    Array<ItemSetting> items;
    for (Row<ItemSetting> item : Tables().Item) {
        items.Add(*item);
        if (item->Id == kFestivalToken) items.Last().ExpireTime = Clock::UtcNow().AddDays(30);
    }
    game::Fill(Service<GameSettingContext>().Item, items);
    Array<uint32_t> ids;
    for (const HeldItem& item : WarehouseItems(false)) ids.Add(item.Xml->Id);
    EXPECT_LT(ids.IndexOf(kChoiceBox), ids.IndexOf(kPicnicBasket));
    EXPECT_EQ(ids.IndexOf(kPicnicBasket) + 1, ids.IndexOf(kRiceBall));
    EXPECT_LT(ids.IndexOf(kGingerTea), ids.IndexOf(kFestivalToken));
    EXPECT_LT(ids.IndexOf(kFestivalToken), ids.IndexOf(kStabilizer));
    EXPECT_FALSE(ids.Contains(kFireEssence));
    Engine.Advance(0, 8 * 86400);
    EXPECT_TRUE(std::ranges::none_of(WarehouseItems(false), [](const HeldItem& item) { return item.Xml->Id == kPicnicBasket; }));
}

TEST_F(Treasures, ChancesDropTheirZeros) {
    EXPECT_EQ(TreasureChanceText(1, 3), "33.33%");
    EXPECT_EQ(TreasureChanceText(1, 8), "12.5%");
    EXPECT_EQ(TreasureChanceText(1, 32), "3.12%");
    EXPECT_EQ(TreasureChanceText(0, 0), "");
}

TEST_F(Treasures, TellsChancesOnlyForWhatIsDrawn) {
    for (Row<ItemSetting> chest : Tables().Item) {
        if (!chest->CanOpenTreasure()) continue;
        ShowTipInfo::ShowWnd(chest);
        EXPECT_EQ(Sees("%"), chest->ItemFeature != ItemFeature::AllGetTeasure) << chest->Name;
        PressBack();
    }
}

TEST_F(Treasures, SpreadsNoMoreChestsThanAreHeld) {
    Server.Change([](server::Player& player) { SetHeld(player, kChoiceBox, 5); });
    Settle();
    WarehouseWnd::Create(kChoiceBox);
    Click<WarehouseWnd>("_itemUseBtn");
    EXPECT_FALSE(CanPress(Widget<SelectItemTreasureWnd>("_sureBtn")));
    Press(Offer(0)->Object().Find("_subBtn"));
    for (int i = 0; i < 3; ++i) Press(Offer(0)->Object().Find("_addBtn"));
    Hold(Offer(1)->Object().Find("_addBtn"), 3);
    EXPECT_EQ(TextOf(Offer(0), "_amount"), "3");
    EXPECT_EQ(TextOf(Offer(1), "_amount"), "2");

    const uint32_t money = Service<CoinManager>().Money(), stones = Held(221);
    Click<SelectItemTreasureWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_SelectTreasureItem>()->SelectTargets.Count(), 2u);
    EXPECT_EQ(std::tuple(Service<CoinManager>().Money(), Held(221), Held(kChoiceBox)), std::tuple(money + 15'000, stones + 20, 0u));
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());
}

TEST_F(Treasures, AChosenHeroIsShownAndCostsOneTicketHoweverOftenItIsConfirmed) {
    const uint32_t tickets = Held(kHeroTicket), heroes = Service<HeroManager>().Datas().Count();
    WarehouseWnd::Create(kHeroTicket);
    Click<WarehouseWnd>("_itemUseBtn");
    Press(CellOf<SelectItemTreasureWnd>("_scroller", 2)->Object().Child(0)->Find("_addBtn"));  // one whom the player lacks
    PressTwice(*this, Widget<SelectItemTreasureWnd>("_sureBtn"));
    PassDraw(*this);
    EXPECT_EQ(std::pair(Held(kHeroTicket), Service<HeroManager>().Datas().Count()), std::pair(tickets - 1, heroes + 1));
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());
    Pass(3);
    PressBack();
    Click<WarehouseWnd>("_itemUseBtn");
    EXPECT_EQ(TextOf<SelectItemTreasureWnd>("_itemName"), ItemRow(kHeroTicket)->Name);
}

TEST_F(Treasures, ARefusalKeepsTheChoice) {
    Server.Reply<C2M_SelectTreasureItem>({.Result = M2C_SelectTreasureItem::ResultType::NoEnoughItems});
    SelectItemTreasureWnd::Create(StackOf(kRiceBall), {});
    EXPECT_FALSE(Shown<SelectItemTreasureWnd>());
    SelectItemTreasureWnd::Create(StackOf(kHeroTicket), {});
    Press(Offer(0)->Object().Find("_addBtn"));
    Click<SelectItemTreasureWnd>("_sureBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(5536));
    PressBack();
    EXPECT_EQ(TextOf<SelectItemTreasureWnd>("_selectAmount"), "1");
}
