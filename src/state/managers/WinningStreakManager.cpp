#include "state/managers/WinningStreakManager.h"

#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/WinningStreaks.h"
#include "rules/events/WinningStreakProcess.h"
#include "settings/TimeWindow.h"

namespace game {

static const ManagerService<WinningStreakManager> service;

void WinningStreakManager::LoadData(const Array<Ref<WinningStreakData>>& events, const Array<Ref<WinningStreakPlayerData>>& players) {
    _events.Load(events);
    _players.Load(players);
    SetReady();
}

Ref<WinningStreakData> WinningStreakManager::GetRuningData(DateTime utcNow) const {
    return _events.FirstWhere(
        [&](const WinningStreakData& event) { return InWindow(utcNow, event.EnterStartTime, event.EnterEndTime, Bounds::Literal); });
}

bool WinningStreakManager::CheckNumCalEnd(const Ref<WinningStreakData>& data) {
    return data && WinningStreakProcess::CheckNumCalEnd(Tables(), data->ForecastTime, data->WinningStreakNumCal);
}

int32_t WinningStreakManager::GetRuningDays(DateTime utcNow, const Ref<WinningStreakData>& data, int32_t refreshAdd) {
    return data ? WinningStreakProcess::GetRuningDays(utcNow, data->StartTime, data->WinningStreakNumCalTime, refreshAdd) : 0;
}

bool WinningStreakManager::CheckShowError(WinningStreakResultType result, const Action<>& reloadAction) {
    using enum WinningStreakResultType;
    constexpr uint32_t kNeedReload = 31106;
    // All replies of the event have these codes.
    static const ResultTexts<M2C_RunWinningStreak> texts {Run(Load_Db_Fail, 31101, 5), Run(TodayIsUse, 31107, 2), Run(IsForecast, 31121, 3),
                                                          Run(ForecastAwardGet, 31131, 4)};
    if (result == Success) return false;
    if (result == NeedReload) {
        AlertWnd::Create(kNeedReload, 0, reloadAction);
    } else {
        texts.Show(result);
    }
    return true;
}

}  // namespace game
