#pragma once

#include "core/Prelude.h"

namespace protocol {
struct DamageBattlePlayerRanking;
struct PVPRankingData;
}  // namespace protocol

namespace game {

/// A player of a ranking, with the team.
class PlayerTeamInfoWnd {
public:
    static void Create(Ref<PVPRankingData> data);
    /// `canFassPass`: the player may copy the team.
    static void Create(Ref<DamageBattlePlayerRanking> data, bool canFassPass);
};

}  // namespace game
