#include "rules/expeditions/ExpeditionProcess.h"

#include "rules/expeditions/ExpeditionRoute.h"

namespace game {

namespace {

using Node = Row<ExpeditionStageSetting>;

Node NextNode(const GameSettingContext& settings, Node node, int32_t choice) {
    if (choice != -1 && choice != 1) return nullptr;
    return settings.ExpeditionStage.Find(choice < 0 ? node->LeftNextId : node->RightNextId);
}

Node FinalNodeAfter(const GameSettingContext& settings, Node node) {
    for (int32_t choice : {-1, 1}) {
        Node next = NextNode(settings, node, choice);
        if (next && next->IsFinal()) return next;
    }
    return nullptr;
}

}  // namespace

bool ExpeditionProcess::IsExpeditionLogFinal(const GameSettingContext& settings, uint32_t expeditionId, const Array<int32_t>& logs,
                                             Array<Row<ExpeditionStageSetting>>& logStages) {
    logStages.Clear();
    if (!settings.Expedition.Find(expeditionId) || logs.IsNull()) return false;
    Node node = ExpeditionRoute::Of(settings, expeditionId).First;
    if (!node) return false;
    logStages.Add(node);
    if (node->IsFinal()) return true;

    for (int32_t choice : logs) {
        node = NextNode(settings, node, choice);
        if (!node) return false;
        logStages.Add(node);
        // A node that leads to a final one ends the route: nothing is left to choose.
        if (Node end = FinalNodeAfter(settings, node)) {
            logStages.Add(end);
            return true;
        }
    }
    return false;
}

}  // namespace game
