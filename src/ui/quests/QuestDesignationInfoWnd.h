#pragma once

#include "core/Prelude.h"

namespace game {

struct QuestSetting;

/// Tells about the title that an achievement grants.
class QuestDesignationInfoWnd final {
public:
    static void Create(Row<QuestSetting> xml);
};

}  // namespace game
