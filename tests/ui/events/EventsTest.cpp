#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "settings/SmallRows.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Stock.h"
#include "tests/ui/Stories.h"
#include "tests/ui/draw/DrawSteps.h"
#include "tests/ui/events/EventSamples.h"
#include "tests/ui/shop/Wares.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/story/DialogScreen.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;

namespace {

/// What the late player holds of each event's item.
constexpr int64_t kStock = 200;

class Events : public HomeClient {
protected:
    Events() : HomeClient("late") {}

    Text Alert() { return TextOf<AlertWnd>("_commentText"); }

    void CloseRewards() {
        Pass(3);
        ASSERT_TRUE(Shown<AwardOneGet>() || Shown<MutiShowInfoWnd>());
        PressBack();
    }

    /// Takes all prizes out of the raffle's first box but those with these ids.
    void LeaveInFirstBox(const Array<uint32_t>& ids) {
        Server.Change([&](server::Player& player) {
            const auto record = player.FindOrAdd(player.Get<M2C_LoadActivityReward>()->Datas, &ActivityRewardData::ActivityId, kRaffle);
            record->GroupId = 1;
            for (auto prize : PrizesOf(player.Tables, *player.Tables.ActivityRewardGroups.Find(kRaffle))) {
                if (prize->GroupId != 1 || ids.Contains(prize->Id)) continue;
                record->RewardLists.Add(
                    New<ActivityRewardListData>({.ActivityId = kRaffle, .SettingId = prize->Id, .DrawAmount = prize->RewardDrawAmount}));
            }
        });
    }

    /// Changes an event, which is then the only one in the table.
    void ChangeEvent(uint32_t id, const std::function<void(ActivityRewardGroupSetting&)>& change) {
        ActivityRewardGroupSetting event = *server::SampleTables().ActivityRewardGroups.Find(id);
        change(event);
        game::Fill(Service<GameSettingContext>().ActivityRewardGroups, {event});
    }
};

Ref<ActivityRewardData> RecordWith(const Text& info) {
    return New<ActivityRewardData>({.ActivityInfoStr = info});
}

}  // namespace

TEST(EventBoards, WhatCannotBeReadIsAnEmptyBoard) {
    const ActivityRewardGroupSetting event {.HeroAniPar = "021#041", .Parameter = 4, .ParameterText = "many"};
    for (const char* info : {"", "{", "null", "[[1],[0]]", "[[1],[0],[]]", "[[1],[0],null]"}) {
        const FlopCardData cards = FlopCardData::Of(event, RecordWith(info));
        EXPECT_TRUE(cards.IsEmptyData() && !cards.IsPlayEnd()) << info;
        EXPECT_EQ(cards.ExchangeCost, 2147483647);
        EXPECT_TRUE(GuessingAwardData::Of(RecordWith(info)).GuessingIds.IsEmpty()) << info;
    }
    EXPECT_EQ(FlopCardData::Of(event, RecordWith("[[1,1],[0,0],[3]]")).GetShowFace(true), "041");
    EXPECT_EQ(FlopCardData::Of(event, RecordWith("[[1,1],[0,0],[4]]")).GetShowFace(true), "011");
    EXPECT_FALSE(FlopCardData::Of(event, RecordWith("[[1,1],[1],[1]]")).IsPlayEnd());
    EXPECT_EQ(GuessingAwardData::Of(RecordWith("[[7,8,9],[1],[0,0]]")).TakeAllPrice(event), 8);
}

TEST(EventBoards, AnAlbumCountsWhatIsLeft) {
    const std::tuple<const char*, int32_t, int64_t> cases[] {
        {"?", 0, 36}, {"[[0],[1,2]]", 0, 33}, {"[[1,1],[3]]", 2, 18}, {"[[1,1,1,1],[]]", 0, 0}};
    for (const auto& [info, running, left] : cases) {
        const CollectCardData album = CollectCardData::Of(server::SampleTables(), kAlbumEvent, RecordWith(info));
        EXPECT_EQ(std::pair(album.RunDataIndex(), album.LastAmount()), std::pair(running, left)) << info;
    }
}

