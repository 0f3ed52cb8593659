#include "ui/shared/stages/ChallengeAreasWnd.h"

#include "core/Widgets.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/StageManager.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(ChallengeAreaTab, _area, _selectedPos, _btn, _picture, _lock, _select, _name, _note, _periodActivityShow)
COMPONENT_FIELDS(ChallengeAreasWnd, _areaTabs, _areaTitle, _showLockBtn, _showLockMark, _emptyNote, _scroller, _cellTemplate)

static constexpr uint32_t kOneDay = 7404, kTwoDays = 7405, kSunday = 7421;

void ChallengeAreaTab::SetArea(Row<StageAreaSetting> area, const Asset<Sprite>& picture) {
    StageAreaXml = area;
    _picture->sprite = picture;
    _picture->Show(bool(picture));
}

void ChallengeAreaTab::Init(Action<> click) {
    if (!StageAreaXml) StageAreaXml = Tables().StageArea.Find(GetParameter<uint32_t>(_area));
    if (!StageAreaXml) return;
    _name->text = StageAreaXml->Name;
    _btn->Click.Add(std::move(click));
}

void ChallengeAreaTab::SetDay(const ActivityAddStageAdd& stageAdd, const Array<Text>& moreLines) {
    if (!StageAreaXml) return;
    IsLock = !StageAreaXml->IsOpen(GData::ServerTime(), ResetTime());
    _lock->Show(IsLock);
    _note->Show(IsLock);
    _note->text = IsLock ? OpenDaysNote(*StageAreaXml) : "";
    Array<Text> lines = StagePlay::BonusLines(stageAdd, StageAreaXml);
    lines.AddRange(moreLines);
    _periodActivityShow->SetData(IsLock ? Empty : lines);
}

bool ChallengeAreaTab::IsHide() const {
    return !StageAreaXml || StageAreaXml->Hide;
}

void ChallengeAreaTab::SetSelect(bool select) {
    _btn->Object().SetPosition(select ? _selectedPos : Vector2());
    _select->Show(select);
}

Text ChallengeAreaTab::OpenDaysNote(const StageAreaSetting& area) {
    const Array<DayOfWeek>& days = area.OpenDaysOfWeek;
    auto name = [&](uint32_t i) { return GetString(kSunday + static_cast<uint32_t>(days[i])); };
    if (days.IsEmpty()) return "";
    return days.Count() == 1 ? FormatString(kOneDay, name(0)) : FormatString(kTwoDays, name(0), name(1));
}

void ChallengeAreasWnd::Fill(const std::optional<OpenStageMapInfo>& info, Ref<ReturnTarget> afterBattle, const Array<Text>& moreTabLines) {
    _afterBattle = std::move(afterBattle);
    _moreTabLines = moreTabLines;
    _list.Init(_scroller, _cellTemplate,
               {this, [this](const Row<StageSetting>& stage, StageChallengeObj& cell) { cell.SetData(stage, _stageAdd); }});
    _list.OnClick = {this, [this](const Row<StageSetting>& stage, StageChallengeObj&) { ObjClickBack(stage); }};
    _list.WhenEmpty = _emptyNote;
    for (const Handle<ChallengeAreaTab>& tab : _areaTabs) {
        auto click = [this, tab] {
            if (!tab->IsLock && tab->StageAreaXml != nowSelectStageAreaXml) SetSelectArea(tab->StageAreaXml);
        };
        tab->Init({this, click});
    }
    if (_showLockBtn) {
        _showLockBtn->Click.Add({this, [this] {
            _showLock = !_showLock;
            SetShowArea();
        }});
    }
    SetTabs();

    const Row<StageSetting> fought = info ? Tables().Stage.Find(info->StageId) : nullptr;
    SetSelectArea(FirstOpenArea(fought ? fought->AreaStage : 0));
    // The stage that was fought stays in sight, and so does the one that it opens.
    _scroller->JumpTo(_list.Items().IndexOf(fought) + 1, /*viewEdge=*/1, /*cellEdge=*/1);
    if (info && info->IsFirstPass) _firstPassStageId = info->StageId;
}

void ChallengeAreasWnd::Back() {
    StageAreaWnd::Create();
}

void ChallengeAreasWnd::SetTabs() {
    _stageAdd = Service<ActivityAddManager>().GetActivityAddStageAdd();
    for (const Handle<ChallengeAreaTab>& tab : _areaTabs) tab->SetDay(_stageAdd, _moreTabLines);
    if (_showLockBtn) SetShowArea();
}

void ChallengeAreasWnd::SetShowArea() {
    _showLockMark->Show(_showLock);
    for (const Handle<ChallengeAreaTab>& tab : _areaTabs) tab->Show(_showLock ? !tab->IsHide() : !tab->IsLock);
}

Row<StageAreaSetting> ChallengeAreasWnd::FirstOpenArea(uint32_t preferredAreaId) const {
    Row<StageAreaSetting> area;
    for (const Handle<ChallengeAreaTab>& tab : _areaTabs) {
        if (!tab->IsLock && (!area || tab->StageAreaXml->Id == preferredAreaId)) area = tab->StageAreaXml;
    }
    return area;
}

void ChallengeAreasWnd::SetSelectArea(Row<StageAreaSetting> area) {
    nowSelectStageAreaXml = area;
    for (const Handle<ChallengeAreaTab>& tab : _areaTabs) tab->SetSelect(area && tab->StageAreaXml == area);
    SetAreaInfo();
    CreateStage();
}

void ChallengeAreasWnd::SetAreaInfo() {
    _areaTitle->text = nowSelectStageAreaXml ? nowSelectStageAreaXml->Name : "";
}

void ChallengeAreasWnd::OnOutdated() {
    SetTabs();
    const uint32_t selectedId = nowSelectStageAreaXml ? nowSelectStageAreaXml->Id : 0;
    // On a new day, other areas may be open.
    if (const Row<StageAreaSetting> area = FirstOpenArea(selectedId); area != nowSelectStageAreaXml) return SetSelectArea(area);
    SetAreaInfo();
    _list.Refresh();
}

void ChallengeAreasWnd::CreateStage() {
    _list.Show(nowSelectStageAreaXml ? StagePlay::StagesOf(nowSelectStageAreaXml->Id) : Empty);
}

Routine ChallengeAreasWnd::OnStart() {
    if (_firstPassStageId != 0) PlayUnlockAfter(_firstPassStageId);
    return {};
}

void ChallengeAreasWnd::PlayUnlockAfter(uint32_t stageId) {
    const Array<Row<StageSetting>>& stages = _list.Items();
    const auto next = std::ranges::find(stages, stageId, [](Row<StageSetting> stage) { return stage->BeforeStage; });
    if (next == stages.end() || next == stages.begin()) return;
    if (Service<StageManager>().CheckStageBeforeLock(*next)) return;  // the player's level still locks it
    if (Handle<StageChallengeObj> cell = _list.CellOf(static_cast<int>(next - stages.begin()))) cell->PlayRelockAni();
}

void ChallengeAreasWnd::ObjClickBack(Row<StageSetting> stage) {
    if (!StagePlay::CheckUnlocked(stage)) return;
    StageInfoWnd::Create(stage, {this, &ChallengeAreasWnd::SendCreateBattle}, {this, [this](uint32_t) { SetAreaInfo(); }});
}

void ChallengeAreasWnd::SendCreateBattle(Row<StageSetting> stage, uint32_t team) {
    StagePlay::SendCreateBattle(stage, team, _afterBattle, LateRefusal::Shown);
}

}  // namespace game
