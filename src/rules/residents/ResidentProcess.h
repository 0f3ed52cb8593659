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
    /// When the stay has earned `count` times.
    static DateTime GetAwardTime(const ResidentSetting& room, DateTime startTime, uint32_t count) {
        return startTime + TimeSpan::Minutes(int64_t {room.GetAwardTimeUnit} * count);
    }
    /// From this time on, the heroes can be replaced by others.
    static DateTime GetChangeTime(const ResidentSetting& room, DateTime heroInTime) {
        return heroInTime + TimeSpan::Minutes(room.HeroMinInTime);
    }

    /// Draws an event for a hero of a room that has run for `runMinutes`. `heroIds` are all heroes in the room. Has no emote if the hero
    /// shows none.
    static HeroEvent DrawEvent(const GameSettingContext& settings, ResidentShowType room, uint32_t heroId, const Array<uint32_t>& heroIds,
                               int64_t runMinutes);
    /// The event for a roll from 1 on. Each event takes as many numbers as its weight. Null for a roll beyond the last.
    static const HeroEvent* PickEvent(const Array<HeroEvent>& events, uint32_t roll);
    /// Draws whether the hero plays the special animation of a place of work.
    static bool DrawSpecialEvent(const GameSettingContext& settings, ResidentShowType room, uint32_t heroId, const Text& workKey);
};

}  // namespace game
