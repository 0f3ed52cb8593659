/*
 * Three dialogs that turn a click on the sure button into an answer for the opener, each fed with
 * another player's clear record. Two of them first send the heroes to the server through Ask, and
 * answer only once the reply passes ReportSave or ReportCopy; the third sends nothing and answers
 * at once. SetData fills the view and wires the button, so it has to run before a click can do
 * anything. The two that save hand _busy to Ask, and CanClose reads it to hold the window open
 * until the reply.
 */
#include "ui/team/copies/Confirmations.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "protocol/Teams.h"
#include "protocol/Towers.h"
#include "settings/ParameterSetting.h"
#include "ui/team/SaveResults.h"

namespace game {

COMPONENT_FIELDS(AlertCopyClearTeamWnd, _facts, _heroLine, _nameInput, _teamIdText, _sureBtn, _teamIdBtn, _teamIdMaskBtn, _teamBtnTemplate,
                 _teamIdPicker)
COMPONENT_FIELDS(PassAlertClearTeamExWnd, _passClearTeamWaveHeros, _sureBtn)
COMPONENT_FIELDS(PassAlertClearTeamWnd, _heroLine, _sureBtn)
const WindowSetup AlertCopyClearTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/AlertCopyClearTeamWnd"};
const WindowSetup PassAlertClearTeamExWnd::Setup {.Template = "Assets/Bundles/GUI/Team/PassAlertClearTeamExWnd", .On = Layer::Front};
const WindowSetup PassAlertClearTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/PassAlertClearTeamWnd", .On = Layer::Front};

static constexpr uint32_t kTeamIdText = 22159;

void AlertCopyClearTeamWnd::Create(uint32_t targetTeamId, const TeamClearShowData& data, Action<> callBack) {
    Open<AlertCopyClearTeamWnd>(callBack, targetTeamId, data);
}

void AlertCopyClearTeamWnd::SetData(uint32_t targetTeamId, const TeamClearShowData& data) {
    _wave = ClearWaveOf(data, 1);
    _facts.Show(data);
    _heroLine->SetData(_wave);
    // This also hides the picker, so the window starts with the list of numbers closed.
    SetTeamName(targetTeamId);
    // Team numbers start at 1 and include the amount itself: an amount of 3 gives buttons for 1, 2
    // and 3.
    for (uint32_t teamId = 1; teamId <= GetParameter<uint32_t>(ParameterDefine::Team_Amount); ++teamId) AddTeamButton(teamId);
    _teamIdBtn->Click.Add({this, [this] { _teamIdPicker->Show(); }});
    _teamIdMaskBtn->Click.Add({this, [this] { _teamIdPicker->Hide(); }});
    _sureBtn->Click.Add({this, &AlertCopyClearTeamWnd::SureBtnClick});
}

void AlertCopyClearTeamWnd::AddTeamButton(uint32_t teamId) {
    const Handle<Button> button = Duplicate(_teamBtnTemplate, _teamBtnTemplate->Object().Parent());
    // The copy is shown only at the end, so the search for its label has to include hidden
    // objects.
    button->Object().Below<Label>(/*hiddenToo=*/true)->text = FormatString(kTeamIdText, teamId);
    button->Click.Add({this, [this, teamId] { SetTeamName(teamId); }});
    button->Show();
}

// Keeps the number, its label and the name field in step, since SureBtnClick reads the number and
// the name separately. A name typed for the number chosen before is overwritten.
void AlertCopyClearTeamWnd::SetTeamName(uint32_t teamId) {
    _targetTeamId = teamId;
    _teamIdPicker->Hide();
    _teamIdText->text = FormatString(kTeamIdText, teamId);
    _nameInput->SetSilently(StageTeamName(teamId));
}

void AlertCopyClearTeamWnd::SureBtnClick() {
    const Text name = _nameInput->Text();
    // A team without a name shows its number, with a blank, which no typed name may have.
    const bool isRenamed = name != StageTeamName(_targetTeamId);
    // The default name would fail the check, so without the isRenamed test an unnamed team could
    // not be saved until the player typed a name.
    if (isRenamed && !CheckName(name)) return;
    // Starting from an empty list means that the request holds nothing but this wave.
    const Members members = WithFitted({}, _wave, 1);
    const auto request = New<C2M_EditTeam>({.Team = _targetTeamId, .TeamName = name, .EditTeamDatas = RecordsOf<EditTeamData>(members)});
    Ask(this, request, &AlertCopyClearTeamWnd::EditTeamRecv, _busy);
}

void AlertCopyClearTeamWnd::EditTeamRecv(Ref<M2C_EditTeam> reply) {
    if (ReportSave(reply)) Answer();
}

void AlertCopyClearTeamWnd::CloseWnd() {
    if (_teamIdPicker->IsShown()) return _teamIdPicker->Hide();
    Window::CloseWnd();
}

void PassAlertClearTeamExWnd::Create(uint32_t targetTowerId, const TeamClearShowData& data, Action<TeamClearShowData> callBack) {
    Open<PassAlertClearTeamExWnd>(callBack, targetTowerId, data);
}

void PassAlertClearTeamExWnd::SetData(uint32_t targetTowerId, const TeamClearShowData& data) {
    _targetTowerId = targetTowerId;
    _data = data;
    // The increment comes before the use, so the first line gets wave 1, not 0.
    for (int32_t wave = 0; const Handle<PassClearTeamWaveHero>& line : _passClearTeamWaveHeros) line->SetData(ClearWaveOf(data, ++wave));
    _sureBtn->Click.Add({this, &PassAlertClearTeamExWnd::SureBtnClick});
}

void PassAlertClearTeamExWnd::SureBtnClick() {
    Members members;
    // Each pass gets the members gathered so far, so the waves add up in one list and go out in a
    // single request.
    for (int32_t wave = 1; wave <= MaxWave; ++wave) members = WithFitted(members, ClearWaveOf(_data.value(), wave), wave);
    const auto request = New<C2M_TowerEditTeam>(
        {.TowerId = _targetTowerId, .Team = TowerTeamData::ExTeam, .TowerEditTeamDatas = RecordsOf<TowerEditTeamData>(members)});
    Ask(this, request, &PassAlertClearTeamExWnd::EditTeamRecv, _busy);
}

void PassAlertClearTeamExWnd::EditTeamRecv(Ref<M2C_TowerEditTeam> reply) {
    if (ReportCopy(reply)) Answer(_data.value());
}

void PassAlertClearTeamWnd::Create(const TeamClearShowData& data, Action<TeamClearShowData> callBack) {
    Open<PassAlertClearTeamWnd>(callBack, data);
}

void PassAlertClearTeamWnd::SetData(const TeamClearShowData& data) {
    _heroLine->SetData(ClearWaveOf(data, 1));
    // Captures a copy of the record, because the parameter is a reference that need not live until
    // the click.
    _sureBtn->Click.Add({this, [this, data] { Answer(data); }});
}

}  // namespace game
