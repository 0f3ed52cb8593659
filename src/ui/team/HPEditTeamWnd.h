#pragma once

#include "state/teams/TeamClearShowData.h"
#include "ui/team/SaveResults.h"
#include "ui/team/TeamEditor.h"

namespace protocol {
struct GuildWarBossClient;
struct PVPPlayerData;
struct PVPRivalData;
}  // namespace protocol

namespace game {

class HPTeamMember;
class OpponentPanel;
class TeamMemberSet;
class WndDataSetBase;
struct ArriveBossSetting;
struct DamageBattleSetting;
struct ExpeditionSetting;
struct RaidBossSetting;
struct TempleStageSetting;
struct TowerStageSetting;

/// Edits the teams of all modes but the stages; what differs between them is in waves/Modes.h. An action that starts a battle runs when the
/// team is saved and the window has closed.
class HPEditTeamWnd final : public TeamEditor {
    COMPONENT(HPEditTeamWnd)

public:
    static const WindowSetup Setup;
    static void CreateForTower(Row<TowerStageSetting> towerStageXml, int32_t wave, Action<> closeAction,
                               const std::optional<TeamClearShowData>& clearShowData = {});
    static void CreateForExpedition(Row<ExpeditionSetting> expeditionXml, int32_t wave, Action<> closeAction,
                                    const std::optional<TeamClearShowData>& clearShowData = {});
    static void CreateForTemple(Row<TempleStageSetting> templeStageXml, Action<> goBattleAction);
    /// Without a rival it edits the defense team. `pvpGoBattleAction` gets the rival's account.
    static void CreateForPVP(uint32_t setId, Ref<PVPPlayerData> playerData, Ref<PVPRivalData> pvpRival, Action<> closeAction,
                             Action<Guid> pvpGoBattleAction);
    /// The action gets the boss and the team's number.
    static void CreateForGuildWar(Ref<GuildWarBossClient> guildWarBossData,
                                  Action<Ref<GuildWarBossClient>, uint32_t> guildWarGoBattleAction, bool test);
    static void CreateForRaid(Row<RaidBossSetting> bossXml, Action<> raidGoBattleAction, bool needLoop);
    static void CreateForRaid(Row<ArriveBossSetting> bossXml, Action<> raidGoBattleAction);
    static void CreateForDamageBattle(Row<DamageBattleSetting> damageBattleXml, Action<> goBattleAction);
    void SetData(std::shared_ptr<WndDataSetBase> wndDataSet, int32_t wave, const std::optional<TeamClearShowData>& clearShowData);

    /// Sends the request that saves the team. For `WndDataSetBase::SendTeam`.
    template <class Request>
    void Send(const Ref<Request>& request) {
        using Reply = typename Request::Reply;
        Ask(this, request, &HPEditTeamWnd::EditTeamRecv<Reply>, _protocolLock, Quietly(LoggedName(TypeOf<Reply>())));
    }

protected:
    Text TeamName() const override;
    Members StoredMembers() const override;
    void SelectTeam(uint32_t team) override;
    void SaveTeamChange(Action<> saveEndAction) override;
    bool HaveTeamChange() const override;
    void Refresh() override;
    void SelectHeroCallBack(TeamHeros selectHeros, Array<Guid> setOtherWaveEmptys) override;
    void EditEquipCallBack(TeamEquips datas, Array<Guid> setOtherWaveEmptys) override;
    std::set<Guid> EquipsOfOtherWaves() const override;

private:
    Handle<Label> _titleText, _pvpHideValue;
    Handle<SceneObject> _pvpHideObj;
    Handle<TeamMemberSet> _teamMemberSet;
    Array<Handle<OpponentPanel>> _panels;
    bool _showStageAdd = false;

    std::shared_ptr<WndDataSetBase> _wndDataSet;
    int32_t _wave = 1;
    Action<> _saveEndAction;

    static void LoadWnd(std::shared_ptr<WndDataSetBase> wndDataSet, int32_t wave = 1, Action<> closeAction = {},
                        const std::optional<TeamClearShowData>& clearShowData = {});
    TeamRules RulesOfMode();
    void UpdatePVPHideNum(int32_t realHideNum, int32_t canHideNum);
    void ClickCommandBtn(HPTeamMember& member);
    void ChangeWave(int32_t wave);
    void GoBattleClick(int32_t loopTimes);
    void GoBattle(int32_t loopTimes);

    template <class Reply>
    void EditTeamRecv(Ref<Reply> reply) {
        if (ReportSave(reply)) Saved();
    }
    void Saved();
};

}  // namespace game
