#include "core/Doors.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/Quests.h"
#include "rules/equips/EquipRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/stages/StageRows.h"
#include "server/GameServer.h"
#include "state/managers/CoinManager.h"
#include "state/managers/EquipManager.h"
#include "tests/rules/Tables.h"
#include "tests/ui/widgets/Samples.h"
#include "tests/ui/widgets/WidgetClient.h"
#include "ui/widgets/costs/AlertCostPointWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/counters/StaminaObj.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/popups/AlertEquipLimitWnd.h"
#include "ui/widgets/popups/AlertEquipNumberWnd.h"
#include "ui/widgets/popups/MonsterInfoWnd.h"
#include "ui/widgets/popups/SelectItemWnd.h"
#include "ui/widgets/progress/PlayerLevelUp.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

using namespace game;

namespace {

constexpr uint32_t kMoney = 101, kGem = 102;

class Popups : public WidgetClient {
protected:
    /// What callbacks and doors have done.
    static inline Text Log;

    Popups() { Log = ""; }
    static void Note(const Text& word) { Log = Log + word; }
    Action<> Notes(Text word) {
        return {&Caller, [word] { Note(word); }};
    }
    static GameSettingContext& Editable() { return Service<GameSettingContext>(); }
    Text ListLine(int index, std::string_view field = "_articleName") { return TextOf(CellOf<MutiShowInfoWnd>("_scroller", index), field); }
    template <class T>
    Handle<T> PatternOf(std::string_view name) {
        return Put<T>(Format(R"(<Include template="Assets/Bundles/GUI/Common/{0}" hidden="true"/>)", name));
    }
    void HavePoints(uint32_t free, uint32_t charged) {
        Server.Change([&](server::Player& player) {
            player.Coins().FreePoint = free;
            player.PayChargePoints(player.ChargePoints(), M2C_GetQuestReward::ResultType::DataError);
            player.GrantChargePoints(charged);
        });
        Settle();
    }
};

}  // namespace

TEST_F(Popups, CostIsPaidRefusedOrLeadsToTheShop) {
    auto ask = [&](uint32_t item, uint32_t owned) {
        AlertCostWnd::Create(item, 50, "", {}, Notes("shop "), Notes("paid "), owned);
        Click<AlertCostWnd>("_sureBtn");
    };
    ask(kMoney, 50);
    EXPECT_EQ(Log, "paid ");

    ask(kMoney, 49);
    EXPECT_EQ(TextOf<AlertYesNoWnd>("_commentText"), "You need more: Leaf Coin. Go to the shop?");
    PressBack();
    EXPECT_TRUE(Sees("-1 (-50)"));
    Click<AlertCostWnd>("_sureBtn");
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_FALSE(Shown<AlertCostWnd>());

    ask(201, 0);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(10226));
    PressBack();
    Press("AlertCostWnd/_cancelBtn");
    EXPECT_EQ(Log, "paid shop ");
}

TEST_F(Popups, PointsArePaidFreeFirstUnlessOnlyChargedOnesCount) {
    HavePoints(30, 80);
    ShopSetting offer {.Sale = Solution::Yes, .LimitAmount = 3, .CoinType = CoinType::Point, .Price = 100};
    const ShopSetting unlimited {.Sale = Solution::Yes}, offSale {.Sale = Solution::No};
    AlertCostPointWnd::ShowData data {
        .ShopXml = &offer, .BuyTmes = 1, .EffectShops = {&offer, &offer, &offSale}, .CallBack = Notes("paid")};
    data.GetContent = [](uint32_t charged, uint32_t free) { return Format("{0}+{1}", charged, free); };
    AlertCostPointWnd::Create(data);
    EXPECT_EQ(TextOf<AlertCostPointWnd>("_content"), "70+30");
    EXPECT_EQ(TextOf<AlertCostPointWnd>("_lastAmountText"), "5/6");
    Click<AlertCostPointWnd>("_sureBtn");
    EXPECT_EQ(Log, "paid");

    offer.CoinType = CoinType::ChargePoint;
    data.EffectShops.Add(&unlimited);
    AlertCostPointWnd::Create(data);
    EXPECT_EQ(TextOf<AlertCostPointWnd>("_lastAmountText"), GetString(4917));
    EXPECT_FALSE(Sees("Dew Gem"));
    Click<AlertCostPointWnd>("_sureBtn");
    EXPECT_TRUE(Sees("You need more: Dawn Gem"));
    PressBack();
    PressBack();

    AlertCostPointWithValueWnd::Create({.CostFreePoint = 30, .CostChargePoint = 80, .CallBack = Notes(" again")});
    HavePoints(29, 80);  // they are counted again on confirming
    Click<AlertCostPointWithValueWnd>("_sureBtn");
    EXPECT_TRUE(Sees("You need more: Dew Gem"));
    EXPECT_EQ(Log, "paid");
}

