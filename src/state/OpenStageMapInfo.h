#pragma once

#include "core/Prelude.h"
#include "protocol/records/Rewards.h"

namespace game {

/// What a finished battle or story hands to the stage map that opens after it.
struct OpenStageMapInfo {
    bool IsFirstPass = false;
    uint32_t StageId = 0;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    bool NextDegreeOpenAni = false;  // the next difficulty has opened
    Array<Ref<IAPShopTimeOpenData>> UpdateIAPOpenTimes = Empty;

    bool HasIAPOpenTimes() const { return !UpdateIAPOpenTimes.IsEmpty(); }
};

}  // namespace game
