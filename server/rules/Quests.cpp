#include "server/rules/Passes.h"

#include <set>

namespace server {
namespace {

// It goes by its own counts, so it cannot yet pay a quest about a standing state, like the heroes that the player has.
void GetQuestReward(Player& player, const C2M_GetQuestReward& request, M2C_GetQuestReward& reply) {
    using enum M2C_GetQuestReward::ResultType;
    Require(!request.QuestIds.IsEmpty(), DataError);
    // A quest that two passes list is named twice.
    for (uint32_t id : std::set<uint32_t>(request.QuestIds.begin(), request.QuestIds.end())) {
        const QuestSetting& quest = *Require(player.Tables.Quest.Find(id), NoXmlData);
        Ref<QuestData> record = player.Quest(quest);
        Require(!record->IsGetAward, DataError);
        Require(quest.Open && record->FinCount >= quest.FinishNum, NotComplete);
        record->IsGetAward = true;
        record->UpdateTime = player.Now;
        player.GrantItems(quest.QuestGetItems);
        CreditPasses(player, quest, reply.MonthlyActivityGets);
    }
}

const Rules rules {GetQuestReward};

}  // namespace
}  // namespace server
