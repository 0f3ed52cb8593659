#pragma once

#include "rules/residents/ResidentRows.h"
#include "settings/GameSettingContext.h"

namespace protocol {
struct HeroData;
}

namespace game {

/// A stay earns once for each time unit that has passed, up to the room's limit; the server tells what. The heroes of a room also
/// show emotes, which are drawn anew whenever the room is shown.
struct ResidentProcess {
    static bool CanEnter(const ResidentSetting& room, const HeroData& hero);
    /// Whether the room gives more for this hero.
    static bool IsBonusHero(const ResidentSetting& room, uint32_t heroId);

    /// How often the stay has earned.
    static uint32_t GetAwardCount(const ResidentSetting& room, DateTime startTime, DateTime utcNow);
    /// When it has earned so often.
    static DateTime GetAwardTime(const ResidentSetting& room, DateTime startTime, uint32_t count) {
        return startTime + TimeSpan::Minutes(int64_t {room.GetAwardTimeUnit} * count);
    }
    /// From when on other heroes can take the places.
    static DateTime GetChangeTime(const ResidentSetting& room, DateTime heroInTime) {
        return heroInTime + TimeSpan::Minutes(room.HeroMinInTime);
    }

    /// The event of one of the `heroIds` in a room that has run for so many minutes; without an emote when the hero shows none.
    static HeroEvent DrawEvent(const GameSettingContext& settings, ResidentShowType room, uint32_t heroId, const Array<uint32_t>& heroIds,
                               int64_t runMinutes);
    /// The event on which a roll from 1 on falls, where each has as many numbers as its weight. Null beyond the last.
    static const HeroEvent* PickEvent(const Array<HeroEvent>& events, uint32_t roll);
    /// Draws whether the hero plays the special animation of a place of work.
    static bool DrawSpecialEvent(const GameSettingContext& settings, ResidentShowType room, uint32_t heroId, const Text& workKey);
};

}  // namespace game
