/*
 * Runs the stage map: it draws a chapter as points joined by lines, moves between chapters and
 * difficulties, and starts what a clicked stage offers. The selection in StageManager is the
 * shared state. Each change is written there first, then ChooseAnew derives new show data from it
 * and TakeShowData stores the result, after which the window is redrawn at once or after a slide.
 * Battles go through StageInfoWnd, while an unread story is reported to the server, and its reply
 * leads to the dialog and the rewards.
 */
#include "ui/stages/StageMapWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/screen/ScreenExtension.h"
#include "engine/template/Template.h"
#include "engine/tween/Tween.h"
#include "protocol/Stages.h"
#include "state/WndGroupValueType.h"
#include "state/managers/Character.h"
#include "state/managers/StageManager.h"
#include "ui/shared/Guide.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/tabs/TabButtonObj.h"

namespace game {

COMPONENT_FIELDS(StageMapWnd, _pointTemplate, _stagePointSpotLine, _pointTrans, _lineTrans, _bgTrans, _sdTempTrans, _dragEvent, _aniArea,
                 _heroSDObj, _movePos, _mapTweenPos, _degreeTypes, _lock, _leftBtn, _rightBtn, _stageMapChangeBtn, _chapterName,
                 _unlockSystemWnd)
const WindowSetup StageMapWnd::Setup {.Template = "Assets/Bundles/GUI/StageMapWnd/StageMapWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kOpensAfter = 7104;
// The index in this array is also the index in `_degreeTypes` and `_lock`, so the layout must keep
// the same order.
constexpr StageDegreeType kDegrees[] {StageDegreeType::Normal, StageDegreeType::Hard, StageDegreeType::Very_Hard};

StageMapOpenSelect& Selection() {
    return Service<StageManager>().StageMapOpen;
}

Text BgPathFormat(const StageMapShowDataCollection& showData) {
    return GameDefine::LoadDataPath(showData.GetBgTemplateName());
}

bool IsUnlocked(StageDegreeType degree) {
    return UnlockNewDifficultyLevelShow::CheckUnlockDifficulty(degree, Service<Character>().Level());
}

// The tween is stopped first, or a slide still under way would overwrite the new position.
void Place(PositionTween& layer, Vector2 position) {
    layer.Stop();
    layer.SetValue(position);
}

void Slide(PositionTween& layer, Vector2 position) {
    layer.StartHere();
    layer.to = position;
    layer.Restart();
}

}  // namespace

void StageMapWnd::Create(const std::optional<OpenStageMapInfo>& info) {
    StageMapShowDataCollection showData;
    showData.SetShowMainStage();
    // With no chapter to show the window does not open. The other methods can therefore read
    // SelectAreaXml and SelectStageXml without a test, since TakeShowData also refuses data
    // without a chapter.
    if (showData.SelectAreaXml) Open<StageMapWnd>(info, showData);
}

Array<Text> StageMapWnd::Assets(const std::optional<OpenStageMapInfo>&, const StageMapShowDataCollection& showData) {
    // The backdrop is loaded before the window opens, so that SetData can pick it up by the same
    // path.
    return {BgPathFormat(showData)};
}

void StageMapWnd::OnCreated() {
    ScreenUpdateCall::AddCall({this, [this] { _dragLimit.CalMoveRange(); }});
    _dragEvent->Pointer(PointerKind::Drag).Add({this, &StageMapWnd::Drag});
    _leftBtn->Click.Add({this, [this] { LeftRightDo(/*toRight=*/false); }});
    _rightBtn->Click.Add({this, [this] { LeftRightDo(/*toRight=*/true); }});
    _stageMapChangeBtn->Click.Add({this, &StageMapWnd::StageMapChangeBtnClick});
    // Ties each tab to its difficulty, which comes back as the argument of DegreeTypeCallBack.
    for (uint32_t i = 0; i < std::size(kDegrees); ++i) {
        _degreeTypes[i]->Initialization(kDegrees[i], {this, &StageMapWnd::DegreeTypeCallBack});
    }
}

void StageMapWnd::SetData(const std::optional<OpenStageMapInfo>& info, const StageMapShowDataCollection& showData) {
    _heroSDObj->SetData(Service<Character>().MainHeroBookId(), {.Animation = HeroSDObj::GetPlayerAtk(true)});
    // Must come before SetBg and ResetPoint, which read the stored data and the drag limits set
    // here.
    TakeShowData(showData);
    // Hands the loaded backdrop to `_bg` under the path that SetBg is about to request.
    if (Asset<Template> bg = Loaded<Template>(BgPathFormat(showData))) _bg.Keep(BgPathFormat(showData), bg);
    SetBg();
    ResetPoint();
    Log::Info(_bgTemplateName);

    if (info && info->IsFirstPass) ShowWinnings(info->ShowResult, info->UpdateIAPOpenTimes);
    Guide::Ready(this);
    ShowHelpOnFirstVisit(WndGroupValueType::StageMapWnd);
}

void StageMapWnd::ShowWinnings(const Array<Ref<ShowGetResult>>& rewards, const Array<Ref<IAPShopTimeOpenData>>& offers) {
    // The offers wait until the rewards have been shown, so they are captured by value; with no
    // rewards they come at once.
    const Action<> showOffers {this, [offers] { IAPBuyConfirmWnd::Create({}, offers); }};
    if (rewards.IsEmpty()) return showOffers();
    MutiShowInfoWnd::Create(/*showGet=*/true, rewards, /*showAchievementGet=*/false, showOffers);
}

void StageMapWnd::Back() {
    StageAreaWnd::Create();
}

bool StageMapWnd::TakeShowData(const StageMapShowDataCollection& showData) {
    // On refusal nothing has been changed yet: the old chapter, its limits and a running slide all
    // stay.
    if (!showData.SelectAreaXml) return false;
    _showData = showData;
    // A slide still waiting would otherwise call ResetPoint later, in the middle of the new
    // display.
    _changeArea.Stop();
    // Writes the stage back, because the one found may differ from the one remembered. SetWays and
    // ResetPoint read the selection from there.
    Selection().SetSelect(showData.SelectStageXml);
    // MapDragMoveLimit needs at least one stage. If none of the chapter's stages is open, the
    // selected one stands in.
    _dragLimit.SetData(showData.StageXmls.IsEmpty() ? Array {showData.SelectStageXml} : showData.StageXmls);
    return true;
}

bool StageMapWnd::ChooseAnew() {
    StageMapShowDataCollection showData;
    showData.SetShowMainStage();
    return TakeShowData(showData);
}

void StageMapWnd::ShowAnew() {
    if (!ChooseAnew()) return;
    SetBg();
    ResetPoint();
}

void StageMapWnd::SetBg() {
    const Text name = _showData.GetBgTemplateName();
    if (_bgTemplateName == name) return;
    // Set before the backdrop arrives, so that a second call for the same name does not request it
    // again.
    _bgTemplateName = name;
    auto place = [this](const Asset<Template>& bg) {
        // The old backdrop stays until the new one is here. If loading gives nothing, the place is
        // left empty.
        _bgTrans->DestroyChildrenObjects();
        if (bg) Duplicate(bg->Root(), _bgTrans);
    };
    _bg.Request(BgPathFormat(_showData), {this, place});
}

void StageMapWnd::OnOutdated() {
    SetWays();
    // Refills the points where they are, without a new choice of stage or a move of the map. Spare
    // points hold null and stay hidden.
    for (const StageMapPointData& point : _points) point.Obj->SetData(point.Obj->StageXml);
}

void StageMapWnd::SetWays() {
    const StageMapOpenSelect& selection = Selection();
    for (uint32_t i = 0; i < std::size(kDegrees); ++i) {
        _degreeTypes[i]->SetSelect(kDegrees[i] == selection.SelectDegreeType);
        // The lock belongs to the shown chapter as well as to the player, so it has to be worked
        // out again after each change of chapter.
        _lock[i]->Show(CheckDegreeDataLock(kDegrees[i]));
    }
    const StageChapters::Arrows arrows = StageChapters::ArrowsOf(_showData.SelectAreaXml, selection.SelectDegreeType);
    _leftBtn->Show(arrows.Left);
    _rightBtn->Show(arrows.Right);
}

void StageMapWnd::ResetPoint() {
    SetWays();
    _chapterName->text = _showData.SelectAreaXml->Name;
    // Both layers jump to their places. After a slide this also settles a tween that has not quite
    // ended.
    Place(*_movePos, _dragLimit.GetStageDragPos(_showData.SelectStageXml));
    Place(*_mapTweenPos, MapPositionOf(_showData.SelectAreaXml));

    _dragLock = false;  // a hidden point does not report the end of its drag
    _aniArea->Hide();
    CreateStagePoint();
    _aniArea->Show();
    // Spare points have no stage, hence the null test. The selected stage may also be absent from
    // the list; the hero is then put away.
    const auto selected = std::ranges::find_if(_points, [](const StageMapPointData& point) {
        return point.Obj->StageXml && point.Obj->StageXml->Id == Selection().SelectStageId;
    });
    SetSDInPoint(selected == _points.end() ? nullptr : selected->Obj);
}

void StageMapWnd::CreateStagePoint() {
    const Array<Row<StageSetting>>& stages = _showData.StageXmls;
    // Points and lines are kept and reused, so their number only grows. After a chapter with eight
    // stages, one with five fills the first five points and hides the other three.
    while (_points.Count() < stages.Count()) {
        _points.Add({Duplicate(_pointTemplate, _pointTrans), Duplicate(_stagePointSpotLine, _lineTrans)});
        _points.Last().Obj->InitObj({this, &StageMapWnd::ObjActionBack});
    }
    for (uint32_t i = 0; i < _points.Count(); ++i) {
        const auto& [point, line] = _points[i];
        point->SetData(i < stages.Count() ? stages[i] : nullptr);
        // Hides every hero holder, so SetSDInPoint has to run afterwards to show the right one.
        point->SDTrans()->Hide();
        // Line i joins points i and i + 1, so the last stage has none: five stages show four
        // lines.
        line->Show(i + 1 < stages.Count());
        if (point->StageXml) point->Object().SetPosition(MapPositionOf(stages[i]));
        if (line->IsShown()) StageMapPoint::Join(*line, MapPositionOf(stages[i]), MapPositionOf(stages[i + 1]));
    }
}

void StageMapWnd::SetSDInPoint(const Handle<StageMapPoint>& point) {
    // The old holder must be read before the hero moves. Without a point the hero goes to
    // `_sdTempTrans`, which is hidden.
    const Handle<SceneObject> before = _heroSDObj->Object().Parent(), holder = point ? point->SDTrans() : _sdTempTrans;
    holder->Show(bool(point));
    _heroSDObj->Object().SetParent(holder);
    // When the hero stays on the same point, both holders are one, and hiding it would remove the
    // hero just shown.
    if (before != holder) before->Hide();
}

// Beyond normal, three things are needed: the player has unlocked the difficulty, the shown
// chapter has stages of it, and the stage before the first of them is won, if there is one.
bool StageMapWnd::CheckDegreeDataLock(StageDegreeType degree) const {
    if (degree == StageDegreeType::Normal) return false;
    const Array<Row<StageSetting>> stages = StagePlay::StagesOf(_showData.SelectAreaXml->Id, degree);
    if (!IsUnlocked(degree) || stages.IsEmpty()) return true;
    return stages.First()->BeforeStage != 0 && !Service<StageManager>().StageIsPass(stages.First()->BeforeStage);
}

void StageMapWnd::DegreeTypeCallBack(StageDegreeType degree) {
    if (!CheckDegreeDataLock(degree)) {
        // The degree has to be stored before ShowAnew, which chooses the stage from the selection.
        Selection().SetDegree(degree);
        _heroSDObj->PlayWait();
        return ShowAnew();
    }
    // From here on the tab is locked, and the player learns the first reason that applies: the
    // difficulty itself, or else the stage that must be won first. A chapter without such stages
    // gives no message.
    if (!IsUnlocked(degree)) return UnlockSystemWnd::LockBtnClickInfo(degree);
    const Array<Row<StageSetting>> stages = StagePlay::StagesOf(_showData.SelectAreaXml->Id, degree);
    if (stages.IsEmpty()) return;
    const Row<StageSetting> before = Tables().Stage.Find(stages.First()->BeforeStage);
    AlertMessage::Create(FormatString(kOpensAfter, before ? before->Chapter : Text("")));
}

void StageMapWnd::LeftRightDo(bool toRight) {
    if (auto area = StageChapters::Beside(_showData.SelectAreaXml, Selection().SelectDegreeType, toRight)) ChangeArea(area);
}

void StageMapWnd::StageMapChangeBtnClick() {
    auto chosen = [this](Row<StageAreaSetting> area) {
        // The list was made for the normal difficulty, so the choice is carried out at that
        // difficulty too. This must precede ChangeArea, which looks for a stage at the selected
        // degree.
        Selection().SetDegree(StageDegreeType::Normal);
        ChangeArea(area);
    };
    StageMapChangeChapterWnd::Create(_showData.SelectAreaXml->Id, StageDegreeType::Normal, {this, chosen});
}

void StageMapWnd::ChangeArea(Row<StageAreaSetting> area) {
    Selection().SetAreaId(area->Id);
    // Starts the slide only if there is something to show. TakeShowData has stopped an earlier
    // slide by then, so quick clicks do not leave two running.
    if (ChooseAnew()) _changeArea = Start(AniChangeArea());
}

Routine StageMapWnd::AniChangeArea() {
    // The points stay hidden during the slide because they still belong to the old chapter;
    // ResetPoint refills them and shows them again.
    _aniArea->Hide();
    Slide(*_movePos, _dragLimit.GetStageDragPos(_showData.SelectStageXml));
    Slide(*_mapTweenPos, MapPositionOf(_showData.SelectAreaXml));
    co_await Seconds {_mapTweenPos->duration};
    ResetPoint();
}

void StageMapWnd::Drag(const PointerEvent& event) {
    // Converts the pointer's movement to the units of the map: at a scale of 0.5, a movement of 10
    // moves the map by 20. The result is then clamped, so the map stops at its limits.
    Vector2 target = _movePos->Value().XY() + event.DeltaUnits * (1 / ScreenExtension::NowScreenCalScale());
    _dragLimit.CheckTarPos(target);
    _movePos->SetValue(target);
}

// A drag that begins on a point reaches the point and not the background, so it is passed on to
// move the map. Between its begin and end, `_dragLock` makes ClickPoint ignore clicks.
void StageMapWnd::ObjActionBack(StageMapPoint& point, StageMapPoint::ActionType type, const PointerEvent& event) {
    switch (type) {
        case StageMapPoint::ActionType::BeginDrag: _dragLock = true; break;
        case StageMapPoint::ActionType::EndDrag: _dragLock = false; break;
        case StageMapPoint::ActionType::Drag: Drag(event); break;
        case StageMapPoint::ActionType::Click: ClickPoint(point); break;
    }
}

void StageMapWnd::ClickPoint(StageMapPoint& point) {
    const Row<StageSetting> stage = point.StageXml;
    if (_dragLock || !StagePlay::CheckUnlocked(stage)) return;
    SetSDInPoint(&point);
    // Remembered before anything opens, so that the next choice returns to this stage while it is
    // open.
    Selection().SetSelect(stage);
    if (stage->PlayType != StagePlayType::Story) {
        StageInfoWnd::Create(stage, {this, &StageMapWnd::SendCreateBattle}, {this, &StageMapWnd::SkipBattleUpdate});
    } else if (Service<StageManager>().StageIsPass(stage->Id)) {
        // A story already read is only played again; no request is sent and no rewards follow.
        DialogLoadScreen::Create(stage->StartDialog);
    } else {
        Ask(this, New<C2M_StageStoryRead>({.StageId = stage->Id}), &StageMapWnd::StageStoryReadRecv, _busy);
    }
}

void StageMapWnd::SendCreateBattle(Row<StageSetting> stage, uint32_t teamId) {
    StagePlay::SendCreateBattle(stage, teamId, ReturnTo(&StageMapWnd::OpenAfterBattle));
}

void StageMapWnd::SkipBattleUpdate(uint32_t stageId) {
    for (const StageMapPointData& point : _points) {
        // Only the passed stage is refilled, which renews its tries and stars and leaves the map
        // where it is.
        if (point.Obj->StageXml && point.Obj->StageXml->Id == stageId) point.Obj->SetData(point.Obj->StageXml);
    }
}

void StageMapWnd::StageStoryReadRecv(Ref<M2C_StageStoryRead> reply) {
    if (StagePlay::ShowStoryError(reply)) return;
    // ClickPoint stored the story just read. Without this reset ShowAnew would choose it again
    // instead of moving on.
    Selection().SetDefault();
    ShowAnew();
    const Row<StageSetting> stage = reply->UpdateStage ? Tables().Stage.Find(reply->UpdateStage->StageId) : nullptr;
    // Runs after the dialog, long after this method has returned, so the reply and the stage are
    // captured by value. If the reply names no stage, there is no dialog and the rewards come at
    // once.
    const Action<> end {this, [this, reply, stage] { ShowStoryRewards(reply, stage); }};
    if (!stage) return end();
    DialogLoadScreen::Create(stage->StartDialog, end);
}

void StageMapWnd::ShowStoryRewards(const Ref<M2C_StageStoryRead>& reply, Row<StageSetting> stage) {
    ShowWinnings(reply->ShowResult, OffersOf(reply->CreateItemUpdateData));
    // What a stage unlocks is looked up by its id, so without a stage only the winnings are shown.
    if (!stage) return;
    const int32_t level = Service<Character>().Level();
    const Array<WndOpenType> opened = UnlockSystemWnd::GetShowOpenDatas(stage->Id, level, level);
    if (!opened.IsEmpty()) UnlockSystemWnd::Create(_unlockSystemWnd, opened);
}

}  // namespace game
