#include "protocol/Account.h"
#include "protocol/DamageBattles.h"
#include "protocol/Gifts.h"
#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "protocol/PVP.h"
#include "protocol/Raids.h"
#include "protocol/Votes.h"
#include "rules/events/VoteRows.h"
#include "server/Wording.h"
#include "server/people/Guilds.h"
#include "server/rules/DamageBattles.h"
#include "tests/server/Asking.h"

#include <gtest/gtest.h>

namespace server {
namespace {

struct Rankings : testing::Test, Asking<Sample::Late> {
    /// The places follow each other, and nobody stands above somebody who is better.
    static void ExpectInOrder(const auto& rows, auto rank, auto value, int32_t first = 1) {
        ASSERT_FALSE(rows.IsEmpty());
        for (uint32_t i = 0; i < rows.Count(); ++i) {
            EXPECT_EQ((*rows[i]).*rank, first + static_cast<int32_t>(i));
            if (i > 0) EXPECT_LE((*rows[i]).*value, (*rows[i - 1]).*value);
        }
    }
};

TEST_F(Rankings, TheGuildsAreRankedByTheirScore) {
    const auto first = Ask(C2M_LoadGuildWarRanking());
    ExpectInOrder(first->scores, &GuildWarScoreClient::Ranking, &GuildWarScoreClient::Score);
    const auto third = Ask(C2M_GetGuildWarRanking {.warId = first->warId, .page = 3});
    EXPECT_EQ(third->totalRanking, first->totalRanking);
    ExpectInOrder(third->scores, &GuildWarScoreClient::Ranking, &GuildWarScoreClient::Score, 21);
    EXPECT_GE(first->scores.Last()->Score, third->scores.First()->Score);

    // The guild's own row says the same as its window and the list of its members.
    const auto own = std::ranges::find(first->selfScores, first->selfRanking, [](const auto& row) { return row->Ranking; });
    ASSERT_NE(own, first->selfScores.end());
    EXPECT_EQ((*own)->GuildId, GuildId(0));
    EXPECT_EQ(Ask(C2M_OpenWndLoadGuild())->Data->ThisRank, first->selfRanking);
    int64_t members = 0;
    const auto guild = Ask(C2M_LoadSelfGuildWarRanking());
    for (const auto& member : guild->scores) members += member->Score;
    for (uint32_t i = 0; i < 3; ++i) EXPECT_GT(guild->scores[i]->Lv, 50);  // strong players lead

    // The ranking may be ten minutes old.
    EXPECT_NEAR(static_cast<double>((*own)->Score), static_cast<double>(members), static_cast<double>(members) * 0.02);
}

TEST_F(Rankings, EverybodyIsAsStrongAsInOtherRankings) {
    const auto byPower = Ask(C2M_PlayerRankingLoad {.SelfRankLoad = true});
    for (const Ref<PlayerRankingData>& row : byPower->RankingDatas)
        EXPECT_EQ(row->TotalPower, Show<DamageBattlePlayerRanking>(Server.Player(), row->AccountId)->TotalPower) << row->Name;
}

TEST_F(Rankings, NobodyDoesEquallyWellInAllPlaces) {
    auto pointsOf = [](const auto& rows, auto points) {
        std::map<Guid, int64_t> all;
        for (const auto& row : rows) all[row->AccountId] = (*row).*points;
        return all;
    };
    auto arena = [&](uint32_t set) { return pointsOf(Ask(C2M_PVPRankingLoad {.SetId = set})->RankingDatas, &PVPRankingData::Score); };
    auto raid = [&](uint32_t area) { return pointsOf(Ask(C2M_LoadRaidRanking {.arriveId = area})->rankings, &RaidRanking::Contribution); };
    auto trial = [&](uint32_t boss) {
        return pointsOf(Ask(C2M_LoadDamageBattleTotalDmgRanking {.settingId = boss})->rankings->rankings,
                        &DamageBattlePlayerRanking::TotalDmg);
    };
    EXPECT_NE(arena(1), arena(2));
    EXPECT_NE(raid(11), raid(12));
    EXPECT_NE(trial(1), trial(3));
}

TEST_F(Rankings, NobodyHasMoreVotesThanTheSlipsAllow) {
    constexpr int64_t kMostADay = 20;  // the slips of both quests, which count twice for gems
    const VoteSetSetting& poll = *SampleTables().VoteSetSettings.Find(3);
    const auto polls = std::ranges::count_if(SampleTables().VoteSetSettings.All(),
                                             [&](Row<VoteSetSetting> other) { return other->IsTimeOpen(poll.StartTime); });
    Server.SetTime(poll.EndTime);
    for (Row<VoteTargetSetting> target : SampleTables().VoteTargetSettings) {
        if (target->VoteSetId != poll.Id) continue;
        const auto voters = Ask(C2M_VoteLoadPlayerRanking {.VoteTargetId = target->VoteTargetId})->RankingDatas;
        if (voters.IsEmpty()) continue;
        EXPECT_LE(voters.First()->Num * polls, kMostADay * (poll.EndTime - poll.StartTime).Day()) << voters.First()->Name;
    }
}

TEST_F(Rankings, APastMonthStaysAsItWas) {
    const auto list = Ask(C2M_PlayerHistoryRankingLoad {.LoadRecord = true});
    EXPECT_GT(list->RecordData.Count(), 1u);
    EXPECT_EQ(list->LoadKey, list->RecordData.First()->MonthKey);
    int32_t rows = 0;
    for (int32_t page = 0; page < 100; ++page) {
        const auto loaded = Ask(C2M_PlayerHistoryRankingLoad {.LoadKey = list->LoadKey, .LoadIndex = page});
        ExpectInOrder(loaded->RankingDatas, &PlayerRankingData::Rank, &PlayerRankingData::TotalPower, rows + 1);
        rows += static_cast<int32_t>(loaded->RankingDatas.Count());
        if (loaded->LoadEnd) break;
    }
    EXPECT_GT(rows, 100);
    Server.Advance(TimeSpan::Days(40));
    const auto later = Ask(C2M_PlayerHistoryRankingLoad {.LoadKey = list->LoadKey});
    for (uint32_t i = 0; i < later->RankingDatas.Count(); ++i) {
        EXPECT_EQ(later->RankingDatas[i]->AccountId, list->RankingDatas[i]->AccountId);
        EXPECT_EQ(later->RankingDatas[i]->TotalPower, list->RankingDatas[i]->TotalPower);
    }
}

TEST_F(Rankings, TheBossesOfThePastKeepTheirRanking) {
    constexpr uint32_t kPast = 4, kOpen = 3;
    for (uint32_t boss : {kPast, kOpen}) {
        const auto best = Ask(C2M_LoadDamageBattleMaxDmgRanking {.settingId = boss});
        const auto total = Ask(C2M_LoadDamageBattleTotalDmgRankingHistory {.settingId = boss});
        ExpectInOrder(best->rankings->rankings, &DamageBattlePlayerRanking::Ranking, &DamageBattlePlayerRanking::MaxDmg);
        ExpectInOrder(total->rankings->rankings, &DamageBattlePlayerRanking::Ranking, &DamageBattlePlayerRanking::TotalDmg);
        const auto next = Ask(C2M_GetDamageBattleTotalDmgRanking {.SettingId = boss, .page = 3});
        ExpectInOrder(next->rankings->rankings, &DamageBattlePlayerRanking::Ranking, &DamageBattlePlayerRanking::TotalDmg, 21);
        EXPECT_EQ(best->selfRankings.IsEmpty(), boss == kOpen);
        for (const auto& rows : {best->rankings->rankings, total->rankings->rankings}) {
            for (const auto& row : rows) EXPECT_GT(row->Level, 50) << row->Ranking;  // strong players lead
        }
    }
}

TEST_F(Rankings, NobodysBestBattleIsAboveTheirTotal) {
    const DamageBattleSetting& battle = *Server.Player().Tables.DamageBattle.Find(4);
    const auto all = [&](DamageOrder order) { return DamageRanking(Server.Player(), battle, order).Page(1, 9999); };
    std::map<Guid, int64_t> totals;
    for (const Place& place : all(DamageOrder::Total)) totals[place.AccountId] = place.Points;
    for (const Place& place : all(DamageOrder::Best)) EXPECT_LE(place.Points, totals[place.AccountId]) << place.Rank;
}

/// The trials and raids of the sample world have no end for which their rewards could wait.
TEST(Places, AreRewardedWhenTheyAreReached) {
    constexpr uint32_t kTrial = 1, kRaids = 3;
    Asking<Sample::New> newcomer;
    const Array rankings {CaptionToken("Trials.GiftRank"), CaptionToken("Trials.GiftTotalRank")};
    const auto gifts = [&](GiftBoxType type) {
        uint32_t amount = 0;
        for (const Ref<GiftBoxData>& gift : newcomer.Server.Player().Get<M2C_LoadGiftBoxs>()->Datas) {
            if (gift->BoxType == type && (type != GiftBoxType::Item || rankings.Contains(gift->Comment))) amount += gift->Amount;
        }
        return amount;
    };
    // The last places of both rankings, the same again, and the first places.
    for (const auto& [damage, gems, titles] : {std::tuple(1, 100u, 0u), {1, 100u, 0u}, {1'000'000'000, 1'000u, 1u}}) {
        newcomer.Server.Change([&](Player& player) {
            DamageBattlePlayerData& own = OwnDamage(player, kTrial);
            own.MaxDmg = own.DailyMaxDmg = damage;
            own.DailyMaxDmgTime = player.Now;
        });
        ASSERT_EQ(newcomer.Ask(C2M_SkipDamageBattle {.SettingId = kTrial})->Result, M2C_SkipDamageBattle::ResultType::Success);
        EXPECT_EQ(gifts(GiftBoxType::Item), gems);
        EXPECT_EQ(gifts(GiftBoxType::Quest), titles);
    }
    for (int time = 0; time < 2; ++time) {
        newcomer.Server.Change([&](Player& player) {
            player.FindOrAdd(player.Get<M2C_LoadRaid>()->ContributionDatas, &RaidContributionData::SettingId, kRaids)->Contribution =
                1'000'000;
        });
        newcomer.Ask(C2M_LoadRaidRanking {.arriveId = kRaids});
        EXPECT_EQ(gifts(GiftBoxType::Quest), 2u);
        EXPECT_EQ(gifts(GiftBoxType::Sticker), 1u);
    }
    newcomer.Server.Advance(TimeSpan::Days(31));
    newcomer.Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
    EXPECT_EQ(gifts(GiftBoxType::Quest), 0u) << "the mail has expired";
    newcomer.Ask(C2M_LoadRaidRanking {.arriveId = kRaids});
    newcomer.Ask(C2M_LoadDamageBattleSelfRanking {.SettingId = kTrial});
    EXPECT_EQ(gifts(GiftBoxType::Quest), 2u);
}

TEST(Places, ThatWereReachedBeforeAreRewardedWhenTheyAreSeen) {
    constexpr uint32_t kPastTrial = 4;
    Asking<Sample::Late> veteran;
    const auto gifts = [&] { return veteran.Server.Player().Get<M2C_LoadGiftBoxs>()->Datas.Count(); };
    const uint32_t before = gifts();
    for (int time = 0; time < 2; ++time) {
        veteran.Ask(C2M_LoadDamageBattleSelfRanking {.SettingId = kPastTrial});
        EXPECT_EQ(gifts(), before + 2) << "for the best battle and for the total";
    }
}

}  // namespace
}  // namespace server
