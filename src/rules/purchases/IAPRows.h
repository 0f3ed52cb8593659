#pragma once

#include "settings/TimeWindow.h"

namespace game {

enum class PayPlatform : int32_t { None, Test, Apple, GooglePlay, QTM };
ENUM(PayPlatform)

enum class IAPParticleType : int32_t { None, Particle_1, Particle_2 };
ENUM(IAPParticleType)

enum class IAPLimitType : int32_t { None, Day, Week, Month, Limit };
ENUM(IAPLimitType)

enum class IAPEffect : int32_t { GiveItem = 1, DrawCard, ChargePoint, PeriodTicket, GiftPackage, MonthlyActivity, BuyIAPId, MonthCard };
ENUM(IAPEffect)

/// What makes the client offer a product: a product or an offer of the shop was bought, the player's level is below or above a number, a
/// stage was won or lost, AP were spent, cards were drawn for points or from a given pool, a hero was obtained, a choice box was used, so
/// many draws with few points left or within some time, a given hero was drawn, the character was made before or after a time.
enum class IAPBuyConditionype : uint8_t {
    None,
    儲值商品ID,
    商品ID,
    玩家等級小於,
    玩家等級大於,
    關卡勝利觸發,
    關卡失敗觸發,
    AP消耗觸發,
    商城幣招募觸發,
    指定招募觸發,
    獲得角色觸發,
    使用自選箱觸發,
    轉蛋次數且商城幣小於,
    轉蛋次數且時間小於,
    轉蛋抽到指定角色,
    創角時間小於,
    創角時間大於,
};
ENUM(IAPBuyConditionype)

/// A product that is paid with real money. It has a row for each platform.
struct IAPSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"iap.xml"}};

    uint32_t Id = 0, GroupId = 0, ShopTabId = 0;
    int32_t ShowOrder = 0;
    bool Sale = false, PreRelease = false;
    Text Name;
    PayPlatform Platform {};
    Text Banner, LimitedTimeBanner;
    bool LimitedTimeBannerGetShow = false;
    Text TitleIcon, DiscountValue, StrikethroughShow;
    bool ShowNewTag = false;
    IAPParticleType ShowParType {};
    Text LimitTimePackIcon;
    IAPBuyConditionype BuyCondition {};
    uint32_t BuyConditionParameter1 = 0, BuyConditionParameter2 = 0, BuyConditionParameter3 = 0;
    Text BuyConditionParameter4;
    uint32_t BuyConditionLimitTimeMinute = 0;
    bool CantBuyHidden = false;
    Text ProductId;  // unique in the whole table
    Text ProductName, ProductComment, ProductIcon;
    int32_t URLIndex = 0;
    IAPLimitType LimitType {};
    uint32_t LimitAmount = 0, Price = 0, GetPoint = 0, GetFreePoint = 0;
    IAPEffect Effect {};
    uint32_t Parameter1 = 0, Parameter2 = 0, Parameter3 = 0;
    Text StartTimeInfo, EndTimeInfo, Comment;
    bool IsQTMPercentOff = false;
    Text QTMPercentOffBanner, QTMPercentOffComment, QTMPercentUrl, QTMPercentURLr;

    DateTime StartTime, EndTime, BuyConditionParameter4DateTime;

    uint32_t ItemId() const { return Effect == IAPEffect::GiveItem ? Parameter1 : 0; }
    uint32_t ItemAmount() const { return Effect == IAPEffect::GiveItem ? Parameter2 : 0; }
    uint32_t DrawId() const { return Effect == IAPEffect::DrawCard ? Parameter1 : 0; }
    uint32_t TreasureId() const { return Effect == IAPEffect::GiftPackage ? Parameter1 : 0; }
    uint32_t VIPGroupId() const { return IsVIP() ? Parameter1 : 0; }
    uint32_t VIPEffectDay() const { return IsVIP() ? Parameter2 : 0; }
    uint32_t VIPMaxEffectDay() const { return Effect == IAPEffect::MonthCard ? Parameter3 : 0; }
    uint32_t BuyConditionTarget() const { return BuyConditionParameter1; }
    bool IsBuyConditionWithNum() const { return IsBuyConditionWithNumCheck(BuyCondition); }
    /// Whether the condition asks for a number of times.
    static bool IsBuyConditionWithNumCheck(IAPBuyConditionype buyCondition);
    Text StandardProductId() const { return ProductId.ToLower(); }
    bool OnSale(DateTime utcNow) const { return Sale && InWindow(utcNow, StartTime, EndTime); }
    bool OnLoadFinished() { return Id != 0 && !ProductId.IsEmpty(); }
    void TimeInitialize(const Text& timeZone);

    bool IsVIP() const { return Effect == IAPEffect::PeriodTicket || Effect == IAPEffect::MonthCard; }

    uint32_t GroupKey() const { return Id; }
    ROW(IAPSetting)
};

}  // namespace game
