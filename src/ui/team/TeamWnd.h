#pragma once

#include "protocol/Teams.h"
#include "state/teams/TeamClearShowData.h"
#include "ui/team/TeamEditor.h"

namespace game {

class TeamMember;
class TeamPageObj;

/// Asks for a team's new name. After a refusal it stays open.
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
    /// With a stage, only heroes whom it admits can join. `clearShowData` is another player's team to fill in.
    static void Create(uint32_t selectTeam, uint32_t stageId, Action<> closeAction,
                       const std::optional<TeamClearShowData>& clearShowData = {});
    void SetData(uint32_t selectTeam, uint32_t stageId, const std::optional<TeamClearShowData>& clearShowData);

    // For the tutorial. `selectHeros` lists the heroes by position, and may have fewer or more than five.
    void TeamWnd_ReUpdateHero_ForGuide(const Array<Ref<BattleUnit>>& selectHeros);
    void TeamWnd_AutoEditTeam_ForGuide(const Array<Ref<BattleUnit>>& selectHeros) { TeamWnd_ReUpdateHero_ForGuide(selectHeros); }
    /// Saves the team even without a change, again after each failure, and then calls `Guide::TeamSaved`.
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
    int32_t _finger = 0;  // the finger that drags it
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
