#include "state/managers/DrawCardManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/draw/DrawCardProcess.h"

namespace game {

static const ManagerService<DrawCardManager> service;

void DrawCardManager::LoadData(const Array<Ref<DrawCardRecord>>& records) {
    _records.Load(records);
    _isLoadLog = false;  // a draw whose reply was lost is missing in the history
    SetReady();
}

void DrawCardManager::RemoveData(const Array<uint32_t>& drawCardIds) {
    _records.RemoveAll(drawCardIds);
}

void DrawCardManager::LoadLogData(const Array<Ref<DrawCardLog>>& logs) {
    _isLoadLog = true;
    _logs.Load(logs);
}

uint32_t DrawCardManager::GetDrawTimes(Row<DrawCardSetting> drawCardXml) const {
    Ref<DrawCardRecord> drawn = drawCardXml ? GetData(drawCardXml->Id) : nullptr;
    if (!drawn) return 0;
    return DrawCardProcess::GetDrawTimes(
        *drawCardXml, {drawn->Draw_1_Times, drawn->Draw_2_Times, drawn->Draw_3_Times, drawn->Draw_4_Times, drawn->Draw_5_Times});
}

TurntableSpins DrawCardManager::GetTurntableSpins(const DrawTurntableSetting& turntable) const {
    const Ref<DrawCardRecord> record = GetData(turntable.DrawId);
    return DrawCardProcess::GetTurntableSpins(turntable, record ? &*record : nullptr, GData::ServerTime(), ResetTime());
}

}  // namespace game
