#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "engine/scroll/ScrollArea.h"
#include "protocol/Gifts.h"
#include "server/Wording.h"
#include "server/rules/Login.h"
#include "state/managers/Character.h"
#include "state/managers/VoteManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/Days.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/Stock.h"
#include "tests/ui/events/VoteSamples.h"
#include "ui/events/vote/VoteCostWnd.h"
#include "ui/events/vote/VoteHeroInfoWnd.h"
#include "ui/events/vote/VoteHeroPlayerRankingWnd.h"
#include "ui/events/vote/VoteRankingWnd.h"
#include "ui/events/vote/VoteShowWnd.h"
#include "ui/events/vote/VoteWnd.h"
#include "ui/quests/VoteQuestWnd.h"

using namespace game;

namespace {

class Votes : public HomeClient {
protected:
    Votes() : HomeClient("late") {}

    void OpenBallot(uint32_t group) {
        VoteWnd::Create(group);
        Settle();
    }
    Handle<VoteTaggetObj> FirstTarget() { return CellOf<VoteWnd>("_scroller", 0).As<VoteTaggetObj>(); }
};

}  // namespace

TEST_F(Votes, APhaseDependsOnWhatHasEnded) {
    const DateTime now(2026, 1, 10), before = now.AddDays(-1), after = now.AddDays(1);
    const auto phase = [&](std::initializer_list<std::pair<DateTime, DateTime>> times) {
        static std::deque<VoteSetSetting> rows;
        Array<Row<VoteSetSetting>> sets;
        for (const auto& [middle, end] : times) sets.Add(&rows.emplace_back(VoteSetSetting {.MiddleTime = middle, .EndTime = end}));
        return VoteShowWnd::Phase::Of(sets, now);
    };
    using Phase = VoteShowWnd::Phase;
    EXPECT_EQ(phase({}), Phase());
    EXPECT_EQ(phase({{after, after}}), (Phase {.CanVote = true}));
    EXPECT_EQ(phase({{before, after}}), (Phase {.CanVote = true, .HasMiddleRanking = true}));
    EXPECT_EQ(phase({{before, DateTime()}}), (Phase {.CanVote = true, .HasMiddleRanking = true}));  // it never ends
    EXPECT_EQ(phase({{before, now}}), (Phase {.HasMiddleRanking = true, .HasFinalRanking = true}));
    EXPECT_EQ(phase({{before, now}, {after, after}}), (Phase {true, true, true}));
}

TEST_F(Votes, TheFirstPageFollowsAVoteThatEnds) {
    VoteShowWnd::Create(VoteBanner(kMidsummer));
    EXPECT_TRUE(CanPress("_voteBtn"));
    LetDaysPass(*this, 6);
    EXPECT_FALSE(CanPress("_voteBtn"));
    Click<VoteShowWnd>("_finalRankingBtn");
    EXPECT_TRUE(Shown<VoteRankingWnd>());
}

TEST_F(Votes, PointsMakeAVoteCountTwice) {
    SetStock(*this, kWishSlip, 10);
    OpenBallot(kPoll);
    const uint32_t target = FirstTarget()->TargetXml->VoteTargetId;
    Click(FirstTarget(), "_voteBtn");
    Click<VoteCostWnd>("_usePointBtn");
    Click<VoteCostWnd>("_sureBtn");
    EXPECT_EQ(Held(kWishSlip), 9u);
    EXPECT_EQ(Service<VoteManager>().GetData(target)->Num, 2u);
    EXPECT_EQ(TextOf(FirstTarget(), "_addNumText"), "+2");
}

