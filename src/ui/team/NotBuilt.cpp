// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/team/AlertCopyHPClearTeamWnd.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/team/PassClearTeamExWnd.h"
#include "ui/team/PassClearTeamWnd.h"
#include "ui/team/TeamWnd.h"

namespace game {

void TeamWnd::Create(uint32_t, uint32_t, Action<> closeAction, const std::optional<TeamClearShowData>&) {
    NotBuiltYet("TeamWnd", closeAction);
}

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

void PassClearTeamWnd::Create(PassClearTeamProcessType, uint32_t, uint32_t, uint32_t, Action<>, Action<int32_t, TeamClearShowData>) {
    NotBuiltYet("PassClearTeamWnd");
}

void PassClearTeamExWnd::Create(uint32_t, uint32_t, uint32_t, Action<>) {
    NotBuiltYet("PassClearTeamExWnd");
}

void AlertCopyHPClearTeamWnd::Create(PassClearTeamProcessType, uint32_t, uint32_t, int32_t, const TeamClearShowData&, Action<>) {
    NotBuiltYet("AlertCopyHPClearTeamWnd");
}

}  // namespace game
