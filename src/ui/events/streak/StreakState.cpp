#include "ui/events/streak/StreakState.h"

#include "libs/utilities/Json.h"
#include "rules/events/WinningStreakProcess.h"
#include "state/managers/WinningStreakManager.h"

namespace game {

namespace {

/// Empty when it cannot be read.
Array<int32_t> ReadLog(const Ref<WinningStreakPlayerData>& player) {
    if (!player) return Empty;
    try {
        return FromJson<Array<int32_t>>(player->LogStr);
    } catch (const std::exception&) {
        return Empty;
    }
}

}  // namespace

StreakState StreakState::Of(const Ref<WinningStreakData>& event, const Ref<WinningStreakPlayerData>& player, DateTime now) {
    StreakState state {.Days = WinningStreakManager::GetRuningDays(now, event, 0),
                       .IsOver = now > event->EndTime || WinningStreakManager::CheckNumCalEnd(event),
                       .IsForecastDay = WinningStreakProcess::IsSameDay(event->ForecastTime, now),
                       .Log = ReadLog(player)};
    if (state.IsOver) --state.Days;
    if (!player) return state;
    state.HasPlayedToday = !WinningStreakProcess::CheckNext(now, player->ThisWinLoseUpdateTime, 0);
    state.IsOnStreak = int64_t {player->InitWinningStreakNum} >= state.Days - 1 && (!state.HasPlayedToday || player->ThisWinLose);
    state.CanClaim = event->ForecastTime != DateTime() && event->WinningStreakNumCal < 1 && !player->ForecastArardGet &&
                     WinningStreakProcess::HoldsTopStreak(event->ForecastPlayerDatas, player->ForecastId);
    return state;
}

StreakState::Mark StreakState::MarkOf(int32_t day) const {
    if (day < 1) return Mark::BeforeStart;
    const int32_t result = std::cmp_less(day, Log.Count() + 1) ? Log[static_cast<size_t>(day) - 1] : 0;
    if (result == 0) return Mark::Missed;
    return result == 1 ? Mark::Won : Mark::Lost;
}

int32_t StreakState::Wins() const {
    return static_cast<int32_t>(std::ranges::count_if(Log, [](int32_t result) { return result > 0; }));
}

}  // namespace game
