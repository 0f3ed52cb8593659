// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/events/CostBingoWnd.h"
#include "ui/events/MonopolyWnd.h"
#include "ui/events/MoraEventWnd.h"
#include "ui/events/QuestBingoWnd.h"
#include "ui/events/VoteShowWnd.h"

namespace game {

void CostBingoWnd::Create(Row<ActivityRewardGroupSetting>, Ref<ReturnTarget>) {
    NotBuiltYet("CostBingoWnd");
}

void QuestBingoWnd::Create(Row<ActivityRewardGroupSetting>, Ref<ReturnTarget>) {
    NotBuiltYet("QuestBingoWnd");
}

void MonopolyWnd::Create(Row<ActivityRewardGroupSetting>, Ref<ReturnTarget>) {
    NotBuiltYet("MonopolyWnd");
}

void MoraEventWnd::Create(uint32_t) {
    NotBuiltYet("MoraEventWnd");
}

void VoteShowWnd::Create(Ref<BannerActivityListData>) {
    NotBuiltYet("VoteShowWnd");
}

}  // namespace game
