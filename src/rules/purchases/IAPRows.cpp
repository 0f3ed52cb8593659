#include "rules/purchases/IAPRows.h"

#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.IAPs.PayPlatform", PayPlatform, None, As("本機", Test), Apple, GooglePlay, QTM)
ENUM_NAMES("GameCore.IAPs.ParticleType", IAPParticleType, As("不顯示", None), As("特效1", Particle_1), As("特效2", Particle_2))
ENUM_NAMES("GameCore.IAPs.IAPLimitType", IAPLimitType, None, As("每日", Day), As("每週", Week), As("每月", Month), As("限制", Limit))
ENUM_NAMES("GameCore.IAPs.IAPEffect", IAPEffect, As("給予道具", GiveItem), As("轉蛋", DrawCard), As("商城幣", ChargePoint),
           As("週期票", PeriodTicket), As("禮包", GiftPackage), As("月活躍", MonthlyActivity), As("購買ID", BuyIAPId),
           As("月卡", MonthCard))
ENUM_NAMES("GameCore.IAPs.IAPBuyConditionype", IAPBuyConditionype, None, 儲值商品ID, 商品ID, 玩家等級小於, 玩家等級大於, 關卡勝利觸發,
           關卡失敗觸發, AP消耗觸發, 商城幣招募觸發, 指定招募觸發, 獲得角色觸發, 使用自選箱觸發, 轉蛋次數且商城幣小於, 轉蛋次數且時間小於,
           轉蛋抽到指定角色, 創角時間小於, 創角時間大於)

ROW_FIELDS("GameCore.IAPs.IAPSetting", IAPSetting, Id, GroupId, ShopTabId, ShowOrder, Sale, PreRelease, Name, Platform, Banner,
           LimitedTimeBanner, LimitedTimeBannerGetShow, TitleIcon, DiscountValue, StrikethroughShow, ShowNewTag, ShowParType,
           LimitTimePackIcon, BuyCondition, BuyConditionParameter1, BuyConditionParameter2, BuyConditionParameter3, BuyConditionParameter4,
           BuyConditionLimitTimeMinute, CantBuyHidden, ProductId, ProductName, ProductComment, ProductIcon, URLIndex, LimitType,
           LimitAmount, Price, GetPoint, GetFreePoint, Effect, Parameter1, Parameter2, Parameter3, StartTimeInfo, EndTimeInfo, Comment,
           IsQTMPercentOff, QTMPercentOffBanner, QTMPercentOffComment, QTMPercentUrl, QTMPercentURLr)
ROW_REFERENCES(IAPSetting, {"Parameter1", "DrawCard", {"Effect", "DrawCard"}}, {"Parameter1", "Item", {"Effect", "GiveItem"}},
               {"Parameter1", "MonthlyActivities", {"Effect", "MonthlyActivity"}}, {"Parameter1", "Treasures", {"Effect", "GiftPackage"}},
               {"Parameter1", "VIP.GroupId", {"Effect", "MonthCard"}}, {"Parameter1", "VIP.GroupId", {"Effect", "PeriodTicket"}},
               {"ShopTabId", "ShopTab"}, {"BuyConditionParameter1", "DrawCard", {"BuyCondition", "招募觸發"}},
               {"BuyConditionParameter1", "Hero", {"BuyCondition", "獲得角色觸發"}},
               {"BuyConditionParameter1", "IAP", {"BuyCondition", "儲值商品ID"}},
               {"BuyConditionParameter1", "Shop", {"BuyCondition", "商品ID"}},
               {"BuyConditionParameter1", "Stage", {"BuyCondition", "關卡"}}, {"Banner", "LoadData/BannerShop/BannerShop.spriteatlas#{0}"},
               {"LimitedTimeBanner", "LoadData/{0}.png"},
               {"LimitTimePackIcon", "DirectLinkData/LimitTimePack/LimitTimePack.spriteatlas#{0}"},
               {"ProductIcon", "LoadData/BannerShopIcon/BannerShopIcon.spriteatlas#{0}"},
               {"QTMPercentOffBanner", "GUI/ShopWnd/Shop.spriteatlas#{0}"})

bool IAPSetting::IsBuyConditionWithNumCheck(IAPBuyConditionype buyCondition) {
    using enum IAPBuyConditionype;
    switch (buyCondition) {
        case 儲值商品ID:
        case 商品ID:
        case AP消耗觸發:
        case 商城幣招募觸發:
        case 指定招募觸發: return true;
        default: return false;
    }
}

void IAPSetting::TimeInitialize(const Text& timeZone) {
    ReadTimes(timeZone, {{StartTimeInfo, StartTime}, {EndTimeInfo, EndTime}});
    if (BuyCondition == IAPBuyConditionype::創角時間小於 || BuyCondition == IAPBuyConditionype::創角時間大於) {
        ReadTimes(timeZone, {{BuyConditionParameter4, BuyConditionParameter4DateTime}});
    }
}

}  // namespace game
