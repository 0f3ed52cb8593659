#include "core/Tables.h"
#include "server/GameServer.h"
#include "tests/client/Gallery.h"
#include "ui/draw/campaign/BeforehandPopups.h"
#include "ui/draw/campaign/BeforehandWnd.h"

using namespace game;

namespace {

void OpenCampaign(GalleryClient& client, BeforehandDrawData data) {
    client.Server.Reply<C2M_BeforehandLoad>({.UpdateData = New(data), .TotalDrawCount = 1234567, .ServerTime = server::kSampleTime});
    BeforehandWnd::LoadWnd({}, {}, {});
    client.Pass(1);
}

}  // namespace

GALLERY(BeforehandWnd) {
    OpenCampaign(client, {.DayDrawCount = 1, .SelectHeroId = 10004});
}

GALLERY(BeforehandWnd_Share) {
    OpenCampaign(client, {.DayDrawCount = 3});
}

GALLERY(BeforehandWnd_Refused) {
    client.Server.Reply<C2M_BeforehandLoad>({.Result = BeforehandResultType::RejectTokenError});
    BeforehandWnd::LoadWnd({}, {}, {});
    client.Pass(1);
    client.Press("AlertWnd/_sureBtn");
}

GALLERY(BeforehandSelectWnd) {
    OpenCampaign(client, {.SelectHeroId = 10004, .BoxHeroId = 10007});
}

GALLERY(BeforehandDetailWnd) {
    BeforehandDetailWnd::Create(2002, {});
}

GALLERY(BeforehandShowHeroWnd) {
    BeforehandShowHeroWnd::Create(Tables().HeroBook.Find(10007), {});
}
