#pragma once

#include "core/Prelude.h"

namespace protocol {
struct EndRaidShowAddProficiencyResult;
struct RaidClient;
struct RaidRewardData;
}  // namespace protocol

namespace game {

class BattleUnit;

/// What a raid has brought.
class RaidBossBattleReportWnd {
public:
    /// `loopBattleStartWaitAction` runs when its entrance has ended.
    static void Create(const Handle<SceneObject>& parent, Ref<RaidClient> raid,
                       Array<Ref<EndRaidShowAddProficiencyResult>> showAddProficiencyResult, Ref<RaidRewardData> data,
                       Array<Ref<BattleUnit>> heros, Action<> closeAction, Action<> loopBattleStartWaitAction);
};

}  // namespace game
