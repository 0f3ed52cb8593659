/*
 * Draws gallery pages for the windows of the card draw: banners, the performance, results and
 * details. Result pages are handed ready-made draws, the log page has the server carry out real
 * ones, and the step pages write a record straight into the server's player. The performance pages
 * share PlayUpTo, which taps forward to a phase and then lets it run for a moment chosen for each
 * page.
 */
#include "core/PermanentControl.h"
#include "core/Tables.h"
#include "network/NetworkExtension.h"
#include "rules/events/ActivityRewardRows.h"
#include "server/GameServer.h"
#include "settings/Captions.h"
#include "tests/client/Gallery.h"
#include "tests/ui/draw/DrawSteps.h"
#include "ui/draw/DrawCardTurntable.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/draw/ShowDraw.h"
#include "ui/draw/details/DrawCardDetailWnd.h"
#include "ui/draw/details/DrawCardExchangeWnd.h"
#include "ui/draw/details/DrawCardHeroHaveDetailWnd.h"
#include "ui/draw/details/DrawCardLogWnd.h"
#include "ui/draw/details/StepWindows.h"
#include "ui/draw/perform/DrawCardPerform.h"
#include "ui/draw/results/DrawCardItemEquipResult.h"
#include "ui/draw/results/DrawCardResult.h"
#include "ui/draw/results/DrawCardResultOne.h"
#include "ui/events/games/DrawItemDetailWnd.h"

using namespace game;
using enum DrawCardPerform::EventType;

namespace {

Row<DrawCardSetting> Banner(uint32_t id) {
    return Tables().DrawCard.Find(id);
}

// The function looks the banner up whenever it is called and holds the id by value, so it stays
// valid after this returns.
SelectedBanner Selecting(uint32_t id) {
    return {&*GData::PermanentControl, [id] { return Banner(id); }};
}

void DrawTen(Driver& client, uint32_t banner) {
    // This goes through the server like a player's own draw, so the log page has something to list
    // afterwards.
    NetworkExtension::SendProtocol(New<C2M_DrawCard>({.DrawCardId = banner, .SetId = 2}));
    client.Settle();
    client.Pass(8);  // a quest announces itself
}

// Enters one draw of ten in the server's data without playing it. Callers settle before they open
// a window, so that the client has the change by then.
void HaveDrawnTen(server::GameServer& server, uint32_t banner) {
    server.Change([&](server::Player& player) {
        player.Get<M2C_LoadDrawCard>()->Datas.Add(New<DrawCardRecord>({.DrawCardId = banner, .Draw_2_Times = 1}));
    });
}

void PlayUpTo(Driver& client, DrawCardPerform::EventType phase, double seconds) {
    ShowDraw(TenHeroes(), {.PlayFull = true});
    client.PassUntil([&] { return bool(client.Shown<DrawCardPerform>()); }, 10);
    client.Pass(2);
    // Phases compare by their enum order: a tap is made only while the running one comes before
    // the wanted one. The limit of seven taps keeps a stuck performance from looping for ever.
    for (int taps = 0; taps < 7 && client.Shown<DrawCardPerform>()->RuningType() < phase; ++taps) client.Press("_screenBtn");
    client.Pass(seconds);
}

}  // namespace

GALLERY(DrawCardWnd) {
    DrawCardWnd::Create(kFireworksBanner);
}
GALLERY(DrawCardWnd_List) {
    DrawCardWnd::Create();
    client.Press("_drawListShowBtn");
}
GALLERY(DrawCardWnd_Wheel) {
    DrawCardWnd::Create(kWheelBanner, ReturnTo(&DrawCardWnd::Create_ForGuide));
}

GALLERY(DrawCardPerform) {
    PlayUpTo(client, P1, 0);
}
GALLERY(DrawCardPerform_2Keys) {
    PlayUpTo(client, P2, 1.5);
}
GALLERY(DrawCardPerform_3Doors) {
    PlayUpTo(client, P3, 1);
}
GALLERY(DrawCardPerform_4Rarity) {
    PlayUpTo(client, P4, 0.7);
}
GALLERY(DrawCardPerform_5Special) {
    PlayUpTo(client, P5, 1);
}
GALLERY(DrawCardPerform_6Card) {
    PlayUpTo(client, P6, 0.9);
}
GALLERY(DrawCardPerform_7Debut) {
    PlayUpTo(client, P7, 1.5);
}

GALLERY(DrawCardResult) {
    DrawCardResult::Create(TenHeroes(), Selecting(kPlainBanner), {}, {}, {});
    client.Pass(2);
}
GALLERY(DrawCardResultOne) {
    DrawCardResultOne::Create(New<M2C_DrawCard>({.DrawResults = {DrawnHero(kAnSSR, true)}}), {}, {}, {}, {});
    client.Pass(2);
}
GALLERY(DrawCardItemEquipResult) {
    auto drawn = New<M2C_DrawCard>({.DrawCardId = kGearBanner, .SetId = 2});
    for (uint32_t i = 0; i < 10; ++i) {
        // The ids step through three groups a hundred apart: 30201 for i = 0, 30302 for 1, 30403
        // for 2, then 30204 for 3.
        drawn->DrawResults.Add(
            New<DrawCardResultData>({.DataType = DrawCardResultDataType::Equip, .DataId = 30201 + i % 3 * 100 + i, .DataAmount = 1}));
    }
    DrawCardItemEquipResult::Create(drawn, Selecting(kGearBanner), {}, {});
    client.Pass(1);
}
GALLERY(DrawCardTurntable) {
    DrawCardTurntable::Create(Tables().DrawTurntable.Find(kWheelBanner), 3, {});
    client.Pass(1);
}

GALLERY(DrawCardDetailWnd) {
    DrawCardDetailWnd::Create(Banner(kFireworksBanner));
}
GALLERY(DrawCardDetailWnd_Heroes) {
    DrawCardDetailWnd::Create(Banner(kFireworksBanner));
    // The button is found by its caption, so the text comes from the string table rather than
    // being written here.
    client.Press(GetString(TextId("Draw.Heroes")));
}
GALLERY(DrawCardItemEquipDetailWnd) {
    DrawCardItemEquipDetailWnd::Create(Banner(kGearBanner));
    client.Press(GetString(TextId("Draw.Contents")));
}
GALLERY(DrawCardHeroHaveDetailWnd) {
    DrawCardHeroHaveDetailWnd::Create(Banner(kPlainBanner));
}
GALLERY(DrawCardExchangeWnd) {
    DrawCardExchangeWnd::Create(Banner(kFireworksBanner), {});
}
GALLERY(DrawCardLogWnd, .Player = "late") {
    // Three different banners give the log more than one kind of entry.
    for (uint32_t banner : {kPlainBanner, kGearBanner, kFireworksBanner}) DrawTen(client, banner);
    DrawCardLogWnd::Create();
}
GALLERY(DrawCardStepDetailWnd) {
    HaveDrawnTen(client.Server, kStepBanner);
    client.Settle();
    DrawCardStepDetailWnd::Create(Banner(kStepBanner));
}
GALLERY(DrawStepAwardWnd) {
    HaveDrawnTen(client.Server, kPlainBanner);
    client.Settle();
    DrawStepAwardWnd::Create(Banner(kPlainBanner));
}
GALLERY(DrawItemDetailWnd) {
    DrawItemDetailWnd::Create(Tables().ActivityRewardGroups.Find(1), 1);
}
