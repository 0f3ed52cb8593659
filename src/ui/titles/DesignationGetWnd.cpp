#include "ui/titles/DesignationGetWnd.h"

#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/quests/QuestRows.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/titles/AddBadge.h"

namespace game {

COMPONENT_FIELDS(DesignationGetWnd, _cellTemplate)
const WindowSetup DesignationGetWnd::Setup {.Template = "Assets/Bundles/GUI/Common/DesignationGetWnd"};

void DesignationGetWnd::CheckCreate() {
    Array<uint32_t> ids = PlayerPrefsManager::GetDesignationGetNew();
    PlayerPrefsManager::ClearDesignationGetNew();
    std::ranges::sort(ids);
    Array<Row<QuestSetting>> titles;
    for (uint32_t id : ids) {
        Row<QuestSetting> quest = Tables().Quest.Find(id);
        if (quest && quest->QuestType == QuestType::Achievement) titles.Add(quest);
    }
    if (!titles.IsEmpty()) Open<DesignationGetWnd>(titles);
}

void DesignationGetWnd::SetData(const Array<Row<QuestSetting>>& titles) {
    for (Row<QuestSetting> title : titles) AddBadge(_cellTemplate, title);
}

}  // namespace game
