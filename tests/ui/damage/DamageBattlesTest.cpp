/*
 * Tests the damage battles, from the counting rules to the windows that show them. The first tests
 * ask DamageAttacks, DamageTalents and DamageLevels directly; the others open a window, press its
 * buttons and compare the texts and the requests that reached the server. Record builds a player's
 * own standing, and Open gives the same one to the server's reply and to the window. TakeRequests
 * empties the log of requests, so a test calls it before a step that must send nothing.
 */
#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/DamageBattles.h"
#include "protocol/Shops.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/shops/ShopRows.h"
#include "server/GameServer.h"
#include "tests/client/TestClient.h"
#include "tests/ui/LateReply.h"
#include "ui/battle/ends/BossResults.h"
#include "ui/damage/DamageBattleCheckTicketWnd.h"
#include "ui/damage/DamageBattleSkills.h"
#include "ui/damage/DamageBattleStageWnd.h"
#include "ui/damage/DamageBattleTDLVRewardWnd.h"
#include "ui/damage/DamageBattleWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/team/HPEditTeamWnd.h"

using namespace game;

namespace {

constexpr uint32_t kBattle = 2;

struct DamageBattles : HomeClient {
    DamageBattles() : HomeClient("late") {}

    // Both times are now, so the attacks count for today; a test for an older day moves ResetTime
    // back itself.
    static Ref<DamageBattlePlayerAllRanking> Record(uint32_t attacks = 0, int64_t total = 0) {
        auto own = New<DamageBattlePlayerAllRanking>();
        own->SettingId = kBattle;
        own->AtkCnt = attacks;
        own->TotalDmg = total;
        own->DailyMaxDmg = total;
        own->ResetTime = own->DailyMaxDmgTime = GData::ServerTime();
        return own;
    }
    void Open(const Ref<DamageBattlePlayerAllRanking>& own) {
        // Without a record no reply is prepared, and the window opens as for a player who has yet
        // to attack.
        if (own) Server.Reply<C2M_LoadDamageBattleSelfRanking>({.settingId = kBattle, .selfRanking = own});
        DamageBattleWnd::Create(Tables().DamageBattle.Find(kBattle), own);
        Settle();
    }
};

}  // namespace

TEST_F(DamageBattles, AttacksAreCountedAnewEachDay) {
    const DateTime now = GData::ServerTime();
    DamageBattleSetting battle = *Tables().DamageBattle.Find(kBattle), endless = battle;
    // A daily count of 0 means no limit: even after 30 attacks the text is "--" and the player can
    // go.
    endless.DailyAtkCnt = 0;
    auto yesterday = Record(3);
    // The 3 attacks stay in the record but belong to an older day, so the text is "3/3" again.
    yesterday->ResetTime = now.AddDays(-1);
    const struct {
        const char* Case;
        const DamageBattleSetting& Battle;
        Ref<DamageBattlePlayerAllRanking> Own;
        const char* Count;
        bool CanGo, ShowsBuy;
    } cases[] {{"none yet", battle, nullptr, "3/3", true, false},
               {"one used", battle, Record(1), "2/3", true, false},
               {"all used", battle, Record(3), "0/3", false, true},
               {"used yesterday", battle, yesterday, "3/3", true, false},
               {"without a limit", endless, Record(30), "--", true, false}};
    for (const auto& [name, xml, own, count, canGo, showsBuy] : cases) {
        const DamageAttacks attacks = DamageAttacks::Of(xml, own, now);
        EXPECT_EQ(std::tuple(attacks.CountText(), attacks.CanGo, attacks.ShowsBuy), std::tuple(Text(count), canGo, showsBuy)) << name;
    }
}

TEST_F(DamageBattles, RaisingATalentCostsTheSumOfItsLevels) {
    const DamageBattleSetting& battle = *Tables().DamageBattle.Find(kBattle);
    auto own = Record();
    own->TalentLvs = {2};
    const DamageTalents talents = DamageTalents::Of(battle, own, GData::ServerTime());
    // Two levels of the first talent took 6 of the 30 points, which leaves 24. Talents beyond the
    // end of TalentLvs count as level 0.
    EXPECT_EQ(std::tuple(talents.All.Count(), talents.TotalTP, talents.RemainTP), std::tuple(3u, 30, 24));
    EXPECT_EQ(std::pair(talents.All[0].Lv, talents.All[1].Lv), std::pair(2u, 0u));
    // The cost covers only the added levels: from 2 to 3 takes 6, and from 0 to 3 takes 12. Two
    // more from level 2 would need a level 4, which has no row, so there is no cost.
    EXPECT_EQ(talents.All[0].CostOf(1), 6);
    EXPECT_EQ(talents.All[0].CostOf(2), std::nullopt);
    EXPECT_EQ(talents.All[1].CostOf(3), 12);
    EXPECT_TRUE(talents.All[1].CanRaise(3, 12));
    EXPECT_FALSE(talents.All[1].CanRaise(3, 11));
    EXPECT_FALSE(talents.All[0].CanRaise(2, 99)) << "a level that the tables lack";
}

TEST_F(DamageBattles, TheNextRewardIsTheFirstNotReached) {
    // Each pair is a total and the reward expected next. Exactly 10000 counts as reached, so the
    // next is 100000; beyond the last reward the answer stays at the last.
    const std::pair<int64_t, int64_t> cases[] {{0, 10000}, {9999, 10000}, {10000, 100000}, {500000000, 100000000}};
    for (const auto& [total, expected] : cases) EXPECT_EQ(DamageLevels::NextOf(kBattle, total)->Dmg, expected) << total;
    EXPECT_FALSE(DamageLevels::NextOf(99, 0));
    Open(Record(0, 500000000));
    EXPECT_TRUE(Widget<DamageBattleWnd>("_reachedMark")->IsShown());
    Press("_levelBtn");
    EXPECT_EQ(TextOf<DamageBattleTDLVRewardWnd>("_totalDmg"), "500000000");
    EXPECT_TRUE(Widget(CellOf<DamageBattleTDLVRewardWnd>("_scroller", 3), "_reachedMark")->IsShown());
}

