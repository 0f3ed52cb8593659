#include "ui/shared/titles/DesignationObj.h"

#include "core/Widgets.h"
#include "rules/account/AccountRows.h"
#include "rules/quests/QuestRows.h"
#include "state/extensions/QuestExtensions.h"

namespace game {

COMPONENT_FIELDS(DesignationObj, _designationKindAtlas, _designationText, _designationKindIm)
COMPONENT_FIELDS(GuildDesignationObj, _designationKindAtlas, _designationText, _designationKindImage, _lockArea)

void DesignationObj::SetData(uint32_t designationId) {
    SetData(Tables().Quest.Find(designationId));
}

void DesignationObj::SetData(Row<QuestSetting> xml) {
    constexpr uint32_t kNoTitleText = 4419;
    _designationText->text = xml && !xml->AchievementGet.IsEmpty() ? xml->AchievementGet : GetString(kNoTitleText);
    _designationKindIm->sprite = _designationKindAtlas->Find(xml ? QuestExtensions::GetDesignationKindIconName(xml) : "普通_故事");
}

void GuildDesignationObj::SetData(Row<DesignationSetting> xml) {
    _designationText->text = xml->ShowText;
    _designationKindImage->sprite = _designationKindAtlas->Find(xml->Pic);
    _designationKindImage->Show(bool(_designationKindImage->sprite));
}

}  // namespace game
