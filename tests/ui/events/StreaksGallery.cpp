#include "tests/client/Gallery.h"
#include "tests/ui/Days.h"
#include "tests/ui/events/StreakSamples.h"
#include "ui/events/streak/MoraEventWnd.h"
#include "ui/events/streak/PerformMora.h"
#include "ui/events/streak/PredictWnd.h"

using namespace game;
using enum C2M_RunWinningStreak::SelectType;

/// A strip of how a throw is shown.
static void FilmThrow(GalleryClient& client, C2M_RunWinningStreak::SelectType own, C2M_RunWinningStreak::SelectType other) {
    PerformMora::Create(Thrown(StreakEvent(client), own, other), {}, {});
    client.Settle();
    for (int i = 0; i < 12; ++i) client.Pass(0.2), client.Frame();
}

GALLERY(MoraEventWnd, .Player = "late") {
    MoraEventWnd::Create(StreakEvent(client)->Id);
}

GALLERY(MoraEventWnd_Over, .Player = "late") {
    const uint32_t event = StreakEvent(client)->Id;
    LetDaysPass(client, 11);
    MoraEventWnd::Create(event);
}

GALLERY(PerformMora, .Player = "late") {
    PerformMora::Create(Thrown(StreakEvent(client), paper, rock), {}, {});
    client.Settle();
    client.Pass(3);
}

GALLERY(PerformMora_Draw, .Player = "late") {
    PerformMora::Create(Thrown(StreakEvent(client), paper, paper), {}, {});
    client.Settle();
    client.Pass(3);
}

GALLERY(PredictWnd, .Player = "late") {
    const uint32_t event = StreakEvent(client)->Id;
    LetDaysPass(client, 5);
    MoraEventWnd::Create(event);
    client.Settle();
    PredictWnd::Create(StreakEvent(client), {}, true);
}

GALLERY_PAGE(ThrowWon, .Player = "late", .Size = {1280, 720}, .HasMainBar = true) {
    FilmThrow(client, rock, cissors);
}

GALLERY_PAGE(ThrowDrawn, .Player = "late", .Size = {1280, 720}, .HasMainBar = true) {
    FilmThrow(client, cissors, cissors);
}
