#pragma once

#include "core/Prelude.h"

namespace game {

struct VoteSetSetting;

/// The quests of a vote.
class VoteQuestWnd {
public:
    static void Create(Row<VoteSetSetting> xml, Action<> onRefresh);
};

}  // namespace game
