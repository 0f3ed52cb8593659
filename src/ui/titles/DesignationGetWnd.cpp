#include "ui/titles/DesignationGetWnd.h"

#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/account/AccountRows.h"
#include "rules/quests/QuestRows.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/titles/GuildDesignationGetWnd.h"

namespace game {

COMPONENT_FIELDS(DesignationGetWnd, _cellTemplate)
COMPONENT_FIELDS(GuildDesignationGetWnd, _cellTemplate)
const WindowSetup DesignationGetWnd::Setup {.Template = "Assets/Bundles/GUI/Common/DesignationGetWnd"};
const WindowSetup GuildDesignationGetWnd::Setup {.Template = "Assets/Bundles/GUI/SelectDesignationWnd/GuildDesignationGetWnd"};

static void AddBadge(const auto& cellTemplate, auto title) {
    const auto badge = Duplicate(cellTemplate, cellTemplate->Object().Parent());
    badge->SetData(title);
    badge->Show();
}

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

void GuildDesignationGetWnd::Create(Array<uint32_t> showIds) {
    Open<GuildDesignationGetWnd>(showIds);
}

void GuildDesignationGetWnd::SetData(const Array<uint32_t>& showIds) {
    for (Row<DesignationSetting> title : Tables().Designations) {
        if (showIds.Contains(title->Id)) AddBadge(_cellTemplate, title);
    }
}

}  // namespace game
