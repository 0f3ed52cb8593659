#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Device.h"
#include "protocol/Battles.h"
#include "protocol/Equips.h"
#include "protocol/Stamina.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/equips/EquipRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "settings/SmallRows.h"
#include "state/extensions/ItemExtensions.h"
#include "state/items/UseItemInfo.h"
#include "state/managers/AccountChargeManager.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/EquipManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/LoopBattleManager.h"
#include "state/managers/StageManager.h"
#include "tests/state/StateClient.h"

using namespace game;

TEST_F(StateClient, ARewardUpdatesCoinsBeforeItems) {
    auto& items = Service<ItemManager>();
    items.LoadData({New<ItemData>({.UniqueId = Id(1), .ItemId = 5, .Amount = 1})});
    Text seen = "";
    auto note = [&](Text who) { seen += Format("{0} {1} {2};", who, Service<CoinManager>().Money(), items.Datas().Count()); };
    CoinManager::UpdateCoinAction.Add({&Subscriber, [&] { note("coins"); }});
    items.UpdateAction.Add({&Subscriber, [&] { note("items"); }});
    auto& rewards = Service<CreateItemHandle>();
    rewards.UpdateData(
        New<CreateItemUpdateData>({.UpdateCoinData = New<CoinData>({.Money = 9}), .UpdateItems = {New<ItemData>({.UniqueId = Id(1)})}}));
    rewards.UpdateData(New<CreateItemUpdateData>({.UpdateItems = nullptr}));
    rewards.UpdateData(New<CreateItemUpdateData>());
    EXPECT_EQ(seen, "coins 9 1;items 9 0;items 9 0;");
}

TEST_F(StateClient, FreePointsPayFirstAndExpiredOnesNever) {
    Service<CoinManager>().LoadData(New<CoinData>({.FreePoint = 30}));
    Service<AccountChargeManager>().LoadData({New<AccountChargeData>({.Id = Id(1), .BuyPoint = 100, .UsedPoint = 20}),
                                              New<AccountChargeData>({.Id = Id(2), .BuyPoint = 500, .EndTime = Today})});
    EXPECT_EQ(Service<CoinManager>().Point(), 110u);
    EXPECT_EQ(Service<CoinManager>().CheckCostTotalPoint(100), (PointPayment {true, 10, 0}));
}

TEST_F(StateClient, ThePlayerIsNotifiedOfFullAPExceptAtNight) {
    OnPlatform phone(PlatformKind::Android);
    game::Fill(Rows.EnvironmentVariable,
               {{EnvironmentVariableDefine::NightNotificationStart, "23:00"}, {EnvironmentVariableDefine::NightNotificationRange, "8"}});
    PlayerPrefsManager::ApNotification.Set(true);
    PlayerPrefsManager::NightNotification.Set(true);
    auto at = [&](int hour, int minute = 0) { return Now.Date() + TimeSpan::Hours(hour) + TimeSpan::Minutes(minute); };
    struct Case {
        DateTime Now, Full;
        bool IsNotified;
    };
    for (auto [now, full, isNotified] :
         {Case {at(20), at(22, 59), true}, Case {at(20), at(23), false}, Case {at(20), at(26), false}, Case {at(1), at(7), false},
          Case {at(1), at(7, 1), true}, Case {at(20), at(50), false}, Case {at(20), at(19), false}}) {
        Device::Capture device;
        GData::SetServerTime(now);
        Service<FatigueManager>().UpdateData(New<FatigueData>({.APFullTime = full}));
        EXPECT_EQ(device.Take().Last().Split(" ")[0], isNotified ? "Notify" : "CancelNotification") << full.ToText();
    }
}

