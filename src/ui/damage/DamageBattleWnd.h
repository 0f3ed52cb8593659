#pragma once

#include "core/ReturnTarget.h"

namespace protocol {
struct DamageBattlePlayerAllRanking;
}  // namespace protocol

namespace game {

struct DamageBattleSetting;

/// One boss of the damage battles.
class DamageBattleWnd {
public:
    static void Create(Row<DamageBattleSetting> xml, Ref<DamageBattlePlayerAllRanking> selfRanking, Ref<ReturnTarget> back = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome, Ref<ReturnTarget> back);
};

}  // namespace game
