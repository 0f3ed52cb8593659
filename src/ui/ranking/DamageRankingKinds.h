/*
 * Gives template code one shape for both rankings: each struct offers the same names for its
 * messages, title, log text, value and rewards. Code that takes such a struct as `Kind` chooses
 * all of these together at compile time, and the structs hold no state.
 */
#pragma once

#include "core/Tables.h"
#include "protocol/DamageBattles.h"
#include "rules/damage/DamageBattleRows.h"

namespace game {

// The two rankings of a damage battle, by the highest and by the total damage. Each has its own messages and rewards.

struct MaxDmgRanking {
    using Load = C2M_LoadDamageBattleMaxDmgRanking;
    using Get = C2M_GetDamageBattleMaxDmgRanking;
    using LoadHistory = C2M_LoadDamageBattleMaxDmgRankingHistory;
    using GetHistory = C2M_GetDamageBattleMaxDmgRankingHistory;

    static constexpr uint32_t kTitle = 25008;
    static constexpr const char* kPageLog = "GetDamageBattleMaxDmgRanking Page:{0}";
    // Both kinds read the same record type: with a MaxDmg of 300 and a TotalDmg of 900, this gives
    // 300 and TotalDmgRanking gives 900.
    static int64_t ValueOf(const DamageBattlePlayerRanking& data) { return data.MaxDmg; }
    static auto Rewards(uint32_t battleId) { return Tables().DamageBattleMDRKRewardGroup.GetReward(battleId); }
};

// Keep its names in step with MaxDmgRanking, since shared templates are compiled against both.
struct TotalDmgRanking {
    using Load = C2M_LoadDamageBattleTotalDmgRanking;
    using Get = C2M_GetDamageBattleTotalDmgRanking;
    using LoadHistory = C2M_LoadDamageBattleTotalDmgRankingHistory;
    using GetHistory = C2M_GetDamageBattleTotalDmgRankingHistory;

    static constexpr uint32_t kTitle = 25009;
    static constexpr const char* kPageLog = "GetDamageBattleTotalDmgRanking Page:{0}";
    static int64_t ValueOf(const DamageBattlePlayerRanking& data) { return data.TotalDmg; }
    static auto Rewards(uint32_t battleId) { return Tables().DamageBattleTDRKRewardGroup.GetReward(battleId); }
};

}  // namespace game
