#include "core/ServerOption.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/assets/AssetLoader.h"
#include "core/audio/AudioManager.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Button.h"
#include "engine/video/VideoPlayer.h"
#include "libs/utilities/Format.h"
#include "rules/items/ItemRows.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "tests/client/TestClient.h"
#include "tests/driver/Glimpses.h"
#include "tests/driver/SampleContent.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/Stock.h"
#include "tests/ui/draw/DrawSteps.h"
#include "ui/draw/DrawCardTurntable.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/draw/ShowDraw.h"
#include "ui/draw/details/DrawCardDetailWnd.h"
#include "ui/draw/details/DrawCardExchangeWnd.h"
#include "ui/draw/details/DrawCardLogWnd.h"
#include "ui/draw/perform/DrawCardPerform.h"
#include "ui/draw/results/DrawCardItemEquipResult.h"
#include "ui/draw/results/DrawCardResult.h"
#include "ui/draw/results/DrawCardResultOne.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/costs/CostQuestion.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;
using Phase = DrawCardPerform::EventType;

namespace {

constexpr uint32_t kInvitation = 112, kBadge = 270;

struct Draws : HomeClient {
    /// Leaves the player with exactly so many invitations, and adds 10,000 gems.
    void SetInvitations(uint32_t invitations) {
        Server.Change([&](server::Player& player) {
            player.PayItem(kInvitation, player.AmountOf(kInvitation), M2C_DrawCard::ResultType::DataError);
            player.GrantItem(kInvitation, invitations);
            player.GrantPoints(10000);
        });
        Settle();
    }
    void RemoveLayout(const Text& layout) {
        AssetLoader::Mount(Archive::Open(SampleContent("Assets/", "Assets/Bundles/GUI/" + layout + ".xml")));
    }
    void Confirm() { Press("_sureBtn"); }
};

TEST_F(Draws, ButtonsFollowWhatThePlayerHolds) {
    const Row<DrawCardSetting> banner = Tables().DrawCard.Find(kPlainBanner);
    const struct {
        uint32_t Held;
        size_t Entries;
        uint32_t Single, Ten;
    } cases[] {{0, 4, 150, 1500}, {9, 4, 1, 1500}, {10, 5, 1, 10}};
    for (const auto& each : cases) {
        SetInvitations(each.Held);
        EXPECT_EQ(DrawEntriesOf(*banner).Count(), each.Entries);
        EXPECT_EQ(OfferOf(banner, {0, false})->Cost, each.Single);
        EXPECT_EQ(OfferOf(banner, {1, true})->Cost, each.Ten);
        EXPECT_EQ(OfferOf(banner, {0, true}).has_value(), each.Held >= 10);
    }
    EXPECT_FALSE(OfferOf(banner, {0, true})->StepAward);
    EXPECT_EQ(OfferOf(banner, {1, false})->StepAward->ItemId, 212u);
}

TEST_F(Draws, DrawsOnceAndAgainWhileTheInvitationsLast) {
    SetInvitations(2);
    DrawCardWnd::Create(kPlainBanner);
    Press("Recruit 1");
    Confirm();
    WatchDraw(*this);
    Press("DrawCardResultOne/_drawCardBtnObj/_btn");
    Confirm();
    EXPECT_FALSE(Shown<DrawCardResultOne>());
    WatchDraw(*this);
    EXPECT_EQ(Held(kInvitation), 0u);
    EXPECT_FALSE(CanPress("DrawCardResultOne/_drawCardBtnObj/_btn"));
    Press("Done");
    EXPECT_TRUE(CanPress("Recruit 1"));
}

TEST_F(Draws, TenSingleDrawsReachAStepWhoseRewardComesBeforeTheWayOut) {
    SetInvitations(10);
    DrawCardWnd::Create(kPlainBanner);
    Press("Recruit 1 ×10");
    Confirm();
    EXPECT_EQ(Server.Last<C2M_DrawCard>()->DrawUseCount, 10u);
    WatchDraw(*this);
    EXPECT_TRUE(Sees("Travel Diary"));
    Click<MutiShowInfoWnd>("_closeBtn");
    Press("Done");
    EXPECT_FALSE(Shown<DrawCardResult>());
}

TEST_F(Draws, TheFreeBannerLeavesTheListAndOffersNoSecondDraw) {
    DrawCardWnd::Create();
    Press("Send Invitation");
    WatchDraw(*this);
    EXPECT_FALSE(CanPress("DrawCardResult/_drawCardBtnObj/_btn"));
    Press("Done");
    EXPECT_EQ(Shown<DrawCardWnd>()->GetSelectXml()->Id, kPlainBanner);
    Press("_drawListShowBtn");
    EXPECT_FALSE(Sees("Gift: Ten Heroes"));
    PressBack();
    EXPECT_FALSE(Widget<DrawCardWnd>("_drawListObj")->IsShown());
}

TEST_F(Draws, ARefusalShowsItsText) {
    Server.Reply<C2M_DrawCard>({.Result = M2C_DrawCard::ResultType::NoBuyTimes});
    DrawCardWnd::Create(kFirstBanner);
    Press("Send Invitation");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(10256));
}