TEST_F(Events, OnlyAnEventWhoseEndHasPassedIsCalledEnded) {
    const std::tuple<DateTime, DateTime, uint32_t> cases[] {{Clock::UtcNow().AddDays(1), {}, 19444},
                                                            {{}, Clock::UtcNow().AddDays(-1), 19445}};
    for (const auto& [start, end, text] : cases) {
        ChangeEvent(kRaffle, [&](auto& event) { event.StartTime = start, event.EndTime = end; });
        DrawAwardWnd::Create(kRaffle);
        EXPECT_EQ(Alert(), GetString(text));
        PressBack();
    }
    ChangeEvent(kPokeEvent, [](auto& event) { event.Open = false; });
    PokeAwardWnd::Create(kPokeEvent);
    DrawAwardWnd::Create(kPokeEvent);
    EXPECT_FALSE(Shown<AlertWnd>() || Shown<EventWindow>());
}

TEST_F(Events, TheStartStoryIsRecordedAndPlayedOnce) {
    DrawAwardWnd::Create(kRaffle);
    SkipStory(*this);
    DrawAwardWnd::Create(kRaffle);
    Pass(3);
    EXPECT_FALSE(Shown<DialogScreen>());
    EXPECT_TRUE(Shown<DrawAwardWnd>());
}

TEST_F(Events, ALaterDrawOfTenBringsItsStoryAndTheNextBox) {
    ChangeEvent(kRaffle, [](auto& event) { event.FinishDialog = 62005; });
    OpenRaffle(*this);
    const int64_t tokens = Held(601);
    Press("drawBtn_Ten/_btn");
    EXPECT_EQ(Held(601), tokens - 100);
    Server.Reply<C2M_ActivityRewardDrawAwardGet>({.UpdateActivityDialogRecord = {New<ActivityDialogRecordData>({.FinishTag = true})},
                                                  .DrawCount = 10,
                                                  .NextType = ActivityRewardDrawAwardResultNext::AutoNext});
    Press("_drawbtn/_btn");
    EXPECT_FALSE(CanPress("_drawbtn/_btn"));
    PressBack();
    SkipStory(*this);
    EXPECT_EQ(Alert(), GetString(19212));
    EXPECT_EQ(TextOf<DrawAwardWnd>("_remainNumText"), "109/119 left");
}

TEST_F(Events, ALastStoryWaitsForAPopupThatWasOpenedMeanwhile) {
    ChangeEvent(kRaffle, [](auto& event) { event.FinishDialog = 62005; });
    OpenRaffle(*this);
    Server.Reply<C2M_ActivityRewardDrawAwardGet>(
        {.UpdateActivityDialogRecord = {New<ActivityDialogRecordData>({.FinishTag = true})}, .DrawCount = 1});
    Press("drawBtn_One/_btn");
    Press("HelpBtn");
    ASSERT_TRUE(PassUntil([this] { return bool(Shown<MutiShowInfoWnd>()); }, 5));
    PressBack();
    Pass(3);
    EXPECT_FALSE(Shown<DialogScreen>());
    PressBack();
    SkipStory(*this);
}

TEST_F(Events, ADoubleClickInThePrizesDrawsTenOnlyOnce) {
    Server.Change([](server::Player& player) { player.GrantItem(601, 300); });
    OpenRaffle(*this);
    Press("drawBtn_Ten/_btn");
    const int64_t tokens = Held(601);
    ASSERT_TRUE(PassUntil([this] { return bool(Shown<DrawItemResult>()); }, 2));
    Settle();
    const Vector2 again = Engine.PlaceOf(Widget<DrawItemResult>("_drawbtn"));
    for (int click = 0; click < 2; ++click) {
        Engine.Press(again);
        Engine.Release();
        Pass(0.2);
    }
    EXPECT_EQ(Held(601), tokens - 100);
}

TEST_F(Events, TenMorePrizesAreHeardToo) {
    Server.Change([](server::Player& player) { player.GrantItem(601, 300); });
    OpenRaffle(*this);
    Press("drawBtn_Ten/_btn");
    ASSERT_TRUE(PassUntil([this] { return bool(Shown<DrawItemResult>()); }, 2));
    Settle();
    Engine.TakeSounds();
    Press(Widget<DrawItemResult>("_drawbtn"));
    EXPECT_TRUE(Engine.TakeSounds().Contains("reward"));
}

