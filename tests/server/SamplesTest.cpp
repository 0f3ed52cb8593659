#include "libs/utilities/Logger.h"
#include "protocol/Banners.h"
#include "protocol/DamageBattles.h"
#include "protocol/Gifts.h"
#include "protocol/Guides.h"
#include "protocol/Guilds.h"
#include "protocol/Teams.h"
#include "protocol/WinningStreaks.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "server/GameServer.h"
#include "server/Wording.h"
#include "server/rules/Login.h"
#include "server/rules/Sprint.h"
#include "settings/RowSearch.h"

#include <gtest/gtest.h>
#include <set>

namespace server {
namespace {

Player PlayerOf(Sample sample) {
    return {MakeSample(sample), SampleTables(), kSampleTime};
}

TEST(Samples, AreAccountsOfTheirOwnThatFitTheTables) {
    std::set<Guid> ids;
    for (Sample sample : {Sample::New, Sample::Mid, Sample::Late, Sample::Large, Sample::Back}) {
        Player player = PlayerOf(sample);
        SCOPED_TRACE(player.Account()->Name.View());
        EXPECT_TRUE(ids.insert(player.Id()).second);
        for (const Ref<HeroData>& hero : player.Heroes()) {
            EXPECT_TRUE(ids.insert(hero->UniqueId).second);
            EXPECT_LE(hero->Level, HeroProcess::HeroMaxLevel(player.Tables, hero->HeroId, hero->BreakthroughLevel));
        }
        for (const Ref<EquipData>& piece : player.Equips()) EXPECT_TRUE(ids.insert(piece->UniqueId).second);
        for (const Ref<StageData>& passed : player.Get<M2C_LoadStage>()->Datas) {
            const StageSetting& stage = *player.Tables.Stage.Find(passed->StageId);
            EXPECT_TRUE(stage.BeforeStage == 0 || player.HasPassed(stage.BeforeStage)) << stage.Id;
            EXPECT_LE(static_cast<int32_t>(stage.BeforePlayerLv), player.Account()->Level);
        }
        EXPECT_TRUE(player.Hero(player.Account()->MainHeroBookId));
        EXPECT_EQ(static_cast<int>(player.Get<M2C_LoadGuide>()->GuideData->MainGuideFlag), 0b110111);  // all parts of the guide
        EXPECT_EQ(player.AP(), player.MaxAP());
    }
}

/// The client keeps its preferences by the account's id.
TEST(Samples, OnlyWhoeverBeginsAnewIsAnotherAccountEachTime) {
    const auto idAfter = [](Sample sample, double minutes) {
        const DateTime time = kSampleTime.AddMinutes(minutes);
        return Player(MakeSample(sample, time), SampleTables(), time).Id();
    };
    EXPECT_NE(idAfter(Sample::Fresh, 1), idAfter(Sample::Fresh, 2));
    EXPECT_EQ(idAfter(Sample::Mid, 1), idAfter(Sample::Mid, 2));
}

/// `./dev run` makes them by the real clock. The late one takes part in everything, so the others come only where something ends.
TEST(Samples, CanBeMadeAtAnyTime) {
    SampleTables();  // loading them is logged
    Array<Text> logged;
    const Owner owner;
    Logger::Instance().AttachTarget({&owner, [&](const LogRecord& line) { logged.Add(line.Content); }});
    const auto make = [](Sample sample, DateTime time) {
        EXPECT_NO_THROW(MakeSample(sample, time)) << static_cast<int>(sample) << " at " << time.ToText();
    };
    for (int hour = 0; hour < 7 * 24; hour += 3) make(Sample::Late, kSampleTime.AddHours(hour));

    std::vector<DateTime> ends {kSampleTime.Date().AddDays(4).AddHours(20)};  // the last hour of the arena's week
    for (const int year : {2027, 2028}) {
        for (const int hour : {-1, 1}) ends.push_back(DateTime(year, 1, 1, 0, 0, 0, DateTimeKind::Utc).AddHours(hour));
    }
    for (const DateTime end : ends) {
        for (Sample sample : {Sample::Fresh, Sample::New, Sample::Mid, Sample::Back, Sample::Late, Sample::Large}) make(sample, end);
    }
    EXPECT_TRUE(logged.IsEmpty()) << logged[0].View();  // a line would tell what could not be done
}

TEST(Samples, FindOthersAtPlayOnAnEarlyClock) {
    constexpr uint32_t kPractice = 2;
    using Banner = BannerActivityListData;
    for (const DateTime now : {DateTime(2024, 2, 7, 12, 0, 0, DateTimeKind::Utc), DateTime(2025, 11, 14, 12, 0, 0, DateTimeKind::Utc)}) {
        SCOPED_TRACE(now.ToText().View());
        GameServer server({.Player = Sample::Late, .Time = now});
        const Ref<GuildLoadData> guild = server.Ask(New<C2M_OpenWndLoadGuild>())->Data;
        EXPECT_GT(guild->Msgs.Count(), 10u);
        EXPECT_GT(guild->CheckIns.Count(), 10u);
        EXPECT_GT(guild->ThisRank, 0) << "in the war";
        EXPECT_EQ(server.Ask(New<C2M_LoadDamageBattleSelfRanking>({.SettingId = kPractice}))->state, DamageBattleState::Open);
        const auto ranking = server.Ask(New<C2M_LoadDamageBattleTotalDmgRanking>({.settingId = kPractice}))->rankings;
        EXPECT_GT(ranking->rankings.First()->TotalDmg, 0);
        const auto& banners = server.Player().Get<M2C_LoadBanner>()->ActivityListDatas;
        EXPECT_FALSE(Find(banners, &Banner::GoTo, Banner::GoToType::活動, &Banner::GoToPar, "2")) << "its trial begins later";
    }
}

TEST(Samples, HaveComeAsFarAsTheirNamesSay) {
    EXPECT_EQ(PlayerOf(Sample::New).Account()->MainStage, 0u);
    EXPECT_EQ(SampleTables().Stage.Find(PlayerOf(Sample::Mid).Account()->MainStage)->AreaStage, 2u);
    Player late = PlayerOf(Sample::Late);
    for (Row<WndOpenSetting> feature : late.Tables.WndOpenSettings) {
        EXPECT_TRUE(feature->StageId == 0 || late.HasPassed(feature->StageId));
        EXPECT_LE(static_cast<int32_t>(feature->PlayerLv), late.Account()->Level);
    }
    Player large = PlayerOf(Sample::Large);
    EXPECT_EQ(std::pair(large.Heroes().Count(), large.Equips().Count()), std::pair(500u, 2000u));
}

/// Several features number their banners by hand.
TEST(Samples, HaveBannersWithDifferentIds) {
    Player late = PlayerOf(Sample::Late);
    std::set<int64_t> ids;
    for (const Ref<BannerActivityListData>& banner : late.Get<M2C_LoadBanner>()->ActivityListDatas)
        EXPECT_TRUE(ids.insert(banner->UniqueId).second) << banner->BannerPic.View();
}

TEST(Samples, ANewcomerIsInvitedToTheGamesFromLevelTen) {
    using GoTo = BannerActivityListData::GoToType;
    Player player = PlayerOf(Sample::New);
    for (int32_t level : {9, 10}) {
        player.Account()->Level = level;
        Arrive(player);
        for (GoTo game : {GoTo::活動獎勵, GoTo::累計儲值, GoTo::猜拳活動}) {
            const auto banner = Find(player.Get<M2C_LoadBanner>()->ActivityListDatas, &BannerActivityListData::GoTo, game);
            EXPECT_EQ(bool(banner), level == 10) << static_cast<int>(game);
        }
        EXPECT_EQ(player.Get<M2C_LoadWinningStreak>()->WinningStreaks.IsEmpty(), level < 10);
    }
}

TEST(Samples, WhoReachesTheLevelWhilePlayingNeedsNoNewLogin) {
    Player player = PlayerOf(Sample::New);
    const auto isInvited = [&] {
        return bool(Find(player.Get<M2C_LoadBanner>()->ActivityListDatas, &BannerActivityListData::GoTo,
                         BannerActivityListData::GoToType::活動獎勵));
    };
    for (; !player.HasLevel(10); player.GrantExp(100)) EXPECT_FALSE(isInvited());
    EXPECT_TRUE(isInvited());
}

/// A linked event, the standing raids and a tower are reached in other ways.
TEST(Samples, ABannerLeadsToEachStoryEvent) {
    using Banner = BannerActivityListData;
    Player late = PlayerOf(Sample::Late);
    for (Row<ArriveSetting> event : late.Tables.Arrive) {
        if (event->LastArriveId != 0 || event->Type == ArriveType::常駐RAID || event->Type == ArriveType::活動塔) continue;
        EXPECT_TRUE(Find(late.Get<M2C_LoadBanner>()->ActivityListDatas, &Banner::GoTo, Banner::GoToType::活動, &Banner::GoToPar,
                         Format("{0}", event->Id)))
            << event->Name;
    }
}

TEST(Samples, ABannerGoesWithItsEvent) {
    using Banner = BannerActivityListData;
    Player player = PlayerOf(Sample::Late);
    auto& banners = player.Get<M2C_LoadBanner>()->ActivityListDatas;
    const uint32_t count = banners.Count();
    using enum Banner::GoToType;
    for (auto kind : {活動, 活動獎勵, 活動刷材料, 活動活耀度, 累計儲值, 投票系統})
        banners.Add(New<Banner>({.UniqueId = 999, .GoTo = kind, .GoToPar = "999"}));
    Arrive(player);
    EXPECT_EQ(banners.Count(), count);
}

TEST(Samples, ATowersBannerHangsThroughItsLastOpenDay) {
    Player player = PlayerOf(Sample::Late);
    player.Now = kSampleTime.AddDays(2);  // a Friday
    Arrive(player);
    const auto banner =
        Find(player.Get<M2C_LoadBanner>()->ActivityListDatas, &BannerActivityListData::GoTo, BannerActivityListData::GoToType::活動塔);
    EXPECT_EQ(banner->EndTime, NextReset(Period::Weekly, player.Now, player.ResetTime()));
}

/// Each client looks up the words in its own language.
TEST(Samples, GiftsCarryTokensInPlaceOfWords) {
    Player player = PlayerOf(Sample::Late);
    player.Now = kSampleTime.AddDays(1);
    Arrive(player);
    for (const Ref<GiftBoxData>& gift : player.Get<M2C_LoadGiftBoxs>()->Datas)
        EXPECT_TRUE(gift->Comment.StartsWith("@setting{")) << gift->Comment;
}

TEST(Samples, WhatIsWonEachDayCanBeSpentWithoutALimit) {
    using enum CoinType;
    constexpr uint32_t kMapPiece = 240, kGuildBadge = 241, kArenaMedal = 246, kRelayMedal = 248, kStarseaCrest = 610, kKeptFortune = 613;
    constexpr std::pair<CoinType, uint32_t> kPrices[] {
        {Item, kMapPiece},           {Item, kGuildBadge},  {Item, kArenaMedal},         {Item, kRelayMedal},
        {Item, kStarseaCrest},       {Item, kKeptFortune}, {NewReturnCall_NewPoint, 0}, {NewReturnCall_ReturnPoint, 0},
        {NewReturnCall_CallPoint, 0}};
    for (const auto& [coin, item] : kPrices) {
        const auto isUnlimited = [&](Row<ShopSetting> good) {
            return good->CoinType == coin && good->CoinParameter == item && good->LimitType == ShopLimitType::None;
        };
        EXPECT_TRUE(FirstRowWhere(SampleTables().Shop, isUnlimited)) << NX::NameOf(coin) << ' ' << item;
    }
}

TEST(Samples, HeroesAndGearGrowByWhatWeeklyStagesDrop) {
    for (ItemFeature exp : {ItemFeature::HeroExp, ItemFeature::HeroFavorability, ItemFeature::EquipExp}) {
        const auto givesIt = [&](const StageDropItem& drop) { return SampleTables().Item.Find(drop.ItemId)->ItemFeature == exp; };
        const auto hasIt = [&](Row<StageSetting> stage) {
            const Row<StageAreaSetting> area = SampleTables().StageArea.Find(stage->AreaStage);
            return area && area->AreaType == StageAreaType::Week && std::ranges::any_of(stage->DropItems, givesIt);
        };
        EXPECT_TRUE(FirstRowWhere(SampleTables().Stage, hasIt)) << NX::NameOf(exp);
    }
}

TEST(Samples, AMonthAwayMakesAReturningPlayer) {
    for (auto [days, returns] : {std::pair(28, false), {30, true}}) {
        Player player(MakeSample(Sample::Mid), SampleTables(), kSampleTime.AddDays(days));
        Arrive(player);
        EXPECT_EQ(bool(ReturnOf(player)), returns) << days;
    }
    Player back = PlayerOf(Sample::Back);
    EXPECT_TRUE(CanDrawAsReturning(back));
    EXPECT_TRUE(Find(back.Get<M2C_LoadGiftBoxs>()->Datas, &GiftBoxData::Comment, CaptionToken("Gifts.WelcomeBack")));
    back.Now = back.Now.AddDays(3);
    Arrive(back);
    EXPECT_FALSE(CanDrawAsReturning(back));
    EXPECT_EQ(ReturnOf(back)->LoginDays, 2);
}

}  // namespace
}  // namespace server