TEST_F(Draws, TheShopLeadsWhoLacksPointsBackToTheBanner) {
    SetInvitations(0);
    Server.Change([](server::Player& player) { player.PayPoints(player.AmountOf(102), ItemType::Normal); });
    Settle();
    DrawCardWnd::Create(kPlainBanner);
    Press("Recruit 1");
    Confirm();
    Click<AlertYesNoWnd>("_sureBtn");
    ASSERT_TRUE(Shown<ShopWnd>());
    PressBack();
    ASSERT_TRUE(Shown<DrawCardWnd>());
    EXPECT_EQ(Shown<DrawCardWnd>()->GetSelectXml()->Id, kPlainBanner);
}

TEST_F(Draws, DawnGemsMakeUpForTheDewGemsThatAreMissing) {
    SetInvitations(0);
    Server.Change([](server::Player& player) {
        player.PayPoints(player.AmountOf(102), ItemType::Normal);
        player.GrantPoints(149);
        player.GrantChargePoints(10);
    });
    Settle();
    DrawCardWnd::Create(kPlainBanner);
    Press("Recruit 1");
    EXPECT_EQ(TextOf(Shown<PointCostQuestion>(), "_content"), "Spend Dawn Gem ×1 and Dew Gem ×149?");
}

TEST_F(Draws, AfterATimeOutEachRequestCanBeMadeAgain) {
    auto timesOut = [&]<class Request>(uint32_t banner, const char* before, const char* button) {
        DrawCardWnd::Create(banner);
        if (before) Press(before);
        Server.Ignore<Request>();
        Press(button);
        Pass(12);
        EXPECT_EQ(TakeAlert(*this), GetString(1006)) << button;
        Server.Reply<Request>({.Result = Request::Reply::ResultType::Load_Db_Fail});
        Server.TakeRequests();
        if (before) Press(before);  // its pop-up has closed with the order in it
        Press(button);
        EXPECT_EQ(std::ranges::count(Server.TakeRequests(), Text(TypeOf<Request>().Name)), 1) << button;
        Click<AlertWnd>("_sureBtn");
    };
    timesOut.operator()<C2M_DrawCard>(kFirstBanner, nullptr, "Send Invitation");
    timesOut.operator()<C2M_DrawCardTurntable>(kWheelBanner, nullptr, "_turntableBtn/_btn");
    timesOut.operator()<C2M_GetDrawCardLog>(kPlainBanner, nullptr, "_logBtn");
    PressBack();
    timesOut.operator()<C2M_DrawCardExchange>(kFireworksBanner, "_goExchangeBtn", "DrawCardExchangeWnd/2/_changeBtn");
}

TEST_F(Draws, WithoutItsTemplateThePerformanceIsPassedOver) {
    RemoveLayout("DrawCardPerform/DrawCardPerform");
    ShowDraw(TenHeroes(), {.PlayFull = true});
    Pass(4);
    Press("Cancel");  // another try
    Pass(4);
    Press("Done");
    EXPECT_FALSE(Shown<DrawCardResult>());
}

TEST_F(Draws, ResultsThatCannotOpenCloseThePerformanceAndGoOn) {
    RemoveLayout("DrawCardWnd/DrawCardResultOne");
    Owner caller;
    int ends = 0;
    ShowGrant({.Drawn = {DrawnHero(kAnR)}}, {&caller, [&] { ++ends; }});
    WatchDraw(*this);
    Press("Cancel");  // another try
    EXPECT_FALSE(Shown<DrawCardPerform>());
    EXPECT_EQ(ends, 1);
}

