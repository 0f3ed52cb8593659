#pragma once

#include "core/ReturnTarget.h"

namespace game {

struct ActivityRewardGroupSetting;

/// The board game.
class MonopolyWnd {
public:
    static void Create(Row<ActivityRewardGroupSetting> xml, Ref<ReturnTarget> back = {});
};

}  // namespace game
