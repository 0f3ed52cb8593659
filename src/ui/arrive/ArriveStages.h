#pragma once

#include "rules/arrive/ArriveKinds.h"
#include "settings/Prelude.h"

namespace game {

struct ArriveSetting;
struct StageAreaSetting;
struct StageSetting;

/// The stages of an event at one difficulty.
struct ArriveStages {
    Row<StageAreaSetting> StageAreaXml;
    /// Sorted by id.
    Array<Row<StageSetting>> StageXmls;

    static ArriveStages Of(uint32_t areaId);
    bool IsThere() const { return StageAreaXml && !StageXmls.IsEmpty(); }
    /// True while the first stage cannot be played. Needs a stage.
    bool IsLocked() const;

    /// The difficulty to show: `wanted`, even if it is locked. If the event lacks it, the first that is not locked, or null.
    static std::optional<size_t> Choose(const Array<ArriveStages>& difficulties, size_t wanted);
};

/// The half and the difficulty whose stages are listed.
struct ArriveStagePlace {
    ArriveBeforeAfterType Half {};
    size_t Difficulty = 0;

    bool operator==(const ArriveStagePlace&) const = default;

    /// The second half, once that has begun and the normal stages of the first are won; else the first.
    static ArriveStagePlace ForVisit(const ArriveSetting& event, DateTime utcNow);
    /// Null if the stage does not belong to the event.
    static std::optional<ArriveStagePlace> Of(const ArriveSetting& event, const StageSetting& stage);
};

}  // namespace game
