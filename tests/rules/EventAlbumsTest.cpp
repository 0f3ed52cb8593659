/*
 * Checks which two album halves an event shows when it is linked to an earlier or a later one.
 * Five events get two books apiece, and PagesOf picks the pair for an event and a time by
 * following the links in the event table.
 */
#include "rules/arrive/ArriveBooks.h"
#include "settings/GameSettingContext.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;
using enum ArriveBeforeAfterType;

const DateTime kNow(2024, 5, 13);

/// Linked events show the first half of the earlier one and the second half of the later one, as far as these are open.
TEST(EventAlbums, AreSharedByLinkedEvents) {
    GameSettingContext settings;
    // 1 and 2 point to each other, 3 stands alone, and 4 points to 5, which is already over
    // because its EndTime equals kNow.
    Fill(settings.Arrive,
         {{.Id = 1, .NextArriveId = 2}, {.Id = 2, .LastArriveId = 1}, {.Id = 3}, {.Id = 4, .NextArriveId = 5}, {.Id = 5, .EndTime = kNow}});
    Array<ArriveBookSetting> books;
    const Array<uint32_t> none {0, 0, 0, 0};
    for (uint32_t event = 1; event <= 5; ++event) {
        for (auto half : {前半, 後半})
            books.Add({.Id = 10 * event + static_cast<uint32_t>(half),
                       .ArriveId = event,
                       .BeforeAfterType = half,
                       .CollectHeros = none,
                       .BonusSkillIds = none,
                       .BonusItemIds = none,
                       .BonusItemNums = none,
                       .ItemIds = none,
                       .ItemNums = none});
    }
    Fill(settings.ArriveBook, books);

    // Book ids are ten times the event plus the half, so 21 is the second half of event 2. Event 4
    // expects 0, meaning no page: its partner is closed, and its own second half, 41, does not
    // step in.
    const struct {
        uint32_t Event, First, Second;
    } cases[] {{1, 10, 21}, {2, 10, 21}, {3, 30, 31}, {4, 40, 0}};
    for (const auto& [event, first, second] : cases) {
        const auto pages = ArriveBooks::PagesOf(settings, *settings.Arrive.Find(event), kNow, {});
        EXPECT_EQ(pages.First ? pages.First->Id : 0, first) << event;
        EXPECT_EQ(pages.Second ? pages.Second->Id : 0, second) << event;
    }
}

}  // namespace
