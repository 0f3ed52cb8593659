#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/audio/AudioManager.h"
#include "core/platform/QTMHelper.h"
#include "engine/http/Http.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Device.h"
#include "server/GameServer.h"
#include "tests/client/TestClient.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/draw/DrawSteps.h"
#include "ui/draw/campaign/BeforehandPopups.h"
#include "ui/draw/campaign/BeforehandWnd.h"
#include "ui/heroes/info/HeroViewWnd.h"

using namespace game;

namespace {

/// The campaign runs before the launch, so nobody has logged in.
struct Campaign : TestClient {
    Campaign() : TestClient({.Player = ""}) {}
};

/// A publisher without a signed-in user. `Fails` makes it an error.
struct NoUser final : QTMHelper {
    bool Fails = false;

    Routine WaitForGetCurrentUser(Action<const UserData*> onUser, Action<const Text&> onError) override {
        Fails ? onError("no user") : onUser(nullptr);
        co_return;
    }
};

}  // namespace

TEST_F(Campaign, WithoutASignInOrAConnectionNothingIsSentAndTheAlertAsksAgain) {
    auto noWeb = std::make_unique<Http::Script>(
        [](const HttpCall&) { return HttpAnswer {.Result = HttpResult::ConnectionError, .Error = "No web."}; });
    auto publisher = std::exchange(QTMHelper::Instance, std::make_unique<NoUser>());
    for (const auto& [signInFails, text] : {std::pair(false, 4021u), {true, 25u}}) {
        static_cast<NoUser&>(*QTMHelper::Instance).Fails = signInFails;
        bool hasEnded = false;
        BeforehandWnd::LoadWnd({}, {}, {&*GData::PermanentControl, [&] { hasEnded = true; }});
        EXPECT_TRUE(PassUntil([&] { return hasEnded; }, 5));
        EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(text));
        if (signInFails) continue;
        Press("AlertWnd/_sureBtn");
        EXPECT_FALSE(CanPress("_detailedBtn"));
    }
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());

    // The web is back, but the server does not answer at first.
    static_cast<NoUser&>(*QTMHelper::Instance).Fails = false;
    noWeb = {};
    Server.Ignore<C2M_BeforehandLoad>();
    for (const Handle<BeforehandWnd>& wnd : World::FindAll<BeforehandWnd>()) wnd->Object().Destroy();
    BeforehandWnd::LoadWnd({}, {}, {});
    Pass(11);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(1006));
    Server.Reply<C2M_BeforehandLoad>({.UpdateData = New<BeforehandDrawData>()});
    Press("AlertWnd/_sureBtn");
    EXPECT_TRUE(CanPress("_detailedBtn"));
    QTMHelper::Instance = std::move(publisher);
}

TEST_F(Campaign, WhoeverHasClosedThePublishersPageOpensAnother) {
    const auto visit = std::exchange(Browser::Instead, {});
    Device::Capture device;
    bool hasEnded = false;
    BeforehandWnd::LoadWnd({}, {}, {&*GData::PermanentControl, [&] { hasEnded = true; }});
    Pass(1);
    EXPECT_EQ(device.Take().Count(), 1u);
    EXPECT_FALSE(CanPress("_signInBtn"));
    Engine.Advance(0, 86400);  // a new day opens no page by itself
    Pass(1);
    EXPECT_TRUE(device.Take().IsEmpty());
    EXPECT_FALSE(hasEnded);

    Browser::Instead = visit;
    Press("_signInBtn");
    Pass(1);
    EXPECT_TRUE(hasEnded);
    EXPECT_EQ(Server.TakeRequests().Count(), 1u);
    EXPECT_TRUE(CanPress("_detailedBtn"));
}

TEST_F(Campaign, TheShowcaseSpeaksMovesOnAndLeadsToTheViewer) {
    BeforehandWnd::LoadWnd({}, {}, {});
    const AudioManager& audio = Service<AudioManager>();
    auto speaks = [&] { return audio.VoicePlayer() && audio.VoicePlayer()->IsPlaying(); };
    ASSERT_TRUE(PassUntil(speaks, 3));
    EXPECT_TRUE(Sees("Hibana"));
    Pass(5.5);
    EXPECT_TRUE(Sees("Serena"));
    EXPECT_TRUE(speaks());
    Press("_leftArrowBtn");
    Press("_leftArrowBtn");
    EXPECT_TRUE(Sees("Nox"));

    Press("_detailedBtn");
    Press("BeforehandDetailWnd/0/_btn");
    Click<BeforehandShowHeroWnd>("_heroViewBtn");
    Click<HeroViewWnd>("_faceMaskBtn");
    Click<HeroViewWnd>("_closeBtn");
    EXPECT_TRUE(CanPress(Widget<BeforehandShowHeroWnd>("_heroViewBtn")));
}

