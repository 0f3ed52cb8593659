#include "core/Tables.h"
#include "engine/platform/Platform.h"
#include "rules/guilds/GuildRows.h"
#include "state/managers/HeroManager.h"
#include "tests/client/Gallery.h"
#include "ui/profile/PlayerBirthdayChangeWnd.h"
#include "ui/profile/PlayerInfoChangeWnd.h"
#include "ui/profile/PlayerInfoWnd.h"
#include "ui/profile/PointDetailWnd.h"
#include "ui/profile/SelectDisplayPicWnd.h"
#include "ui/profile/SelectHeroMediumWnd.h"
#include "ui/profile/SettingWnd.h"
#include "ui/profile/StikerInfoWnd.h"
#include "ui/shared/help/HelpListWnd.h"
#include "ui/shared/help/HelpWnd.h"

using namespace game;

GALLERY(PlayerInfoWnd) {
    PlayerInfoWnd::Create();
}
GALLERY(PlayerInfoWnd_Moving, .Player = "late") {
    Service<HeroManager>().GetHero(10001)->RankLevel = HeroManager::HeroMaxRankLevel();
    PlayerInfoWnd::Create();
}
GALLERY(PlayerInfoChangeWnd) {
    PlayerInfoChangeWnd::Create(PlayerInfoChangeWnd::WndType::PlayerMessage, {});
}
GALLERY(PlayerBirthdayChangeWnd) {
    PlayerBirthdayChangeWnd::Create({});
}
GALLERY(PointDetailWnd) {
    PointDetailWnd::Create();
}

GALLERY(SelectDisplayPicWnd, .Player = "late") {
    SelectDisplayPicWnd::Create({});
    client.Settle();
    client.Press(client.Shown<SelectDisplayPicObj>());
}
GALLERY(SelectHeroMediumWnd, .Player = "late") {
    SelectHeroMediumWnd::Create(HeroSortUse::PlayerInfoWnd, Service<HeroManager>().Datas().First()->UniqueId, {});
}
GALLERY(StikerInfoWnd) {
    StikerInfoWnd::Create(Tables().GuildStickers.Find(5));
}

GALLERY(HelpWnd, .Except = {"_titleShadow"}) {
    HelpWnd::Create(WndGroupValueType::PlayerInfoWnd, 0);
}
GALLERY(HelpListWnd) {
    HelpListWnd::Create();
    client.Settle();
    client.Press(client.Shown<HelpListObj>());
}

static void OpenOptionsAt(GalleryClient& client, int tab) {
    SettingWnd::Create(SettingWnd::OpenMode::None);
    client.Settle();
    client.Press(client.Shown<SettingWnd>()->Object().AllBelow<TabTyp3ButtonObj>()[tab]);
}
GALLERY(SettingWnd) {
    SettingWnd::Create(SettingWnd::OpenMode::None);
    client.Press("_voiceSet/_muteBtn");
}
GALLERY(SettingWnd_Battle) {
    OpenOptionsAt(client, 1);
}
GALLERY(SettingWnd_Other) {
    OpenOptionsAt(client, 2);
}
GALLERY(SettingWnd_Notification) {
    Platform::Settings().Kind = PlatformKind::Android;
    OpenOptionsAt(client, 2);
}
