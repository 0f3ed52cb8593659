#pragma once

#include "protocol/records/Explores.h"
#include "rules/explores/ExploreRows.h"

namespace game {

/// How far the booked runs of a running explore have come at some moment.
struct ExploreRuns {
    int32_t Booked = 0, Done = 0;
    DateTime CurrentEnd, LastEnd;

    static ExploreRuns At(DateTime utcNow, const IExploreSetting& xml, const IExploreData& data) {
        const auto after = [&](int64_t runs) { return data.StartTime + TimeSpan::Minutes(xml.CostTime * runs); };
        const int64_t passed = (utcNow - data.StartTime).Ticks / std::max<int64_t>(TimeSpan::Minutes(xml.CostTime).Ticks, 1);
        const auto done = static_cast<int32_t>(std::clamp<int64_t>(passed, 0, std::max(data.ReservationsAmount, 0)));
        return {data.ReservationsAmount, done, after(int64_t {done} + 1), after(data.ReservationsAmount)};
    }

    bool AreAllDone() const { return Done >= Booked; }
};

/// What the open conditions of an explore ask about a player.
struct ExploreStanding {
    std::function<bool(uint32_t stageId)> HasPassed;
    std::function<bool(uint32_t heroId)> HasHero;
    int64_t Level = 0;

    bool Opens(const IExploreSetting& xml) const {
        return Meets(xml.OpenCond1, xml.OpenCondPar1) && Meets(xml.OpenCond2, xml.OpenCondPar2);
    }

    /// Conditions on quests are not supported: they count as not met.
    bool Meets(ExploreOpenCond condition, uint32_t value) const {
        switch (condition) {
            case ExploreOpenCond::None: return true;
            case ExploreOpenCond::ClearStage: return HasPassed(value);
            case ExploreOpenCond::HaveHero: return HasHero(value);
            case ExploreOpenCond::PlayerLevel: return Level >= value;
            default: return false;
        }
    }
};

}  // namespace game
