// What the arena's windows work out before they show it.

#include "core/GData.h"
#include "core/Tables.h"
#include "protocol/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "state/managers/Character.h"
#include "tests/client/TestClient.h"
#include "tests/ui/pvp/PVPSamples.h"
#include "ui/pvp/PVPInfoWnds.h"
#include "ui/pvp/PVPRewardWnds.h"
#include "ui/pvp/PVPTiers.h"
#include "ui/pvp/reports/PVPVs3v3ReportWnd.h"
#include "ui/pvp/reports/PVPVsListObj.h"
#include "ui/pvp/rivals/PVPRivalObj.h"

using namespace game;

using enum PVPOverweightConditionType;
using enum PVPOverweightAwardType;

static Ref<PVPPlayerData> WithScore(uint32_t score) {
    return New<PVPPlayerData>({.SetId = kDuelSet, .Score = score, .ScoreMax = score});
}

TEST_F(TestClient, ABonusRaisesThePointsForAWin) {
    const struct {
        PVPOverweightSetting Bonus;
        PVPStanding::Gain Gain;
    } cases[] {{{.AwardType = PVPScoreRadio, .AwardTypePar1 = 1.05f}, {30, 32}},
               {{.AwardType = PVPScoreRadio, .AwardTypePar1 = 1}, {30, 30}},
               {{.AwardType = Item, .AwardTypePar1 = 201}, {30, 30}}};
    for (const auto& c : cases) EXPECT_EQ((PVPStanding {ArenaSet(kDuelSet), WithScore(1000), &c.Bonus}.ForAWin()), c.Gain);
    EXPECT_EQ((PVPStanding {ArenaSet(kDuelSet)}.ForAWin()), (PVPStanding::Gain {30, 30}));
}

TEST_F(TestClient, ABonusMayDependOnTheTiers) {
    const struct {
        PVPOverweightConditionType Condition;
        uint32_t Own, Rival;
        bool Holds;
    } cases[] {{None, 1000, 100, true},
               {SameHighClass, 1400, 1000, true},
               {SameHighClass, 1000, 999, false},
               {SameLowerClass, 1000, 1499, true},
               {SameLowerClass, 1000, 1500, false}};
    for (const auto& c : cases) {
        const PVPOverweightSetting bonus {.ConditionType = c.Condition};
        EXPECT_EQ((PVPStanding {ArenaSet(kDuelSet), WithScore(c.Own), &bonus}.HasBonusAgainst({.Score = c.Rival})), c.Holds)
            << c.Own << " " << c.Rival;
    }
}

TEST_F(TestClient, TheNextTierLiesAboveTheScore) {
    const struct {
        Ref<PVPPlayerData> Player;
        const char* Tier;
        float Share;
        const char* Score;
        uint32_t Award;
    } cases[] {{nullptr, "Silver", 0, "-", 106},
               {WithScore(20), "Wood", 0, "20/100", 107},
               {WithScore(750), "Silver", 0.5f, "750/1000", 106},
               {WithScore(9000), "", 0, "-", 0}};
    for (const auto& c : cases) {
        const PVPNextTier next = PVPNextTier::Of(kDuelSet, c.Player);
        EXPECT_EQ(next.Tier ? next.Tier->Name : Text(""), c.Tier);
        EXPECT_FLOAT_EQ(next.Share, c.Share);
        EXPECT_EQ(next.Score, c.Score);
        EXPECT_EQ(next.Award ? next.Award->Id : 0, c.Award) << c.Score;
    }
}

TEST_F(TestClient, TheBestAwardThatIsReachedCounts) {
    const std::pair<Ref<PVPPlayerData>, uint32_t> cases[] {
        {nullptr, 108}, {WithScore(20), 108}, {WithScore(1499), 106}, {WithScore(9000), 104}};
    for (const auto& [player, award] : cases) EXPECT_EQ(PVPRewardWnd::AwardOf(kDuelSet, player)->Id, award);
}

TEST_F(TestClient, ABattleIsToldFromThePlayersSide) {
    const Guid own = Service<Character>().AccountId(), other = Guid::NewGuid();
    const struct {
        PVPReportData Report;
        bool HasWon;
        std::optional<bool> FirstWave;
    } cases[] {{{.AtkerId = own, .AtkerWin = true, .Atker_Wave_Win = "[1,0,2]"}, true, true},
               {{.AtkerId = other, .DefenderId = own, .AtkerWin = true, .Atker_Wave_Win = "[1,0,2]"}, false, false},
               {{.AtkerId = other, .DefenderId = own, .Atker_Wave_Win = "[0]"}, true, true},
               {{.AtkerId = own, .Atker_Wave_Win = "[]"}, false, false},
               {{.AtkerId = own, .Atker_Wave_Win = "?"}, false, std::nullopt}};
    for (const auto& c : cases) {
        const PVPBattle battle = PVPBattle::Of(New(c.Report), Empty);
        EXPECT_EQ(battle.HasWon(), c.HasWon);
        EXPECT_EQ(PVPVs3v3ReportWnd::WaveWins(battle)[0], c.FirstWave);
    }
}

TEST_F(TestClient, TheAgeOfABattleIsInItsLargestUnit) {
    const std::pair<double, const char*> cases[] {{-5, "1s ago"},    {0.3, "1s ago"},  {59, "59s ago"},
                                                  {60, "1 min ago"}, {7200, "2h ago"}, {200'000, "2d ago"}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(PVPBattle::GetShowTime(GData::ServerTime().AddSeconds(-seconds)), text);
}

TEST_F(TestClient, ABonusTellsItsNumbers) {
    EXPECT_EQ(PVPOverweightInfo::Content({.AwardType = PVPItemRadio, .AwardTypePar1 = 1.5f, .Directions = "×{0}"}), "×1.5");
    EXPECT_EQ(PVPOverweightInfo::Content({.AwardType = Item, .AwardTypePar1 = 99999, .AwardTypePar2 = 2, .Directions = "{0} ×{1}"}),
              "- ×2");
}
