/*
 * Draws single stages on the map and runs the map's two pop-ups. A point is filled in two steps:
 * SetXmlData shows what the table row alone decides, then SetProgress adds what the player has
 * done. SetProgress reads the StageXml that SetXmlData stores, so the order is fixed. Pointer
 * events go the other way, through the callback given to InitObj, to the owner of the points.
 */
#include "ui/stages/StageMapParts.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/StageManager.h"
#include "ui/stages/StageMapShowData.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/layout/StretchAlong.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

COMPONENT_FIELDS(StageMapPoint, _btn, _starGrid, _limitCountObj, _bossTag, _sdTrans, _stageTypePics, _stars, _ranks, _stageChapters,
                 _limitCountText)
COMPONENT_FIELDS(StageMapChangeChapterObj, _name, _chapter, _select)
COMPONENT_FIELDS(StageMapChangeChapterWnd, _scroller, _cellTemplate)
COMPONENT_FIELDS(UnlockNewDifficultyLevelShow, _degree)
const WindowSetup StageMapChangeChapterWnd::Setup {.Template = "Assets/Bundles/GUI/StageMapWnd/StageMapChangeChapterWnd"};
const WindowSetup UnlockNewDifficultyLevelShow::Setup {.Template =
                                                           "Assets/Bundles/GUI/UnlockNewDifficultyLevelShow/UnlockNewDifficultyLevelShow"};

namespace {

constexpr uint32_t kChapterNumber = 7112;

bool IsStory(Row<StageSetting> stage) {
    return stage->PlayType == StagePlayType::Story;
}

}  // namespace

// The line is centred on the midpoint and stretched along the difference: from (0, 0) to (100, 40)
// puts it at (50, 20) with a span of (-100, -40).
void StageMapPoint::Join(SceneObject& line, Vector2 from, Vector2 to) {
    line.SetPosition((from + to) * 0.5f);
    StretchAlong(line, from - to);
}

void StageMapPoint::OnCreated() {
    constexpr std::pair<PointerKind, ActionType> kActions[] {{PointerKind::Click, ActionType::Click},
                                                             {PointerKind::BeginDrag, ActionType::BeginDrag},
                                                             {PointerKind::Drag, ActionType::Drag},
                                                             {PointerKind::EndDrag, ActionType::EndDrag}};
    // Each handler keeps its own copy of `type`. The callback is read when an event arrives, so
    // InitObj must have run by then.
    for (auto [kind, type] : kActions) {
        _btn->Pointer(kind).Add({this, [this, type](const PointerEvent& event) { _actionBack(*this, type, event); }});
    }
}

// The lock is tested first, so it decides the picture whatever else holds. Only a story looks
// different once it is passed; an open battle gets the same picture before and after, and its
// stars tell the rest.
StageMapPoint::Picture StageMapPoint::PictureOf(Row<StageSetting> stageXml) {
    const StageManager& stages = Service<StageManager>();
    if (stages.CheckStageBeforeLock(stageXml)) return IsStory(stageXml) ? Picture::StoryLocked : Picture::BattleLocked;
    if (!IsStory(stageXml)) return Picture::Battle;
    return stages.StageIsPass(stageXml->Id) ? Picture::StoryRead : Picture::Story;
}

void StageMapPoint::SetData(Row<StageSetting> stageXml) {
    if (!SetXmlData(stageXml)) return;
    // Without data the stage counts as not played: it gets no stars and the second of the two
    // chapter labels.
    const Ref<StageData> data = Service<StageManager>().GetData(stageXml->Id);
    SetProgress(PictureOf(stageXml), bool(data), data ? data->Star : 0, StageManager::GetStageRemainsTimes(stageXml, data, ResetTime()));
}

void StageMapPoint::SetDataForEditor(Row<StageSetting> stageXml) {
    // All tries are passed as left, so a stage with DailyTimes 3 shows 3/3.
    if (SetXmlData(stageXml)) SetProgress(IsStory(stageXml) ? Picture::Story : Picture::Battle, true, _stars.Count(), stageXml->DailyTimes);
}