TEST_F(Events, TheGrandPrizeOpensTheWayToTheNextBox) {
    LeaveInFirstBox({1, 2});  // the grand prize and one other
    OpenRaffle(*this);
    EXPECT_FALSE(Sees(FormatString(19210, 10)));
    while (!Shown<AlertWnd>()) {
        EXPECT_FALSE(CanPress(Widget<DrawAwardWnd>("_nextBtn")));
        Press("drawBtn_One/_btn");
        ASSERT_NO_FATAL_FAILURE(CloseRewards());
    }
    EXPECT_EQ(Alert(), GetString(19211));
    PressBack();
    Click<DrawAwardWnd>("_nextBtn");
    EXPECT_EQ(TextOf<AlertYesNoWnd>("_commentText"), "Go on to the next box?\nPrizes left in this one: 1");
    Press(GetString(1002));
    EXPECT_EQ(Alert(), GetString(19213));
    PressBack();
    EXPECT_EQ(TextOf<DrawAwardWnd>("_boxNum"), "Box 2 of 2");
    EXPECT_FALSE(CanPress(Widget<DrawAwardWnd>("_nextBtn")));
}

TEST_F(Events, TheRaffleTellsWhereItsGearWentWhenTheStorageIsFull) {
    constexpr uint32_t kGear = 3;
    Server.Change([](server::Player& player) {
        while (player.Equips().Count() < player.Parameter(ParameterDefine::Equip_MaxGetAmount)) player.AddEquip(30101);
    });
    LeaveInFirstBox({kGear});
    OpenRaffle(*this);
    Press("drawBtn_One/_btn");
    ASSERT_TRUE(PassUntil([this] { return bool(Shown<AwardOneGet>()); }, 5));
    EXPECT_TRUE(Sees(GetString(5282)));

    // Among ten prizes, too.
    PressBack();
    Pass(3);
    PressBack();
    const auto gear = New<ShowGetResult>({.ShowType = ShowGetType::Equip, .ShowId = 30406, .ShowAmount = 1, .InGiftBox = true});
    DrawItemResult::Create(Tables().ActivityRewardGroups.Find(kRaffle), {New<ActivityRewardDrawTenResult>({.ShowResult = gear})},
                           /*autoNext=*/true, {}, {});
    EXPECT_TRUE(Sees(GetString(5282)));
}

TEST_F(Events, AllSpecialPrizesOpenTheWayToTheNextGroup) {
    PokeAwardWnd::Create(kPokeEvent);
    for (size_t pos = 0; !Shown<AlertWnd>(); ++pos) {
        EXPECT_FALSE(CanPress(Widget<PokeAwardWnd>("_nextBtn")));
        Press(Nth<PokeAwardBoxObj>(*this, pos));
        ASSERT_NO_FATAL_FAILURE(CloseRewards());
    }
    EXPECT_EQ(Alert(), GetString(19109));
    PressBack();
    Click<PokeAwardWnd>("_nextBtn");
    Press(GetString(1002));
    EXPECT_EQ(Alert(), GetString(19111));
    PressBack();
    EXPECT_EQ(TextOf<PokeAwardWnd>("_remainNumText"), "25/25 left");
    EXPECT_FALSE(CanPress(Widget<PokeAwardWnd>("_nextBtn")));
}

TEST_F(Events, AStallWithoutTicketsSaysSo) {
    for (uint32_t ticket : {601, 604, 607, 608}) SetStock(*this, ticket, 0);
    const auto refuses = [this](const char* button) {
        Press(button);
        EXPECT_EQ(Alert(), GetString(19446)) << button;
        PressBack();
    };
    OpenRaffle(*this);
    refuses("drawBtn_One/_btn");
    PokeAwardWnd::Create(kPokeEvent);
    refuses("_mutiPokeBtn");
    CollectCardAwardWnd::Create(kAlbumEvent);
    refuses("_collectBtn_One/_btn");
    GuessingAwardWnd::Create(kGuessEvent);
    refuses("_allBtn");
}

TEST_F(Events, PokingAGroupEmptyMovesOnToALargerOne) {
    PokeAwardWnd::Create(kPokeEvent);
    Press(Nth<PokeAwardBoxObj>(*this, 3));
    CloseRewards();
    Server.TakeRequests();
    Press(Nth<PokeAwardBoxObj>(*this, 3));
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    for (int round = 0; round < 2; ++round) {
        if (Shown<AlertWnd>()) PressBack();
        Click<PokeAwardWnd>("_mutiPokeBtn");
        CloseRewards();
    }
    EXPECT_EQ(Alert(), GetString(19110));
    EXPECT_EQ(TextOf<PokeAwardWnd>("_remainNumText"), "25/25 left");
    EXPECT_EQ(Held(604), kStock - 16);
}

