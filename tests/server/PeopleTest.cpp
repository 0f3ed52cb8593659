#include "libs/utilities/Json.h"
#include "protocol/Teams.h"
#include "protocol/records/DamageBattles.h"
#include "protocol/records/Raids.h"
#include "rules/account/PlayerName.h"
#include "rules/stages/StageRows.h"
#include "server/GameServer.h"
#include "server/people/Guilds.h"
#include "server/people/Names.h"
#include "server/people/Ranking.h"
#include "server/rules/RaidState.h"

#include <gtest/gtest.h>
#include <set>

namespace server {
namespace {

using game::Settings;

constexpr Habit kVotes {.Name = "Votes", .Amount = 10};
constexpr Habit kRare {.Name = "Rare", .Amount = 100, .EveryVisits = 7};

Player Mid(DateTime now = kSampleTime) {
    return {MakeSample(Sample::Mid), SampleTables(), now};
}

TEST(People, TheSameMomentGivesTheSameWorldAndALaterOneHasOnlyMovedForward) {
    const DateTime start = kSampleTime.AddDays(-100);
    struct {
        const char* Name;
        TimeSpan Later;
    } const cases[] {{"a minute", TimeSpan::Minutes(1)},
                     {"an hour", TimeSpan::Hours(1)},
                     {"three days", TimeSpan::Days(3)},
                     {"a year", TimeSpan::Days(365)}};
    for (const auto& [name, span] : cases) {
        SCOPED_TRACE(name);
        const DateTime later(kSampleTime.Ticks + span.Ticks, DateTimeKind::Utc);
        for (const Guid& who : Neighbours()) {
            for (const Habit& habit : {kVotes, kRare}) {
                const int64_t before = AmountDone(who, habit, start, kSampleTime), between = AmountDone(who, habit, kSampleTime, later);
                EXPECT_EQ(before, AmountDone(who, habit, start, kSampleTime));
                EXPECT_GE(between, 0);
                EXPECT_EQ(before + between, AmountDone(who, habit, start, later));
                const std::vector<Act> acts = ActsOf({who}, habit, kSampleTime, later);
                EXPECT_EQ(std::ssize(acts), TimesDone(who, habit, kSampleTime, later));
                for (const Act& act : acts) EXPECT_TRUE(act.Time > kSampleTime && act.Time <= LastVisit(who, later));
            }
            EXPECT_LE(LastVisit(who, kSampleTime), LastVisit(who, later));
            EXPECT_GT(NextVisit(who, later), later);
        }
    }
}

TEST(People, EverybodysAmountsStartAgainAtAReset) {
    const TimeSpan second = TimeSpan::Seconds(1);
    for (Period period : {Period::Daily, Period::Weekly, Period::Monthly}) {
        const DateTime reset = NextReset(period, kSampleTime, Mid().ResetTime());
        const DateTime before(reset.Ticks - second.Ticks, DateTimeKind::Utc);
        int64_t done = 0;
        for (const Guid& who : Neighbours()) {
            done += AmountDone(who, kVotes, PeriodStart(Mid(before), period), before);
            EXPECT_EQ(AmountDone(who, kVotes, PeriodStart(Mid(reset), period), reset), 0);
        }
        EXPECT_GT(done, 0);
        EXPECT_EQ(PeriodStart(Mid(reset), period), reset);
    }
}

TEST(People, LookTheSameInEveryRanking) {
    Player player = Mid();
    std::set<Text> names, codes;
    for (const Guid& who : Neighbours()) {
        const auto raider = Show<RaidRanking>(player, who);
        const auto fighter = Show<DamageBattlePlayerRanking>(player, who);
        const auto rival = Show<PVPRankingData>(player, who);
        SCOPED_TRACE(raider->DisplayName.View());
        EXPECT_EQ(std::tie(raider->AccountId, raider->DisplayName, raider->Lv, raider->TotalPower, raider->GuildName),
                  std::tie(rival->AccountId, rival->Name, rival->Lv, rival->Power, rival->GuildName));
        EXPECT_EQ(fighter->Level, rival->Lv);
        EXPECT_GT(rival->Power, 0);
        EXPECT_EQ(rival->TeamHeros.Count(), 5u);
        EXPECT_EQ(rival->TeamHeros.First()->Hero->HeroId, rival->MainHeroBookId);
        EXPECT_TRUE(names.insert(rival->Name).second);
        const Text code = ProfileOf(player, who).InviteId;
        EXPECT_TRUE(codes.insert(code).second);
        EXPECT_EQ(FindByInviteId(player, code), who);
    }
    EXPECT_EQ(Show<PVPRankingData>(player, player.Id())->Name, player.Account()->Name);
    EXPECT_EQ(FindByInviteId(player, "12345"), Guid());
}

TEST(People, FindOnlyBossesThatTheyMayFight) {
    int raids = 0;
    for (int days = 0; days < 14; ++days) {
        Player player = Mid(kSampleTime.AddDays(days));
        for (const Ref<OwnRaid>& raid : CallsOfOthers(player)) {
            const Guid finder = raid->Data->AccountId;
            if (finder == PersonId(Known::Rival)) continue;
            ++raids;
            EXPECT_GE(PossessionsOf(player, finder).Power, BossOf(player, *raid)->PreBattlePower) << raid->Data->SettingId;
        }
    }
    EXPECT_GT(raids, 100);
}

TEST(People, WinStagesWithTeamsThatAreStrongEnoughForThem) {
    GameServer server({.Player = Sample::Mid});
    constexpr uint32_t kStages[] {10101, 10308, 20308, 30308, 71025};  // the first one, and the last of each degree and of the tower
    for (uint32_t stage : kStages) {
        const int64_t asked = SampleTables().Stage.Find(stage)->RecommendPower;
        const auto clears = server.Ask(New<C2M_GetTeamClear>({.StageId = stage}))->TeamClears;
        EXPECT_FALSE(clears.IsEmpty()) << stage;
        for (const Ref<TeamClearData>& clear : clears) {
            int64_t power = 0;
            const auto lineup = FromJson<TeamClearWaveHeroInfoData>(clear->WaveHeroInfo);
            for (const auto& wave : lineup.Wavres) {
                for (const Ref<TeamClearHeroData>& hero : wave->Heros) power += hero->Power;
            }
            EXPECT_GT(power, asked * 6 / 10) << stage;
        }
    }
}

TEST(People, SayOnlyWhatAPlayerCouldWrite) {
    Player player = Mid();
    using enum Settings::CheckTextType;
    auto check = [&](std::span<const Introduction> all, ParameterDefine longestName, Settings::CheckTextType nameType,
                     ParameterDefine longestWords, Settings::CheckTextType wordsType) {
        for (const Introduction& each : all) {
            for (size_t language = 0; language < 3; ++language) {
                EXPECT_TRUE(Settings::CheckTextOK(player.Tables, nameType, each.Name[language])) << each.Name[language];
                EXPECT_TRUE(Settings::CheckTextOK(player.Tables, wordsType, each.Words[language])) << each.Words[language];
                EXPECT_LE(CountCharacters(each.Name[language]), player.Parameter(longestName)) << each.Name[language];
                EXPECT_LE(CountCharacters(each.Words[language]), player.Parameter(longestWords)) << each.Words[language];
            }
        }
    };
    check(NeighbourWords(), ParameterDefine::Player_Name_Max, PlayerName, ParameterDefine::Player_Message_Max, PlayerMsg);
    check(GuildWords(), ParameterDefine::GuildMaxNameLength, GuildName, ParameterDefine::GuildMaxAnnounceLength, GuildAnnounce);
    std::set<Text> names;
    for (uint32_t number = 0; number < kPeople; ++number) {
        const Text name = PlainName(player, number);
        EXPECT_TRUE(names.insert(name).second) << name;
        EXPECT_LE(CountCharacters(name), player.Parameter(ParameterDefine::Player_Name_Max)) << name;
    }
}

TEST(Ranking, HasThePlayerInHisPlaceAndTheRivalAboveHim) {
    Player player = Mid();
    for (int64_t points : {1, 5'000, 1'000'000}) {
        SCOPED_TRACE(points);
        Ranking ranking(player, points, kVotes, {}, player.Now);
        const Array<Place> all = ranking.Page(1, ranking.Count());
        ASSERT_EQ(all.Count(), Ranking::kUsual + 1);
        for (size_t i = 1; i < all.Count(); ++i) EXPECT_GE(all[i - 1].Points, all[i].Points);
        const Place& own = all[ranking.OwnRank() - 1];
        EXPECT_EQ(std::pair(own.AccountId, own.Points), std::pair(player.Id(), points));
        // Nobody else is as good as a million, so the rival makes way.
        EXPECT_EQ(ranking.OwnRank() == 1, points == 1'000'000);
        EXPECT_EQ(all[ranking.OwnRank() == 1 ? 1 : ranking.OwnRank() - 2].AccountId, PersonId(Known::Rival));
        const Array<Place> page = Ranking(player, points, kVotes, {}, player.Now).Page(501, 20);
        for (size_t i = 0; i < page.Count(); ++i) EXPECT_EQ(page[i].AccountId, all[500 + i].AccountId);
        EXPECT_EQ(ranking.Page(1'000, 20).Count(), 2u);
        EXPECT_EQ(ranking.Page(2'000, 20).Count(), 0u);
    }
    EXPECT_EQ(Ranking(player, 0, kVotes, {}, player.Now).OwnRank(), 0);
}

}  // namespace
}  // namespace server
