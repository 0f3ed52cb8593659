#pragma once

#include "rules/purchases/IAPRows.h"
#include "settings/BuyLimit.h"
#include "settings/GameSettingContext.h"

namespace protocol {
enum class ClientLoginPlatform : uint8_t;
}

namespace game {

/// How often a product may be bought, and its row for the player's platform.
struct IAPProcess : BuyLimit<IAPSetting, ZeroLimit::AllowsNothing> {
    /// Whether the stored count starts again from time to time.
    static bool IsNeedCheckRefresh(Row<IAPSetting> iapXml) { return iapXml && LimitPeriod(*iapXml) != Period::Never; }
    /// Whether the stored count has to start again now.
    static bool CheckRefresh(Row<IAPSetting> iapXml, DateTime updateUtcTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return iapXml && HasReset(LimitPeriod(*iapXml), updateUtcTime, utcNow, refreshTimeSpan);
    }

    static PayPlatform GetPayPlatform(ClientLoginPlatform platform);
    /// The product's row for the player's platform; null if it is not sold there.
    static Row<IAPSetting> GetIAPSetting(const GameSettingContext& settings, uint32_t id, ClientLoginPlatform loginPlatform);
    /// The products that share content with this one, so that the player would pay twice: for one tier of a pass the set of both tiers, for
    /// the set each single tier. Each stands for all products of its group, so the caller must check these, too.
    static Array<uint32_t> OverlappingProducts(const GameSettingContext& settings, uint32_t id);
};

}  // namespace game
