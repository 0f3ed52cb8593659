#include "core/Widgets.h"
#include "engine/platform/Device.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "ui/events/EventBuffInfoWnd.h"
#include "ui/events/EventBuffListWnd.h"
#include "ui/events/ShareToXWnd.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/popups/HeroTipWnd.h"

using namespace game;

namespace {

constexpr uint32_t kEvent = 1, kSkill = 9000001, kItem = 601, kOwned = 10001, kMissing = 99;

struct EventBuffs : TestClient {
    static constexpr auto kHalf = ArriveBeforeAfterType::前半;
    using Bonuses = Array<EventBuffListWnd::Bonus>;
};

}  // namespace

TEST_F(EventBuffs, ABookListsItsSkillsBeforeItsItems) {
    ArriveBookSetting book {.Id = 1, .ArriveId = kEvent, .BeforeAfterType = kHalf};
    book.CollectHeros = {kOwned, kMissing, 0, kOwned};
    book.BonusSkillIds = {kSkill, 0, kSkill, 0};
    book.BonusItemIds = {kItem, kItem, kItem, 0};
    book.BonusItemNums = {50, 20, 10, 0};
    book.ItemIds = book.ItemNums = {0, 0, 0, 0};
    game::Fill(Service<GameSettingContext>().ArriveBook, {book});
    EXPECT_EQ(EventBuffListWnd::BonusesOf(kEvent, kHalf),
              (Bonuses {{kOwned, kSkill, kItem, 50, false}, {kOwned, 0, kItem, 50, false}, {kMissing, 0, kItem, 20, true}}));
    EXPECT_TRUE(EventBuffListWnd::BonusesOf(kEvent, ArriveBeforeAfterType::後半).IsEmpty());
}

TEST_F(EventBuffs, ATapOnABonusTellsWhatItTakes) {
    EventBuffListWnd::Create(Tables().Arrive.Find(kEvent), kHalf);
    EXPECT_EQ(TextOf<EventBuffListWnd>("_titleText"), GetString(21172));
    Click(CellOf<EventBuffListWnd>("_scroller", 0), "_eventBuff");
    EXPECT_TRUE(TextOf<EventBuffInfoWnd>("_name").EndsWith("'s Bonus for Your Team"));
    PressBack();
    EventBuffInfoWnd::Create(kOwned, 0, kItem, 5, true);
    EXPECT_TRUE(Sees("Unlocks when"));
}

TEST_F(EventBuffs, RecommendedHeroesKeepTheirOrder) {
    EventBuffListWnd::Create(Array<uint32_t> {10003, kOwned}, kHalf);
    EXPECT_EQ(TextOf<EventBuffListWnd>("_titleText"), GetString(21024));
    for (auto [row, hero] : {std::pair {0, 10003u}, {1, kOwned}}) {
        const auto icon = CellOf<EventBuffListWnd>("_scroller", row)->Object().Below<HeroObj>();
        EXPECT_EQ(icon->Xml->Id, hero);
    }
    Click(CellOf<EventBuffListWnd>("_scroller", 1), "_heroObj");
    EXPECT_TRUE(Shown<HeroTipWnd>());
}

TEST_F(EventBuffs, SharingLeavesTheOfferOpen) {
    Owner caller;
    int ends = 0;
    Device::Capture device;
    ShareToXWnd::Create("Two & two", "turntable_102_s", {&caller, [&] { ++ends; }});
    Press("Share");
    ShareToXWnd::Post("Two & two");
    EXPECT_EQ(device.Take(), (Array<Text> {"OpenAddress https://example.com/cn/forum_board.html?forum_id=22",
                                           "OpenAddress https://example.com/intent/tweet?text=Two%20%26%20two"}));
    EXPECT_EQ(ends, 0);
    Press("Maybe Later");
    EXPECT_EQ(ends, 1);
}
