#include "state/managers/TowerManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/team/WaveSamples.h"

using namespace game;

static void Suggest(GalleryClient& client) {
    client.Press("_recommonBtn");
}

static void HurtTheFirstThree() {
    for (uint32_t i = 0; int64_t hp : {0, 300, 900}) {
        Service<TowerManager>().UpdateData(
            Array {New<TowerHeroStateData>({.TowerId = kTowerId, .HeroId = OwnHero(i++).UniqueId, .HP = hp, .ST = 400})});
    }
}

GALLERY(HPEditTeamWnd) {
    HurtTheFirstThree();
    Array<Ref<TeamClearHeroData>> heros;
    for (uint8_t i = 0; i < 4; ++i) heros.Add(ClearHero(i + 1, OwnHero(i).HeroId, {30110, 30111}));
    EditTower(kFloor, 1, TeamClearShowData(ClearRecord({heros})));
}
GALLERY(TeamSelectHeroWnd_Hurt) {
    HurtTheFirstThree();
    EditTower(kFloor);
    client.Press("Member1");
}
GALLERY(HPEditTeamWnd_TowerEx) {
    EditTower(kExFloor, 2);
    Suggest(client);
}
GALLERY(HPEditTeamWnd_Defence) {
    EditDefence(kRelay);
    Suggest(client);
    client.Press("Ex2/_pvpHideBtn");
}
GALLERY(HPEditTeamWnd_Duel) {
    HPEditTeamWnd::CreateForPVP(kDuel, nullptr, BotOf(kDuel), {}, {});
    Suggest(client);
}
GALLERY(HPEditTeamWnd_Relay) {
    HPEditTeamWnd::CreateForPVP(kRelay, nullptr, BotOf(kRelay), {}, {});
    Suggest(client);
}
GALLERY(HPEditTeamWnd_GuildWar) {
    HPEditTeamWnd::CreateForGuildWar(JoinGuildWar(), {}, false);
    Suggest(client);
}
GALLERY(HPEditTeamWnd_Raid) {
    HPEditTeamWnd::CreateForRaid(Tables().RaidBoss.Find(1), {}, true);
    Suggest(client);
}
GALLERY(HPEditTeamWnd_DamageBattle) {
    HPEditTeamWnd::CreateForDamageBattle(Tables().DamageBattle.Find(1), {});
}
GALLERY(HPEditTeamWnd_Temple) {
    HPEditTeamWnd::CreateForTemple(Tables().TempleStages.Find(1), {});
    Suggest(client);
}
GALLERY(EditPvpActionWnd) {
    EditDefence(kDuel);
    Suggest(client);
    client.Press("Ex2/_commandBtn");
}
