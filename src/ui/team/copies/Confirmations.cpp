#include "ui/team/copies/Confirmations.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "protocol/DamageBattles.h"
#include "protocol/Expeditions.h"
#include "protocol/Towers.h"
#include "settings/ParameterSetting.h"
#include "ui/team/SaveResults.h"
#include "ui/team/copies/AlertCopyHPClearTeamWnd.h"

namespace game {

COMPONENT_FIELDS(AlertCopyClearTeamWnd, _facts, _heroLine, _nameInput, _teamIdText, _sureBtn, _teamIdBtn, _teamIdMaskBtn, _teamBtnTemplate,
                 _teamIdPicker)
COMPONENT_FIELDS(AlertCopyHPClearTeamWnd, _facts, _heroLine, _sureBtn)
COMPONENT_FIELDS(PassAlertClearTeamExWnd, _passClearTeamWaveHeros, _sureBtn)
COMPONENT_FIELDS(PassAlertClearTeamWnd, _heroLine, _sureBtn)
const WindowSetup AlertCopyClearTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/AlertCopyClearTeamWnd"};
const WindowSetup AlertCopyHPClearTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/AlertCopyHPClearTeamWnd"};
const WindowSetup PassAlertClearTeamExWnd::Setup {.Template = "Assets/Bundles/GUI/Team/PassAlertClearTeamExWnd", .On = Layer::Front};
const WindowSetup PassAlertClearTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/PassAlertClearTeamWnd", .On = Layer::Front};

static constexpr uint32_t kTeamIdText = 22159;

/// The members so far, and behind them a copy of `source` as this wave, with gear that none of them wears.
static Members WithFitted(Members members, const Ref<TeamClearWaveData>& source, int32_t wave) {
    std::set<Guid> usedEquips = EquipsOf(members);
    members.AddRange(ToWave(FitClearWave(source, usedEquips), wave));
    return members;
}

void AlertCopyClearTeamWnd::Create(uint32_t targetTeamId, const TeamClearShowData& data, Action<> callBack) {
    Open<AlertCopyClearTeamWnd>(callBack, targetTeamId, data);
}

void AlertCopyClearTeamWnd::SetData(uint32_t targetTeamId, const TeamClearShowData& data) {
    _wave = ClearWaveOf(data, 1);
    _facts.Show(data);
    _heroLine->SetData(_wave);
    SetTeamName(targetTeamId);
    for (uint32_t teamId = 1; teamId <= GetParameter<uint32_t>(ParameterDefine::Team_Amount); ++teamId) AddTeamButton(teamId);
    _teamIdBtn->Click.Add({this, [this] { _teamIdPicker->Show(); }});
    _teamIdMaskBtn->Click.Add({this, [this] { _teamIdPicker->Hide(); }});
    _sureBtn->Click.Add({this, &AlertCopyClearTeamWnd::SureBtnClick});
}

void AlertCopyClearTeamWnd::AddTeamButton(uint32_t teamId) {
    const Handle<Button> button = Duplicate(_teamBtnTemplate, _teamBtnTemplate->Object().Parent());
    button->Object().Below<Label>(true)->text = FormatString(kTeamIdText, teamId);
    button->Click.Add({this, [this, teamId] { SetTeamName(teamId); }});
    button->Show();
}

void AlertCopyClearTeamWnd::SetTeamName(uint32_t teamId) {
    _targetTeamId = teamId;
    _teamIdPicker->Hide();
    _teamIdText->text = FormatString(kTeamIdText, teamId);
    _nameInput->SetSilently(StageTeamName(teamId));
}

void AlertCopyClearTeamWnd::SureBtnClick() {
    Ask(this,
        New<C2M_EditTeam>(
            {.Team = _targetTeamId, .TeamName = _nameInput->Text(), .EditTeamDatas = RecordsOf<EditTeamData>(WithFitted({}, _wave, 1))}),
        &AlertCopyClearTeamWnd::EditTeamRecv, _busy);
}

void AlertCopyClearTeamWnd::EditTeamRecv(Ref<M2C_EditTeam> reply) {
    if (ReportSave(reply)) Answer();
}

void AlertCopyClearTeamWnd::CloseWnd() {
    _teamIdPicker->IsShown() ? _teamIdPicker->Hide() : Window::CloseWnd();
}

void AlertCopyHPClearTeamWnd::Create(PassClearTeamProcessType processType, uint32_t targetTowerId, uint32_t targetTeamId, int32_t wave,
                                     const TeamClearShowData& data, Action<> callBack) {
    if (processType != PassClearTeamProcessType::Normal)
        Open<AlertCopyHPClearTeamWnd>(callBack, Target {processType, targetTowerId, targetTeamId, wave}, data);
}

void AlertCopyHPClearTeamWnd::SetData(const Target& target, const TeamClearShowData& data) {
    _facts.Show(data);
    _heroLine->SetData(ClearWaveOf(data, target.Wave));
    _sureBtn->Click.Add({this, [this, target, data] { SureBtnClick(target, data); }});
}

void AlertCopyHPClearTeamWnd::SureBtnClick(const Target& target, const TeamClearShowData& data) {
    using enum PassClearTeamProcessType;
    const bool isTower = target.ProcessType == Tower || target.ProcessType == TowerEx;
    const Members members = WithFitted(target.ProcessType == TowerEx ? OtherExWaves(target.TowerId, target.Wave) : Members(),
                                       ClearWaveOf(data, isTower ? target.Wave : 1), target.Wave);
    if (isTower) {
        Send(New<C2M_TowerEditTeam>(
            {.TowerId = target.TowerId, .Team = target.TeamId, .TowerEditTeamDatas = RecordsOf<TowerEditTeamData>(members)}));
    } else if (target.ProcessType == Expedition) {
        Send(New<C2M_ExpeditionEditTeam>({.Team = target.TeamId, .ExpeditionEditTeamDatas = RecordsOf<ExpeditionEditTeamData>(members)}));
    } else {
        Send(New<C2M_DamageBattleEditTeam>({.Team = target.TeamId, .EditTeamDatas = RecordsOf<DamageBattleEditTeamData>(members)}));
    }
}

template <class Request>
void AlertCopyHPClearTeamWnd::Send(const Ref<Request>& request) {
    Ask(this, request, &AlertCopyHPClearTeamWnd::EditTeamRecv<typename Request::Reply>, _busy);
}

template <class Reply>
void AlertCopyHPClearTeamWnd::EditTeamRecv(Ref<Reply> reply) {
    if (ReportCopy(reply)) Answer();
}

void PassAlertClearTeamExWnd::Create(uint32_t targetTowerId, const TeamClearShowData& data, Action<TeamClearShowData> callBack) {
    Open<PassAlertClearTeamExWnd>(callBack, targetTowerId, data);
}

void PassAlertClearTeamExWnd::SetData(uint32_t targetTowerId, const TeamClearShowData& data) {
    _targetTowerId = targetTowerId;
    _data = data;
    for (int32_t wave = 0; const Handle<PassClearTeamWaveHero>& line : _passClearTeamWaveHeros) line->SetData(ClearWaveOf(data, ++wave));
    _sureBtn->Click.Add({this, &PassAlertClearTeamExWnd::SureBtnClick});
}

void PassAlertClearTeamExWnd::SureBtnClick() {
    Members members;
    for (int32_t wave = 1; wave <= MaxWave; ++wave) members = WithFitted(members, ClearWaveOf(_data.value(), wave), wave);
    Ask(this,
        New<C2M_TowerEditTeam>(
            {.TowerId = _targetTowerId, .Team = TowerTeamData::ExTeam, .TowerEditTeamDatas = RecordsOf<TowerEditTeamData>(members)}),
        &PassAlertClearTeamExWnd::EditTeamRecv, _busy);
}

void PassAlertClearTeamExWnd::EditTeamRecv(Ref<M2C_TowerEditTeam> reply) {
    if (ReportCopy(reply)) Answer(_data.value());
}

void PassAlertClearTeamWnd::Create(const TeamClearShowData& data, Action<TeamClearShowData> callBack) {
    Open<PassAlertClearTeamWnd>(callBack, data);
}

void PassAlertClearTeamWnd::SetData(const TeamClearShowData& data) {
    _heroLine->SetData(ClearWaveOf(data, 1));
    _sureBtn->Click.Add({this, [this, data] { Answer(data); }});
}

}  // namespace game
