#include "rules/quests/HeroStanding.h"
#include "server/rules/Passes.h"

#include <set>

namespace server {
namespace {

// Of the quests about a standing state it can pay only those about heroes yet.
void GetQuestReward(Player& player, const C2M_GetQuestReward& request, M2C_GetQuestReward& reply) {
    using enum M2C_GetQuestReward::ResultType;
    Require(!request.QuestIds.IsEmpty(), DataError);
    // A quest that two passes list is named twice.
    for (uint32_t id : std::set<uint32_t>(request.QuestIds.begin(), request.QuestIds.end())) {
        const QuestSetting& quest = *Require(player.Tables.Quest.Find(id), NoXmlData);
        Ref<QuestData> record = player.Quest(quest);
        Require(!record->IsGetAward, DataError);
        const int64_t count = std::max<int64_t>(record->FinCount, HeroStanding(player.Tables, player.Heroes(), quest));
        Require(quest.Open && count >= quest.FinishNum, NotComplete);
        record->FinCount = std::max(record->FinCount, quest.FinishNum);
        record->IsGetAward = true;
        record->UpdateTime = player.Now;
        player.GrantItems(quest.QuestGetItems);
        CreditPasses(player, quest, reply.MonthlyActivityGets);
    }
}

const Rules rules {GetQuestReward};

}  // namespace
}  // namespace server