TEST_F(Draws, AReplyIsShownInFullAlsoWhenItsWindowHasClosed) {
    SetInvitations(0);
    DrawCardWnd::Create(kPlainBanner);
    const uint32_t badges = Held(kBadge);
    Press("Recruit 1");
    const Handle<DrawCardWnd> wnd = Shown<DrawCardWnd>();
    Widget(Shown<PointCostQuestion>(), "_sureBtn")->Get<Button>()->Click.Raise();
    wnd->WndDestory();
    WatchDraw(*this);
    EXPECT_TRUE(Shown<DrawCardResultOne>());
    EXPECT_GT(Held(kBadge), badges);
}

TEST_F(Draws, APurchasedDrawIsPerformed) {
    Server.Change([](server::Player& player) { player.PayItem(113, player.AmountOf(113), M2C_DrawCard::ResultType::DataError); });
    DrawCardWnd::Create(kFireworksBanner);
    Press("Special");
    if (CanPress("_sureBtn")) Confirm();
    Pass(3);
    EXPECT_TRUE(Shown<DrawCardPerform>());
}

TEST_F(Draws, APoolWithoutHeroesHasNoPerformance) {
    SetInvitations(0);
    DrawCardWnd::Create(kGearBanner);
    Press("Open 10");
    Confirm();
    ASSERT_TRUE(Shown<DrawCardItemEquipResult>());
    PressBack();
    EXPECT_FALSE(Shown<DrawCardItemEquipResult>());
    EXPECT_TRUE(Shown<DrawCardWnd>());
}

TEST_F(Draws, WhateverIsPressedInWhateverFrameThePerformanceEndsOnce) {
    Owner caller;
    const auto drawn = TenHeroes();
    drawn->DrawResults = {DrawnHero(kAnSSR, true), DrawnHero(kAnSR, true), DrawnHero(kAnR)};
    // Presses in every frame, then less and less often, so that each phase is met at its start, under way and at its end.
    for (double pause : {0.01, 0.3, 0.8, 1.7, 3.1}) {
        for (int skipsEvery : {1, 2, 3, 5, 1000}) {
            int ends = 0;
            DrawCardPerform::Create(drawn, std::make_shared<LoadDrawCardRes>(), {&caller, [&](auto, auto) { ++ends; }},
                                    DrawCardPerform::PlayType::DrawCard);
            const Handle<DrawCardPerform> perform = Shown<DrawCardPerform>();
            for (int press = 1; press < 900 && ends == 0; ++press) {
                Pass(pause);
                press % skipsEvery == 0 ? perform->SkipBtnClick() : perform->ScreenBtnClick();
            }
            perform->ScreenBtnClick();
            perform->SkipBtnClick();
            Pass(2);
            EXPECT_EQ(ends, 1) << pause << " " << skipsEvery;
            perform->Close();
            Settle();
        }
    }
}

TEST_F(Draws, ThePerformanceRunsToTheDebutByItselfAndSkippingShowsOnlyNewHeroes) {
    ShowDraw(TenHeroes(), {.PlayFull = true});
    Pass(4);
    const Handle<DrawCardPerform> perform = Shown<DrawCardPerform>();
    PressBack();
    EXPECT_EQ(perform->RuningType(), Phase::P1);
    Press("_screenBtn");
    for (Phase phase : {Phase::P3, Phase::P4, Phase::P5, Phase::P7})
        EXPECT_TRUE(PassUntil([&] { return perform->RuningType() == phase; }, 8));
    Press("Skip");
    Pass(0.6);
    EXPECT_TRUE(Sees("Pepper"));
    Press("Skip");
    Press("Skip");
    ASSERT_TRUE(Shown<DrawCardResult>());
    Pass(2);
    Press("Done");
    EXPECT_FALSE(perform);
}

TEST_F(Draws, ASkippedHeroStopsSpeaking) {
    const auto drawn = TenHeroes();
    drawn->DrawResults = {DrawnHero(kAnSR, true), DrawnHero(kAnSR, true)};
    ShowDraw(drawn, {.PlayFull = true});
    Settle();
    const Handle<DrawCardPerform> perform = Shown<DrawCardPerform>();
    const AudioPlayer& voice = *Service<AudioManager>().VoicePlayer();
    Press("Skip");
    Press("Skip");
    EXPECT_EQ(perform->RuningType(), Phase::P7);
    EXPECT_TRUE(PassUntil([&] { return voice.IsPlaying(); }, 1));
    Press("Skip");
    EXPECT_EQ(perform->RuningType(), Phase::P6);
    EXPECT_FALSE(voice.IsPlaying());
}

