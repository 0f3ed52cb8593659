/*
 * Works out which stage and chapter the map shows, where its arrows lead and how far it can be
 * dragged. SetShowMainStage starts from the selection kept in StageManager and falls back step by
 * step until GetShowMainStage finds a stage; the chapter and its list of stages are then derived
 * from that stage. GetCanGoStageForArea is the common test for whether a chapter can be entered,
 * and the chapter list, the arrows and the fallback all use it. Nothing is cached here, so results
 * follow the server time and the player's progress at the moment of the call.
 */
#include "ui/stages/StageMapShowData.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/screen/ScreenExtension.h"
#include "engine/log/Log.h"
#include "settings/RowSearch.h"
#include "state/managers/StageManager.h"
#include "ui/shared/stages/StagePlay.h"

namespace game {

namespace {

using Area = Row<StageAreaSetting>;
using Stage = Row<StageSetting>;
using Collection = StageMapShowDataCollection;

// Accepts null, so callers can pass the result of a table search directly. Areas of other types
// count as closed here.
bool IsOpenChapter(Area area) {
    return area && area->AreaType == StageAreaType::Main && area->IsOpen(GData::ServerTime(), ResetTime());
}

bool IsWon(Stage stage) {
    return Service<StageManager>().StageIsPass(stage->Id);
}

// The order by id is what gives first, latest, left and right their meaning in the functions
// below.
Array<Area> AllChapters() {
    return SortedById(RowsWhere(Tables().StageArea, [](Area area) { return area->AreaType == StageAreaType::Main; }));
}

// Stops at the first chapter that does not fit, even if later ones would. If the third of four
// chapters is closed, this gives the first two, while OpenChapters gives the first, second and
// fourth.
Array<Area> ChaptersWhile(const auto& fits) {
    const Array<Area> areas = AllChapters();
    return {areas.begin(), std::ranges::find_if_not(areas, fits)};
}

Array<Area> OpenChapters() {
    Array<Area> areas = AllChapters();
    areas.RemoveIf(std::not_fn(IsOpenChapter));
    return areas;
}

/// -1 when it is not among them.
int64_t IndexOf(const Array<Area>& areas, Area area) {
    const auto found = std::ranges::find(areas, area);
    return found == areas.end() ? -1 : found - areas.begin();
}

Stage LatestStage(const Array<Area>& areas, StageDegreeType degree) {
    for (Area area : std::views::reverse(areas)) {
        if (Stage stage = Collection::GetCanGoStageForArea(area, degree)) return stage;
    }
    return nullptr;
}

Stage RememberedStage(uint32_t areaId, uint32_t stageId, StageDegreeType degree) {
    const Stage stage = Tables().Stage.Find(stageId);
    const bool isOpen = Service<StageManager>().StageIsOpen(stage);
    // Without a chapter the stage id alone decides, and the stage keeps its own difficulty;
    // `degree` is not compared.
    if (areaId == 0) {
        const bool isInOpenChapter = isOpen && IsOpenChapter(Tables().StageArea.Find(stage->AreaStage));
        return isInOpenChapter ? stage : nullptr;
    }
    const Area area = Tables().StageArea.Find(areaId);
    if (!IsOpenChapter(area)) return nullptr;
    // The remembered stage counts only if it belongs to the wanted chapter and difficulty.
    // Otherwise the stage reached in that chapter is taken, so a change of chapter or difficulty
    // needs no matching stage id.
    if (isOpen && stage->AreaStage == areaId && stage->Degree == degree) return stage;
    return Collection::GetCanGoStageForArea(area, degree);
}

Stage VeryFirstStage() {
    Stage first;
    for (Stage stage : Tables().Stage) {
        // Picks the lowest id among the normal stages that need no earlier stage, so the order of
        // the table does not matter.
        if (stage->Degree == StageDegreeType::Normal && stage->BeforeStage == 0 && (!first || stage->Id < first->Id)) first = stage;
    }
    return first;
}

Stage LastWonStage() {
    Stage last;
    for (Area area : OpenChapters()) {
        for (Stage stage : StagePlay::StagesOf(area->Id, StageDegreeType::Normal)) {
            // There is no early exit: each later win replaces the one before, so a gap in the wins
            // does not end the search.
            if (IsWon(stage)) last = stage;
        }
    }
    return last;
}

}  // namespace

void StageMapShowDataCollection::SetShowMainStage() {
    const StageMapOpenSelect& open = Service<StageManager>().StageMapOpen;
    *this = {GetShowMainStage(open.SelectStageAreaId, open.SelectStageId, open.SelectDegreeType)};
    // The assignment above has already emptied the chapter and the list, so nothing of an earlier
    // selection remains when there is no stage.
    if (!SelectStageXml) return;
    SelectAreaXml = Tables().StageArea.Find(SelectStageXml->AreaStage);
    StageXmls = StagePlay::StagesOf(SelectStageXml->AreaStage, SelectStageXml->Degree);
    StageXmls.RemoveIf([](Stage stage) { return !stage->IsOpen(GData::ServerTime()); });
}

Text StageMapShowDataCollection::GetBgTemplateName() const {
    const Stage stage = SelectStageXml ? SelectStageXml : LastWonStage();
    return stage && stage->MainMap == MainMapType::Night ? "StageBigMapPos/StageBigMapPos_night" : "StageBigMapPos/StageBigMapPos";
}

Stage StageMapShowDataCollection::GetShowMainStage(uint32_t areaId, uint32_t stageId, StageDegreeType degree) {
    if (Stage stage = RememberedStage(areaId, stageId, degree)) return stage;
    const Array<Area> areas = ChaptersWhile(IsOpenChapter);
    // Tries every chapter at the wanted difficulty before it falls back to normal.
    for (StageDegreeType wanted : {degree, StageDegreeType::Normal}) {
        if (Stage stage = LatestStage(areas, wanted)) return stage;
    }
    Log::Warning("GetShowMainStage Have Error");
    return VeryFirstStage();
}

Stage StageMapShowDataCollection::GetCanGoStageForArea(Area area, StageDegreeType degree) {
    if (!area->IsOpen(GData::ServerTime(), ResetTime())) return nullptr;
    const Array<Stage> stages = StagePlay::StagesOf(area->Id, degree);
    if (stages.IsEmpty()) return nullptr;
    // Only the first stage is tested against its predecessor; that stage stands for entry to the
    // whole chapter. Zero means that it has none.
    if (const uint32_t before = stages.First()->BeforeStage; before != 0 && !Service<StageManager>().StageIsPass(before)) return nullptr;
    // With three stages of which two are won this finds the third. With all three won it finds
    // none, and the last is returned.
    const auto open = std::ranges::find_if_not(stages, IsWon);
    return open == stages.end() ? stages.Last() : *open;
}

Array<Area> StageChapters::Enterable(StageDegreeType degree) {
    return ChaptersWhile([&](Area area) { return bool(Collection::GetCanGoStageForArea(area, degree)); });
}

StageChapters::Arrows StageChapters::ArrowsOf(Area shown, StageDegreeType degree) {
    const Array<Area> areas = OpenChapters();
    const int64_t index = IndexOf(areas, shown);
    // The shown chapter is not among the open ones, so it has no neighbours; the right arrow then
    // leads back to them.
    if (index < 0) return {.Right = !areas.IsEmpty()};
    auto canGo = [&](int64_t i) { return i >= 0 && i < areas.Count() && Collection::GetCanGoStageForArea(areas[i], degree); };
    return {canGo(index - 1), canGo(index + 1)};
}

Area StageChapters::Beside(Area shown, StageDegreeType degree, bool toRight) {
    const Array<Area> areas = ChaptersWhile(IsOpenChapter);
    const int64_t index = IndexOf(areas, shown);
    if (toRight) {
        if (areas.IsEmpty()) return nullptr;
        // The remainder wraps around: with three chapters, index 2 leads to 0. An unlisted chapter
        // has index -1 and also leads to 0.
        const Area next = areas[(index + 1) % areas.Count()];
        return Collection::GetCanGoStageForArea(next, degree) ? next : areas.First();
    }
    if (index > 0) return areas[index - 1];
    // To the left of the first chapter lies the latest one that can be entered. LatestStage tests
    // each chapter itself, so the unfiltered list will do.
    const Stage latest = LatestStage(AllChapters(), degree);
    return latest ? Tables().StageArea.Find(latest->AreaStage) : nullptr;
}

void MapDragMoveLimit::SetData(const Array<Stage>& stages) {
    Vector2 least = MapPositionOf(stages.First()), most = least;
    for (Stage stage : stages) {
        const Vector2 place = MapPositionOf(stage);
        least = {std::min(least.X, place.X), std::min(least.Y, place.Y)};
        most = {std::max(most.X, place.X), std::max(most.Y, place.Y)};
    }
    _size = most - least;
    // The map moves against its stages, hence the minus signs. The border above is larger than the
    // one below, which shifts the middle by (300 - 150) / 2 = 75: stages between Y 100 and 500
    // give -300 - 75 = -375.
    Center = {-(most.X + least.X) / 2, -(most.Y + least.Y) / 2 - (y_borderUp - y_borderDown) / 2};
    CalMoveRange();
}

void MapDragMoveLimit::CalMoveRange() {
    const Vector2 screen = ScreenExtension::NowScreenCalWH();
    // Only what does not fit between the borders can be dragged. With a screen 1920 wide, 1520
    // remain; stages 2000 wide exceed that by 480, so the map moves 240 each way. The lower bound
    // of 0 fixes the map when all fits, and keeps the limits in CheckTarPos in the order that
    // std::clamp requires.
    const float tooWide = std::max(_size.X - (screen.X - 2 * x_border), 0.0f);
    const float tooHigh = std::max(_size.Y - (screen.Y - y_borderUp - y_borderDown), 0.0f);
    _x_MoveRange = std::trunc(tooWide / 2);
    _y_MoveRangeUp = std::trunc(tooHigh / 2);
    _y_MoveRangeDown = std::trunc(tooHigh / 4);
}

void MapDragMoveLimit::CheckTarPos(Vector2& target) const {
    target.X = std::clamp(target.X, Center.X - _x_MoveRange, Center.X + _x_MoveRange);
    target.Y = std::clamp(target.Y, Center.Y - _y_MoveRangeDown, Center.Y + _y_MoveRangeUp);
}

Vector2 MapDragMoveLimit::GetStageDragPos(Stage stage) const {
    // The negated position brings the stage to the middle; near the edge of the map the limits
    // then hold it back.
    Vector2 target = Vector2() - MapPositionOf(stage);
    CheckTarPos(target);
    return target;
}

}  // namespace game
