/*
 * Reads the AP and BP limits and the minutes per recovered point from the setting tables, as input
 * for `GetNowAP` and `GetNowBP`.
 */
#include "rules/account/FatigueProcess.h"

#include "rules/purchases/VIPProcess.h"
#include "settings/ParameterSetting.h"
#include "settings/SmallRows.h"
#include "settings/Texts.h"

namespace game {

float FatigueProcess::NeedTimePerRecoverOneAP(const GameSettingContext& settings) {
    return GetParameter<float>(settings, ParameterDefine::Need_Time_Per_Recover_One_AP);
}

float FatigueProcess::NeedTimePerRecoverOneBP(const GameSettingContext& settings) {
    return GetParameter<float>(settings, ParameterDefine::Need_Time_Per_Recover_One_BP);
}

int32_t FatigueProcess::GetMaxAP(const GameSettingContext& settings, int32_t level, const VIPPeriodAdd& vipAdd) {
    // Stands in for a level without a row in `Exp`. The VIP extension is added either way, so such
    // a level with an extension of 10 has 50.
    constexpr int32_t apWithoutRow = 40;
    Row<ExpSetting> row = settings.Exp.Find(static_cast<uint32_t>(level));
    return (row ? row->AP : apWithoutRow) + static_cast<int32_t>(vipAdd.AP上限擴充數量);
}

int32_t FatigueProcess::GetMaxBP(const GameSettingContext& settings, int32_t) {
    return GetParameter<int32_t>(settings, ParameterDefine::Max_BP);
}

}  // namespace game
