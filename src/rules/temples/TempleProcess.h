#pragma once

#include "protocol/records/Temples.h"
#include "rules/temples/TempleRows.h"

namespace game {

class GameSettingContext;

/// A player's stars in a temple, and when the last one of each kind was earned.
struct TempleStarInfo {
    uint32_t normalStar = 0;
    DateTime normalStarTime;
    uint32_t exStar = 0;
    DateTime exStarTime;
};

struct TempleProcess {
    static TempleStarInfo GetStarInfo(const GameSettingContext& settings, const TempleSetting& templeXml,
                                      const Array<Ref<TempleStageData>>& stageDatas);
    /// The star rewards of a difficulty, from the first step on.
    static Array<Row<TempleStarRewardSetting>> GetStarRewards(const GameSettingContext& settings, const TempleSetting& templeXml,
                                                              TempleDiffType diffType);
};

}  // namespace game
