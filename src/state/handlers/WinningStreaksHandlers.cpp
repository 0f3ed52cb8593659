#include "protocol/WinningStreaks.h"
#include "state/handlers/Handler.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/WinningStreakManager.h"

namespace game {

static constexpr auto StoreStreak = []<class M>(const Ref<M>& recv) {
    Service<WinningStreakManager>().UpdateData(Array {recv->WinningStreak});
    Service<WinningStreakManager>().UpdateData(Array {recv->PlayerData});
};

HANDLER(M2C_LoadWinningStreak, Always,
        Apply(&WinningStreakManager::LoadData, &M2C_LoadWinningStreak::WinningStreaks, &M2C_LoadWinningStreak::Datas))
HANDLER(M2C_LoadWinningStreakWithOpen, Succeeded, StoreStreak)
HANDLER(M2C_ForecastWinningStreak, Succeeded, StoreStreak)
HANDLER(M2C_RunWinningStreak, Succeeded, StoreStreak, Apply(&CreateItemHandle::UpdateData, &M2C_RunWinningStreak::CreateItemUpdateData))
HANDLER(M2C_ForecastWinningStreakGetAward, Succeeded, StoreStreak,
        Apply(&CreateItemHandle::UpdateData, &M2C_ForecastWinningStreakGetAward::CreateItemUpdateData))

}  // namespace game
