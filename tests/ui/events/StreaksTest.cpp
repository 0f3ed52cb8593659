#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/ui/Button.h"
#include "state/managers/WinningStreakManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/Days.h"
#include "tests/ui/events/StreakSamples.h"
#include "ui/events/ShareToXWnd.h"
#include "ui/events/streak/MoraEventWnd.h"
#include "ui/events/streak/PerformMora.h"
#include "ui/events/streak/PredictWnd.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

using namespace game;
using enum C2M_RunWinningStreak::SelectType;

namespace {

class StreakGame : public HomeClient {
protected:
    StreakGame() : HomeClient("late") {}

    void OpenGame() {
        MoraEventWnd::Create(StreakEvent(*this)->Id);
        Settle();
    }
    void Throw(const char* hand) {
        Click<MoraEventWnd>(hand);
        Click<AlertYesNoWnd>("_sureBtn");
    }
    void ChangeEvent(const std::function<void(WinningStreakData&, WinningStreakPlayerData&)>& change) {
        Server.Change([&](server::Player& player) {
            auto streaks = player.Get<M2C_LoadWinningStreak>();
            change(*streaks->WinningStreaks.First(), *streaks->Datas.First());
        });
        Settle();
    }
};

}  // namespace

TEST_F(StreakGame, TheRecordsTellHowTheDaysWent) {
    using Mark = StreakState::Mark;
    const DateTime start(2026, 1, 1, 16), now = start.AddDays(2).AddHours(5);  // the third day
    const auto event = [&](int32_t left, DateTime forecast) {
        return New<WinningStreakData>({.StartTime = start,
                                       .EndTime = start.AddDays(9),
                                       .ForecastTime = forecast,
                                       .WinningStreakNumCal = left,
                                       .WinningStreakNumCalTime = start.AddDays(2)});
    };
    const auto player = New<WinningStreakPlayerData>(
        {.ThisWinLose = true, .ThisWinLoseUpdateTime = start.AddDays(1), .InitWinningStreakNum = 2, .LogStr = "[1,-1,2]"});

    const StreakState running = StreakState::Of(event(5, {}), player, now);
    EXPECT_EQ(running.Days, 3);
    EXPECT_EQ(running.Wins(), 2);
    EXPECT_TRUE(running.IsOnStreak && !running.HasPlayedToday && !running.IsOver);
    const Mark marks[] {Mark::BeforeStart, Mark::Won, Mark::Lost, Mark::Lost, Mark::Missed};
    for (int32_t day = 0; day < 5; ++day) EXPECT_EQ(running.MarkOf(day), marks[day]) << day;

    const StreakState over = StreakState::Of(event(0, start), player, now);
    EXPECT_TRUE(over.IsOver);
    EXPECT_EQ(over.Days, 2);
    EXPECT_EQ(StreakState::Of(event(5, {}), nullptr, start.AddHours(-1)).Days, 0);
    player->LogStr = "no list";
    EXPECT_EQ(StreakState::Of(event(5, {}), player, now).MarkOf(1), Mark::Missed);
}

TEST_F(StreakGame, TheNextRoundBeginsWhileThePlayerIsThere) {
    LetDaysPass(*this, 12);
    Server.SetTime(GData::ServerTime());  // by itself it follows only when the client sends something
    Settle();
    BannerRouter::Go(New<BannerActivityListData>({.GoTo = BannerActivityListData::GoToType::猜拳活動}), {});
    Settle();
    EXPECT_TRUE(Shown<MoraEventWnd>());
}

TEST_F(StreakGame, ADrawIsPlayedAgainAndTheLastThrowCounts) {
    OpenGame();
    const auto event = StreakEvent(*this);
    Server.Reply<C2M_RunWinningStreak>(*Thrown(event, rock, rock));
    Throw("_rockBtn");
    Pass(3);
    auto won = *Thrown(event, paper, rock);
    won.ShowResult = {New<ShowGetResult>({.ShowId = 102, .ShowAmount = 20})};
    Server.Reply<C2M_RunWinningStreak>(won);
    Click<PerformMora>("_paperBtn");
    EXPECT_EQ(Server.Last<C2M_RunWinningStreak>()->Select, paper);
    Pass(3);
    Click<PerformMora>("_maskBtn");
    EXPECT_TRUE(Shown<ShareToXWnd>());
    Click<ShareToXWnd>("_cancelBtn");
    Click<PerformMora>("_maskBtn");
    EXPECT_FALSE(Shown<PerformMora>());
    EXPECT_TRUE(PassUntil([&] { return Shown<AwardOneGet>() || Shown<MutiShowInfoWnd>(); }, 5));
}

TEST_F(StreakGame, ATapPassesOverTheShowButNotTheResult) {
    const auto state = [](C2M_RunWinningStreak::SelectType own, bool again) {
        return PerformMora::EndStateOf(*Thrown(New<WinningStreakData>(), own, rock), again);
    };
    EXPECT_EQ(state(paper, false), "PerformMoraWin_End");
    EXPECT_EQ(state(paper, true), "PerformMoraWin_End2");
    EXPECT_EQ(state(rock, true), "PerformMoraDraw_End");
    EXPECT_EQ(state(cissors, true), "PerformMoraLose_End");

    OpenGame();
    Server.Reply<C2M_RunWinningStreak>(*Thrown(StreakEvent(*this), cissors, rock));
    Throw("_cissorsBtn");
    Pass(0.5);
    Click<PerformMora>("_maskBtn");
    EXPECT_TRUE(Sees("You Lose"));
    EXPECT_FALSE(Shown<ShareToXWnd>());
}

