#pragma once

#include "settings/Solution.h"
#include "settings/TimeWindow.h"

namespace game {

enum class ShopTabType : int32_t { None, Shop, Exchange, VeteranReturns };
ENUM(ShopTabType)

/// Usual goods that change weekly or monthly, contracts, events.
enum class ShopSubTabType : int32_t { None, 通常_毎週, 通常_毎月, 契約, 事件 };
ENUM(ShopSubTabType)

enum class ShopTabOpenCondType : int32_t { None, ClearStage, PlayerLevel };
ENUM(ShopTabOpenCondType)

struct ShopTabSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"shop_tab.xml"}};

    uint32_t Id = 0;
    ShopTabType TabType {};
    ShopSubTabType TabSubType {};
    ShopTabOpenCondType OpenCondType {};
    uint32_t OpenCondValue = 0;
    Text TabName, TabSort;
    Solution LongVersion {};
    Text BannerPic;
    uint32_t TarItemId = 0;
    Text StartTimeInfo, EndTimeInfo;

    DateTime StartTime, EndTime;

    bool OnSale(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(ShopTabSetting)
};

enum class ShopOpenCondType : int32_t { None, HaveHero, ClearStage, PlayerLevel };
ENUM(ShopOpenCondType)

/// The highlight around an offer.
enum class ParticleType : int32_t { None, Particle_1, Particle_2 };
ENUM(ParticleType)

/// The period that a limit counts for; `Limit` is for ever.
enum class ShopLimitType : int32_t { None, Day, Week, Month, Limit };
ENUM(ShopLimitType)

enum class CoinType : int32_t {
    Money,
    Point,
    ChargePoint,
    Item,
    NewReturnCall_NewPoint,
    NewReturnCall_ReturnPoint,
    NewReturnCall_CallPoint
};
ENUM(CoinType)

/// What a purchase does.
enum class ShopEffect : int32_t {
    None,
    GiveItem,
    StageWeekTimes,
    AddAP,
    PVPRivalUpdateTimeZero,
    DamageBattleAtkCnt,
    ShopTabRefresh,
    AddBP,
    MainBG,
    GuildStickers,
    GiveEquip,
};
ENUM(ShopEffect)

struct ShopSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"shop.xml"}};

    uint32_t Id = 0, ShopTabId = 0;
    Solution Sale {};
    ShopOpenCondType OpenCondType {};
    uint32_t OpenCondPar = 0;
    int32_t ShowOrder = 0;
    Text Name, Banner, TitleIcon, DiscountValue, StrikethroughShow;
    bool ShowNewTag = false;
    ParticleType ShowParType {};
    bool CanReset = false;
    ShopLimitType LimitType {};
    uint32_t LimitAmount = 0;  // in one period; 0 for unlimited
    game::CoinType CoinType {};
    uint32_t CoinParameter = 0;  // the item that is paid
    uint32_t Price = 0;
    ShopEffect Effect {};
    uint32_t Parameter1 = 0, Parameter2 = 0;
    Text StartTimeInfo, EndTimeInfo, Comment;

    DateTime StartTime, EndTime;

    bool OnSale(DateTime utcNow) const { return Sale == Solution::Yes && InWindow(utcNow, StartTime, EndTime); }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(ShopSetting)
};

}  // namespace game
