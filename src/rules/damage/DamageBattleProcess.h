#pragma once

#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "settings/Texts.h"

namespace game {

/// The daily attacks of a damage battle, and the pages of its rankings.
struct DamageBattleProcess {
    static constexpr int32_t RankingCountPerPage = 10;
    static constexpr int32_t RankingLoadCount = 20;
    static constexpr int32_t RankingSelfCount = 50;
    static constexpr int32_t RankingMinPage = 1;
    static constexpr ParameterOf<ParameterDefine::DamageBattleRankingMaxPage> RankingMaxPage {};

    static bool CheckReset(DateTime updateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return HasReset(Period::Daily, updateTime, utcNow, refreshTimeSpan);
    }
};

}  // namespace game
