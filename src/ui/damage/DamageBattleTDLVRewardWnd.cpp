/*
 * Lists the reward levels for the total damage dealt to one boss and marks those that the player
 * has reached. SetData shows the total and gives the list a fill function, which the list uses to
 * draw a cell from a level.
 */
#include "ui/damage/DamageBattleTDLVRewardWnd.h"

#include "core/Widgets.h"
#include "protocol/records/DamageBattles.h"
#include "protocol/records/Rewards.h"
#include "rules/damage/DamageBattleRows.h"
#include "ui/damage/DamageFacts.h"

namespace game {

COMPONENT_FIELDS(DamageBattleTDLVRewardWnd, _totalDmg, _scroller, _cellTemplate)
const WindowSetup DamageBattleTDLVRewardWnd::Setup {.Template = "Assets/Bundles/GUI/DamageBattle/DamageBattleTDLVRewardWnd"};

void DamageBattleTDLVRewardWnd::Create(Row<DamageBattleSetting> xml, Ref<DamageBattlePlayerAllRanking> selfData) {
    Open<DamageBattleTDLVRewardWnd>(xml, selfData);
}

void DamageBattleTDLVRewardWnd::SetData(Row<DamageBattleSetting> xml, const Ref<DamageBattlePlayerAllRanking>& selfData) {
    // A player without a record counts as having dealt 0.
    const int64_t total = selfData ? selfData->TotalDmg : 0;
    _totalDmg->text = Format("{0}", total);
    // The record and the total are captured by value, because cells can be filled after SetData
    // has returned.
    auto fill = [selfData, total](const Row<DamageBattleTDLVRewardSetting>& level, DamageBattleTDLVRewardObj& cell) {
        cell.SetData(Format("{0}", level->Dmg), DamageLevels::RewardsOf(*level));
        // Equality is enough: a total of 500 reaches a level of 500. Without a record no level is
        // marked, not even one that needs 0.
        cell.SetReached(selfData && total >= level->Dmg);
    };
    _datas.Init(_scroller, _cellTemplate, {this, fill});
    _datas.Show(DamageLevels::Of(xml->Id));
}

}  // namespace game
