#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Device.h"
#include "protocol/Account.h"
#include "protocol/Banners.h"
#include "server/GameServer.h"
#include "state/managers/BannerManager.h"
#include "state/managers/CoinManager.h"
#include "state/managers/StageManager.h"
#include "tests/client/TestClient.h"
#include "ui/news/ActivityListWnd.h"
#include "ui/news/AnnouncementContentWnd.h"
#include "ui/news/AnnouncementWnd.h"
#include "ui/news/GetApWnd.h"

using namespace game;

namespace {

struct News : LatePlayer {
    Owner Caller;

    Handle<ScrollList> Board() { return Widget<AnnouncementWnd>("_scroller")->Get<ScrollList>(); }
    void ScrollToEnd() {
        Board()->SetPosition(Board()->ScrollSize());
        Pass(0.2);
        Settle();
    }
    void Claim(int row) { Press(Format("_scroller/{0}/_getBtn", row)); }
    bool CanClaim(int row) { return CanPress(CellOf<GetApWnd>("_scroller", row)->Object().Find("_getBtn")); }
    void SetAP(int32_t points) {
        Server.Change([=](server::Player& player) { player.SetAP(points); });
        Settle();
    }
};

TEST_F(News, ListsWhatHasBegunByOrderAndThenByAge) {
    auto make = [](int64_t id, int32_t order, int days, bool showNew = true) {
        return New<BannerAnnouncementData>({.UniqueId = id,
                                            .Title = Format("{0}", id),
                                            .StartTime = GData::ServerTime().AddDays(days),
                                            .Order = order,
                                            .ShowNew = showNew});
    };
    Service<BannerManager>().UpdateData(true,
                                        Array {make(1, 5, -3), make(2, 5, -1), make(3, 9, -30), make(4, 9, 1), make(5, 9, -1, false)});
    AnnouncementWnd::Create(4);
    ASSERT_EQ(Board()->CellCount(), 3);
    for (int row = 0; const char* title : {"3", "2", "1"}) EXPECT_EQ(TextOf(CellOf<AnnouncementWnd>("_scroller", row++), "_title"), title);
    EXPECT_FALSE(Shown<AnnouncementContentWnd>());
}

TEST_F(News, ACorrectionShowsInTheOpenWindow) {
    AnnouncementWnd::Create(0);
    EXPECT_TRUE(Sees("The summer night festival"));
    const auto corrected = New(*Service<BannerManager>().AnnouncementDatas()[1]);
    corrected->Title = "Corrected";
    Service<BannerManager>().UpdateData(false, Array {corrected});
    Window::Outdate();
    Pass(1);
    EXPECT_TRUE(Sees("Corrected"));
}

TEST_F(News, OnlyAClickMarksAnAnnouncementAsRead) {
    AnnouncementWnd::Create(2);
    Pass(1);
    EXPECT_EQ(TextOf<AnnouncementContentWnd>("_titleText"), "The summer night festival");
    PressBack();
    EXPECT_EQ(TextOf<AnnouncementWnd>("_tip"), GetString(4307));
    EXPECT_FALSE(PlayerPrefsManager::HadReadAnnouncement(2));
    for (int i = 0; i < 2; ++i) {
        Press("_scroller/1/_btn");
        Press("AnnouncementContentWnd/_closeBtn");
    }
    EXPECT_TRUE(PlayerPrefsManager::HadReadAnnouncement(2));
}

TEST_F(News, LoadsOlderPagesUntilOneIsShort) {
    AnnouncementWnd::Create(0);
    ScrollToEnd();
    EXPECT_EQ(Board()->CellCount(), 40);
    EXPECT_EQ(Board()->LastVisible(), 20);
    ScrollToEnd();
    ScrollToEnd();
    EXPECT_EQ(Board()->CellCount(), 48);
    EXPECT_EQ(Server.Last<C2M_GetOldBanner>()->IndexCount, 2);
}

TEST_F(News, AsksForNoPageAfterOneThatFailed) {
    Server.Reply<C2M_GetOldBanner>({.Result = M2C_GetOldBanner::ResultType::Load_Db_Fail});
    AnnouncementWnd::Create(0);
    ScrollToEnd();
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(4311));
    PressBack();
    Server.TakeRequests();
    Press("Events");
    ScrollToEnd();
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST(AnnouncementContent, HasParagraphsAndPicturesInOrder) {
    Array<Text> pieces;
    for (const auto& piece : AnnouncementContentWnd::SplitContent("a sp:b//sp:News/c////d")) pieces.Add(piece.Content);
    EXPECT_EQ(pieces, (Array<Text> {"a sp:b", "Assets/Bundles/News/c.png", "", "d"}));
}

TEST_F(News, ListOpensOnThePageOfItsBanner) {
    using enum BannerActivityListData::ActivityListShowType;
    for (auto [id, kind] : {std::pair(101, 商店), std::pair(1, 招募), std::pair(999, 活動)}) {
        ActivityListWnd::Create(id, {}, false);
        Settle();
        const auto selected = Shown<ActivityListWnd>()->GetSelectData();
        EXPECT_EQ(selected->ShowType, kind);
        EXPECT_TRUE(id == 999 || selected->UniqueId == id);
        EXPECT_TRUE(PlayerPrefsManager::HadReadActivityList(selected->UniqueId));
        PressBack();
    }
}

TEST_F(News, ListHandsOnTheBannerToGoTo) {
    int64_t wentTo = 0;
    ActivityListWnd::Create(3, {&Caller, [&](Ref<BannerActivityListData> banner) { wentTo = banner->UniqueId; }}, true);
    Press("Go");
    EXPECT_EQ(wentTo, 3);
    EXPECT_FALSE(Shown<ActivityListWnd>());
}

TEST_F(News, ListOffersOnlyWhatExists) {
    Server.Change([](server::Player& player) {
        auto& banners = player.Get<M2C_LoadBanner>()->ActivityListDatas;
        banners = {server::Find(banners, &BannerActivityListData::UniqueId, 101)};
        banners[0]->GoToPar = "102#none";
    });
    Settle();
    ActivityListWnd::Create(0, {}, false);
    const uint32_t before = Service<CoinManager>().Point();
    Press("_buyBtn");  // there is only one
    Press("_sureBtn");
    EXPECT_TRUE(PassUntil([&] { return Service<CoinManager>().Point() > before; }, 5));
}

TEST_F(News, NothingIsNewThatTheListHides) {
    using enum BannerActivityListData::ActivityListCloseType;
    const uint32_t passed = Service<StageManager>().Datas().First()->StageId;
    for (auto [closeType, isNew] : {std::pair(None, true), std::pair(關卡通關, false)}) {
        Server.Change([&](server::Player& player) {
            auto& banners = player.Get<M2C_LoadBanner>()->ActivityListDatas;
            banners = {server::Find(banners, &BannerActivityListData::UniqueId, 101)};
            banners[0]->CloseType = closeType;
            banners[0]->ClosePar = Format("{0}", passed);
        });
        Settle();
        EXPECT_NE(Service<BannerManager>().GetActivityListDatas().IsEmpty(), isNew);
        EXPECT_EQ(Service<BannerManager>().ActivityListTip(), isNew);
    }
}

TEST_F(News, QuestionnaireGivesItsRewardAfterTheLinkWasFollowed) {
    Device::Capture device;
    ActivityListWnd::Create(102, {}, false);
    EXPECT_EQ(TextOf<ActivityListWnd>("_notGetText"), GetString(4341));
    Press("Go");
    EXPECT_EQ(device.Take(), Array<Text> {"OpenAddress https://example.com/lindenhall/survey"});
    const uint32_t before = Service<CoinManager>().FreePoint();
    Press("Claim Reward");
    EXPECT_EQ(Service<CoinManager>().FreePoint(), before + 100);
    Pass(2);
    PressBack();
    EXPECT_EQ(TextOf<ActivityListWnd>("_notGetText"), GetString(4342));
    Press("Go");
    EXPECT_EQ(device.Take().Count(), 1u);
    Press("Shop");
    EXPECT_FALSE(Sees(GetString(4342)));
}

TEST_F(News, StaminaIsTakenOnceADayAndFromItsHourOn) {
    SetAP(10);
    GetApWnd::Create();
    EXPECT_EQ(TextOf(CellOf<GetApWnd>("_scroller", 1), "_getTime"), "From 18:00");
    EXPECT_FALSE(CanClaim(1));
    Claim(0);
    EXPECT_EQ(TextOf<GetAPResultWnd>("_oldAp"), "10");
    EXPECT_EQ(TextOf<GetAPResultWnd>("_nowAp"), "40");
    PressBack();
    EXPECT_FALSE(CanClaim(0));
    Engine.Advance(0, 6 * 3600);
    Pass(0.1);
    EXPECT_TRUE(CanClaim(1)) << "Its hour has come.";
    PressBack();

    Engine.Advance(0, 86400);
    GetApWnd::Create();
    Claim(0);
    EXPECT_TRUE(Shown<GetAPResultWnd>());
}

TEST_F(News, StaminaIsRefusedAboveTheLimitAndToABarredAccount) {
    SetAP(970);
    GetApWnd::Create();
    Claim(0);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(18023));
    PressBack();

    SetAP(969);
    Server.Change([](server::Player& player) {
        player.Get<M2C_LoadAccountExtension>()->AccountLimits.Add(
            New<AccountLimitData>({.LimitType = AccountLimitType::DailyAP, .LimitTime = server::kSampleTime.AddMinutes(5)}));
    });
    Settle();
    Claim(0);
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), FormatString(18027, "2026/06/10 12:05"));
    EXPECT_FALSE(Server.Last<C2M_GetDailyAP>());
    PressBack();

    Engine.Advance(0, 301);
    Claim(0);
    EXPECT_EQ(TextOf<GetAPResultWnd>("_nowAp"), "999");
}

}  // namespace