TEST_F(Popups, SingleRewardCannotBeClosedAtOnce) {
    ShowRresultToShow::ShowWndWithCheckOne({Reward(ShowGetType::Item, kGem, 5)}, Notes("end"));
    const auto award = [] { return World::FindFirst<AwardOneGet>(); };
    ASSERT_TRUE(PassUntil([&] { return award() && award()->HasStarted(); }, 1));
    Engine.Click(FieldOf<Button>(award(), "_btn"));
    EXPECT_EQ(Log, "");
    EXPECT_EQ(TextOf<AwardOneGet>("_comment"), "Dew Gem ×5");
    Click<AwardOneGet>("_btn");
    EXPECT_EQ(Log, "end");
}

TEST_F(Popups, SeveralRewardsAreHeardOnceTheyAreObtained) {
    const Array rewards {Reward(ShowGetType::Item, kGem, 5), Reward(ShowGetType::Item, kMoney, 9)};
    Engine.TakeSounds();
    MutiShowInfoWnd::Create(/*showGet=*/false, rewards);
    Settle();
    EXPECT_EQ(Engine.TakeSounds(), Array<Text>());
    ShowRresultToShow::ShowWndWithCheckOne(rewards);
    Settle();
    EXPECT_EQ(Engine.TakeSounds(), Array<Text> {"reward"});
}

TEST_F(Popups, ListNamesRewardsAndTellsOfTheGiftBox) {
    Row<EquipSetting> equip = *Tables().Equip.begin();
    game::Fill(Editable().Item, {{.Id = 7, .Icon = "item_101", .Name = "Tea", .HoldTime = 7}});
    Array rewards {Reward(ShowGetType::Item, 7, 0), Reward(ShowGetType::Equip, equip->Id, 1), Reward(ShowGetType::Equip, equip->Id, 2),
                   Reward(ShowGetType::Item, 8, 3)};
    rewards[0]->HoldStartTime = server::kSampleTime;
    rewards[1]->InGiftBox = true;
    ShowRresultToShow::ShowWndWithCheckOne(rewards);
    EXPECT_EQ(TextOf<AlertEquipLimitWnd>("_content"), GetString(5282));
    EXPECT_FALSE(Sees("Go to Storage"));
    Press("AlertEquipLimitWnd/_cancelBtn");
    EXPECT_EQ(ListLine(0), "Tea");
    EXPECT_EQ(ListLine(0, "_limitTimeText"), "2026/06/17 12:00");
    EXPECT_EQ(ListLine(1), equip->Name);
    EXPECT_EQ(ListLine(2), equip->Name + " ×2");
    EXPECT_EQ(ListLine(3), " ×3");
}

TEST_F(Popups, QuestClaimShowsTheStickersOfAllClaimedQuests) {
    Row<GuildStickersSetting> sticker = *Tables().GuildStickers.begin();
    game::Fill(Editable().Quest, {{.Id = 1, .QuestType = QuestType::Achievement}, {.Id = 2, .GuildStickersGet = sticker->Id}});
    auto claimed = [](uint32_t id) { return New<QuestData>({.QuestId = id, .IsGetAward = true}); };
    ShowRresultToShow::ShowWndWithCheckOneForQuest(New<M2C_GetQuestReward>({.UpdateQuests = {New<QuestData>({.QuestId = 1})}}),
                                                   Notes("end"));
    EXPECT_EQ(Log, "end");

    ShowRresultToShow::ShowWndWithCheckOneForQuest(New<M2C_GetQuestReward>({.UpdateQuests = {claimed(99), claimed(1), claimed(2)}}), {});
    EXPECT_EQ(ListLine(0), sticker->ShowName);
    EXPECT_TRUE(Sees("new title"));
    Doors::StickerInfo.Connect([](Row<GuildStickersSetting> xml) { Note(" " + xml->ShowName); });
    Press("Special");
    EXPECT_EQ(Log, "end " + sticker->ShowName);
}

