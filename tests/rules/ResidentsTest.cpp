/*
 * Checks the rules for heroes who stay in a room: the awards they earn over time, who may enter,
 * and which events they show. Time is always passed in, as start and end or as minutes stayed, so
 * no test waits or reads the clock. Picking an event takes the roll as an argument, while drawing
 * one makes its own choice, so its rows are given chances that leave a single outcome.
 */
#include "protocol/records/Heroes.h"
#include "rules/residents/ResidentProcess.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

struct StayCase {
    int Minutes;
    uint32_t Unit, Limit, Count;
};
class StayAwards : public testing::TestWithParam<StayCase> {};

TEST_P(StayAwards, EarnOnceForEachUnitOfTime) {
    auto [minutes, unit, limit, count] = GetParam();
    const DateTime start(2024, 5, 15, 12);
    ResidentSetting room {.Id = 1, .GetAwardTimeUnit = unit, .GetAwardTimeUnitLimit = limit};
    EXPECT_EQ(ResidentProcess::GetAwardCount(room, start, start.AddMinutes(minutes)), count);
}

// 600 minutes would make 10 awards, but the limit holds them at 8. A unit of 0 gives no awards
// instead of a division by zero, and an end before the start gives 0 and not a wrapped unsigned
// number.
INSTANTIATE_TEST_SUITE_P(Room, StayAwards,
                         testing::Values(StayCase {59, 60, 8, 0}, StayCase {60, 60, 8, 1}, StayCase {600, 60, 8, 8},
                                         StayCase {600, 0, 8, 0}, StayCase {-90, 60, 8, 0}));

TEST(Stays, EarnNothingInAnEmptyRoom) {
    const ResidentSetting room {.Id = 1, .GetAwardTimeUnit = 60, .GetAwardTimeUnitLimit = 8};
    // A default start time means that nobody is staying. Taken as a real date it would lie so far
    // back that the limit of 8 would be reached.
    EXPECT_EQ(ResidentProcess::GetAwardCount(room, DateTime(), DateTime(2024, 5, 15, 12)), 0u);
}

TEST(Stays, TellWhenAwardsAndChangesAreDue) {
    const DateTime start(2024, 5, 15, 12);
    ResidentSetting room {.Id = 1, .HeroMinInTime = 30, .GetAwardTimeUnit = 60};
    // The second award is due after 2 times 60 minutes, with no limit set on the room.
    EXPECT_EQ(ResidentProcess::GetAwardTime(room, start, 2), start.AddHours(2));
    EXPECT_EQ(ResidentProcess::GetChangeTime(room, start), start.AddMinutes(30));
}

TEST(Rooms, AdmitAndFavourCertainHeroes) {
    ResidentSetting room {.Id = 1,
                          .HeroInCond = ResidentHeroInCond::HeroFavorability,
                          .HeroInCondPar = 3,
                          .hero_add_var_id_ = {7},
                          .hero_add_var_prob_ = {100},
                          .hero_add_var_exp_ = {1},
                          .hero_add_var_favorability_ = {1}};
    // The load check comes first, as it does for a row from a table, before the room is asked
    // about its heroes.
    room.OnLoadFinished();
    EXPECT_TRUE(ResidentProcess::CanEnter(room, {.FavorabilityLevel = 3}));
    // Only the value named by the condition counts, so level 99 does not make up for a
    // favorability of 2.
    EXPECT_FALSE(ResidentProcess::CanEnter(room, {.Level = 99, .FavorabilityLevel = 2}));
    EXPECT_TRUE(ResidentProcess::IsBonusHero(room, 7));
    EXPECT_FALSE(ResidentProcess::IsBonusHero(room, 8));
}

TEST(RoomEvents, ArePickedByTheirWeights) {
    // The weights are laid end to end and the roll starts at 1, so 1 to 30 is the first event and
    // 31 to 50 the second. A roll past the sum of 50 picks none.
    const Array<HeroEvent> events {{"smile", 30, 0}, {"wave", 20, 4}};
    auto pick = [&](uint32_t roll) {
        const HeroEvent* event = ResidentProcess::PickEvent(events, roll);
        return event ? event->Emoticons : Text("-");
    };
    EXPECT_EQ(pick(1), "smile");
    EXPECT_EQ(pick(30), "smile");
    EXPECT_EQ(pick(31), "wave");
    EXPECT_EQ(pick(50), "wave");
    EXPECT_EQ(pick(51), "-");
}

TEST(RoomEvents, WaitForTheirTimeAndForCompany) {
    constexpr auto kHall = ResidentShowType::大廳;
    GameSettingContext settings;
    // The first row needs only hero 7 and would suit each draw below that waits long enough, but
    // it belongs to another kind of room. It catches a lookup that ignores ShowType.
    Fill(settings.ResidentHeroEvent, {{.Id = 1,
                                       .HeroId = 7,
                                       .WaitTime = 10,
                                       .ShowType = ResidentShowType::農場,
                                       .Linkedemoticons = "dig",
                                       .LinkedHeros = "7",
                                       .LinkedProb = 100},
                                      {.Id = 2,
                                       .HeroId = 7,
                                       .WaitTime = 10,
                                       .ShowType = kHall,
                                       .Linkedemoticons = "dance",
                                       .LinkedHeros = "7;8",
                                       .LinkedProb = 100,
                                       .LinkedDialog = 5,
                                       .SP_EvenProb = 101,
                                       .SP_EventPar = "oven"}});
    auto draw = [&](const Array<uint32_t>& heroes, int64_t minutes) {
        return ResidentProcess::DrawEvent(settings, kHall, 7, heroes, minutes).Emoticons;
    };
    // The order of the heroes in the room does not matter, only that 7 and 8 are both there.
    EXPECT_EQ(draw({8, 7}, 11), "dance");
    // The wait has to be longer than WaitTime, so 10 minutes are not yet enough.
    EXPECT_TRUE(draw({8, 7}, 10).IsEmpty());
    EXPECT_TRUE(draw({7, 9}, 11).IsEmpty());
    EXPECT_TRUE(ResidentProcess::DrawSpecialEvent(settings, kHall, 7, "oven"));
    // The event is tied to the object in SP_EventPar, and another object does not set it off.
    EXPECT_FALSE(ResidentProcess::DrawSpecialEvent(settings, kHall, 7, "bench"));
}

}  // namespace
