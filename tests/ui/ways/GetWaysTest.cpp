#include "state/extensions/ItemExtensions.h"
#include "tests/client/LedTo.h"
#include "tests/client/TestClient.h"
#include "tests/ui/equipment/Pieces.h"
#include "tests/ui/items/Goods.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/equipment/EquipStrengthenWnd.h"
#include "ui/equipment/strengthen/EquipMaterialObj.h"
#include "ui/items/ItemIntactInfoWnd.h"
#include "ui/items/WarehouseWnd.h"
#include "ui/stages/FastPass.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/widgets/info/ItemInfoBlock.h"

using namespace game;

namespace {

struct GetWays : HomeClient {
    GetWays() : HomeClient("late") {}

    /// Presses the first source of this kind in the panel of the shown item.
    template <class Source>
    void GoTo() {
        Press("Where to Get");
        const Handle<ItemInfoPanel> panel = Shown<ItemInfoPanel>();
        const auto ways = ItemExtensions::GetItemGetWayXmls(Tables(), panel->ItemId(), ResetTime());
        auto found = std::ranges::find_if(ways, [](const auto& way) { return std::holds_alternative<Row<Source>>(way); });
        ASSERT_NE(found, ways.end()) << panel->ItemId();
        Click(CellOf(Widget(panel, "_getwayScroller"), static_cast<int>(found - ways.begin())), "_btn");
    }
    /// Passes the stage without a fight until it has dropped the item.
    void PassFastFor(uint32_t itemId) {
        for (const uint32_t before = Held(itemId); Held(itemId) == before; PressBack()) {
            Click<StageInfoWnd>("_skipBattleBtn");
            Click<StageSkipWnd>("_sureBtn");
            Pass(3);
        }
        PressBack();
    }
};

}  // namespace

TEST_F(GetWays, FromTheWarehouseToTheShopAndBackToTheItem) {
    WarehouseWnd::Create(kRiceBall);
    GoTo<ShopTabSetting>();
    Press("ShopWnd/_closeBtn");
    EXPECT_TRUE(Shown<WarehouseWnd>());
    EXPECT_TRUE(Sees(ItemRow(kRiceBall)->Comment));
}

TEST_F(GetWays, FromTheWarehouseToTheMapAndToTheRaids) {
    WarehouseWnd::Create(kRiceBall);
    GoTo<StageAreaSetting>();
    EXPECT_TRUE(Shown<StageMapWnd>());
    WarehouseWnd::Create(kStarseaCrest);
    GoTo<ArriveSetting>();
    EXPECT_TRUE(LedTo(*this, "PermanentRaidWnd"));
}

TEST_F(GetWays, AFastPassShowsInTheWarehouse) {
    WarehouseWnd::Create(kRichFireEssence);
    GoTo<StageSetting>();
    PassFastFor(kRichFireEssence);
    EXPECT_EQ(TextOf<ItemInfoBlock>("_amount"), Format("{0}", Held(kRichFireEssence)));
}

TEST_F(GetWays, AFastPassShowsInTheSmithy) {
    constexpr uint32_t kFirstMaterial = 341;
    EquipStrengthenWnd::Create({GivePiece(*this, {.EquipId = kTrailSword, .Level = 25})});
    Click(Shown<EquipMaterialObj>(), "_itemObj");
    GoTo<StageSetting>();
    PassFastFor(kFirstMaterial);
    EXPECT_EQ(TextOf<EquipMaterialObj>("_haveAmount"), Format("{0}", Held(kFirstMaterial)));
}

TEST_F(GetWays, FromTheSmithyToTheShopAndBackToItsPageAndItsList) {
    EquipSelectWnd::Create();
    Press("Accessories");
    const Guid selected = Shown<EquipSelectWnd>()->ToOpenInfo().SelectEquip;
    Press("_strengthenBtn");
    Press("Enchant");
    Click(Shown<EquipMaterialObj>(), "_itemObj");
    GoTo<ShopTabSetting>();
    Press("ShopWnd/_closeBtn");
    EXPECT_TRUE(Shown<EquipStrengthenEnchantPage>());
    PressBack();
    EXPECT_EQ(Shown<EquipSelectWnd>()->ToOpenInfo().SelectEquip, selected);
}

TEST_F(GetWays, ASynthesisIsReportedWithTheItemAfterTheClosing) {
    Owner caller;
    AnyRow reported;
    ItemIntactInfoWnd::Create(ItemRow(kPureFireEssence), {&caller, [&](GetWayType type, AnyRow xml) {
        EXPECT_EQ(type, GetWayType::ItemSynthesisWnd);
        reported = xml;
    }});
    GoTo<ItemSynthesisSetSetting>();
    EXPECT_EQ(reported.As<ItemSetting>(), ItemRow(kPureFireEssence));
    EXPECT_FALSE(Shown<ItemIntactInfoWnd>());

    ItemIntactInfoWnd::Create(ItemRow(104), {});
    EXPECT_FALSE(Sees("Where to Get"));
}
