#include "core/Widgets.h"
#include "protocol/Guilds.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/Gallery.h"
#include "ui/guild/GuildInfoWnd.h"
#include "ui/guild/GuildWnd.h"
#include "ui/guild/checkin/GuildCheckInWnd.h"
#include "ui/guild/donation/GuildDonateAwardListWnd.h"
#include "ui/guild/donation/GuildDonateSendWnd.h"
#include "ui/guild/donation/GuildDonateShowSuccess.h"
#include "ui/guild/join/CreateGuildWnd.h"
#include "ui/guild/join/GuildSearchWnd.h"
#include "ui/guild/join/GuildSortWnd.h"
#include "ui/guild/members/GuildSearchPlayerWnd.h"
#include "ui/guild/members/GuildSetUpSureWnd.h"
#include "ui/guild/members/PageMamber.h"
#include "ui/guild/options/GuildOptionPickers.h"

using namespace game;

// "mid" has no guild, "late" is a deputy and "large" a leader.

GALLERY(GuildWnd) {
    GuildWnd::Create();
}

GALLERY(GuildWnd_InTouch) {
    GuildWnd::Create();
    client.Press(GetString(TextId("Guild.InTouch")));
}

GALLERY(GuildWnd_JustLeft) {
    client.Server.Change([](server::Player& player) { player.Extension().GuildLimitTime = player.Now.AddHours(23); });
    client.Settle();
    GuildWnd::Create();
}

GALLERY(GuildWnd_Board, .Player = "late") {
    GuildWnd::CreateWithOutCheckIn();
}

GALLERY(GuildWnd_Stickers, .Player = "late") {
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_openStikerBtn");
}

GALLERY(GuildWnd_Goals, .Player = "late") {
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_guildDonateInfoBtn");
}

static void OpenDonations(GalleryClient& client) {
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_donateBtn");
    client.Pass(3);
}

GALLERY(GuildWnd_Donations, .Player = "late") {
    OpenDonations(client);
}

GALLERY(GuildWnd_DonorCard, .Player = "late") {
    OpenDonations(client);
    client.Press("GuildWnd/0/_heroIconBtn");
}

GALLERY(GuildWnd_LuckySeats, .Player = "late") {
    OpenDonations(client);
    client.Press("PageDonate/_tabBtns");
}

static void OpenMembers(GalleryClient& client) {
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_memberBtn");
}

GALLERY(GuildWnd_Members, .Player = "large") {
    OpenMembers(client);
}

GALLERY(GuildWnd_Edit, .Player = "large") {
    OpenMembers(client);
    client.Press("_editSetBtn");
}

GALLERY(GuildWnd_Actions, .Player = "large") {
    OpenMembers(client);
    client.Click(client.CellOf<PageMamber>("_scroller", 2), "_settingBtn");
}

GALLERY(GuildWnd_Applications, .Player = "large") {
    OpenMembers(client);
    client.Press(GetString(TextId("Guild.Applications")));
}

GALLERY(GuildWnd_Invitations, .Player = "large") {
    OpenMembers(client);
    client.Press(GetString(TextId("Guild.Invitations")));
}

GALLERY(GuildWnd_ToInvite, .Player = "large") {
    OpenMembers(client);
    client.Press(GetString(TextId("Guild.Invitations")));
    client.Press(GetString(TextId("Guild.ToInvite")));
}

GALLERY(GuildWnd_NobodyInvited, .Player = "large") {
    client.Server.Advance(TimeSpan::Days(1));
    OpenMembers(client);
    client.Press(GetString(TextId("Guild.Invitations")));
}

GALLERY(GuildCheckInWnd, .Player = "late") {
    GuildWnd::Create();
}

GALLERY(GuildCheckInWnd_Card, .Player = "late") {
    GuildWnd::Create();
    client.Press("Seat1/_btn");
}

GALLERY(GuildInfoWnd) {
    GuildWnd::Create();
    client.Press("GuildWnd/0/_infoBtn");
}

GALLERY(CreateGuildWnd) {
    CreateGuildWnd::Create({});
}
GALLERY(GuildSearchWnd) {
    GuildSearchWnd::Create({});
}
GALLERY(GuildSortWnd) {
    GuildSortWnd::Create({}, {});
}
GALLERY(GuildPlayerLvSetWnd) {
    GuildPlayerLvSetWnd::Create({});
}
GALLERY(GuildOrientationSetWnd) {
    GuildOrientationSetWnd::Create({});
}
GALLERY(GuildConditionSetWnd) {
    GuildConditionSetWnd::Create({});
}
GALLERY(GuildSearchPlayerWnd) {
    GuildSearchPlayerWnd::Create({});
}
GALLERY(GuildDonateAwardListWnd) {
    GuildDonateAwardListWnd::Create();
}
GALLERY(GuildDonateSendWnd) {
    GuildDonateSendWnd::Create({});
}
GALLERY(GuildDonateShowSuccess) {
    GuildDonateShowSuccess::CreateToPlay(10005);
}
GALLERY(GuildSetUpSureWnd, .Player = "large") {
    OpenMembers(client);
    GuildSetUpSureWnd::Create({}, "Tea at nine from now on.", {});
}
