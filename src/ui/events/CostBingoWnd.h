#pragma once

#include "core/ReturnTarget.h"

namespace game {

struct ActivityRewardGroupSetting;

/// The bingo whose fields are paid for.
class CostBingoWnd {
public:
    static void Create(Row<ActivityRewardGroupSetting> xml, Ref<ReturnTarget> back = {});
};

}  // namespace game
