#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/audio/AudioManager.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Device.h"
#include "engine/platform/Platform.h"
#include "protocol/Gifts.h"
#include "server/GameServer.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/FatigueManager.h"
#include "tests/client/TestClient.h"
#include "ui/home/MainWnd.h"
#include "ui/profile/SettingPages.h"

using namespace game;

namespace {

using Mode = SettingWnd::OpenMode;

struct Options : TestClient {
    void Open(Mode mode = Mode::None) {
        SettingWnd::Create(mode);
        Settle();
    }
    AudioParameter& Music() { return Service<AudioManager>()[AudioPlayerType::Bgm]; }
};

TEST_F(Options, OffersWhatFitsThePlaceAndThePlatform) {
    using enum PlatformKind;
    const std::tuple<Mode, PlatformKind, std::string_view> cases[] {{Mode::None, Windows, "Language Battle Other "},
                                                                    {Mode::None, Android, "Language Battle Notifications Other "},
                                                                    {Mode::LoginWnd, Android, "Language "},
                                                                    {Mode::BattleWnd, Android, "Battle "},
                                                                    {Mode::Dialog, Android, "Battle Notifications Other "}};
    for (const auto& [mode, platform, expected] : cases) {
        Platform::Settings().Kind = platform;
        Open(mode);
        Text offered = "";
        for (const char* word : {"Language", "Battle", "Notifications", "Other"}) {
            if (Sees(word)) offered = offered + word + " ";
        }
        EXPECT_EQ(offered.View(), expected);
        PressBack();
    }
}

TEST_F(Options, ShowsEveryStepOfTheVolume) {
    Open();
    for (int percent = 31; percent <= 60; ++percent) {
        Press("_bgmSet/_addBtn");
        ASSERT_TRUE(Sees(Format("{0}", percent))) << percent;
    }
    EXPECT_NEAR(Music().Volume(), 0.6, 0.001);
}

TEST_F(Options, AMutedChannelFollowsOnlyTheSlider) {
    Open();
    Press("Mute All");
    EXPECT_TRUE(Sees("All muted"));
    Press("_bgmSet/_addBtn");
    EXPECT_FLOAT_EQ(Music().Volume(), 0.3f);
    Press("_bgmSet/_selider");
    EXPECT_NEAR(Music().Volume(), 0.5, 0.01);
    EXPECT_TRUE(Music().Mute());
    Press("_bgmSet/_noMuteBtn");
    EXPECT_FALSE(Music().Mute());
    EXPECT_TRUE(CanPress("Mute All"));
}

TEST_F(Options, StoresEachChangeAtOnce) {
    Open();
    Press("_itemExpireReminderOff");
    Press("_thousands_comma_On");
    Press("_dialogBlackAlpha/_reduceBtn");
    EXPECT_FALSE(CanPress(Widget<SettingWnd::NormalInfo>("_languageChangeBtn")));
    Press("Battle");
    Press("_autoOn");
    Press("_speed_3");
    EXPECT_FALSE(PlayerPrefsManager::ItemExpireReminderNotification.Get());
    EXPECT_TRUE(PlayerPrefsManager::ThousandsComma.Get());
    EXPECT_FALSE(PlayerPrefsManager::MainWndDialogTextShow.Get());
    EXPECT_FLOAT_EQ(PlayerPrefsManager::DialogBlackAlpha.Get(), 0.74f);
    EXPECT_TRUE(PlayerPrefsManager::AutoBattle.Get());
    EXPECT_EQ(PlayerPrefsManager::BattleSpeed.Get(), 3);
}

TEST_F(Options, NotificationsFollowTheirSwitchesAtOnce) {
    Platform::Settings().Kind = PlatformKind::Android;
    const DateTime midnight = GData::ServerTime() + TimeSpan::Hours(12);  // in the game's time zone
    const Row<ExploreSetting> explore = *Tables().Explore.begin();
    Service<FatigueManager>().LoadData(New<FatigueData>({.APFullTime = midnight}));
    Service<ExploreManager>().LoadData(
        1, {New<ExploreData>({{.StartTime = midnight - TimeSpan::Minutes(explore->CostTime)}, {}, explore->Id})});
    Open();
    Press("Notifications");
    Device::Capture device;
    std::set<Text> scheduled;
    const std::pair<const char*, std::set<Text>> steps[] {{"_apOn", {"1"}},          {"_exploreOn", {"1", "2"}}, {"_nightOn", {}},
                                                          {"_nightOff", {"1", "2"}}, {"_apOff", {"2"}},          {"_exploreOff", {}}};
    for (const auto& [button, expected] : steps) {
        Press(button);
        for (const Text& call : device.Take()) {
            const Array<Text> words = call.Split(" ");
            if (words[0] == "Notify") scheduled.insert(words[1]);
            if (words[0] == "CancelNotification") scheduled.erase(words[1]);
        }
        EXPECT_EQ(scheduled, expected) << button;
    }
}

TEST_F(HomeClient, TheCommasComeAtOnce) {
    MainWnd::Create();
    Settle();
    Pass(0.2);
    EXPECT_TRUE(Sees("150000"));
    SettingWnd::Create(Mode::None);
    Settle();
    Press("_thousands_comma_On");
    PressBack();
    EXPECT_TRUE(Sees("150,000"));
}

TEST_F(Options, RedeemsACodeOnceAndAsItWasTyped) {
    Open();
    Press("Other");
    Type("_vitemInput", "  ");
    EXPECT_FALSE(CanPress(Widget<SettingWnd::OtherInfo>("_sendVItemBtn")));
    Type("_vitemInput", " LANTERN");
    Press("Redeem");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(12105));
    PressBack();

    const uint32_t before = Service<CoinManager>().FreePoint();
    Type("_vitemInput", "Lantern");
    Press("Redeem");
    EXPECT_EQ(Service<CoinManager>().FreePoint(), before + 100);
    Pass(2);
    PressBack();
    Press("Redeem");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(12103));
}

TEST_F(Options, HasTheLinksThatHaveAnAddress) {
    Device::Capture device;
    Open();
    Press("Other");
    Press("Forum");
    EXPECT_EQ(device.Take(), Array<Text> {"OpenAddress " + GetString(12204)});
    EXPECT_FALSE(Sees("Free Coins"));
}

}  // namespace
