#include "core/Tables.h"
#include "rules/battle/SkillInfo.h"
#include "tests/client/Gallery.h"
#include "tests/ui/guild/war/WarSamples.h"
#include "ui/guild/war/GuildBossMapWnd.h"
#include "ui/guild/war/GuildWarSkills.h"

using namespace game;

namespace {

void OpenMap(GalleryClient& client, double days = 0) {
    client.Engine.Advance(0, days * 86400);
    LoadGuild(client);
    GuildBossMapWnd::Create();
    client.Pass(4);
}

}  // namespace

GALLERY(GuildBossMapWnd, .Player = "late") {
    OpenMap(client);
}
GALLERY(GuildBossMapWnd_SecondLap, .Player = "late") {
    OpenMap(client, 3);
}
GALLERY(GuildBossMapWnd_Closed, .Player = "late") {
    OpenMap(client, UntilTheWarEnds(client).TotalDays());
    client.PressBack();  // the winners
}
GALLERY(GuildBossWnd, .Player = "late") {
    OpenMap(client);
    client.Press("GuildBossMapWnd/_goFightBtn#3");
}
GALLERY(GuildWarStageWnd, .Player = "late") {
    OpenMap(client);
    client.Press("GuildBossMapWnd/_stageBtn");
}
GALLERY(GuildWarExploreWnd, .Player = "late") {
    OpenMap(client);
    client.Press("GuildBossMapWnd/_exploreBtn");
}
GALLERY(GuildWarSkillStrengthenWnd, .Player = "late") {
    OpenMap(client);
    client.Press("GuildBossMapWnd/_btn");
}
GALLERY(GuildWarSkillStrengthenWnd_Locked, .Player = "late") {
    OpenMap(client, 6);
    client.Press("GuildBossMapWnd/_btn#3");
}
GALLERY(GuildBossDamageLogWnd, .Player = "late") {
    OpenMap(client);
    client.Press("GuildBossMapWnd/_goFightBtn");
}
GALLERY(GuildBossDeadLogWnd, .Player = "late") {
    OpenMap(client, 3);
    client.Press("GuildBossMapWnd/_goFightBtn#5");
    client.Press("_deadLogBtn");
}
GALLERY(CheckPtWnd, .Player = "late") {
    OpenMap(client);
    client.Press("_attemptsInfoBtn");
}
GALLERY(UnlockGuildSkillShow) {
    UnlockGuildSkillShow::Create(New(SkillInfo(Tables(), 9000021u, ElementType::None, 1, 0)));
}