TEST_F(Draws, EveryPhaseIsSeen) {
    auto drawn = New<M2C_DrawCard>({.DrawCardId = kPlainBanner, .SetId = 2});
    Glimpses seen;
    auto watch = [&](Array<Ref<DrawCardResultData>> heroes) {
        drawn->DrawResults = std::move(heroes);
        ShowDraw(drawn, {.PlayFull = true});
        Settle();
        const Handle<DrawCardPerform> perform = Shown<DrawCardPerform>();
        for (int look = 1; look < 600 && !World::FindFirst<DrawCardResult>() && !World::FindFirst<DrawCardResultOne>(); ++look) {
            Pass(0.1);
            seen.Look();
            if (look % 30 == 0) perform->ScreenBtnClick();
        }
        Pass(2);
        Press("Done");
    };
    watch({DrawnHero(kAnSSR, true), DrawnHero(kAnSR), DrawnHero(kAnR)});
    EXPECT_EQ(seen.Lacks({"Gate", "Letter", "_tenKeys", "_tags", "_p4_ShowRare", "R", "SR", "SSR", "_heroBlackHead", "_p5_HeroSpecial",
                          "_p6_HeroResult", "_new", "_nextNot", "_p7_HeroDebut", "_heroPicObj", "_screenNoteTwA"}),
              Array<Text>());
    watch({DrawnHero(kAnR)});
    EXPECT_EQ(seen.Lacks({"_oneKey", "_oneTag"}), Array<Text>());
}

TEST_F(Draws, AGrantGoesOnAfterItsHeroesAndWithoutAny) {
    Owner caller;
    int ends = 0;
    ShowGrant({.Drawn = {DrawnHero(kAnR)}}, {&caller, [&] { ++ends; }});
    PassDraw(*this);
    EXPECT_EQ(ends, 1);
    ShowGrant({.Drawn = {New<DrawCardResultData>({.DataType = DrawCardResultDataType::Item, .DataId = kBadge})}},
              {&caller, [&] { ++ends; }});
    EXPECT_TRUE(Shown<DrawCardResultOne>());
    PassDraw(*this);
    EXPECT_EQ(ends, 2);
}

TEST_F(Draws, TheServerDrawsByTheOddsThatAreShown) {
    constexpr int kTens = 450;
    const uint32_t pool = Tables().DrawCard.Find(kFireworksBanner)->DrawSets.First().Draw_Treasure_Id;
    DrawCardDetailWnd::Create(Tables().DrawCard.Find(kFireworksBanner));
    EXPECT_EQ(TextOf<DrawCardDetailWnd>("_ssrProb"), "3.00%");
    SetInvitations(kTens * 10);
    std::map<uint32_t, int> counts;
    for (int i = 0; i < kTens; ++i) {
        const auto reply =
            Server.Ask(New<C2M_DrawCard>({.DrawCardId = kFireworksBanner, .SetId = 1, .UseReplaceItem = true, .DrawUseCount = 10}));
        for (const Ref<DrawCardResultData>& result : reply->DrawResults) ++counts[result->DataId];
        // The last of ten is a better one, as the banner promises.
        const uint32_t last = reply->DrawResults.Last()->DataId;
        EXPECT_NE(Tables().Hero.Find(last)->Rare, RareType::R);
        --counts[last];
    }
    for (const PoolEntry& entry : PoolOdds::Of(pool).Entries) {
        const double expected = *entry.Chance * kTens * 9;
        EXPECT_NEAR(counts[entry.Xml->ArticleId], expected, 4 * std::sqrt(expected)) << entry.Xml->ArticleId;
    }
}

TEST_F(Draws, ExchangesPointsOnceThereAreEnough) {
    DrawCardWnd::Create(kFireworksBanner);
    for (bool isEnough : {true, false}) {
        Press("_exchangeResShowObj/_goExchangeBtn");
        Press("DrawCardExchangeWnd/2/_changeBtn");
        EXPECT_EQ(bool(Shown<DrawCardExchangeWnd>()), !isEnough);
        if (isEnough) PassDraw(*this);
    }
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(10278));
    EXPECT_TRUE(Service<HeroManager>().GetHero(10009));
}