TEST_F(Popups, TheKindOfRowDecidesWhichInfoOpens) {
    Doors::ItemInfo.Connect([](Row<ItemSetting>, Func<int64_t()>, bool showCount) { Note(showCount ? "counted " : "item "); });
    Doors::TreasureInfo.Connect([](Row<ItemSetting>) { Note("treasure "); });
    Doors::EquipInfo.Connect([](int32_t, Text, Array<Ref<BattleEquip>>) { Note("equip"); });
    Row<ItemSetting> chest = FirstRow(Tables().Item, [](auto& row) { return row.ItemFeature == ItemFeature::WeightsTeasure; });
    Row<ItemSetting> choice = FirstRow(Tables().Item, [](auto& row) { return row.ItemFeature == ItemFeature::SelectTeasure; });
    for (AnyRow row : std::initializer_list<AnyRow> {choice, chest, *Tables().Equip.begin(), *Tables().Hero.begin(), nullptr})
        ShowTipInfo::ShowWnd(row, false);
    EXPECT_EQ(Log, "item treasure equip");

    ShopSetting pack {.Effect = ShopEffect::GiveItem, .Parameter1 = chest->Id, .Parameter2 = 2};
    ShowTipInfo::ShowWnd(Row<ShopSetting>(&pack));
    EXPECT_EQ(TextOf<MutiShowInfoWnd>("_common"), GetString(5102));
    Press("MutiShowInfoWnd/_closeBtn");
    pack.Parameter1 = choice->Id;
    ShowTipInfo::ShowWnd(Row<ShopSetting>(&pack));
    EXPECT_EQ(ListLine(0), choice->Name + " ×2");
    Press("MutiShowInfoWnd/_closeBtn");

    const MonsterGroupSetting stray {.MonsterId = 1, .Level = 3};
    ShowTipInfo::ShowWnd(Row<MonsterGroupSetting>(&stray));
    Settle();
    EXPECT_EQ(Written(Shown<MonsterInfoWnd>(), "_monsterName"), "");
}

TEST_F(Popups, FullStorageLeadsToTheWarehouse) {
    Doors::Warehouse.Connect([](uint32_t) { Note("warehouse"); });
    AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::PreMsg, Notes("leave "));
    Click<AlertEquipLimitWnd>("_goWarehouseBtn");
    EXPECT_EQ(Log, "leave warehouse");
    EXPECT_FALSE(Shown<AlertEquipLimitWnd>());
}

TEST_F(Popups, PieceWithoutARowCountsInTheTotalOnly) {
    auto piece = [](uint32_t id) { return New<EquipData>({.UniqueId = Guid::NewGuid(), .EquipId = id}); };
    auto idOf = [](EquipKind kind) { return FirstRow(Tables().Equip, [&](auto& row) { return row.Kind == kind; })->Id; };
    Service<EquipManager>().LoadData(
        {piece(idOf(EquipKind::Sword)), piece(idOf(EquipKind::Amulet)), piece(idOf(EquipKind::Amulet)), piece(1)}, {});
    AlertEquipNumberWnd::Create();
    EXPECT_EQ(TextOf<AlertEquipNumberWnd>("_allAmrs"), "1");
    EXPECT_EQ(TextOf<AlertEquipNumberWnd>("_amuletNum"), "2");
    EXPECT_TRUE(Sees("4/"));
}

TEST_F(Popups, ClickedItemIsTheAnswer) {
    auto stack = [](uint32_t id) { return New<ItemData>({.ItemId = id, .Amount = 1}); };
    SelectItemWnd::Create("", "", {stack(kMoney), nullptr, stack(kGem)}, [](Ref<ItemData> item) { Note(Format("{0}", item->ItemId)); });
    Press(Widget<SelectItemWnd>("ItemParent")->Child(1));
    EXPECT_EQ(Log, "102");
    EXPECT_FALSE(Shown<SelectItemWnd>());
}

