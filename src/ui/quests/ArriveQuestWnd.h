#pragma once

#include "core/Prelude.h"

namespace game {

struct ActivityRewardGroupSetting;
struct ArriveSetting;

/// The quests of an event. `onRefresh` runs when a claim has changed something.
class ArriveQuestWnd {
public:
    static void Create(Row<ArriveSetting> xml, Action<> onRefresh);
    static void Create(Row<ActivityRewardGroupSetting> xml, Action<> onRefresh);
};

}  // namespace game
