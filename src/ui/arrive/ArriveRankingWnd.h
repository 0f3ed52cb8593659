#pragma once

#include "core/Prelude.h"

namespace protocol {
struct M2C_LoadRaidRanking;
}

namespace game {

struct ArriveSetting;

/// Who has done most in an event's raids, and what the places win.
class ArriveRankingWnd {
public:
    /// With the first page.
    static void Create(Row<ArriveSetting> arriveXml, Ref<M2C_LoadRaidRanking> protocol);
};

}  // namespace game
