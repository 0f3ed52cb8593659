#include "ui/quests/QuestDesignationInfoWnd.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/quests/QuestRows.h"
#include "state/extensions/QuestExtensions.h"

namespace game {

COMPONENT_FIELDS(QuestDesignationInfoWnd, _designationKindIconAtlas, _icon, _nameText, _commentText)
const WindowSetup QuestDesignationInfoWnd::Setup {.Template = "Assets/Bundles/GUI/QuestDesignationInfoWnd/QuestDesignationInfoWnd"};

void QuestDesignationInfoWnd::Create(Row<QuestSetting> xml) {
    Open<QuestDesignationInfoWnd>(xml);
}

void QuestDesignationInfoWnd::SetData(Row<QuestSetting> xml) {
    SetSprite(_icon, _designationKindIconAtlas, QuestExtensions::GetDesignationKindIconName(xml));
    _nameText->text = xml->AchievementGet;
    _commentText->text = QuestExtensions::GetContentShow(Tables(), xml);
}

}  // namespace game
