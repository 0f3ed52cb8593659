/*
 * Gathers the stages of an area and decides at which half and difficulty the player arrives. A
 * difficulty is a position throughout: the index of an area among those of its half. Locks and
 * wins are asked from StageManager at each call, so an answer holds only for that moment.
 */
#include "ui/arrive/ArriveStages.h"

#include "core/Tables.h"
#include "rules/arrive/ArriveHalves.h"
#include "rules/stages/StageRows.h"
#include "state/managers/StageManager.h"
#include "ui/shared/stages/StagePlay.h"

namespace game {

using Half = ArriveBeforeAfterType;

ArriveStages ArriveStages::Of(uint32_t areaId) {
    // An id without an area row still gives a value, one for which IsThere is false.
    return {Tables().StageArea.Find(areaId), StagePlay::StagesOf(areaId)};
}

bool ArriveStages::IsLocked() const {
    return !Service<StageManager>().StageIsOpen(StageXmls.First());
}

std::optional<size_t> ArriveStages::Choose(const Array<ArriveStages>& difficulties, size_t wanted) {
    // Not checked against the count, so wanted has to be a valid index. If 2 is wanted but absent,
    // 0 is locked and 1 is open, the result is 1.
    if (difficulties[wanted].IsThere()) return wanted;
    for (size_t i = 0; i < difficulties.Count(); ++i) {
        if (difficulties[i].IsThere() && !difficulties[i].IsLocked()) return i;
    }
    return std::nullopt;
}

ArriveStagePlace ArriveStagePlace::ForVisit(const ArriveSetting& event, DateTime utcNow) {
    auto isWon = [](Row<StageSetting> stage) { return Service<StageManager>().StageIsPass(stage->Id); };
    // all_of is true for an empty list, so a first half without normal stages does not hold the
    // player back.
    const bool goesOn = ArriveHalves::HasSecond(event) && event.Half(utcNow) == Half::後半 &&
                        std::ranges::all_of(StagePlay::StagesOf(event.StageAreaNormalBefore), isWon);
    return {goesOn ? Half::後半 : Half::前半};
}

std::optional<ArriveStagePlace> ArriveStagePlace::Of(const ArriveSetting& event, const StageSetting& stage) {
    for (ArriveHalves::Half half : {Half::前半, Half::後半}) {
        const ArriveHalves::Areas areas = ArriveHalves::StageAreas(event, half);
        const auto found = std::ranges::find(areas, stage.AreaStage);
        // Without the test for 0, a stage that has no area would match a difficulty whose area is
        // left at 0.
        if (stage.AreaStage != 0 && found != areas.end()) return ArriveStagePlace {half, static_cast<size_t>(found - areas.begin())};
    }
    return std::nullopt;
}

}  // namespace game
