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
    /// By id.
    Array<Row<StageSetting>> StageXmls;

    static ArriveStages Of(uint32_t areaId);
    bool IsThere() const { return StageAreaXml && !StageXmls.IsEmpty(); }
    /// The first one cannot be played yet.
    bool IsLocked() const;

    /// Which of these to show: the wanted one, or where the event lacks that, the first that can be played. Nothing when it has none.
    static std::optional<size_t> Choose(const Array<ArriveStages>& difficulties, size_t wanted);
};

/// Where in an event the list of its stages opens.
struct ArriveStagePlace {
    ArriveBeforeAfterType Half {};
    size_t Difficulty = 0;

    bool operator==(const ArriveStagePlace&) const = default;

    /// The second half, as soon as it has begun and the normal stages of the first are won.
    static ArriveStagePlace ForVisit(const ArriveSetting& event, DateTime utcNow);
    /// Nothing for a stage that is not the event's.
    static std::optional<ArriveStagePlace> Of(const ArriveSetting& event, const StageSetting& stage);
};

}  // namespace game
