// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/team/HPEditTeamWnd.h"

namespace game {

void HPEditTeamWnd::CreateForTower(Row<TowerStageSetting>, int32_t, Action<> closeAction, const std::optional<TeamClearShowData>&) {
    NotBuiltYet("HPEditTeamWnd", closeAction);
}

void HPEditTeamWnd::CreateForExpedition(Row<ExpeditionSetting>, int32_t, Action<> closeAction, const std::optional<TeamClearShowData>&) {
    NotBuiltYet("HPEditTeamWnd", closeAction);
}

void HPEditTeamWnd::CreateForTemple(Row<TempleStageSetting>, Action<>) {
    NotBuiltYet("HPEditTeamWnd");
}

void HPEditTeamWnd::CreateForPVP(uint32_t, Ref<PVPPlayerData>, Ref<PVPRivalData>, Action<> closeAction, Action<Guid>) {
    NotBuiltYet("HPEditTeamWnd", closeAction);
}

void HPEditTeamWnd::CreateForGuildWar(Ref<GuildWarBossClient>, Action<Ref<GuildWarBossClient>, uint32_t>, bool) {
    NotBuiltYet("HPEditTeamWnd");
}

void HPEditTeamWnd::CreateForRaid(Row<RaidBossSetting>, Action<>, bool) {
    NotBuiltYet("HPEditTeamWnd");
}

void HPEditTeamWnd::CreateForRaid(Row<ArriveBossSetting>, Action<>) {
    NotBuiltYet("HPEditTeamWnd");
}

void HPEditTeamWnd::CreateForDamageBattle(Row<DamageBattleSetting>, Action<>) {
    NotBuiltYet("HPEditTeamWnd");
}

}  // namespace game