TEST_F(StateClient, StaminaComesBackAndCanBeToppedUp) {
    using enum ParameterDefine;
    game::Fill(Rows.Parameter, {{Need_Time_Per_Recover_One_AP, 5}, {Get_AP_Limit, 44}, {Player_Max_Level, 1}});
    game::Fill(Rows.String,
               {{{247, "max"}}, {{249, "{0}h{1}m{2}s"}}, {{250, "next {0}"}}, {{251, "full {0}"}}, {{252, "BP {0}"}}, {{253, "all {0}"}}});
    game::Fill(Rows.Item, {{.Id = 1, .ItemFeature = ItemFeature::AP, .Parameter1 = 10}});
    auto& fatigue = Service<FatigueManager>();
    Receive<M2C_LoadFatigue>({.Data = New<FatigueData>({.APFullTime = Now + TimeSpan::Minutes(31)})});
    EXPECT_EQ(fatigue.GetAP(Now, fatigue.GetMaxAP(1)), 33);
    EXPECT_EQ(fatigue.GetExpAPBPTip(), "max\n\nnext 0h1m0s\nfull 0h31m0s\n\nBP 0h0m0s\nall 0h0m0s");

    auto stack = New<ItemData>({.UniqueId = Id(1), .ItemId = 1, .Amount = 3});
    UseItemInfo use(UseItemInfo::InfoFeature::AddAP, stack);
    EXPECT_EQ(std::tuple(use.GetAddAPProtocol()->Amount, use.NewValue(), use.NewItemAmount()), std::tuple(2u, 53u, 1u));
    stack->Amount = 1;
    EXPECT_EQ(UseItemInfo(UseItemInfo::InfoFeature::AddAP, stack).MaxNumber, 1u);
    EXPECT_FALSE(UseItemInfo(UseItemInfo::InfoFeature::AddBP, stack).GetAddBPProtocol());
}

TEST_F(StateClient, OnlyItemsThatHaveNotExpiredCount) {
    game::Fill(Rows.Item, {{.Id = 1, .HoldTime = 2}, {.Id = 2, .ExpireTime = Today}});
    auto stack = [](uint8_t id, uint32_t item, DateTime since) {
        return New<ItemData>({.UniqueId = Id(id), .ItemId = item, .Amount = id, .HoldStartTime = since});
    };
    auto& items = Service<ItemManager>();
    items.LoadData({stack(1, 1, Today.AddDays(-2)), stack(2, 1, Now.AddDays(-2)), stack(4, 1, Now), stack(8, 2, Now), stack(16, 3, Now)});
    EXPECT_EQ((Ids {items.GetItemAmount(1), items.GetItemAmount(2), items.GetItemAmount(3)}), (Ids {6, 0, 0}));
}

TEST_F(StateClient, WaysToAnItemAreStagesThenExchangesThenSynthesesThenItsArea) {
    game::Fill(Rows.Item, {{.Id = 9, .GetArea = "MainArea"}});
    game::Fill(Rows.StageArea, {{.Id = 1, .AreaType = StageAreaType::Tower}, {.Id = 2, .AreaType = StageAreaType::Main}});
    game::Fill(Rows.Stage,
               {{.Id = 11, .AreaStage = 1, .MonsterGroup = 4}, {.Id = 12, .AreaStage = 2, .MonsterGroup = 4}, {.Id = 13, .AreaStage = 2}});
    game::Fill(Rows.MonsterGroup, {{.Id = 1, .GroupId = 4, .DropItemId = 9}});
    game::Fill(Rows.ShopTab, {{.Id = 21, .TabType = ShopTabType::Shop}, {.Id = 22, .TabType = ShopTabType::Exchange}});
    game::Fill(Rows.Shop, {{.Id = 1, .ShopTabId = 21, .Sale = Solution::Yes, .Effect = ShopEffect::GiveItem, .Parameter1 = 9},
                           {.Id = 2, .ShopTabId = 22, .Sale = Solution::Yes, .Effect = ShopEffect::GiveItem, .Parameter1 = 9}});
    game::Fill(Rows.ItemSynthesises, {{.Id = 1, .Items = {8, 9}}, {.Id = 2, .Items = {8}}});
    game::Fill(Rows.ItemSynthesisSets, {{.Id = 9, .SynthesisSourceId = 8}});
    Rows.OnLoadFinished();
    Ids ways;
    for (const auto& way : ItemExtensions::GetItemGetWayXmls(Rows, 9, kReset)) ways.Add(std::visit([](auto row) { return row->Id; }, way));
    EXPECT_EQ(ways, (Ids {12, 22, 9, 2}));
}

