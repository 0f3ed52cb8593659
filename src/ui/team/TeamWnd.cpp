#include "ui/team/TeamWnd.h"

#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "rules/battle/BattleUnit.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/TeamManager.h"
#include "ui/shared/Guide.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/team/MemberSlot.h"
#include "ui/team/SaveResults.h"
#include "ui/team/TeamPages.h"

namespace game {

COMPONENT_FIELDS(EditTeamNameWnd, _nameInput, _sureBtn)
COMPONENT_FIELDS(TeamWnd, _editTeamNameWndTemplate, _teamMembers, _teamPageObj, _changeNameBtn)
const WindowSetup EditTeamNameWnd::Setup {};
const WindowSetup TeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/TeamWnd", .On = Layer::Front};

Handle<EditTeamNameWnd> EditTeamNameWnd::Create(const Handle<EditTeamNameWnd>& pattern, uint32_t team,
                                                Action<Text> sendEditTeamNameAction) {
    return OpenFrom(pattern, team, sendEditTeamNameAction);
}

void EditTeamNameWnd::SetData(uint32_t team, Action<Text> sendEditTeamNameAction) {
    _team = team;
    _teamName = StageTeamName(team);
    _nameInput->SetSilently(_teamName);
    _sureBtn->Click.Add({this, [this, sendEditTeamNameAction] {
        if (_nameInput->Text() == _teamName) return Close();
        sendEditTeamNameAction(_nameInput->Text());
    }});
}

void EditTeamNameWnd::OnOutdated() {
    const Text stored = StageTeamName(_team);
    if (stored != _teamName && stored == _nameInput->Text()) Close();
}

void TeamWnd::Create(uint32_t selectTeam, uint32_t stageId, Action<> closeAction, const std::optional<TeamClearShowData>& clearShowData) {
    Open<TeamWnd>(closeAction, selectTeam, stageId, clearShowData);
}

void TeamWnd::SetData(uint32_t selectTeam, uint32_t stageId, const std::optional<TeamClearShowData>& clearShowData) {
    _selectTeam = selectTeam;
    _stageXml = Tables().Stage.Find(stageId);
    auto checkHeroBan = [this](uint32_t heroId, const Guid&) { return HeroEligibility::InStage(_stageXml, heroId); };
    const Purpose purpose {.StageXml = _stageXml,
                           .TeamAmount = GetParameter<uint32_t>(ParameterDefine::Team_Amount),
                           .Question = {.Comment = 6009, .Save = 1002, .Drop = 6016},
                           .Rules = {.CheckBanAction = {this, checkHeroBan}, .ShowStageAdd = true}};
    InitEditor({_teamMembers.begin(), _teamMembers.end()}, purpose);
    for (const Handle<TeamMember>& member : _teamMembers) BindDragging(*member);
    _changeNameBtn->Click.Add({this, &TeamWnd::ClickChangeNameBtn});
    _teamPageObj->Initialization(/*withTab=*/true, {this, [this](int32_t team) { SelectTeam(team); }}, {},
                                 {this, [this] { return static_cast<int32_t>(_selectTeam); }});
    SetTeamData();
    TryPassClearTeamData(clearShowData);
}

Routine TeamWnd::OnStart() {
    Guide::Ready(this);
    HelpWnd::CreateWithDispersionGuideCheck(WndGroupValueType::TeamWnd, false);
    return {};
}

void TeamWnd::BindDragging(TeamMember& member) {
    member.BeginDragAction = {this, [this](TeamMember& dragged, int32_t finger) {
        if (_dragMember) return;
        _dragMember = dragged;
        _finger = finger;
    }};
    member.DropAction = {this, [this](TeamMember& target, int32_t finger) {
        if (!_dragMember || finger != _finger) return;
        const Handle<TeamMember> dragged = std::exchange(_dragMember, {});
        dragged->ChangePosition(target);
    }};
    member.EndDragAction = {this, [this](TeamMember& dragged) {
        if (_dragMember.Get() == &dragged) _dragMember = {};
    }};
}

Members TeamWnd::StoredMembers() const {
    return MembersOf(Service<TeamManager>().GetTeam(_selectTeam));
}

void TeamWnd::SelectTeam(uint32_t team) {
    _selectTeam = team;
    SetTeamData();
    _teamPageObj->UpdateObj();
}

Ref<C2M_EditTeam> TeamWnd::EditRequest() {
    return New<C2M_EditTeam>({.Team = _selectTeam, .EditTeamDatas = RecordsOf<EditTeamData>(EditedMembers())});
}

void TeamWnd::SaveTeamChange(Action<> saveEndAction) {
    if (_protocolLock) return;
    _saveEndAction = std::move(saveEndAction);
    Ask(this, EditRequest(), &TeamWnd::EditTeamRecv, _protocolLock, Quietly("C2M_EditTeam"));
}

void TeamWnd::EditTeamRecv(Ref<M2C_EditTeam> reply) {
    if (ReportSave(reply)) _saveEndAction();
}

void TeamWnd::ClickChangeNameBtn() {
    if (!_editTeamNameWnd)
        _editTeamNameWnd = EditTeamNameWnd::Create(_editTeamNameWndTemplate, _selectTeam, {this, &TeamWnd::SendEditTeamName});
}

void TeamWnd::SendEditTeamName(Text teamName) {
    if (_protocolLock) return;
    if (!CheckName(teamName)) return;
    Ask(this, New<C2M_EditTeamName>({.Team = _selectTeam, .TeamName = teamName}), &TeamWnd::EditTeamNameRecv, _protocolLock,
        {.ShowsTimeOut = false});
}

void TeamWnd::EditTeamNameRecv(Ref<M2C_EditTeamName> reply) {
    if (!ReportName(reply)) return;
    _teamNameText->text = TeamName();
    if (_editTeamNameWnd) _editTeamNameWnd->CloseWnd();
}

void TeamWnd::TeamWnd_ReUpdateHero_ForGuide(const Array<Ref<BattleUnit>>& selectHeros) {
    TeamHeros heros;
    std::ranges::copy(selectHeros | std::views::take(MaxPosition), heros.begin());
    SelectHeroCallBack(heros, {});
}

void TeamWnd::TeamWnd_SaveTeam_ForGuide() {
    Start(SaveForGuide());
}

Routine TeamWnd::SaveForGuide() {
    const Ref<M2C_EditTeam> reply = co_await Ask(EditRequest());
    if (!reply || !ReportSave(reply)) co_return Guide::AfterAlert({this, &TeamWnd::TeamWnd_SaveTeam_ForGuide});
    SetTeamData();
    auto team = New<TeamData>({.Team = 1});
    for (const HpTeamMemberData& member : EditedMembers())
        team->Members.Add(New<TeamMemberData>({.Position = member.Position, .HeroId = member.HeroId}));
    Guide::TeamSaved(team);
}

}  // namespace game
