/*
 * Binds the JSON records of the daily stamina gifts and picks the span that applies now.
 */
#include "rules/account/PlayerGetAP.h"

#include "settings/TimeWindow.h"

namespace game {

RECORD_FIELDS("GameCore.Characters.PlayerGetAPData", PlayerGetAPData, GetAp, GetTime)
RECORD_FIELDS("GameCore.Characters.PlayerGetAPWithTime", PlayerGetAPWithTime, sort, showTag, startTime, endTime, getApDatas)
RECORD_FIELDS("GameCore.Characters.PlayerGetAPCollection", PlayerGetAPCollection, datas)

Ref<PlayerGetAPWithTime> PlayerGetAPCollection::GetPlayerGetAP(DateTime utcNow) const {
    const DateTime gameNow = Settings::UtcToGame(utcNow);
    Ref<PlayerGetAPWithTime> first;
    for (const auto& data : datas) {
        // A null entry is skipped. The comparison is strict, so of two open spans with the same
        // `sort` the one earlier in `datas` wins.
        if (data && InWindow(gameNow, data->startTime, data->endTime) && (!first || data->sort < first->sort)) first = data;
    }
    return first;
}

}  // namespace game