TEST_F(Events, RewardsAreShownThoughTheirWindowHasGone) {
    for (const bool goesBeforeTheReply : {true, false}) {
        PokeAwardWnd::Create(kPokeEvent);
        const Handle<SceneObject> box = Nth<PokeAwardBoxObj>(*this, goesBeforeTheReply);
        const Handle<PokeAwardWnd> wnd = Shown<PokeAwardWnd>();
        const int64_t scoops = Held(604);
        goesBeforeTheReply ? box->Get<Button>()->Click.Raise() : Press(box);
        wnd->WndDestory();
        CloseRewards();
        EXPECT_EQ(Held(604), scoops - 1);
    }
}

TEST_F(Events, RewardsOutliveAWindowThatGoesDuringTheLastStory) {
    ChangeEvent(kGuessEvent, [](auto& event) { event.FinishDialog = 62005; });
    GuessingAwardWnd::Create(kGuessEvent);
    Click<GuessingAwardWnd>("_allBtn");
    Click<AlertYesNoWnd>("_sureBtn");
    ScreenWindow::NowOpenWnd()->WndDestory();
    SkipStory(*this);
    CloseRewards();
}

TEST_F(Events, AMissTurnsBothCardsBackAndAPairPays) {
    SetBoard(*this, kFlipEvent, "[[1,2,3,4,5,6,7,8,8,7,6,5,4,3,2,1],[0,0,0,0,0,0,0,0,0,0,0,0,0,0,0,0],[26]]");
    FlopCardAwardWnd::Create(kFlipEvent);
    EXPECT_EQ(Widget<FlopCardAwardWnd>("_boxArea")->Scale().X, 1);  // no deal is shown for a board of an earlier visit
    game::Fill(Service<GameSettingContext>().Help,
               {HelpSetting {.Id = 1, .GroupId = 31, .SubGroupId = 1, .PageId = kFlipEvent, .Info = "Of this event."}});
    Press("FlopCardAwardWnd/HelpBtn");
    EXPECT_EQ(TextOf<HelpWnd>("_info"), "Of this event.");
    PressBack();

    auto flip = [&](size_t pos) {
        Press(Nth<FlopCardAwardCardObj>(*this, pos));
        Pass(2);
        return std::ranges::count_if(Shown<FlopCardAwardWnd>()->Object().AllBelow<FlopCardAwardCardObj>(),
                                     [](auto card) { return card->IsOpen(); });
    };
    EXPECT_EQ(flip(0), 1);
    EXPECT_EQ(flip(1), 0);
    EXPECT_EQ(flip(0), 1);
    EXPECT_EQ(flip(15), 2);
    CloseRewards();
    Pass(0.5);
    EXPECT_EQ(Widget<FlopCardAwardWnd>("_heroPicObj")->Get<HeroPicObj>()->FacePic(), "091") << "the last pair has paid";
    EXPECT_EQ(TextOf<FlopCardAwardWnd>("_boxTipMaskText"), GetString(19263));
    flip(2);
    EXPECT_EQ(Alert(), GetString(19879));
}

TEST_F(Events, ABoardIsDealtAtOnceAndOutlivesATimeOut) {
    FlopCardAwardWnd::Create(kFlipEvent);
    Pass(2);
    EXPECT_EQ(Held(605), kStock - 1);
    Server.Ignore<C2M_ActivityRewardFlopCardGet>();
    Press(Nth<FlopCardAwardCardObj>(*this, 0));
    Pass(12);
    EXPECT_EQ(Alert(), GetString(1006));
    PressBack();
    EXPECT_TRUE(CanPress(Nth<FlopCardAwardCardObj>(*this, 0)));

    Click<FlopCardAwardWnd>("_exchangeBtn");
    Press("_sureBtn");
    CloseRewards();
    EXPECT_EQ(Held(605), kStock - 1 - 3);
}