TEST_F(Draws, ItsWayToTheExchangeLeadsWhereTheItemIsSpent) {
    DrawCardWnd::Create(kStepBanner);
    Press("_gpShopExchangeResShowObj/_goExchangeBtn");
    EXPECT_EQ(TextOf<ShopWnd>("_title"), "Invitation Shop");
}

TEST_F(Draws, TheWheelTurnsOnceADay) {
    DrawCardWnd::Create(kWheelBanner);
    Press("_turntableBtn/_btn");
    Pass(1);
    PressBack();
    EXPECT_TRUE(Shown<DrawCardTurntable>());
    const auto spin = New<C2M_DrawCardTurntable>({.DrawCardId = kWheelBanner});
    EXPECT_EQ(Server.Ask(spin)->Result, M2C_DrawCardTurntable::ResultType::TurntableDayMax);
    Server.Advance(TimeSpan::Days(1));
    EXPECT_EQ(Server.Ask(spin)->Result, M2C_DrawCardTurntable::ResultType::Success);
}

TEST_F(Draws, TheWheelStopsAtThePrizeAndThenShowsIt) {
    const Row<DrawTurntableSetting> wheel = Tables().DrawTurntable.Find(kWheelBanner);
    DrawCardWnd::Create(kWheelBanner);
    Server.Reply<C2M_DrawCardTurntable>({.GetIndex = 3, .ShowResult = {New<ShowGetResult>({.ShowId = kBadge, .ShowAmount = 1})}});
    Press("_turntableBtn/_btn");
    const Handle<DrawCardTurntable> turntable = Shown<DrawCardTurntable>();
    const auto slots = turntable->Object().AllBelow<AniSubTurntable>();
    int64_t lit = -1;
    auto isOver = [&] {
        if (turntable) lit = std::ranges::find_if(slots, [](const auto& slot) { return slot->_select->IsShown(); }) - slots.begin();
        return !turntable;
    };
    if (!PassUntil(isOver, 8)) PressBack();  // the offer to share
    EXPECT_EQ(lit, 3);
    EXPECT_FALSE(turntable);
    Pass(1);
    EXPECT_TRUE(Sees("Friendship Badge"));

    Owner caller;
    int ends = 0;
    DrawCardTurntable::Create(wheel, static_cast<int32_t>(wheel->TurntableShows.Count()), {&caller, [&] { ++ends; }});
    EXPECT_EQ(ends, 1);
}

TEST_F(Draws, TheHistoryIsAskedForOnceAndSurvivesAnUnreadableEntry) {
    Server.Reply<C2M_GetDrawCardLog>({.Datas = {New<DrawCardLog>({.DrawCardId = kStepBanner, .Info = "[{"})}});
    DrawCardLogWnd::Create();
    EXPECT_TRUE(Sees("Lantern Fair"));
    PressBack();
    Server.TakeRequests();
    DrawCardLogWnd::Create();
    EXPECT_TRUE(Shown<DrawCardLogWnd>());
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(Draws, VideosTakeTurnsAndAnUnsafeNameIsLeftOut) {
    DrawCardWnd::Create();
    const Handle<DrawCardWnd> wnd = Shown<DrawCardWnd>();
    ServerOption::Instance->AssetLoaderSource = AssetSource::AssetBundleUrl;
    ServerOption::Instance->AssetBundleUrl = "file://" + Platform::ProgramData() + "/../../tests/engine/video/";
    static const DrawCardSetting kBanner {.Banner = "../secret;no such;red-blue", .BannerType = DrawCardBannerType::Video};
    wnd->SetData({&kBanner}, &kBanner, {});
    const Handle<VideoPlayer> player = Widget<BannerSet>("_videoPlayer")->Get<VideoPlayer>();
    EXPECT_TRUE(player->source.EndsWith("/no%20such.mp4"));
    EXPECT_TRUE(PassUntil([&] { return player->source.EndsWith("/red-blue.mp4") && player->IsPlaying(); }, 10));
    EXPECT_TRUE(PassUntil([&] { return player->source.EndsWith("/no%20such.mp4"); }, 10));
}

TEST_F(Draws, WithoutABannerOnlyTheHistoryAndThePointsAreLeft) {
    DrawCardWnd::Create();
    Shown<DrawCardWnd>()->SetData({}, nullptr, {});
    EXPECT_TRUE(CanPress("_logBtn"));
    for (const char* button : {"_detailedBtn", "_leftBtn", "_drawListShowBtn", "Send Invitation"}) EXPECT_FALSE(CanPress(button)) << button;
}

}  // namespace
