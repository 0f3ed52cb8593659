/*
 * Keeps the added activities and the activity dialog records in step with the server. Each kind
 * has a load and a later update, and both are applied whatever the result.
 */
#include "protocol/Activities.h"
#include "state/handlers/Handler.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/ActivityDialogRecordManager.h"

namespace game {

// The update hands over changed and removed entries in a single call, changed ones first.
HANDLER(M2C_LoadActivityAdd, Always, Apply(&ActivityAddManager::LoadData, &M2C_LoadActivityAdd::Datas))
HANDLER(M2C_UpdateActivityAdd, Always,
        Apply(&ActivityAddManager::UpdateData, &M2C_UpdateActivityAdd::UpdateDatas, &M2C_UpdateActivityAdd::RemoveDatas))

HANDLER(M2C_LoadActivityDialogRecord, Always, Apply(&ActivityDialogRecordManager::LoadData, &M2C_LoadActivityDialogRecord::Datas))
HANDLER(M2C_ActivityDialogRecordAdd, Always, Apply(&ActivityDialogRecordManager::UpdateData, &M2C_ActivityDialogRecordAdd::UpdateDatas))

}  // namespace game
