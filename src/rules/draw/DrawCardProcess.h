#pragma once

#include "protocol/records/DrawCards.h"
#include "rules/draw/DrawCardRows.h"
#include "settings/GameSettingContext.h"

namespace game {

/// How often a player has used each of the five ways to draw from a pool.
using DrawTimesOfSets = std::array<uint32_t, 5>;

/// The step awards of a pool and how far a player is.
struct DrawSteps {
    Array<Row<DrawExtraItemSetting>> Steps;  // in the order of the cards that they need
    uint32_t DrawTimes = 0;                  // the cards drawn so far that count for the awards
    uint32_t LapStart = 0;                   // the cards of all complete laps

    bool IsReached(const DrawExtraItemSetting& step) const { return DrawTimes >= LapStart + step.DrawTimes; }
};

/// A turntable grants one spin a day, up to its total.
struct TurntableSpins {
    uint32_t Granted = 0, Used = 0, Total = 0;

    bool CanSpinToday() const { return Used < Granted; }
    uint32_t Left() const { return Total - std::min(Used, Total); }
};

struct DrawCardProcess {
    /// `record` may be null.
    static TurntableSpins GetTurntableSpins(const DrawTurntableSetting& turntable, const DrawCardRecord* record, DateTime utcNow,
                                            TimeSpan resetTime);
    /// The cards drawn in one way. Without `full`, 0 for a way that does not count for the step awards.
    static uint32_t GetOneDrawStepAmount(const DrawCardSetting& drawCardXml, bool full, int32_t drawSetId, uint32_t drawTimes);
    /// The cards drawn in all ways together. `times` holds `Draw_1_Times` to `Draw_5_Times`.
    static uint32_t GetDrawTimes(const DrawCardSetting& drawCardXml, const DrawTimesOfSets& times, bool full = false);

    /// `drawTimes` is what `GetDrawTimes` counts.
    static DrawSteps GetDrawSteps(const GameSettingContext& settings, const DrawCardSetting& drawCardXml, uint32_t drawTimes);
};

}  // namespace game
