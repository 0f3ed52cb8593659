#include "core/Tables.h"
#include "tests/client/Gallery.h"
#include "tests/ui/Days.h"
#include "tests/ui/events/EventSamples.h"
#include "tests/ui/events/VoteSamples.h"
#include "ui/events/vote/VoteCostWnd.h"
#include "ui/events/vote/VoteHeroInfoWnd.h"
#include "ui/events/vote/VoteHeroPlayerRankingWnd.h"
#include "ui/events/vote/VoteRankingWnd.h"
#include "ui/events/vote/VoteShowWnd.h"
#include "ui/events/vote/VoteWnd.h"

using namespace game;

namespace {

Row<VoteTargetSetting> Target(uint32_t id) {
    return Tables().VoteTargetSettings.Find(id);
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
