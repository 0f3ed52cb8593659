/*
 * Checks that counters stored together with a time read as zero, or as void, once the daily,
 * weekly or monthly reset after that time has come. Small adapters turn differently shaped rule
 * calls into one function of stored and current time, and a table pairs each adapter with the
 * reset it should obey. A single parameterised body then probes the second before the reset, the
 * reset itself and a count that was never stored.
 */
#include "rules/damage/DamageBattleProcess.h"
#include "rules/expeditions/ExpeditionProcess.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/pvp/PVPProcess.h"
#include "rules/quests/QuestProcess.h"
#include "rules/shops/ShopProcess.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

constexpr TimeSpan kReset = TimeSpan::Hours(5);
const DateTime kStored(2024, 2, 27, 22);  // in game time: Wednesday the 28th, 7:00
// In game time, nine hours ahead, the first three are 5:00 on Thursday the 29th, on Friday the 1st
// of March and on Monday the 4th, exactly on their boundaries. kNever is a marker: a row with it
// must still hold its count at that far date.
const DateTime kNextDay(2024, 2, 28, 20), kNextMonth(2024, 2, 29, 20), kNextWeek(2024, 3, 3, 20), kNever(2034, 1, 1);

template <QuestFinishType Type>
bool QuestIsVoid(DateTime stored, DateTime now) {
    QuestSetting quest {.Id = 1, .FinishType = Type};
    // CheckRefresh is the yardstick: the count of 3 and the award flag must be dropped exactly
    // when it reports a refresh, so a disagreement among the three calls fails here.
    bool isVoid = QuestProcess::CheckRefresh(&quest, stored, now, kReset);
    EXPECT_EQ(QuestProcess::QuestCheckFinCount(&quest, 3, stored, now, kReset), isVoid ? 0 : 3);
    EXPECT_EQ(QuestProcess::QuestCheckIsGetAward(&quest, true, stored, now, kReset), !isVoid);
    return isVoid;
}

template <ShopLimitType Type>
bool PurchaseIsVoid(DateTime stored, DateTime now) {
    ShopSetting offer {.Id = 1, .LimitType = Type, .LimitAmount = 3};
    return ShopProcess::GetBuyAmount(&offer, 3, stored, now, kReset) == 0;
}

bool NudgesAreVoid(DateTime stored, DateTime now) {
    return GuildProcess::GetNowPickMembers(now, stored, {Guid::NewGuid()}, kReset).IsEmpty();
}

bool GuildWarIsVoid(DateTime stored, DateTime now) {
    GuildMemberData member {.TodayWarUpdateTime = stored, .TodayWarTimes = 2, .TodayWarHero = {Guid::NewGuid()}};
    GuildWarToday today = GuildProcess::GetNowTodayWar(now, member, kReset);
    // The two stored times and the hero must vanish together; keeping one without the other fails
    // here.
    EXPECT_EQ(today.Heros.IsEmpty(), today.Times == 0);
    return today.Times == 0;
}

struct StoredCase {
    const char* What;
    // A plain function pointer, so the lambdas in the table cannot capture anything.
    bool (*IsVoid)(DateTime stored, DateTime now);
    DateTime Reset;
};
class StoredCounts : public testing::TestWithParam<StoredCase> {};

TEST_P(StoredCounts, AreVoidFromTheResetOn) {
    // Needed before the probes, as the resets above are 5:00 only in zone 9. The member is static,
    // so the value stays set after the test.
    GameSettingContext::TimeZone = 9;
    const auto& [what, isVoid, reset] = GetParam();
    EXPECT_FALSE(isVoid(kStored, reset.AddSeconds(-1)));
    // The second of the reset already belongs to the new period. For kNever the right side is
    // false, so the count must survive.
    EXPECT_EQ(isVoid(kStored, reset), reset != kNever);
    EXPECT_EQ(isVoid({}, kStored), reset != kNever) << "never stored";
}

INSTANTIATE_TEST_SUITE_P(
    Rules, StoredCounts,
    testing::Values(
        StoredCase {"ExpeditionEntries",
                    [](DateTime stored, DateTime now) { return ExpeditionProcess::GetUseTimes(3, stored, now, kReset) == 0; }, kNextDay},
        StoredCase {"LadderStreaks", [](DateTime stored, DateTime now) { return PVPProcess::HaveDailyReset(kReset, now, stored); },
                    kNextDay},
        StoredCase {"DamageBattles", [](DateTime stored, DateTime now) { return DamageBattleProcess::CheckReset(stored, now, kReset); },
                    kNextDay},
        StoredCase {"GuildDonations", [](DateTime stored, DateTime now) { return GuildProcess::CheckBase(7ll, stored, now, kReset) == 0; },
                    kNextDay},
        StoredCase {"GuildNudges", NudgesAreVoid, kNextDay}, StoredCase {"GuildWar", GuildWarIsVoid, kNextDay},
        StoredCase {"ShopTabRefreshes",
                    [](DateTime stored, DateTime now) { return ShopProcess::GetDailyRefreshTimes(3, stored, now, kReset) == 0; }, kNextDay},
        StoredCase {"DailyQuests", QuestIsVoid<QuestFinishType::DayRefresh>, kNextDay},
        StoredCase {"WeeklyQuests", QuestIsVoid<QuestFinishType::WeekRefresh>, kNextWeek},
        StoredCase {"MonthlyQuests", QuestIsVoid<QuestFinishType::MonthRefresh>, kNextMonth},
        StoredCase {"SingleQuests", QuestIsVoid<QuestFinishType::Once>, kNever},
        StoredCase {"DailyOffers", PurchaseIsVoid<ShopLimitType::Day>, kNextDay},
        StoredCase {"WeeklyOffers", PurchaseIsVoid<ShopLimitType::Week>, kNextWeek},
        StoredCase {"MonthlyOffers", PurchaseIsVoid<ShopLimitType::Month>, kNextMonth},
        StoredCase {"LifetimeOffers", PurchaseIsVoid<ShopLimitType::Limit>, kNever}),
    [](const auto& each) { return each.param.What; });

}  // namespace
