#include "core/Ask.h"
#include "core/Resume.h"
#include "core/Window.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Raids.h"
#include "protocol/Votes.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/TestClient.h"

using namespace game;

namespace {

/// Counts how often it is asked to update what it shows.
class WatchWnd final : public Window {
    COMPONENT(WatchWnd)

public:
    static const WindowSetup Setup;
    static Handle<WatchWnd> Create() { return OpenFrom(Template::Parse("<WatchWnd stretch='all'/>")->Root()->Get<WatchWnd>()); }
    int Renewals = 0;
    bool Performs = false;

protected:
    void OnOutdated() override { ++Renewals; }
    bool IsPerforming() const override { return Performs; }
};
COMPONENT_FIELDS(WatchWnd)
const WindowSetup WatchWnd::Setup {.Template = ""};

const ResultTexts<M2C_VoteTarget> kVoteTarget {{M2C_VoteTarget::ResultType::NotOpen, 1006}};

class OutdatedWindow : public TestClient {
protected:
    Handle<WatchWnd> Watching = WatchWnd::Create();

    /// How often the window was asked to update since the last call.
    int Renewals() {
        Pass(0.5);
        return std::exchange(Watching->Renewals, 0);
    }
    void AskWithReplyAfter(double seconds) {
        HoldReplies(seconds);
        GData::StartRoutine([]() -> Routine { co_await Ask(New<C2M_VoteTarget>({.Num = 1})); }());
    }
};

}  // namespace

TEST_F(OutdatedWindow, UpdatesOnceAfterEachChangeBehindIt) {
    EXPECT_EQ(Renewals(), 0);
    const auto showRefusal = [&] {
        kVoteTarget.Show(M2C_VoteTarget::ResultType::NotOpen);
        PressBack();
    };
    const auto timeOut = [&] {
        AskWithReplyAfter(12);
        Pass(11);
        PressBack();  // the alert
        Pass(1);
        Settle();  // the session is resumed
    };
    const std::pair<const char*, std::function<void()>> moments[] {
        {"a window above has closed", [&] { WatchWnd::Create()->CloseWnd(); }},
        {"a refusal was shown", showRefusal},
        {"the server grants something", [&] { Server.Change([](server::Player& player) { player.GrantMoney(5); }); }},
        {"no reply has come in time", timeOut},
        {"the session was resumed", [&] { Await([]() -> Routine { co_await Resume({}); }()); }},
        {"a new day", [&] { Engine.Advance(0, 86400); }},
    };
    for (const auto& [name, happens] : moments) {
        happens();
        EXPECT_EQ(Renewals(), 1) << name;
    }
}

TEST_F(OutdatedWindow, WaitsForShowsAndReplies) {
    Watching->Performs = true;
    Window::Outdate();
    EXPECT_EQ(Renewals(), 0);
    Watching->Performs = false;
    EXPECT_EQ(Renewals(), 1);

    GData::EscapeManager->Lock = true;
    Window::Outdate();
    EXPECT_EQ(Renewals(), 0);
    GData::EscapeManager->Lock = false;
    EXPECT_EQ(Renewals(), 1);

    AskWithReplyAfter(1);
    Window::Outdate();
    EXPECT_EQ(Renewals(), 0);
    Pass(1);
    EXPECT_EQ(Renewals(), 1);
}

TEST_F(OutdatedWindow, IsLeftAloneWhenNothingOfItHasChanged) {
    AlertMessage::Create("A line that fades");
    Pass(5);
    Server.Send(New<M2C_UpdateRaid>());
    EXPECT_EQ(Renewals(), 0);
    // A window that has just replaced this one is up to date.
    const Handle<WatchWnd> next = WatchWnd::Create();
    Watching->CloseWnd();
    Watching = next;
    EXPECT_EQ(Renewals(), 0);
}
