#pragma once

#include "rules/quests/QuestRows.h"
#include "state/quests/QuestCal.h"

namespace game {

/// What can be claimed comes first, what was claimed last.
inline Array<Row<QuestSetting>> InShowOrder(Array<QuestCal::Listed> listed) {
    std::ranges::sort(listed, {}, [](const QuestCal::Listed& quest) { return std::tuple {!quest.CanGet, quest.IsGet, quest.Xml->Id}; });
    Array<Row<QuestSetting>> quests;
    for (const QuestCal::Listed& quest : listed) quests.Add(quest.Xml);
    return quests;
}

/// In the order of the list, each once.
inline Array<uint32_t> ClaimableIds(const Array<QuestCal::Listed>& listed) {
    Array<uint32_t> ids;
    for (const QuestCal::Listed& quest : listed) {
        if (quest.CanGet && !ids.Contains(quest.Xml->Id)) ids.Add(quest.Xml->Id);
    }
    return ids;
}

}  // namespace game