bool StageMapPoint::SetXmlData(Row<StageSetting> stageXml) {
    StageXml = stageXml;
    Show(bool(stageXml));
    if (!stageXml) return false;
    const bool isBattle = !IsStory(stageXml);
    for (const Handle<Label>& chapter : _stageChapters) chapter->text = stageXml->Chapter;
    _bossTag->Show(isBattle && BossView::BossOf(stageXml->Id));
    // A story has no rank, and -1 matches no index in `_ranks`.
    ShowOnly(_ranks, isBattle ? static_cast<int32_t>(stageXml->Degree) : -1);
    _starGrid->Show(isBattle);
    _limitCountObj->Show(stageXml->DailyTimes != 0);
    return true;
}

void StageMapPoint::SetProgress(Picture picture, bool isPlayed, uint32_t stars, uint32_t playsLeft) {
    ShowOnly(_stageTypePics, picture);
    ShowOnly(_stageChapters, isPlayed ? 0 : 1);
    for (uint32_t i = 0; i < _stars.Count(); ++i) _stars[i]->Show(i < stars);
    // With DailyTimes 3 and two tries left this gives 2/3, the second part in smaller type. Zero
    // DailyTimes means no daily limit to show, and SetXmlData hides the counter under the same
    // condition.
    _limitCountText->text = StageXml->DailyTimes != 0 ? Format("{0}<size=16>/{1}</size>", playsLeft, StageXml->DailyTimes) : "";
}

void StageMapChangeChapterObj::SetData(int32_t index, Row<StageAreaSetting> area, bool select) {
    _name->text = area->Name;
    _chapter->text = FormatString(kChapterNumber, index + 1);
    _select->Show(select);
}

void StageMapChangeChapterWnd::Create(uint32_t defaultSelectAreaId, StageDegreeType degreeType, Action<Row<StageAreaSetting>> callBack) {
    Open<StageMapChangeChapterWnd>(callBack, defaultSelectAreaId, degreeType);
}

void StageMapChangeChapterWnd::SetData(uint32_t defaultSelectAreaId, StageDegreeType degreeType) {
    auto fill = [this, defaultSelectAreaId](const Row<StageAreaSetting>& area, StageMapChangeChapterObj& cell) {
        // A cell is not told its place, so it is looked up here. The number shown is this index
        // plus one: the third chapter in the list reads 3, whatever its id.
        const auto index = std::ranges::find(_allDatas.Items(), area) - _allDatas.Items().begin();
        cell.SetData(static_cast<int32_t>(index), area, area->Id == defaultSelectAreaId);
    };
    _allDatas.Init(_scroller, _cellTemplate, {this, fill});
    _allDatas.OnClick = {this, [this](const Row<StageAreaSetting>& area, StageMapChangeChapterObj&) { Answer(area); }};
    _allDatas.Show(StageChapters::Enterable(degreeType));
}

bool UnlockNewDifficultyLevelShow::CheckUnlockDifficulty(StageDegreeType degree, int32_t nowLv) {
    // Past this line only two degrees remain, which is what lets the next line choose with a
    // single test.
    if (degree != StageDegreeType::Hard && degree != StageDegreeType::Very_Hard) return false;
    return UnlockSystemWnd::IsWndOpen(nowLv, degree == StageDegreeType::Hard ? WndOpenType::主線HARD : WndOpenType::主線VH);
}

void UnlockNewDifficultyLevelShow::Create(StageDegreeType degree, Action<> callBack) {
    Open<UnlockNewDifficultyLevelShow>(callBack, degree);
}

void UnlockNewDifficultyLevelShow::SetData(StageDegreeType degree) {
    // `_degree` has no entry for the normal difficulty, so its index is one less than the degree's
    // value.
    ShowOnly(_degree, static_cast<int32_t>(degree) - 1);
}

}  // namespace game