TEST_F(Popups, FeaturesOpenByStageAndLevel) {
    using enum WndOpenType;
    constexpr uint32_t kCleared = 10101;
    game::Fill(Editable().WndOpenSettings,
               {{公會, 0, 10, 1}, {裝備, kCleared, 0, 1}, {探索, kCleared, 12, 5}, {塔, 0, 9, 9}, {PVP, 0, 0, 9}, {神殿, 5, 0, 0}});
    EXPECT_TRUE(UnlockSystemWnd::IsWndOpen(12, 探索));
    EXPECT_FALSE(UnlockSystemWnd::IsWndOpen(11, 探索));
    EXPECT_FALSE(UnlockSystemWnd::IsWndOpen(99, 神殿));
    EXPECT_FALSE(UnlockSystemWnd::IsWndOpen(99, 派駐));
    EXPECT_EQ(UnlockSystemWnd::GetShowOpenDatas(kCleared, 9, 12), (Array {探索, 公會, 裝備}));
    EXPECT_EQ(UnlockSystemWnd::GetShowOpenDatas(0, 9, 12), Array {公會});

    UnlockSystemWnd::LockBtnClickInfo(探索);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "To open:\nClear " + Tables().Stage.Find(kCleared)->Chapter + "\nKeeper level 12");
}

TEST_F(Popups, AnnouncementsFollowEachOther) {
    Doors::MainBarLocks.Connect([] { Note("locks "); });
    Handle<UnlockSystemWnd> pattern = PatternOf<UnlockSystemWnd>("UnlockSystemWnd");
    UnlockSystemWnd::Create(pattern, {}, Notes("none "));
    EXPECT_FALSE(Shown<UnlockSystemWnd>());

    UnlockSystemWnd::Create(pattern, {WndOpenType::會館AP工作, WndOpenType::PVP3V3}, Notes("end"));
    for (uint32_t text : {26135, 26132}) {
        EXPECT_FALSE(IsOn(Shown<UnlockSystemWnd>(), "_btn"));
        Pass(1);
        PressBack();
        EXPECT_EQ(TextOf<UnlockSystemWnd>("_unlockText"), GetString(text));
        Click<UnlockSystemWnd>("_btn");
    }
    EXPECT_EQ(Log, "none locks end");
}

TEST_F(Popups, AnAnnouncementIsHeardOnce) {
    const auto layout = Template::Parse(R"(<Include template="Assets/Bundles/GUI/Common/UnlockSystemWnd"/>)", "Assets/Page.xml");
    Engine.TakeSounds();
    UnlockSystemWnd::Create(layout->Root()->Get<UnlockSystemWnd>(), {WndOpenType::公會});
    EXPECT_EQ(Engine.TakeSounds(), Array<Text> {"reward"});
}

TEST_F(Popups, LevelUpClosesAfterItsBanner) {
    Handle<PlayerLevelUp> pattern = PatternOf<PlayerLevelUp>("PlayerLevelUp");
    PlayerLevelUp::Create(pattern, PlayerLevelUp::LevelInfo {3, 4, 17}, Notes("closed"));
    PressBack();
    EXPECT_EQ(Log, "");
    EXPECT_EQ(TextOf<PlayerLevelUp>("_newLevelShow"), "4");
    Pass(1);
    EXPECT_EQ(TextOf<PlayerLevelUp>("_oldAP"), "17");
    PressBack();
    EXPECT_EQ(Log, "closed");

    PlayerLevelUp::Create(pattern, {}, Notes(" at once"));
    Pass(0.1);
    EXPECT_EQ(Log, "closed at once");
}

TEST_F(Popups, StaminaHasOneTipAndLeadsToTheShop) {
    Handle<ShowApObj> ap = Put<ShowApObj>(R"(<ShowApObj pos="300 300"/>)");
    Handle<ShowBpObj> bp = Put<ShowBpObj>(R"(<ShowBpObj pos="-200 300"/>)");
    Click(bp, "_tipBtn");
    Click(ap, "_tipBtn");
    EXPECT_FALSE(IsOn(bp, "_tipObj"));
    EXPECT_NE(TextOf(ap, "_tipText"), "");
    Click(ap, "_tipBtn");
    EXPECT_FALSE(IsOn(ap, "_tipObj"));

    Doors::AddAP.Connect([](Action<>, Action<uint32_t> toShop) { toShop(3); });
    Doors::Shop.Connect([](uint32_t tab) { Note(Format("tab {0}", tab)); });
    ap->OwnerWndHaveCloseToGoOtherWnd = Notes("leave ");
    Click(ap, "_addBtn");
    EXPECT_EQ(Log, "leave tab 3");
}