TEST_F(Votes, WhatTheSlipsDoNotCoverIsNotSent) {
    SetStock(*this, kWishSlip, 0);
    OpenBallot(kPoll);
    Click(FirstTarget(), "_voteBtn");
    Click<VoteCostWnd>("_sureBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(35447));
    EXPECT_FALSE(Server.Last<C2M_VoteTarget>());
}

TEST_F(Votes, AFavoriteMovesToTheFront) {
    OpenBallot(kPoll);
    const Handle<VoteTaggetObj> second = CellOf<VoteWnd>("_scroller", 1).As<VoteTaggetObj>();
    const uint32_t target = second->TargetXml->VoteTargetId;
    Click(second, "_favorBtn");
    EXPECT_EQ(FirstTarget()->TargetXml->VoteTargetId, target);
    AnswerLate(*this, [this] { Click(FirstTarget(), "_favorBtn"); });
    EXPECT_NE(FirstTarget()->TargetXml->VoteTargetId, target);
}

TEST_F(Votes, OnlyVotesForHeroesHaveLeadersToShow) {
    OpenBallot(kPoll);
    const Text first = TextOf<VoteWnd>("_topMainTitle");
    Pass(5.5);
    EXPECT_NE(TextOf<VoteWnd>("_topMainTitle"), first);
    Server.TakeRequests();
    Press("Treasures");
    EXPECT_FALSE(Widget<VoteWnd>("_topObj")->IsVisible());
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(Votes, TheBallotLeadsToItsQuestsAndBackToTheFirstPage) {
    VoteShowWnd::Create(VoteBanner(kPoll));
    Click<VoteShowWnd>("_voteBtn");
    Click<VoteWnd>("_questBtn");
    EXPECT_TRUE(Shown<VoteQuestWnd>());
    PressBack();
    PressBack();
    EXPECT_TRUE(Shown<VoteShowWnd>());
}

TEST_F(Votes, AProfilePagesThroughAllHeroesOfACandidate) {
    VoteHeroInfoWnd::Create("Duo", 1, {10002, 99, 10004});
    EXPECT_EQ(TextOf<VoteHeroInfoWnd>("_heroName"), "Blaze");
    Click<VoteHeroInfoWnd>("_leftBtn");
    EXPECT_EQ(TextOf<VoteHeroInfoWnd>("_heroName"), "Pepper");
    Click<VoteHeroInfoWnd>("_rightBtn");
    EXPECT_EQ(TextOf<VoteHeroInfoWnd>("_heroName"), "Blaze");
    PressBack();
    VoteHeroInfoWnd::Create("Nobody", 1, {});
    EXPECT_FALSE(Shown<VoteHeroInfoWnd>());
    // An item that has Blaze's id.
    EXPECT_TRUE(VoteHeroInfoWnd::HeroesOf({.TargetType = VoteTargetType::Item, .TargetTypeId = 10002}).IsEmpty());
}

TEST_F(Votes, TheNextProfileBeginsAtItsTop) {
    Text life = "";
    for (int year = 0; year < 99; ++year) life += "Another year went by. ";
    game::Fill(Service<GameSettingContext>().HeroBook, {{.Id = 10002, .FamiliarData = life}, {.Id = 10004, .FamiliarData = life}});
    VoteHeroInfoWnd::Create("Duo", 10002, {10004});
    Drag(Widget<VoteHeroInfoWnd>("_familiarText"), {0, 200});
    const Handle<ScrollArea> profile = Widget<VoteHeroInfoWnd>("_familiarText")->Above<ScrollArea>();
    ASSERT_GT(profile->Progress(), 0);
    Click<VoteHeroInfoWnd>("_rightBtn");
    EXPECT_EQ(profile->Progress(), 0);
}

TEST_F(Votes, AVoteThatEndsMeanwhileTakesNoMoreSlips) {
    SetStock(*this, kWishSlip, 10);
    OpenBallot(kMidsummer);
    LetDaysPass(*this, 6);
    Click(FirstTarget(), "_voteBtn");
    Click<VoteCostWnd>("_sureBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(35445));
    EXPECT_EQ(Held(kWishSlip), 10u);
}

TEST_F(Votes, TheResultsHaveATabForEachSetThatHasEnded) {
    const Row<VoteSetSetting> set = Tables().VoteSetSettings.Find(kFestivalSet);
    const std::pair<DateTime, uint32_t> closed[] {{set->StartTime.AddDays(-1), 0}, {set->StartTime, 0}, {set->EndTime, 1}};
    for (const auto& [now, count] : closed) EXPECT_EQ(VoteSets::Closed(kMidsummer, now).Count(), count);
}

TEST_F(Votes, TheStandingsComeInTheMiddleAndTheNumbersAtTheEnd) {
    VoteConfirmWnd::Create(kMidsummer, VoteRankingTimeType::MiddleTime);
    Settle();
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(35403));
    PressBack();

    LetDaysPass(*this, 3);
    VoteConfirmWnd::Create(kMidsummer, VoteRankingTimeType::MiddleTime);
    EXPECT_FALSE(CanPress(Widget(CellOf<VoteConfirmWnd>("_scroller", 0), "_viewBtn")));
    PressBack();

    LetDaysPass(*this, 3);
    VoteRankingWnd::Create(kMidsummer);
    Click<VoteRankingWnd>("_detailBtn");
    Click(CellOf<VoteConfirmWnd>("_scroller", 0), "_viewBtn");
    EXPECT_TRUE(Shown<VoteHeroPlayerRankingWnd>());
    Click<VoteHeroPlayerRankingWnd>("_awardBtn");
    EXPECT_TRUE(Shown<VoteRewardWnd>());
}

TEST_F(Votes, TheVotersComeInPagesUntilOneFails) {
    const auto page = [](int32_t first, bool end) {
        M2C_VoteLoadPlayerRanking reply {.TargetId = 1, .RankingDatas = Empty, .LoadEnd = end};
        for (int32_t rank = first; rank < first + 20; ++rank)
            reply.RankingDatas.Add(New<VoteRankingPlayerData>({.Ranking = rank, .Num = 100 - rank, .Name = Format("P{0}", rank)}));
        return reply;
    };
    Server.Reply<C2M_VoteLoadPlayerRanking>(page(1, false));
    VoteHeroPlayerRankingWnd::Create(1);
    Settle();
    Server.Reply<C2M_VoteLoadPlayerRanking>(page(21, false));
    const auto list = Shown<VoteHeroPlayerRankingWnd>()->Object().Below<ScrollList>();
    list->JumpTo(19);
    Settle();
    EXPECT_EQ(Server.Last<C2M_VoteLoadPlayerRanking>()->LoadRank, 19);
    Server.Reply<C2M_VoteLoadPlayerRanking>({.Result = M2C_VoteLoadPlayerRanking::ResultType::NotOpen});
    list->JumpTo(39);
    Settle();
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(35403));
    PressBack();
    Server.TakeRequests();
    list->JumpTo(0);
    Settle();
    list->JumpTo(39);
    Settle();
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(Votes, VotersShowTheirRankAndAnEmptyPageIsTheLast) {
    const auto voter = [](int32_t rank) { return New<VoteRankingPlayerData>({.Ranking = rank, .Num = 1, .Name = "P"}); };
    Server.Reply<C2M_VoteLoadPlayerRanking>({.TargetId = 1, .SelfData = voter(0), .RankingDatas = {voter(3), voter(4)}});
    VoteHeroPlayerRankingWnd::Create(1);
    Server.Reply<C2M_VoteLoadPlayerRanking>({.TargetId = 1, .RankingDatas = Empty});
    Server.TakeRequests();
    Settle();
    EXPECT_TRUE(Sees("Rank -"));
    EXPECT_EQ(TextOf(Widget<VoteHeroPlayerRankingWnd>("_selfRow")->Get<PlayerRow>(), "_name"), Service<Character>().Name());
    EXPECT_FALSE(Sees("Rank 3"));
    EXPECT_TRUE(Sees("Rank 4"));
    EXPECT_LE(Server.TakeRequests().Count(), 2u);
}

TEST_F(Votes, APrizeForASinglePlaceHasABadge) {
    VoteRewardWnd::Create(1);
    Settle();
    const auto badgeOf = [this](int row) { return CellOf<VoteRewardWnd>("_scroller", row)->Object().Below<VoteRankBadge>(); };
    EXPECT_TRUE(badgeOf(0));
    EXPECT_FALSE(badgeOf(1));
}

TEST_F(Votes, TheTopVotersFindTheirPrizeInTheGiftBox) {
    const auto prizesOf = [](server::Player& player) {
        return std::ranges::count(player.Get<M2C_LoadGiftBoxs>()->Datas, server::CaptionToken("Vote.Prize"), &GiftBoxData::Comment);
    };
    Server.Change([](server::Player& player) {
        player.Get<M2C_LoadVote>()->Datas.Add(New<VoteData>({.VoteSetId = kFestivalSet, .VoteTargetId = 31, .Num = 90'000}));
    });
    Server.Advance(TimeSpan::Days(6));
    Server.Change([&](server::Player& player) {
        server::Arrive(player);
        EXPECT_EQ(prizesOf(player), 3);
        server::Arrive(player);
        EXPECT_EQ(prizesOf(player), 3);
    });
}