TEST_F(Events, GuessesAreAnsweredAndTheRestCanBeBought) {
    SetBoard(*this, kGuessEvent, "[[11,12,13,14,15],[0,0,0,0,0],[0,1]]");
    GuessingAwardWnd::Create(kGuessEvent);
    for (const auto& [pick, answer] : {std::pair(0, "So close! Think again, meow."), {1, "A comb, meow!"}}) {
        Press(Nth<GuessingObj>(*this, pick));
        Press("_sureBtn");
        EXPECT_EQ(Alert(), answer);
        Press("OK");
        CloseRewards();
    }
    EXPECT_EQ(TextOf<GuessingAwardWnd>("_timesText"), "Guess 3");
    const Text riddle = TextOf<GuessingAwardWnd>("_topicText");
    Click<GuessingAwardWnd>("_allBtn");
    Click<AlertYesNoWnd>("_sureBtn");
    CloseRewards();
    EXPECT_EQ(Held(608), kStock - 2 - 4 * 2);
    EXPECT_EQ(TextOf<GuessingAwardWnd>("_allBtnText"), "Take All (costs 10)") << "the riddles begin anew";
    EXPECT_EQ(TextOf<GuessingAwardWnd>("_timesText"), "Guess 7");
    EXPECT_NE(TextOf<GuessingAwardWnd>("_topicText"), riddle);
}

TEST_F(Events, ARiddleThatTheTablesHaveLostHoldsUpNoOther) {
    SetBoard(*this, kGuessEvent, "[[11,987654,13,14,15],[0,0,0,0,0],[0,1]]");
    GuessingAwardWnd::Create(kGuessEvent);
    Click<GuessingAwardWnd>("_allBtn");
    Click<AlertYesNoWnd>("_sureBtn");
    CloseRewards();
}

TEST_F(Events, ReachedRewardsArePaidAndThePointsStay) {
    constexpr uint32_t kStamp = 615, kStamps = 20;
    SetStock(*this, kStamp, kStamps);
    IntegralAwardWnd::Create(kPointsEvent);
    Click(CellOf<IntegralAwardWnd>("_scroller", 0), "_getAwardBtn");
    CloseRewards();
    Click<IntegralAwardWnd>("_allGetBtn");
    CloseRewards();
    EXPECT_FALSE(CanPress(Widget<IntegralAwardWnd>("_allGetBtn")));
    EXPECT_FALSE(CanPress(Widget(CellOf<IntegralAwardWnd>("_scroller", 2), "_getAwardBtn")));
    EXPECT_EQ(Held(kStamp), kStamps);
}

TEST_F(Events, CollectingAllFinishesEveryStage) {
    ChangeEvent(kAlbumEvent, [](auto& event) { event.FinishDialog = 62005; });
    CollectCardAwardWnd::Create(kAlbumEvent);
    Press(Nth<CollectCardObj>(*this, 3));
    EXPECT_EQ(TextOf<CollectCardAwardTip>("_amountText"), "0/4");
    PressBack();
    Press("_collectBtn_Have/_btn");
    SkipStory(*this);
    CloseRewards();
    EXPECT_EQ(Held(607), kStock - 36);
    EXPECT_FALSE(Sees("Up next"));
    Press("_collectBtn_One/_btn");
    EXPECT_EQ(Alert(), GetString(19447));
}

TEST_F(Events, TenAreNoLongerForSaleWhereFewerAreLeft) {
    CollectCardAwardWnd::Create(kAlbumEvent);
    for (int ten = 0; ten < 3; ++ten) {
        Press("_collectBtn_Ten/_btn");
        CloseRewards();
    }
    Server.TakeRequests();
    Press("_collectBtn_Ten/_btn");
    EXPECT_EQ(Alert(), "Only 6 left.");
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(Events, AHeroForTopUpsIsPerformedBeforeTheRewards) {
    Server.Change([](server::Player& player) { player.Get<M2C_LoadCumulativeStored>()->Datas[0]->CumulativeAmount = 10000; });
    Settle();
    CumulativeStoreAwardWnd::Create(kTopUpEvent);
    Click<CumulativeStoreAwardWnd>("_allGetBtn");
    PassDraw(*this);
    CloseRewards();
    EXPECT_FALSE(CanPress(Widget<CumulativeStoreAwardWnd>("_allGetBtn")));
}

TEST_F(Events, AnOfferThatComesWithAHeroIsShown) {
    const auto offer = OpenOffer(*this, kLevelOffer);
    Server.Reply<C2M_CumulativeStoredGet>(
        {.CreateItemUpdateData = New<CreateItemUpdateData>({.UpdateIAPOpenTimes = {offer}}), .DrawResults = {DrawnHero(kAnSR)}});
    CumulativeStoreAwardWnd::Create(kTopUpEvent);
    Click<CumulativeStoreAwardWnd>("_allGetBtn");
    PassDraw(*this);
    EXPECT_TRUE(Shown<IAPBuyConfirmWnd>());
}
