#include "ui/shared/titles/TitleEntries.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "rules/account/AccountRows.h"
#include "rules/quests/QuestRows.h"
#include "state/managers/Character.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/QuestManager.h"
#include "ui/shared/titles/DesignationObj.h"

namespace game {

COMPONENT_FIELDS(ChangeDesignationObj, _designationObj, _select, _use, _lock)
COMPONENT_FIELDS(SelectDesignationObj, _guildDesignationObj, _usePicOn, _selectArea, _lock)

bool HoldsTitle(Row<QuestSetting> xml) {
    return Service<QuestManager>().QuestIsGetAward(xml, GData::ServerTime(), ResetTime());
}

bool IsGuildTitleLocked(Row<DesignationSetting> xml) {
    return xml->IsRecordLog() && !Service<DesignationManager>().DesignationCanUse(xml, GData::ServerTime());
}

void ChangeDesignationObj::SetData(Row<QuestSetting> xml) {
    QuestXml = xml;
    Show(bool(xml));
    if (!xml) return;
    _designationObj->SetData(xml);
    _use->Show(xml->Id == Service<Character>().DesignationId());
    _lock->Show(!HoldsTitle(xml));
}

void ChangeDesignationObj::SetSelect(bool select) {
    _select->Show(select);
}

void SelectDesignationObj::SetData(Row<DesignationSetting> xml) {
    Xml = xml;
    _guildDesignationObj->SetData(xml);
}

void SelectDesignationObj::SetCurrent(uint32_t currentId) {
    _usePicOn->Show(Xml->Id == currentId);
}

void SelectDesignationObj::SetLock(bool isLock) {
    _lock->Show(isLock);
}

void SelectDesignationObj::SetSelect(uint32_t selectId) {
    _selectArea->Show(Xml->Id == selectId);
}

}  // namespace game
