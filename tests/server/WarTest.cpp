#include "protocol/Account.h"
#include "protocol/Gifts.h"
#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "server/Wording.h"
#include "server/rules/WarHits.h"
#include "tests/server/Asking.h"

#include <gtest/gtest.h>

namespace server {
namespace {

struct WarRules : testing::Test, Asking<Sample::Late> {
    Ref<GuildWarClient> Load() { return Ask(C2M_LoadGuildWar())->Data->Wars.First(); }
    Array<Guid> Heroes(int32_t count) {
        Array<Guid> ids;
        for (int32_t i = 0; i < count; ++i) ids.Add(Server.Player().Heroes()[i]->UniqueId);
        return ids;
    }
    int64_t GiftsFor(std::string_view caption) {
        return std::ranges::count(Server.Player().Get<M2C_LoadGiftBoxs>()->Datas, CaptionToken(caption), &GiftBoxData::Comment);
    }
};

TEST_F(WarRules, AHitBringsItsDamageTimesTheScaleOfTheBoss) {
    Server.Advance(TimeSpan::Days(2));  // to the last boss, with the scale 1.8
    const Ref<GuildWarClient> war = Load();
    Server.Change([&](Player& player) {
        player.Kept<OwnWar>().Hits.Add(New<GuildWarBossDmgData>({.GuildId = war->SelfScore->GuildId,
                                                                 .SerialNo = war->Bosses.Last()->SerialNo,
                                                                 .AccountId = player.Id(),
                                                                 .Dmg = 1000,
                                                                 .DmgTime = player.Now}));
    });
    EXPECT_EQ(Find(Load()->PlayerScores, &GuildWarPlayerScoreClient::AccountId, Server.Player().Id())->Score, 1800);
}

TEST_F(WarRules, WhatTheLastWarStillOwesComesByMail) {
    const Ref<GuildWarClient> war = Load();
    C2M_GuildWarExploreStart start;
    start.WarId = war->Id;
    start.SerialNo = start.ExploreId = start.ReservationsAmount = 1;
    start.HeroIds = Heroes(2);
    ASSERT_EQ(Ask(start)->Result, ExploreProtocolResultType::Success);
    Server.Change([&](Player& player) {
        player.Kept<OwnWar>().Hits.Add(New<GuildWarBossDmgData>({.GuildId = war->SelfScore->GuildId,
                                                                 .SerialNo = war->Bosses.Last()->SerialNo,
                                                                 .AccountId = player.Id(),
                                                                 .Dmg = 1,
                                                                 .DmgTime = player.Now}));
    });
    Server.Advance(TimeSpan::Days(7));
    EXPECT_TRUE(Load()->SelfExplores.IsEmpty());
    EXPECT_GT(GiftsFor("War.GiftFound"), 0);
    EXPECT_GT(GiftsFor("War.GiftPart"), 0);  // the boss fell when the player was away
    const int64_t found = GiftsFor("War.GiftFound");
    Server.Advance(TimeSpan::Days(7));
    Load();
    EXPECT_EQ(GiftsFor("War.GiftFound"), found);
}

TEST_F(WarRules, TheGuildsRankAndThePlayersTitlesArePaidAtTheEnd) {
    constexpr uint32_t kQuartermaster = 3;
    const int32_t rank = Ask(C2M_OpenWndLoadGuild())->Data->ThisRank;
    ASSERT_GT(rank, 0);
    Server.Change([](Player& player) { player.Kept<OwnWar>().Score->TotalGetRes = 1'000'000; });
    for (const int64_t prizes : {0, 2, 2}) {
        EXPECT_EQ(GiftsFor("War.GiftTitle"), prizes);
        EXPECT_EQ(bool(Find(Server.Player().Get<M2C_LoadDesignation>()->Datas, &DesignationData::SettingId, kQuartermaster)), prizes > 0);
        Server.Advance(TimeSpan::Days(7));
        Load();
    }
    const auto isForRank = [](const Ref<GiftBoxData>& gift) { return gift->Comment.Contains("GuildWarRankingReward"); };
    EXPECT_GT(std::ranges::count_if(Server.Player().Get<M2C_LoadGiftBoxs>()->Datas, isForRank), 0);
}

}  // namespace
}  // namespace server
