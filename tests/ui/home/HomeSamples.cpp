/*
 * Writes records into the messages that the sample server holds for a player: banners, bonuses, a
 * timed offer, an event, display sets and a month card. The client learns of them when it next
 * receives these messages, so callers settle after the change. Times are counted from the player's
 * own clock, which keeps the records current whatever day the sample world has. Products are found
 * by their properties and not by fixed ids.
 */
#include "tests/ui/home/HomeSamples.h"

#include "core/Tables.h"
#include "protocol/Account.h"
#include "protocol/Activities.h"
#include "protocol/Banners.h"
#include "protocol/Purchases.h"
#include "protocol/WinningStreaks.h"
#include "rules/purchases/IAPRows.h"
#include "state/managers/IAPShopManager.h"

namespace game {

namespace {

using Kind = BannerActivityListData::GoToType;

// Goes through the ids of the group index and returns the first product that exists and fits. It
// throws when there is none, so that a change of the sample tables fails here and not later at an
// empty row. As `fits` is a plain function pointer, a lambda passed to it cannot capture anything.
Row<IAPSetting> FirstProduct(bool (*fits)(const IAPSetting&)) {
    for (uint32_t id : Tables().IAP.GroupIndexes()) {
        if (Row<IAPSetting> product = IAPShopManager::GetIAPSetting(id); product && fits(*product)) return product;
    }
    throw InvalidOperation("The sample world has no such product.");
}

}  // namespace

// Returns the new record, so that a caller can still set more fields, as is done for OtherPar. The
// id is counted before the banner is added: with three banners in the list the new one gets 103.
Ref<BannerActivityListData> AddBanner(server::Player& player, Kind goTo, const Text& parameter) {
    auto& banners = player.Get<M2C_LoadBanner>()->ActivityListDatas;
    return banners.Emplace(New<BannerActivityListData>({.UniqueId = 100 + banners.Count(),
                                                        .BannerPic = "banner_pass",
                                                        .GoTo = goTo,
                                                        .GoToPar = parameter,
                                                        .StartTime = player.Now.AddDays(-1),
                                                        .EndTime = player.Now.AddDays(5.5)}));
}

void TurnEverythingOn(server::Player& player) {
    const DateTime start = player.Now.AddDays(-1), end = player.Now.AddDays(5);
    using enum ActivityAddType;
    for (auto type : {Hero_Strengthen_Exp_Scale, Hero_Stage_SkillExp_Ratio, Explore_Award_Add_Ratio, QuestDaily_Award_Add_Ratio,
                      Expedition_Normal_Award_Add_Ratio}) {
        player.Get<M2C_LoadActivityAdd>()->Datas.Add(
            New<ActivityAddData>({.Id = player.NewId(), .AddType = type, .AddParameter1 = 1.5f, .StartTime = start, .EndTime = end}));
    }
    AddBanner(player, Kind::活動活耀度, "1");
    AddBanner(player, Kind::累計儲值, "1");
    AddBanner(player, Kind::活動獎勵, "1");
    AddBanner(player, Kind::網址轉跳, "https://example.com/survey")->OtherPar = "問卷#1";
    Row<IAPSetting> offer = FirstProduct([](const IAPSetting& product) { return product.BuyConditionLimitTimeMinute > 0; });
    // The offer opens at this moment, so its whole time limit is still ahead and its button has
    // something to count down.
    player.Get<M2C_LoadIAPShop>()->OpenTimeDatas.Add(
        New<IAPShopTimeOpenData>({.AccountId = player.Id(), .IAPId = offer->Id, .StartTime = player.Now}));
    // Entering is open since yesterday but the streak itself starts in 3.5 hours, so the event is
    // shown before its start.
    player.Get<M2C_LoadWinningStreak>()->WinningStreaks = {New<WinningStreakData>(
        {.Id = 1, .EnterStartTime = start, .EnterEndTime = end, .StartTime = player.Now.AddHours(3.5), .EndTime = end})};
}

void AddDisplaySets(server::Player& player) {
    auto at = [](int32_t number, uint32_t hero, int32_t x, int32_t y, float size) {
        return New<MainWndAniSetHeroData>({.SetNum = number, .HeroId = hero, .PosX = x, .PosY = y, .Size = size});
    };
    player.Get<M2C_LoadAccountExtension>()->MainWndAniSets = {
        // Set 0 has no HeroSets, so HeroId alone says who is shown. Set 1 puts hero 10003 in the
        // middle at full size and the other two 230 to the left and right at 0.85.
        New<MainWndAniSetData>({.SetId = 0, .MainBgId = 1, .HeroId = 10001}),
        New<MainWndAniSetData>({.SetId = 1,
                                .MainBgId = 3,
                                .HeroId = 10003,
                                .HeroSets = {at(1, 10003, 0, 0, 1), at(2, 10007, -230, 0, 0.85f), at(3, 10009, 230, 0, 0.85f)}}),
        New<MainWndAniSetData>({.SetId = 2, .MainBgId = 2, .HeroId = 10002, .AniSetType = MainAniSetType::Hcg, .AniSetPar = "scene#0"})};
}

Row<IAPSetting> SampleMonthCard() {
    return FirstProduct([](const IAPSetting& product) { return product.Effect == IAPEffect::MonthCard; });
}

void AddMonthCard(server::Player& player, double daysLeft) {
    Row<IAPSetting> card = SampleMonthCard();
    // The start is reckoned back from the wanted end: a card of 30 days with 2.5 left starts 27.5
    // days ago. The assignment drops other cards, so a second call replaces the first.
    player.Get<M2C_LoadVIP>()->Datas = {New<VIPData>({.AccountId = player.Id(),
                                                      .IAPId = card->Id,
                                                      .UpdateTime = player.Now,
                                                      .StartTime = player.Now.AddDays(daysLeft - card->VIPEffectDay())})};
}

}  // namespace game