TEST_F(StateClient, EquipmentFindsItsMaterialAndItsSet) {
    using enum ParameterDefine;
    game::Fill(Rows.Parameter,
               {{Item_Enchant_N_ItemId, 1}, {Item_Enchant_R_ItemId, 2}, {Item_Enchant_SR_ItemId, 3}, {Item_Enchant_SSR_ItemId, 4}});
    game::Fill(Rows.Item, {{.Id = 3}});
    game::Fill(Rows.EquipSet, {{.Id = 1, .EquipIds = {11, 12, 0}, .Effect_2_Id = 1}});
    Rows.OnLoadFinished();
    Service<ItemManager>().LoadData({New<ItemData>({.ItemId = 3, .Amount = 1})});
    auto& equips = Service<EquipManager>();
    EXPECT_EQ(equips.GetEnchantItemIdWithAmount(EquipRare::R, 1), 3u);
    EXPECT_EQ(equips.GetEnchantItemIdWithAmount(EquipRare::R, 2), 2u);
    EXPECT_EQ(equips.GetEnchantItemIdWithAmount(EquipRare::SSR, 1), 4u);

    using Result = M2C_EnchantLock::ResultType;
    for (auto [id, result] : {std::pair {11u, Result::Success}, {12u, Result::Lock_Is_Same}, {13u, Result::Equip_Not_Find}})
        Receive<M2C_EnchantLock>({.Result = result, .UpdateEquip = New<EquipData>({.UniqueId = Id(id), .EquipId = id})});
    auto [worn, set] = equips.GetEquipSetInfo(Id(13), Id(12), Id(11));
    EXPECT_EQ(worn, (Ids {0, 12, 11}));
    EXPECT_EQ(set, (Ids {11, 12}));
}

TEST_F(StateClient, GearWithAnImpossibleEnchantmentIsLeftOut) {
    auto piece = [](uint8_t id, int64_t value) {
        return New<EquipData>({.UniqueId = Id(id), .Enchants = {nullptr, New<EquipEnchantData>({.EffectValue = value})}});
    };
    Service<EquipManager>().LoadData({piece(1, 45), piece(2, INT64_MAX)}, {});
    EXPECT_EQ(Each(Service<EquipManager>().Datas(), &EquipData::UniqueId), Array {Id(1)});
}

TEST_F(StateClient, EveryEndOfABattleIsStoredButOnlyAWinUnlocks) {
    game::Fill(Rows.WorldInfo, {{.Id = 1, .OpenCondType = WorldInfoOpenCondType::ClearStage, .OpenCondValue_1 = 5}});
    M2C_BattleEnd end {.Result = M2C_BattleEnd::ResultType::Lose,
                       .IsFirstPass = true,
                       .UpdateAccount = New<AccountData>({.Level = 4}),
                       .UpdateStage = New<StageData>({.StageId = 5})};
    Receive(end);
    EXPECT_TRUE(Service<StageManager>().GetData(5));
    EXPECT_TRUE(PlayerPrefsManager::HadReadWorldInfo(1));
    end.Result = M2C_BattleEnd::ResultType::Win;
    Receive(end);
    EXPECT_FALSE(PlayerPrefsManager::HadReadWorldInfo(1));

    Receive<M2C_FastPass>({.Result = M2C_FastPass::ResultType::Item_Not_Enough, .UpdateAccount = New<AccountData>()});
    Receive<M2C_FastPass>({.CreateResult = CreateBattleResultType::Stage_Close, .UpdateAccount = New<AccountData>()});
    EXPECT_EQ(Service<Character>().Level(), 4);

    Service<LoopBattleManager>().Start(3);
    Receive<M2C_CreateBattle>({.Result = CreateBattleResultType::Success});
    EXPECT_TRUE(Service<LoopBattleManager>().Looping());
    Receive<M2C_CreateBattle>({.Result = CreateBattleResultType::Stage_Close});
    EXPECT_FALSE(Service<LoopBattleManager>().Looping());
}