TEST_F(Campaign, KeepingTheLesserHeroAsksAndARefusalLeavesTheChoiceOpen) {
    Server.Reply<C2M_BeforehandLoad>({.UpdateData = New<BeforehandDrawData>({.SelectHeroId = kAnSR, .BoxHeroId = kAnSSR})});
    Server.Reply<C2M_BeforehandCmd>({.Result = BeforehandResultType::SelectError});
    BeforehandWnd::LoadWnd({}, {}, {});
    Pass(1);
    Click<BeforehandSelectWnd>("_sureBtn");
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_BeforehandCmd>()->SelectHeroId, kAnSR);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), "SelectError");
    Press("AlertWnd/_sureBtn");
    Click<BeforehandSelectWnd>("_drawSelectBtn");
    Click<BeforehandSelectWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_BeforehandCmd>()->SelectHeroId, kAnSSR);
    Press("AlertWnd/_sureBtn");
    EXPECT_FALSE(Shown<BeforehandSelectWnd>()->KeepSelect());
}

TEST_F(Campaign, AHeroWhoseReplyComesTooLateBecomesThePick) {
    BeforehandWnd::LoadWnd({}, {}, {});
    Pass(1);
    const auto pick = [this] { return Widget<BeforehandWnd>("_keepHero")->Find("_heroName")->Get<Label>()->text; };
    EXPECT_EQ(pick(), "");
    AnswerLate(*this, [this] { Press("_drawBtn"); });
    EXPECT_NE(pick(), "");
}

TEST_F(Campaign, ANewDayBringsNewDraws) {
    Server.Reply<C2M_BeforehandLoad>(
        {.UpdateData = New<BeforehandDrawData>({.DayDrawCount = 3, .TwitterUse = true}), .ServerTime = Server.Now()});
    BeforehandWnd::LoadWnd({}, {}, {});
    Pass(1);
    EXPECT_FALSE(CanPress("_drawBtn"));
    Server.Restore<C2M_BeforehandLoad>();
    Engine.Advance(0, 86400);
    Pass(1);
    EXPECT_TRUE(CanPress("_drawBtn"));
}

TEST_F(Campaign, SharingOpensThePostAndBringsTheDrawsBack) {
    Device::Capture device;
    Server.Reply<C2M_BeforehandLoad>({.UpdateData = New<BeforehandDrawData>({.DayDrawCount = 3})});
    Server.Reply<C2M_BeforehandCmd>(
        {.Cmd = C2M_BeforehandCmd::CmdType::Reflash, .UpdateData = New<BeforehandDrawData>({.TwitterUse = true})});
    BeforehandWnd::LoadWnd({}, {}, {});
    Pass(1);
    device.Take();  // the publisher's sign-in
    Press("_twitterBtn");
    const Array<Text> calls = device.Take();
    ASSERT_EQ(calls.Count(), 1u);
    EXPECT_TRUE(calls[0].StartsWith("OpenAddress https://example.com/intent/tweet?text=I") && calls[0].EndsWith("%23Lindenhall"))
        << calls[0];
    EXPECT_TRUE(CanPress("_drawBtn"));
}

TEST_F(Campaign, ARefusedLoadHidesTheDrawsUntilThePlayerTriesAgain) {
    Server.Reply<C2M_BeforehandLoad>({.Result = BeforehandResultType::RejectTokenError});
    BeforehandWnd::LoadWnd({}, {}, {});
    Pass(1);
    Press("AlertWnd/_sureBtn");
    EXPECT_FALSE(Sees("Send a Letter"));
    Press("_showMusucBtn");
    EXPECT_TRUE(Service<AudioManager>().VoiceMute());

    Server.Restore<C2M_BeforehandLoad>();
    Press("_signInBtn");
    Pass(1);
    EXPECT_TRUE(CanPress("_drawBtn"));
    EXPECT_FALSE(CanPress("_signInBtn"));
}
