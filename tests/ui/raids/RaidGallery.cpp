#include "core/Tables.h"
#include "protocol/records/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/raids/RaidRows.h"
#include "state/managers/RaidManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/raids/RaidSamples.h"
#include "ui/raids/CheckBpWnd.h"
#include "ui/raids/PermanentRaidRewardWnd.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/raids/RaidBossBattleReportWnd.h"
#include "ui/raids/RaidRescueFilterWnd.h"
#include "ui/raids/RaidRescuePlayerWnd.h"
#include "ui/raids/RaidRescueWnd.h"
#include "ui/raids/RaidRewardWnd.h"
#include "ui/raids/RaidWnd.h"
#include "ui/shared/heroes/HeroPicker.h"

using namespace game;

namespace {

void Report(GalleryClient& client, const Ref<RaidRewardData>& rewards, bool isKilled) {
    Array<Ref<BattleUnit>> heroes = OwnedHeroUnits();
    while (heroes.Count() > 5) heroes.RemoveAt(5);
    Array<Ref<EndRaidShowAddProficiencyResult>> gains {
        New<EndRaidShowAddProficiencyResult>({.HeroId = 10001, .SkillId = 1000121, .AddValue = 3})};
    RaidBossBattleReportWnd::Create(SampleRaid(client, 8, isKilled), gains, rewards, heroes, {}, {});
}

}  // namespace

GALLERY(RaidWnd) {
    RaidWnd::Create(Tables().Arrive.Find(3), Tables().RaidBoss.Find(1));
    client.Pass(2);
}
GALLERY(RaidWnd_Permanent, .Player = "late") {
    RaidWnd::Create(Tables().Arrive.Find(12), Tables().RaidBoss.Find(9));
    client.Press("_guildHelpBtn");
    client.Press("_worldHelpBtn");
    client.Pass(2);
}
GALLERY(PermanentRaidWnd) {
    Service<RaidManager>().UpdateData({New<RaidContributionData>({.SettingId = 11, .Contribution = 6200})});
    PermanentRaidWnd::Create();
}
GALLERY(PermanentRaidRewardWnd) {
    Service<RaidManager>().UpdateData({New<RaidContributionData>({.SettingId = 12, .Contribution = 6200})});
    PermanentRaidRewardWnd::Create();
}
GALLERY(RaidRescueWnd, .HasMainBar = true) {
    RaidRescueWnd::Create();
}
GALLERY(RaidRescueWnd_Rewards, .HasMainBar = true) {
    RaidRescueWnd::Create(RaidRescueWnd::TabType::NotGetReward);
}
GALLERY(RaidRescueWnd_History, .HasMainBar = true) {
    RaidRescueWnd::Create(RaidRescueWnd::TabType::GotReward);
}
GALLERY(RaidRescueFilterWnd) {
    RaidRescueFilterWnd::Create({});
}
GALLERY(CheckBpWnd) {
    CheckBpWnd::Create();
}

GALLERY(RaidRewardWnd) {
    RaidRewardWnd::Create(Tables().RaidBoss.Find(1));
}

GALLERY(RaidScoreWnd) {
    Service<RaidManager>().UpdateData({New<RaidContributionData>({.SettingId = 3, .Contribution = 6200})});
    RaidScoreWnd::Create(Tables().Arrive.Find(3));
}

GALLERY(RaidRescuePlayerWnd) {
    RaidRescuePlayerWnd::Create(SampleRaid(client, 8));
}

GALLERY(RaidBossBattleReportWnd) {
    Report(client, SampleRewards(), true);
}

GALLERY(RaidBossBattleReportWnd_Rewards) {
    Report(client, SampleRewards(), true);
    client.PressBack();
    client.Pass(1.3);
}

GALLERY(RaidBossBattleReportWnd_GoesOn) {
    Report(client, nullptr, false);
}
