#pragma once

#include "protocol/Teams.h"
#include "state/teams/TeamClearShowData.h"
#include "ui/team/TeamEditor.h"

namespace game {

class TeamMember;
class TeamPageObj;

/// Asks for a team's name. It stays until its opener closes it, who knows whether the name was accepted.
class EditTeamNameWnd final : public Window {
    COMPONENT(EditTeamNameWnd)

public:
    static const WindowSetup Setup;
    static Handle<EditTeamNameWnd> Create(const Handle<EditTeamNameWnd>& pattern, uint32_t team, Action<Text> sendEditTeamNameAction);
    void SetData(uint32_t team, Action<Text> sendEditTeamNameAction);

protected:
    void OnOutdated() override;

private:
    Handle<TextInput> _nameInput;
    Handle<Button> _sureBtn;

    uint32_t _team = 0;
    Text _teamName;
};

/// Edits the teams for stages.
class TeamWnd final : public TeamEditor {
    COMPONENT(TeamWnd)

public:
    static const WindowSetup Setup;
    /// With a stage its rules hold; with the team of another player that is filled in.
    static void Create(uint32_t selectTeam, uint32_t stageId, Action<> closeAction,
                       const std::optional<TeamClearShowData>& clearShowData = {});
    void SetData(uint32_t selectTeam, uint32_t stageId, const std::optional<TeamClearShowData>& clearShowData);

    // For the tutorial. The heroes stand in the order of the positions, and may be fewer or more than those.
    void TeamWnd_ReUpdateHero_ForGuide(const Array<Ref<BattleUnit>>& selectHeros);
    void TeamWnd_AutoEditTeam_ForGuide(const Array<Ref<BattleUnit>>& selectHeros) { TeamWnd_ReUpdateHero_ForGuide(selectHeros); }
    /// Also without a change. `Guide::TeamSaved` follows an accepted save; any other is repeated.
    void TeamWnd_SaveTeam_ForGuide();
    void TeamWnd_CloseWnd_ForGuide() { CloseWnd(); }

protected:
    Routine OnStart() override;
    Text TeamName() const override { return StageTeamName(_selectTeam); }
    Members StoredMembers() const override;
    void SelectTeam(uint32_t team) override;
    void SaveTeamChange(Action<> saveEndAction) override;

private:
    Handle<EditTeamNameWnd> _editTeamNameWndTemplate;
    Array<Handle<TeamMember>> _teamMembers;
    Handle<TeamPageObj> _teamPageObj;
    Handle<Button> _changeNameBtn;

    Row<StageSetting> _stageXml;
    Handle<TeamMember> _dragMember;
    int32_t _finger = 0;  // that drags it
    Handle<EditTeamNameWnd> _editTeamNameWnd;
    Action<> _saveEndAction;

    void BindDragging(TeamMember& member);
    Ref<C2M_EditTeam> EditRequest();
    Routine SaveForGuide();
    void EditTeamRecv(Ref<M2C_EditTeam> reply);
    void ClickChangeNameBtn();
    void SendEditTeamName(Text teamName);
    void EditTeamNameRecv(Ref<M2C_EditTeamName> reply);
};

}  // namespace game
