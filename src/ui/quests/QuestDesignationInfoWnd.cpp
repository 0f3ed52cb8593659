#include "ui/quests/QuestDesignationInfoWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void QuestDesignationInfoWnd::Create(Row<QuestSetting> xml) {
    NotBuiltYet("QuestDesignationInfoWnd");
}

}  // namespace game
