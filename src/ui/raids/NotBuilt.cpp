// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/raids/RaidBossBattleReportWnd.h"
#include "ui/raids/RaidRescuePlayerWnd.h"
#include "ui/raids/RaidRescueWnd.h"
#include "ui/raids/RaidWnd.h"

namespace game {

void PermanentRaidWnd::Create() {
    NotBuiltYet("PermanentRaidWnd");
}

void RaidWnd::Create(Row<ArriveSetting>, Row<RaidBossSetting>, std::optional<RaidRescueWnd::TabType>) {
    NotBuiltYet("RaidWnd");
}

void RaidRescueWnd::Create(std::optional<TabType>) {
    NotBuiltYet("RaidRescueWnd");
}

void RaidRescuePlayerWnd::Create(Ref<RaidClient>) {
    NotBuiltYet("RaidRescuePlayerWnd");
}

void RaidBossBattleReportWnd::Create(const Handle<SceneObject>&, Ref<RaidClient>, Array<Ref<EndRaidShowAddProficiencyResult>>,
                                     Ref<RaidRewardData>, Array<Ref<BattleUnit>>, Action<> closeAction, Action<>) {
    NotBuiltYet("RaidBossBattleReportWnd", closeAction);
}

}  // namespace game
