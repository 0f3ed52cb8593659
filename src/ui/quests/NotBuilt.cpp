// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/quests/ArriveQuestWnd.h"
#include "ui/quests/QuestWnd.h"
#include "ui/quests/VoteQuestWnd.h"

namespace game {

void QuestWnd::Create() {
    NotBuiltYet("QuestWnd");
}

void ArriveQuestWnd::Create(Row<ArriveSetting>, Action<>) {
    NotBuiltYet("ArriveQuestWnd");
}

void ArriveQuestWnd::Create(Row<ActivityRewardGroupSetting>, Action<>) {
    NotBuiltYet("ArriveQuestWnd");
}

void VoteQuestWnd::Create(Row<VoteSetSetting>, Action<>) {
    NotBuiltYet("VoteQuestWnd");
}

}  // namespace game
