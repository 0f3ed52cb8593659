#pragma once

#include "core/Prelude.h"
#include "protocol/records/Residents.h"

namespace game {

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
    /// Somebody stays there. `stay` may be null.
    static bool IsRunning(const Ref<ResidentData>& stay);
    /// When those who stay in the room have moved in; the minimum while nobody does.
    static DateTime HeroInTime(const ResidentSetting& xml);
    /// Whether the hero is kept out of the room, and why.
    static std::pair<bool, Text> IsHeroBan(const Guid& heroId, const ResidentSetting& xml);
    /// Those of the rooms in which something waits to be claimed, and those that can take other heroes now.
    static Array<uint32_t> RoomsToClaim(const Array<Row<ResidentSetting>>& rooms);
    static Array<uint32_t> RoomsToFill(const Array<Row<ResidentSetting>>& rooms);
    /// The player has the level, or has won the stage, that the room needs.
    static bool IsReached(const ResidentSetting& xml);
    /// The texts for the level and for the stage that a room needs, and what stands for a chapter that is missing.
    struct LockWords {
        uint32_t Level, Stage;
        Text NoChapter;
    };
    /// Empty for a room that is reached.
    static Text LockText(const ResidentSetting& xml, const LockWords& words);
    /// It has a price, which is still to be paid.
    static bool IsForSale(const ResidentSetting& xml);
    /// How often a stay earns, and what each time.
    static Text EarningsText(const ResidentSetting& xml);
    /// Gives each room in turn the best heroes that no other room has. One for which none is left is left out.
    static Array<Ref<ResidentGoData>> PlanGoAll(const Array<uint32_t>& residentIds);
};

}  // namespace game
