#pragma once

#include "core/ReturnTarget.h"

namespace game {

/// All rankings.
class RankingWnd {
public:
    enum class RankingType : uint8_t {
        PVP,
        PVP3v3,
        Player,
        Guild,
        SelfGuild,
        DamageBattleMaxDmg,
        DamageBattleTotalDmg,
        DamageBattleMaxDmg_Arrive,
        DamageBattleTotalDmg_Arrive
    };

    static void Create(RankingType rankingType = RankingType::PVP, Ref<ReturnTarget> back = {});
};

}  // namespace game
