#pragma once

#include "core/ReturnTarget.h"

namespace game {

struct ActivityRewardGroupSetting;

/// The bingo whose fields are quests.
class QuestBingoWnd {
public:
    static void Create(Row<ActivityRewardGroupSetting> xml, Ref<ReturnTarget> back = {});
};

}  // namespace game
