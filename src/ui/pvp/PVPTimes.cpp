#include "ui/pvp/PVPTimes.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "state/managers/PVPManager.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

PVPTimes PVPTimes::Of(Row<PVPSetSetting> set, const Ref<PVPPlayerData>& player) {
    const RecoveredTimes now =
        PVPManager::GetPVPTimes(GData::ServerTime(), player, set->RecoveryTimesRecoverOneMinutes, set->RecoveryTimesMax);
    return {now.Times, set->RecoveryTimesMax, now.UpdateTime + TimeSpan::Minutes(set->RecoveryTimesRecoverOneMinutes)};
}

void PVPTimes::CountDown(const Handle<Label>& label, uint32_t textId, Action<> hasCome) const {
    if (!IsFull())
        return Countdown::Start(label, NextTime, {.Form = TimeText::DaysAndClock, .Around = GetString(textId)}, std::move(hasCome));
    Countdown::Stop(label);
    label->text = FormatString(textId, "00:00:00");
}

}  // namespace game
