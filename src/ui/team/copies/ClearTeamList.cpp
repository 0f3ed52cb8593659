#include "ui/team/copies/ClearTeamList.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "settings/ParameterSetting.h"

namespace game {

RECORD_FIELDS("PassClearTeamObj.WaveCelearTeamSet", PassClearTeamObj::WaveCelearTeamSet, _heroLine, _copyBtn, _autoObj, _manualObj, _winObj,
              _notUsedObj)
COMPONENT_FIELDS(PassClearTeamObj, _facts, _waves, _useBtn, _marksTheFallen)
COMPONENT_FIELDS(PassClearTeamExObj)
COMPONENT_FIELDS(ClearTeamList, _scroller, _cellTemplate, _emptyObj)

static const ResultTexts<M2C_GetTeamClear> kGetTeamClear {{M2C_GetTeamClear::ResultType::Load_Db_Fail, 22301}};

void PassClearTeamObj::InitObj(Action<ActionType, TeamClearShowData, int32_t> action) {
    auto report = [&](const Handle<Button>& button, ActionType type, int32_t wave) {
        button->Click.Add({this, [this, action, type, wave] { action(type, _data.value(), wave); }});
    };
    report(_useBtn, ActionType::Use, 1);
    for (int32_t wave = 0; const WaveCelearTeamSet& set : _waves) report(set._copyBtn, ActionType::Copy, ++wave);
}

void PassClearTeamObj::SetData(const TeamClearShowData& data) {
    _facts.Show(data, static_cast<int32_t>(_waves.Count()));
    for (int32_t wave = 0; const WaveCelearTeamSet& set : _waves) {
        const WaveMarks marks = WaveMarks::Of(data, ++wave);
        const Ref<TeamClearWaveData> fought = ClearWaveOf(data, wave);
        set._heroLine->SetData(fought, _marksTheFallen);
        set._copyBtn->Show(fought && !fought->Heros.IsEmpty());  // a copy of nothing would empty the player's own wave
        set._autoObj->Show(marks.Auto);
        set._manualObj->Show(marks.Manual);
        if (set._winObj) set._winObj->Show(marks.Win);
        if (set._notUsedObj) set._notUsedObj->Show(marks.NotUsed);
    }
    _data = data;
}

static Routine LoadFirstPage(uint32_t stageId, std::function<void(Ref<M2C_GetTeamClear>)> open) {
    const Ref<M2C_GetTeamClear> reply = co_await Ask(New<C2M_GetTeamClear>({.StageId = stageId}));
    if (reply && !kGetTeamClear.ShowError(reply)) open(reply);
}

void ClearTeamList::AskFirstPage(uint32_t stageId, std::function<void(Ref<M2C_GetTeamClear>)> open) {
    // There is no window yet that could own the request.
    GData::StartRoutine(LoadFirstPage(stageId, std::move(open)));
}

void ClearTeamList::ShowFirstPage(const Ref<M2C_GetTeamClear>& page, Target target) {
    _target = std::move(target);
    _list.Init(_scroller, _cellTemplate, [](const Record& record, PassClearTeamObj& row) { row.SetData(*record); });
    _list.OnNew = {this, [this](PassClearTeamObj& row) { row.InitObj({this, &ClearTeamList::PassClearTeamObjCallBact}); }};
    _list.WhenEmpty = _emptyObj;
    _scroller->Scrolled.Add({this, &ClearTeamList::ScrollerScrolledDo});
    GetTeamClearRecv(page);
}

void ClearTeamList::ScrollerScrolledDo(ScrollList& scroller) {
    if (_loadEnd || !scroller.IsAtEnd()) return;
    Ask(this, New<C2M_GetTeamClear>({.StageId = _lastRecord->StageId(), .CheckTime = _lastRecord->ClearTime()}),
        &ClearTeamList::GetTeamClearRecv, _lockLoad);
}

void ClearTeamList::GetTeamClearRecv(Ref<M2C_GetTeamClear> reply) {
    _loadEnd = kGetTeamClear.ShowError(reply);
    if (_loadEnd) return;
    Array<Record> page, showDatas = _list.Items();
    for (const Ref<TeamClearData>& data : reply->TeamClears) page.Add(std::make_shared<const TeamClearShowData>(data));
    std::ranges::stable_sort(page, std::greater(), &TeamClearShowData::ClearTime);
    _loadEnd = page.IsEmpty() || page.Count() < GetParameter<uint32_t>(ParameterDefine::StageClearTeam_Get_Limit);
    if (!page.IsEmpty()) _lastRecord = page.Last();
    page.RemoveIf([](const Record& record) { return !record->HasHeroes(); });
    showDatas.AddRange(page);
    _list.Update(std::move(showDatas));
}

void ClearTeamList::PassClearTeamObjCallBact(PassClearTeamObj::ActionType actionType, TeamClearShowData data, int32_t wave) {
    if (actionType == PassClearTeamObj::ActionType::Use) return Use(data);
    Copy(data, wave);
}

void ClearTeamList::CloseWnd() {
    Close();
    if (_waitUpdateTeamInfo) _target.UpdateTeamInfo();
}

}  // namespace game
