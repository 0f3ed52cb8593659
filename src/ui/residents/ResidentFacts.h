#pragma once

#include "core/Prelude.h"
#include "protocol/records/Residents.h"

namespace game {

class BattleUnit;
enum class RareType : uint8_t;
struct ResidentSetting;

/// What the buttons of one room go by, as of the last `SetTimeText`.
struct ObjBtnCDTimeSet {
    /// Somebody stays there and can still earn.
    bool CanRunUpdate = false;
    bool CanSelectHero = true;
    bool CanGetAward = false;
    int32_t CanGetAwardCount = 0;
    // Until the heroes can be changed, and until the stay earns again. None when there is nothing to wait for.
    std::optional<TimeSpan> SelectHeroCDTime, GetAwardCDTime;

    void SetEmpty() { *this = {}; }
    void SetTimeText(Row<ResidentSetting> xml, DateTime utcNow);
    Text SelectHeroCDTimeStr() const;
    Text GetAwardCDTimeStr() const;
};

/// Who may stay where.
struct ResidentFacts {
    /// Whether the hero is kept out of the room, and why.
    static std::pair<bool, Text> IsHeroBan(const Guid& heroId, const ResidentSetting& xml);
    /// For the order in which heroes are recommended.
    static std::tuple<bool, RareType, int32_t> MeritOf(const BattleUnit& hero, const ResidentSetting& xml);
    /// Gives each room in turn the best heroes that no other room has. One for which none is left is left out.
    static Array<Ref<ResidentGoData>> PlanGoAll(const Array<uint32_t>& residentIds);
};

}  // namespace game
