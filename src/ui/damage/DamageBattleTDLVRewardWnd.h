#pragma once

#include "core/Window.h"
#include "ui/shared/ranking/RewardBand.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct DamageBattlePlayerAllRanking;
}  // namespace protocol

namespace game {

struct DamageBattleSetting;
struct DamageBattleTDLVRewardSetting;

using DamageBattleTDLVRewardObj = RewardBand;

/// The rewards for the total damage dealt to a boss.
class DamageBattleTDLVRewardWnd final : public Window {
    COMPONENT(DamageBattleTDLVRewardWnd)

public:
    static const WindowSetup Setup;
    /// `selfData` may be null.
    static void Create(Row<DamageBattleSetting> xml, Ref<DamageBattlePlayerAllRanking> selfData);
    void SetData(Row<DamageBattleSetting> xml, const Ref<DamageBattlePlayerAllRanking>& selfData);

private:
    Handle<Label> _totalDmg;
    Handle<ScrollList> _scroller;
    Handle<DamageBattleTDLVRewardObj> _cellTemplate;
    ListView<Row<DamageBattleTDLVRewardSetting>, DamageBattleTDLVRewardObj> _datas;
};

}  // namespace game