TEST_F(DamageBattles, TheListLeadsToABossAndBack) {
    DamageBattleStageWnd::Create();
    Press("The Patient Bell");
    ASSERT_TRUE(Shown<DamageBattleWnd>());
    EXPECT_TRUE(Sees("--"));
    PressBack();
    EXPECT_TRUE(Shown<DamageBattleStageWnd>());
    Server.Reply<C2M_LoadDamageBattleSelfRanking>({.settingId = 3, .state = DamageBattleState::Closed});
    Press("The Patient Bell");
    EXPECT_TRUE(Sees(GetString(25004)));
    PressBack();
    EXPECT_TRUE(Shown<StageAreaWnd>());
}

TEST_F(DamageBattles, ComingBackFromARankingRefreshesTheRecord) {
    Open(Record(0, 100));
    Press("_totalDmgRankBtn");
    // Set only after the window has opened with 100, so that 300 has to come from a later request.
    Server.Reply<C2M_LoadDamageBattleSelfRanking>({.settingId = kBattle, .selfRanking = Record(0, 300)});
    PressBack();
    EXPECT_EQ(TextOf<DamageBattleWnd>("_totalDmg"), "300");
}

TEST_F(DamageBattles, MoreAttacksAreForSaleOnceTheFreeOnesAreSpent) {
    Open(Record(3));
    Press("Fight");
    EXPECT_TRUE(Sees(GetString(25507)));
    Press("Buy");
    Press("OK");
    EXPECT_EQ(Server.Last<C2M_BuyShopProduct>()->ShopId, 6132u);
    // One bought attack raises what is left from 0 to 1, while the limit after the slash stays 3.
    EXPECT_EQ(TextOf<DamageBattleWnd>("_atkCnt"), "1/3");
    Press("_atkCntBtn");
    EXPECT_EQ(TextOf<DamageBattleCheckTicketWnd>("_bought"), "1");
}

TEST_F(DamageBattles, ATalentIsRaisedWhileItsPointsLast) {
    Open(nullptr);
    Click(Shown<DamageBattleWnd>()->Object().AllBelow<DamageBattleSkillObj>()[0], "_btn");
    Press("DamageBattleSkillStrengthenWnd/_addBtn");
    Press("Raise");
    // The window proposes one level and _addBtn adds another.
    EXPECT_EQ(Server.Last<C2M_DamageBattleTalentAdd>()->AddLv, 2u);
    EXPECT_TRUE(Sees("Talent raised!"));
    EXPECT_EQ(Shown<DamageBattleSkillStrengthenWnd>()->Talent().Lv, 2u);
    Press("_leftBtn");
    EXPECT_FALSE(Sees("Talent raised!"));  // it was another one
    // Left of the first talent wraps around to the one with Id 3.
    EXPECT_EQ(Shown<DamageBattleSkillStrengthenWnd>()->Talent().Xml->Id, 3u);
    PressBack();
    EXPECT_EQ(TextOf<DamageBattleWnd>("_tp"), "24/30");
    Press("Reset");
    EXPECT_EQ(TextOf<DamageBattleWnd>("_tp"), "30/30");
    // All points are back, so a second reset has nothing to do and must send no request.
    Server.TakeRequests();
    Press("Reset");
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(DamageBattles, ATalentThatALateReplyHasRaisedCanBeRaisedFurther) {
    Open(nullptr);
    Click(Shown<DamageBattleWnd>()->Object().AllBelow<DamageBattleSkillObj>()[0], "_btn");
    AnswerLate(*this, [&] { Press("Raise"); });
    // The late reply must still bring the window to level 1, since the next raise builds on it to
    // reach 2.
    EXPECT_EQ(Shown<DamageBattleSkillStrengthenWnd>()->Talent().Lv, 1u);
    Press("Raise");
    EXPECT_EQ(Shown<DamageBattleSkillStrengthenWnd>()->Talent().Lv, 2u);
}

TEST_F(DamageBattles, ATalentBeyondThePointsIsRefusedAtOnce) {
    auto own = Record();
    own->TalentLvs = {3, 3};
    Open(own);
    Click(Shown<DamageBattleWnd>()->Object().AllBelow<DamageBattleSkillObj>()[2], "_btn");
    // Three levels of each of the first two talents cost 12, so 6 of the 30 points are left. Two
    // presses ask for three levels, which is more than that pays for.
    for (int more = 0; more < 2; ++more) Press("DamageBattleSkillStrengthenWnd/_addBtn");
    Server.TakeRequests();
    Press("Raise");
    EXPECT_TRUE(Sees(GetString(25509)));
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(DamageBattles, ASkipRepeatsTheBestOfTheDay) {
    Server.Reply<C2M_SkipDamageBattle>(
        {.Result = M2C_SkipDamageBattle::ResultType::Success, .SettingId = kBattle, .Dmg = 700, .SelfRanking = Record(2, 1400)});
    Open(Record(1, 700));
    Press("Quick Battle");
    EXPECT_TRUE(TextOf<AlertYesNoWnd>("_commentText").Contains("700"));
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(TextOf<DamageBattleReportWnd>("_dmgText"), "700");
    EXPECT_FALSE(Sees("MVP"));
    Press("OK");
    // The skip's reply carries 2 attacks, so 1 of 3 is left.
    EXPECT_EQ(TextOf<DamageBattleWnd>("_atkCnt"), "1/3");
}