TEST_F(StreakGame, TheOpponentSaysWhatFitsTheResult) {
    for (const auto& [own, line] : {std::pair(paper, "BattleLose"), {cissors, "BattleWin"}}) {
        OpenGame();
        Server.Reply<C2M_RunWinningStreak>(*Thrown(StreakEvent(*this), own, rock));
        Throw("_rockBtn");
        Pass(2);
        EXPECT_EQ(Service<AudioManager>().VoicePlayer()->RecordInfo().Clip->Name, line);
    }
}

TEST_F(StreakGame, TheServerLetsThePlayerWinOrLoseOnceADay) {
    OpenGame();
    Throw("_rockBtn");
    for (int throws = 0; Sees("A Draw!") || !Sees("You"); ++throws) {
        ASSERT_LT(throws, 30);
        Pass(3);
        if (Sees("A Draw!")) Click<PerformMora>("_rockBtn");
    }
    PressBack();
    EXPECT_FALSE(Shown<PerformMora>());
    auto again = Server.Ask(New<C2M_RunWinningStreak>({.WinningStreakId = StreakEvent(*this)->Id, .Select = rock}));
    EXPECT_EQ(again->Result, WinningStreakResultType::TodayIsUse);
}

TEST_F(StreakGame, ANewDayReloadsTheEvent) {
    OpenGame();
    Server.Reply<C2M_RunWinningStreak>({.Result = WinningStreakResultType::NeedReload});
    Throw("_rockBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(31106));
    Server.TakeRequests();
    Press("OK");
    EXPECT_TRUE(Server.Last<C2M_LoadWinningStreakWithOpen>());
}

TEST_F(StreakGame, TheNextGameOpensAtMidnight) {
    OpenGame();
    const auto canThrow = [&] { return CanPress(Widget<MoraEventWnd>("_rockBtn")); };
    ChangeEvent([&](WinningStreakData&, WinningStreakPlayerData& player) { player.ThisWinLoseUpdateTime = Server.Now(); });
    Pass(0.5);
    EXPECT_FALSE(canThrow());
    Engine.Advance(0, 12 * 3600 - 60);  // it was noon in game time
    Pass(1);
    EXPECT_FALSE(canThrow());
    const Text day = TextOf<MoraEventWnd>("_dayVal");
    HoldReplies(62);
    Engine.Advance(0, 60);
    Pass(1);
    EXPECT_TRUE(canThrow());  // although the event has not been counted anew yet
    Pass(2);
    EXPECT_NE(TextOf<MoraEventWnd>("_dayVal"), day);
}

TEST_F(StreakGame, ANewDayEndsTheGameInWhichADrawIsPlayedAgain) {
    OpenGame();
    Server.Reply<C2M_RunWinningStreak>(*Thrown(StreakEvent(*this), rock, rock));
    Throw("_rockBtn");
    Pass(3);
    Server.Reply<C2M_RunWinningStreak>({.Result = WinningStreakResultType::TimeEnd});
    Click<PerformMora>("_paperBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(31105));
    Press("OK");
    EXPECT_TRUE(Shown<PerformMora>());

    Server.Reply<C2M_RunWinningStreak>({.Result = WinningStreakResultType::NeedReload});
    Click<PerformMora>("_paperBtn");
    Server.TakeRequests();
    Press("OK");
    EXPECT_FALSE(Shown<PerformMora>());
    EXPECT_TRUE(Server.Last<C2M_LoadWinningStreakWithOpen>());
}

TEST_F(StreakGame, AForecastIsMadeOnItsDayAndPaidAtTheEnd) {
    const uint32_t id = StreakEvent(*this)->Id;
    const auto letDaysPassUntil = [&](const std::function<bool(const WinningStreakData&)>& isSo) {
        for (int days = 0; days < 14; ++days) {
            MoraEventWnd::Create(id);
            Settle();
            if (isSo(*Service<WinningStreakManager>().GetRuningData(Server.Now()))) return;
            LetDaysPass(*this, 1);
        }
        FAIL() << "Two weeks are over.";
    };
    letDaysPassUntil([](const WinningStreakData& event) { return event.ForecastTime != DateTime(); });
    Press("Forecast");
    Press(Handle<SceneObject>(&Shown<PredictWnd>()->Object().Below<PredictPlayerObj>()->Object().Below<Button>()->Object()));
    Press("This One!");
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_FALSE(Server.Last<C2M_ForecastWinningStreak>()->ForecastPlayerId.IsEmpty());
    EXPECT_FALSE(Sees("This One!"));
    PressBack();

    letDaysPassUntil([](const WinningStreakData& event) { return event.WinningStreakNumCal == 0; });
    ChangeEvent([](WinningStreakData& event, WinningStreakPlayerData& player) {
        player.ForecastId =
            std::ranges::max(event.ForecastPlayerDatas, {}, [](const auto& each) { return each->InitWinningStreakNum; })->AccountId;
    });
    OpenGame();
    Press("The Outcome");
    Press("Claim");
    EXPECT_TRUE(PassUntil([&] { return bool(Shown<MutiShowInfoWnd>()); }, 5));
}

TEST_F(StreakGame, ACandidatesNameShowsAsItWasWritten) {
    PredictWnd::Create(New<WinningStreakData>({.ForecastPlayerDatas = {New<ForecastPlayerData>({.Name = "<b>Ann</b>"})}}), {}, true);
    Settle();
    EXPECT_EQ(Widget(Shown<PredictWnd>()->Object().Below<PredictPlayerObj>(), "_nameText")->Get<Label>()->Lay().Plain(), "<b>Ann</b>");
}
