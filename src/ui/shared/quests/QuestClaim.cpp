#include "ui/shared/quests/QuestClaim.h"

#include "core/Ask.h"
#include "protocol/Quests.h"
#include "state/managers/QuestManager.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

void QuestClaim::Send(Array<uint32_t> questIds) {
    if (!questIds.IsEmpty()) Ask(this, New<C2M_GetQuestReward>({.QuestIds = std::move(questIds)}), &QuestClaim::GetQuestRewardRecv, _busy);
}

void QuestClaim::GetQuestRewardRecv(Ref<M2C_GetQuestReward> reply) {
    if (!QuestManager::CheckShowError(reply)) Show(reply);
}

void QuestClaim::Show(const Ref<M2C_GetQuestReward>& reply) {
    Refresh();
    const Action<> showRewards {this, [this, reply] {
        if (HiddenByDraws) HiddenByDraws->Show();
        ShowRresultToShow::ShowWndWithCheckOneForQuest(reply, End);
    }};
    if (!ShowsDraws || reply->DrawResults.IsEmpty()) return showRewards();
    if (HiddenByDraws) HiddenByDraws->Hide();
    ShowGrant({.Drawn = reply->DrawResults, .Offers = OffersOf(reply->CreateItemUpdateData)}, showRewards);
}

}  // namespace game
