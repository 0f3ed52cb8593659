/*
 * Checks that an invite id gives a seed, that the same seed keeps the vote targets in one order
 * with favorites in front, and that equal seeds give equal draws.
 */
#include "rules/events/VoteOrder.h"
#include "settings/GameSettingContext.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

using namespace game;

TEST(VoteOrder, TheInviteIdWithoutItsLastDigitsIsTheSeed) {
    // The last two digits go, as from -250 to -2. Text without a number gives 0, and so does
    // 4294967296, which does not fit a 32-bit seed.
    const std::pair<Text, int32_t> cases[] {{"987", 9}, {"-250", -2}, {"", 0}, {nullptr, 0}, {"LANTERN", 0}, {"429496729600", 0}};
    for (const auto& [inviteId, seed] : cases) EXPECT_EQ(VoteOrder::SeedOf(inviteId), seed) << inviteId;
}

TEST(VoteOrder, StaysTheSameForAPlayerWithTheFavoritesFirst) {
    GameSettingContext tables;
    Fill(tables.VoteTargetSettings, {{.VoteTargetId = 1}, {.VoteTargetId = 2}, {.VoteTargetId = 3}});
    Array<Row<VoteTargetSetting>> targets;
    for (Row<VoteTargetSetting> target : tables.VoteTargetSettings) targets.Add(target);
    const auto sorted = [&](uint32_t favorite) {
        Array<uint32_t> ids;
        for (auto target : VoteOrder::Sorted(targets, "", [&](const VoteTargetSetting& each) { return each.VoteTargetId == favorite; }))
            ids.Add(target->VoteTargetId);
        return ids;
    };
    // No target has id 0, so this is the plain order; favorite 2 then moves to the front while 1
    // and 3 keep theirs.
    EXPECT_EQ(sorted(0), (Array<uint32_t> {1, 3, 2}));
    EXPECT_EQ(sorted(2), (Array<uint32_t> {2, 1, 3}));
}

TEST(VoteOrder, AnySeedDrawsWithinTheRange) {
    // The ends of the int32_t range are included because arithmetic on a seed can overflow there.
    for (int32_t seed : {0, -1, 200'000'000, std::numeric_limits<int32_t>::max(), std::numeric_limits<int32_t>::min()}) {
        VoteDraws draws(seed), again(seed);
        for (int i = 0; i < 100; ++i) {
            const int32_t draw = draws.Next();
            EXPECT_GE(draw, 0);
            EXPECT_EQ(draw, again.Next());
        }
    }
}
