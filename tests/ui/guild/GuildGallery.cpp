#include "protocol/Guilds.h"
#include "tests/client/Gallery.h"
#include "tests/ui/guild/GuildWorld.h"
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

GALLERY(GuildWnd) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
}

GALLERY(GuildWnd_Stickers) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_openStikerBtn");
}

GALLERY(GuildWnd_Goals) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_guildDonateInfoBtn");
}

GALLERY(GuildWnd_Donations) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_donateBtn");
    client.Pass(3);
}

GALLERY(GuildWnd_LuckySeats) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_donateBtn");
    client.Pass(3);
    client.Press("Lucky Seats");
}

GALLERY(GuildWnd_Members) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_memberBtn");
}

GALLERY(GuildWnd_Edit) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_memberBtn");
    client.Press("_editSetBtn");
}

GALLERY(GuildWnd_Actions) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_memberBtn");
    client.Click(client.CellOf<PageMamber>("_scroller", 2), "_settingBtn");
}

GALLERY(GuildWnd_Applications) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_memberBtn");
    client.Press("Applications");
}

GALLERY(GuildWnd_Invitations) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildWnd::CreateWithOutCheckIn();
    client.Press("_memberBtn");
    client.Press("Invitations");
}

GALLERY(GuildCheckInWnd) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildCheckInWnd::Create();
}

GALLERY(GuildInfoWnd) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildInfoWnd::Create(world.Data->Guilds.First(), false, [](Guid) {});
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

GALLERY(GuildSetUpSureWnd) {
    GuildWorld world(client, GuildMemberType::Leader);
    GuildSetUpSureWnd::Create({}, "Tea at nine from now on.", {});
}
