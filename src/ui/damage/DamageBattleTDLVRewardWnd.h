#pragma once

#include "core/Prelude.h"

namespace protocol {
struct DamageBattlePlayerAllRanking;
}  // namespace protocol

namespace game {

struct DamageBattleSetting;

/// The rewards for the total damage dealt to a boss.
class DamageBattleTDLVRewardWnd {
public:
    static void Create(Row<DamageBattleSetting> xml, Ref<DamageBattlePlayerAllRanking> selfData);
};

}  // namespace game
