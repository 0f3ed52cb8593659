#pragma once

#include "core/Prelude.h"
#include "protocol/records/Residents.h"

namespace game {

struct ResidentSetting;

/// What a room's buttons offer, and the times beside them.
struct ObjBtnCDTimeSet {
    /// Somebody stays in the room and can still earn.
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

/// Calculations and texts for the windows of the rooms.
struct ResidentFacts {
    /// Whether somebody stays in the room. `stay` may be null.
    static bool IsRunning(const Ref<ResidentData>& stay);
    /// When the heroes moved into the room; `DateTime()` while nobody stays there.
    static DateTime HeroInTime(const ResidentSetting& xml);
    /// Whether the hero is kept out of the room, and why.
    static std::pair<bool, Text> IsHeroBan(const Guid& heroId, const ResidentSetting& xml);
    /// The ids of the rooms in which something can be claimed.
    static Array<uint32_t> RoomsToClaim(const Array<Row<ResidentSetting>>& rooms);
    /// The ids of the rooms that can take heroes now, without those in which something can be claimed.
    static Array<uint32_t> RoomsToFill(const Array<Row<ResidentSetting>>& rooms);
    /// The player has the level, or has won the stage, that the room needs.
    static bool IsReached(const ResidentSetting& xml);
    /// The texts for the level or the stage that a room needs, and the word for a stage without a chapter.
    struct LockWords {
        uint32_t Level, Stage;
        Text NoChapter;
    };
    /// Tells what the player has to do first; empty for a room that is reached.
    static Text LockText(const ResidentSetting& xml, const LockWords& words);
    /// True when the room has a price that the player has not paid yet.
    static bool IsForSale(const ResidentSetting& xml);
    /// How often a stay earns, and what each time.
    static Text EarningsText(const ResidentSetting& xml);
    /// Gives each room in turn the best heroes that no other room has. Rooms that get nobody are left out.
    static Array<Ref<ResidentGoData>> PlanGoAll(const Array<uint32_t>& residentIds);
};

}  // namespace game
