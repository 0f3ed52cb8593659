#pragma once

#include "core/Prelude.h"
#include "protocol/records/WinningStreaks.h"

namespace game {

/// The player's state in a streak event at one moment.
struct StreakState {
    /// How a day went for the player, in the order of the signs in the layout.
    enum class Mark : uint8_t { Won, Lost, Missed, BeforeStart };

    /// The day of the event from 1 on; once it is over, the last one that was played.
    int32_t Days = 0;
    bool IsOver = false;
    /// The player has won every day so far, and may still win today.
    bool IsOnStreak = false;
    bool HasPlayedToday = false;
    /// The forecast was right, and its prize waits.
    bool CanClaim = false;
    /// Today the player may name a winner.
    bool IsForecastDay = false;
    Array<int32_t> Log = Empty;  // a number for each day: 1 for a win, -1 for a loss, 0 without a game

    /// `player` may be null.
    static StreakState Of(const Ref<WinningStreakData>& event, const Ref<WinningStreakPlayerData>& player, DateTime now);

    Mark MarkOf(int32_t day) const;
    int32_t Wins() const;
};

}  // namespace game
