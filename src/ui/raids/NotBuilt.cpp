// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/raids/PermanentRaidWnd.h"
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

}  // namespace game
