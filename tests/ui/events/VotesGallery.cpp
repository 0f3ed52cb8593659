#include "core/Tables.h"
#include "tests/client/Gallery.h"
#include "tests/ui/events/EventSamples.h"
#include "tests/ui/events/VoteSamples.h"
#include "ui/events/streak/MoraEventWnd.h"
#include "ui/events/streak/PerformMora.h"
#include "ui/events/streak/PredictWnd.h"
#include "ui/events/vote/VoteCostWnd.h"
#include "ui/events/vote/VoteHeroInfoWnd.h"
#include "ui/events/vote/VoteHeroPlayerRankingWnd.h"
#include "ui/events/vote/VoteRankingWnd.h"
#include "ui/events/vote/VoteShowWnd.h"
#include "ui/events/vote/VoteWnd.h"

using namespace game;
using enum C2M_RunWinningStreak::SelectType;

namespace {

Row<VoteTargetSetting> Target(uint32_t id) {
    return Tables().VoteTargetSettings.Find(id);
}

void LetDaysPass(GalleryClient& client, int days) {
    client.Engine.Advance(0, days * kDay);
    client.Settle();
}

/// A strip of how a throw is shown.
void FilmThrow(GalleryClient& client, C2M_RunWinningStreak::SelectType own, C2M_RunWinningStreak::SelectType other) {
    PerformMora::Create(Thrown(StreakEvent(client), own, other), {}, {});
    client.Settle();
    for (int i = 0; i < 12; ++i) client.Pass(0.2), client.Frame();
}

}  // namespace

GALLERY(VoteShowWnd, .Player = "late") {
    VoteShowWnd::Create(VoteBanner(kPoll));
}

GALLERY(VoteShowWnd_Begun, .Player = "late") {
    VoteShowWnd::Create(VoteBanner(kMidsummer));
}

GALLERY(VoteShowWnd_Over, .Player = "late") {
    LetDaysPass(client, 7);
    VoteShowWnd::Create(VoteBanner(kMidsummer));
}

GALLERY(VoteWnd, .Player = "late") {
    VoteWnd::Create(kPoll);
}

GALLERY(VoteWnd_Treasures, .Player = "late") {
    VoteWnd::Create(kPoll);
    client.Settle();
    client.Press(Nth<TabButtonObj>(client, 1));
}

GALLERY(VoteCostWnd, .Player = "late") {
    VoteCostWnd::Create(Target(1), {});
}

GALLERY(VoteHeroInfoWnd, .Player = "late") {
    VoteHeroInfoWnd::Create(Target(27));
}

GALLERY(VoteConfirmWnd, .Player = "late") {
    VoteConfirmWnd::Create(kPoll, VoteRankingTimeType::MiddleTime);
}

GALLERY(VoteConfirmWnd_Over, .Player = "late") {
    LetDaysPass(client, 7);
    VoteConfirmWnd::Create(kMidsummer, VoteRankingTimeType::FinalTime);
}

GALLERY(VoteRankingWnd, .Player = "late") {
    LetDaysPass(client, 7);
    VoteRankingWnd::Create(kMidsummer);
}

GALLERY(VoteHeroPlayerRankingWnd, .Player = "late") {
    VoteHeroPlayerRankingWnd::Create(1);
}

GALLERY(VoteRewardWnd, .Player = "late") {
    VoteRewardWnd::Create(1);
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
