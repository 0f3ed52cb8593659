#include "rules/purchases/IAPProcess.h"

#include "protocol/records/Login.h"
#include "rules/passes/MonthlyActivityRows.h"

namespace game {

PayPlatform IAPProcess::GetPayPlatform(ClientLoginPlatform platform) {
    using enum ClientLoginPlatform;
    switch (platform) {
        case Test_Normal:
        case Test_R18: return PayPlatform::Test;
        case Apple: return PayPlatform::Apple;
        case GooglePlay: return PayPlatform::GooglePlay;
        case QTM_Web_Normal:
        case QTM_Web_R18:
        case QTM_Android_Normal:
        case QTM_Android_R18:
        case QTM_Deskplay_Normal:
        case QTM_Deskplay_R18:
        case Marivel_Android:
        case Marivel_Ios:
        case Marivel_Web: return PayPlatform::QTM;
        default: return PayPlatform::None;
    }
}

Row<IAPSetting> IAPProcess::GetIAPSetting(const GameSettingContext& settings, uint32_t id, ClientLoginPlatform loginPlatform) {
    PayPlatform platform = GetPayPlatform(loginPlatform);
    for (Row<IAPSetting> row : settings.IAP.Find(id)) {
        if (row->Platform == platform) return row;
    }
    return nullptr;
}

Array<uint32_t> IAPProcess::OverlappingProducts(const GameSettingContext& settings, uint32_t id) {
    auto groupOf = [&](uint32_t product) {
        const auto rows = settings.IAP.Find(product);
        return rows.IsEmpty() ? 0 : rows.First()->GroupId;
    };
    const uint32_t group = groupOf(id);
    auto standsFor = [&](uint32_t tier) { return id == tier || (group != 0 && groupOf(tier) == group); };
    for (Row<MonthlyActivitySetting> pass : settings.MonthlyActivities) {
        if (standsFor(pass->TotalIapId)) return {pass->ElderIapId, pass->HigherIapId};
        if (standsFor(pass->ElderIapId) || standsFor(pass->HigherIapId)) return {pass->TotalIapId};
    }
    return {};
}

}  // namespace game
