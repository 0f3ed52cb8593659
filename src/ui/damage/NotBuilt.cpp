// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/damage/DamageBattleStageWnd.h"
#include "ui/damage/DamageBattleTDLVRewardWnd.h"
#include "ui/damage/DamageBattleWnd.h"

namespace game {

void DamageBattleStageWnd::Create(Ref<ReturnTarget>, uint32_t) {
    NotBuiltYet("DamageBattleStageWnd");
}

void DamageBattleWnd::Create(Row<DamageBattleSetting>, Ref<DamageBattlePlayerAllRanking>, Ref<ReturnTarget>) {
    NotBuiltYet("DamageBattleWnd");
}

void DamageBattleTDLVRewardWnd::Create(Row<DamageBattleSetting>, Ref<DamageBattlePlayerAllRanking>) {
    NotBuiltYet("DamageBattleTDLVRewardWnd");
}

}  // namespace game
