#pragma once

#include "settings/Prelude.h"

namespace game {

/// A gift of stamina that can be taken once a day.
struct PlayerGetAPData {
    int32_t GetAp = 0;
    int32_t GetTime = 0;  // the time of the day in game time: 1230 is 12:30
    RECORD(PlayerGetAPData)
};

/// The daily gifts during a span of game time. A bound that was never set does not count.
struct PlayerGetAPWithTime {
    int32_t sort = 0;
    int32_t showTag = 0;  // what the home screen shows beside them
    DateTime startTime, endTime;
    Array<PlayerGetAPData> getApDatas;
    RECORD(PlayerGetAPWithTime)
};

/// The value of the environment variable `PlayerGetAPId`, which is JSON.
struct PlayerGetAPCollection {
    Array<Ref<PlayerGetAPWithTime>> datas;

    /// The first span by `sort` that is open now; null when none is.
    Ref<PlayerGetAPWithTime> GetPlayerGetAP(DateTime utcNow) const;
    RECORD(PlayerGetAPCollection)
};

}  // namespace game
