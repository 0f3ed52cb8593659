#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "protocol/records/MonthlyActivities.h"
#include "protocol/records/Purchases.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/MonthlyActivityManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/passes/season/PassSamples.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/passes/season/MonthlyActivityContent.h"
#include "ui/passes/season/MonthlyActivityWnd.h"

using namespace game;

namespace {

struct Pass : TestClient {
    static constexpr uint32_t kElder = 231, kTotal = 233;

    Row<MonthlyActivitySetting> Xml = Tables().MonthlyActivities.Find(1);

    void Have(uint32_t level, uint32_t activity, const Array<Ref<MonthlyActivityRewardData>>& rewards) {
        auto record = New<MonthlyActivityClient>();
        record->SettingId = Xml->Id;
        record->Level = level;
        record->Activity = activity;
        record->Rewards = rewards;
        Service<MonthlyActivityManager>().UpdateData({record});
    }
    static Ref<MonthlyActivityRewardData> Taken(uint32_t level, bool elder = false, bool higher = false) {
        auto reward = New<MonthlyActivityRewardData>();
        reward->Level = level;
        reward->GetBase = true;
        reward->GetElder = elder;
        reward->GetHigher = higher;
        return reward;
    }
    void Buy(uint32_t iapId) {
        Service<IAPShopManager>().UpdateData({New<IAPShopData>({.IAPId = iapId, .RefreshAmount = 1, .RefreshTime = Server.Now()})});
    }
    MonthlyActivityContent Now() const { return MonthlyActivityContent::Now(Xml); }
};

}  // namespace

TEST_F(Pass, ALevelShowsATipUntilEachOwnedTierIsClaimed) {
    Have(0, 50, {});
    EXPECT_FALSE(Now().HaveAwardTip());
    Have(1, 0, {});
    EXPECT_TRUE(Now().HaveAwardTip());
    Have(1, 0, {Taken(1)});
    EXPECT_FALSE(Now().HaveAwardTip());

    Buy(kElder);
    EXPECT_TRUE(Now().HasElder() && !Now().HasTotal());
    EXPECT_TRUE(Now().HaveAwardTip());
    EXPECT_FLOAT_EQ(Now().GetExpBonus(), 0.1f);
    Have(1, 0, {Taken(1, /*elder=*/true)});
    EXPECT_FALSE(Now().HaveAwardTip());

    Buy(kTotal);
    EXPECT_TRUE(Now().OwnsHigher() && !Now().HasHigher());
    EXPECT_TRUE(Now().HaveAwardTip());
    EXPECT_FLOAT_EQ(Now().GetExpBonus(), 0.1f + 0.2f);
}

TEST_F(Pass, PointsBeyondTheTopLevelEarnTheLoopReward) {
    const auto pass = Now();
    const uint32_t top = pass.TopLevel();
    Array<Ref<MonthlyActivityRewardData>> all;
    for (const auto& level : pass.Levels()) all.Add(Taken(level->Level));
    for (auto [level, activity, amount] : {std::tuple {top, Xml->LoopActivity - 1, 0u},
                                           {top, 2 * Xml->LoopActivity + 1, 2 * Xml->LoopItemNum},
                                           {top - 1, 2 * Xml->LoopActivity, 0u}}) {
        Have(level, activity, all);
        EXPECT_EQ(Now().LoopAmount(), amount) << level << " " << activity;
        EXPECT_EQ(Now().HaveAwardTip(), amount != 0);
        EXPECT_EQ(bool(Now().NextLevel()), level != top);
    }
}

TEST_F(Pass, AWeekCountsOnceItHasBegun) {
    constexpr uint32_t kWeek = 3;
    const auto pass = Now();
    const DateTime start = Xml->StartTime;
    EXPECT_FALSE(pass.PeriodTargetCheck(start.AddDays(100), 0));
    EXPECT_FALSE(pass.PeriodTargetCheck(start.AddDays(13), kWeek));
    EXPECT_TRUE(pass.PeriodTargetCheck(start.AddDays(14), kWeek));

    const auto week = Tables().MonthlyActivityQuests.Find({Xml->Id, QuestPeriodType::周期間, kWeek});
    EXPECT_FALSE(pass.HaveWeekTip(Server.Now(), kWeek));
    Server.Change([&](server::Player& player) { player.Quest(*player.Tables.Quest.Find(week->Quests.First()))->FinCount = 500; });
    Settle();
    EXPECT_TRUE(pass.HaveWeekTip(Server.Now(), kWeek));
    EXPECT_FALSE(pass.HaveWeekTip(Server.Now(), kWeek + 1));
    EXPECT_FALSE(pass.HaveWeekTip(start.AddDays(13), kWeek));
}

TEST_F(Pass, AfterItsEndOnlyAMonthlyPassStillShowsATip) {
    Have(1, 0, {});
    EXPECT_TRUE(EventActivityWnd::AwardPage::CheckTip(Xml));
    EXPECT_TRUE(Now().CheckOpen());
    EndPasses();
    Xml = Tables().MonthlyActivities.Find(1);
    EXPECT_FALSE(EventActivityWnd::AwardPage::CheckTip(Xml));
    EXPECT_TRUE(MonthlyActivityWnd::CheckTip(Xml, Xml->EndTime.AddDays(1)));
    EXPECT_FALSE(Now().CheckOpen());
    EXPECT_TRUE(Sees("ended"));
}
