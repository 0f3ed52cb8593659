/*
 * Covers the seasons, attempts, ranks and rival refreshes of PVP. The fixture fills the sets and
 * builds matching season and player records, which the tests deliver as server replies before they
 * question PVPManager. Attempts are never stored as such: they are worked out from the saved
 * number, the time since it was saved and the set's row. The last test also goes through
 * ShopManager, whose purchase records decide which refresh can still be bought.
 */
#include "protocol/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "rules/shops/ShopRows.h"
#include "state/managers/PVPManager.h"
#include "state/managers/ShopManager.h"
#include "tests/state/StateClient.h"

namespace game {

namespace {

// Set 1 regains one attempt per 30 minutes up to 5. Sets 2 and 3 keep the default battle type,
// which the manager treats as 1v1.
class PVPState : public StateClient {
protected:
    PVPManager& PVP = Service<PVPManager>();

    PVPState() {
        Fill(Rows.PVPSets, {{.Id = 1, .RecoveryTimesMax = 5, .RecoveryTimesRecoverOneMinutes = 30},
                            {.Id = 2},
                            {.Id = 3},
                            {.Id = 4, .BattleType = PVPBattleType::_3v3, .RecoveryTimesMax = 5}});
    }
    Ref<PVPOpenData> Season(uint32_t id, PVPOpenStateType type = {}) const {
        return New<PVPOpenData>({.Id = id, .OpenType = type, .OpenTime = Today, .EndTime = Tomorrow});
    }
    Ref<PVPPlayerData> Player(uint32_t times) const {
        // 65 minutes are two full steps of 30, so the player has two attempts more than `times`.
        // The remaining 5 minutes add nothing.
        return New<PVPPlayerData>({.SetId = 1, .PVPTimes = times, .PVPTimesUpdateTime = Now - TimeSpan::Minutes(65)});
    }
};

}  // namespace

TEST_F(PVPState, SeasonsRunAndAttemptsComeBack) {
    Receive<M2C_LoadPVP>(
        {.OpenDatas = {Season(3, PVPOpenStateType::Calculate), Season(1), Season(2, PVPOpenStateType::End), Season(4), Season(9)},
         .PlayerDatas = {Player(1)}});
    // Season 2 has ended, 4 is 3v3 and 9 has no row. A season in Calculate still counts, and the
    // order of the message is kept.
    EXPECT_EQ(Each(PVP.GetPVPOpenDatas(PVPBattleType::_1v1), &PVPOpenData::Id), (Ids {3, 1}));
    // One saved attempt and two regained make 3.
    EXPECT_EQ(PVP.GetPVPTimes(1), 3u);
    EXPECT_TRUE(PVP.IsAnyPVPTimeUse(PVPBattleType::_1v1));
    EXPECT_FALSE(PVP.IsAnyPVPTimeUse(PVPBattleType::_3v3));  // no record there
    // With no record at all, this overload gives the full 5.
    EXPECT_EQ(PVP.GetPVPTimes(Now, nullptr, 30, 5).Times, 5u);

    Ref<PVPOpenData> closed = Season(1);
    // Once the time to enter is over, set 1 offers no attempts, whatever has been regained. Its
    // season still appears in the ranking.
    closed->EnterEndTime = Now;
    Receive<M2C_BkUpdatePVP>({.OpenDatass = {closed, nullptr, Season(2)}});
    EXPECT_EQ(PVP.GetPVPTimes(1), 0u);
    EXPECT_EQ(Each(PVP.OpenDatasForShowRanking(), &PVPOpenData::Id), (Ids {1, 2}));
}

// The season is taken from a refused reply too, but the player's record needs both a success and
// an award. The three replies leave out one or the other before the last has both.
TEST_F(PVPState, OpeningTheWindowTakesThePlayersRecordOnlyWithAnAward) {
    M2C_OpenWndLoadPVP reply {.LoadPlayerResult = LoadPVPPlayerResult::PVP_OpenData_WaitOpen,
                              .OpenData = Season(1),
                              .PlayerData = Player(2),
                              .EndAward = New<PVPEndAward>()};
    Receive(reply);
    EXPECT_TRUE(PVP.GetPVPOpenData(1));
    EXPECT_EQ(PVP.GetPVPTimes(1), 0u);

    ShowArguments({16504});
    Owner window;
    Text told;
    // With the whole reply at hand, the text can name the season's opening time, and it goes to
    // the alert and the callback alike. The bare result below has no season, so the alert shows
    // just its name.
    EXPECT_TRUE(PVP.CheckShowError(New(reply), {&window, [&](Text text) { told = text; }}));
    EXPECT_EQ(TakeAlert(), "16504: 2026/06/10 05:00");
    EXPECT_EQ(told, "16504: 2026/06/10 05:00");
    EXPECT_TRUE(PVP.CheckShowError(reply.LoadPlayerResult, nullptr));
    EXPECT_EQ(TakeAlert(), "PVP_OpenData_WaitOpen");

    Receive<M2C_OpenWndLoadPVP>({.PlayerData = Player(2)});
    EXPECT_EQ(PVP.GetPVPTimes(1), 0u);
    reply.LoadPlayerResult = LoadPVPPlayerResult::Success;
    Receive(reply);
    // Two saved attempts and two regained make 4.
    EXPECT_EQ(PVP.GetPVPTimes(1), 4u);
}

TEST_F(PVPState, TheNextRankAndTheNextRefreshAreTheLowestLeft) {
    Fill(Rows.PVPScores, {{.SetId = 1, .Score = 2000}, {.SetId = 1, .Score = 0}, {.SetId = 1, .Score = 1000}});
    // The next rank must lie above the given score: 0 itself is passed over and 1000 comes before
    // 2000, although 2000 is the first row.
    EXPECT_EQ(PVP.GetNextScoreSetting(1, 0)->Score, 1000u);
    EXPECT_FALSE(PVP.GetNextScoreSetting(1, 2000));

    auto refresh = [](uint32_t id) {
        return ShopSetting {.Id = id,
                            .Sale = Solution::Yes,
                            .LimitType = ShopLimitType::Day,
                            .LimitAmount = 2,
                            .Effect = ShopEffect::PVPRivalUpdateTimeZero};
    };
    // The rows are in falling order, so the lowest id is not simply the first one found.
    Fill(Rows.Shop, {refresh(3), refresh(2), refresh(1)});
    // Shop 1 has used both of today's purchases, while shop 2 has one left. That makes 2 the
    // lowest id that can still be bought.
    Service<ShopManager>().LoadData({}, {New<ShopData>({.ShopId = 1, .RefreshAmount = 2, .RefreshTime = Today}),
                                         New<ShopData>({.ShopId = 2, .RefreshAmount = 1, .RefreshTime = Today})});
    EXPECT_EQ(PVP.GetRivalUpdateTimeZeroShop()->Id, 2u);
    EXPECT_EQ(PVP.GetRivalUpdateTimeZeroShopBuyTimes(), 3u);
}

}  // namespace game
