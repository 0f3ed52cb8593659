#pragma once

#include "libs/utilities/Guid.h"
#include "state/teams/TeamClearShowData.h"

namespace protocol {
struct GuildWarBossClient;
struct PVPPlayerData;
struct PVPRivalData;
}  // namespace protocol

namespace game {

struct ArriveBossSetting;
struct DamageBattleSetting;
struct ExpeditionSetting;
struct RaidBossSetting;
struct TempleStageSetting;
struct TowerStageSetting;

/// Edits the teams of the modes that fight in waves or keep their heroes' state.
class HPEditTeamWnd {
public:
    static void CreateForTower(Row<TowerStageSetting> towerStageXml, int32_t wave, Action<> closeAction,
                               const std::optional<TeamClearShowData>& clearShowData = {});
    static void CreateForExpedition(Row<ExpeditionSetting> expeditionXml, int32_t wave, Action<> closeAction,
                                    const std::optional<TeamClearShowData>& clearShowData = {});
    static void CreateForTemple(Row<TempleStageSetting> templeStageXml, Action<> goBattleAction);
    /// Without a rival it edits the defence. The battle's action gets the rival's account.
    static void CreateForPVP(uint32_t setId, Ref<PVPPlayerData> playerData, Ref<PVPRivalData> pvpRival, Action<> closeAction,
                             Action<Guid> pvpGoBattleAction);
    /// The action gets the boss and the team's number.
    static void CreateForGuildWar(Ref<GuildWarBossClient> guildWarBossData,
                                  Action<Ref<GuildWarBossClient>, uint32_t> guildWarGoBattleAction, bool test);
    static void CreateForRaid(Row<RaidBossSetting> bossXml, Action<> raidGoBattleAction, bool needLoop);
    static void CreateForRaid(Row<ArriveBossSetting> bossXml, Action<> raidGoBattleAction);
    static void CreateForDamageBattle(Row<DamageBattleSetting> damageBattleXml, Action<> goBattleAction);
};

}  // namespace game
