#include "rules/shops/ShopRows.h"

#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Shops.ShopTabType", ShopTabType, None, As("商店", Shop), As("交換所", Exchange), As("老手回歸", VeteranReturns))
ENUM_NAMES("GameCore.Shops.ShopSubTabType", ShopSubTabType, None, As("通常(毎週更新)", 通常_毎週), As("通常(毎月更新)", 通常_毎月), 契約,
           事件)
ENUM_NAMES("GameCore.Shops.ShopTabOpenCondType", ShopTabOpenCondType, None, As("通關指定關卡", ClearStage), As("玩家LV", PlayerLevel))

ROW_FIELDS("GameCore.Shops.ShopTabSetting", ShopTabSetting, Id, TabType, TabSubType, OpenCondType, OpenCondValue, TabName, TabSort,
           LongVersion, BannerPic, TarItemId, StartTimeInfo, EndTimeInfo)
ROW_REFERENCES(ShopTabSetting, {"OpenCondValue", "Stage", {"OpenCondType", "ClearStage"}}, {"TarItemId", "Item"},
               {"BannerPic", "LoadData/BannerShop/BannerShop.spriteatlas#{0}"})
TIME_FIELDS(ShopTabSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

ENUM_NAMES("GameCore.Shops.ShopOpenCondType", ShopOpenCondType, None, As("持有角色", HaveHero), As("前置關卡", ClearStage),
           As("玩家等級", PlayerLevel))
ENUM_NAMES("GameCore.Shops.ParticleType", ParticleType, As("不顯示", None), As("特效1", Particle_1), As("特效2", Particle_2))
ENUM_NAMES("GameCore.Shops.ShopLimitType", ShopLimitType, None, As("每日", Day), As("每週", Week), As("每月", Month), As("限制", Limit))
ENUM_NAMES("GameCore.Shops.CoinType", CoinType, As("遊戲幣", Money), As("商城幣", Point), As("有料商城幣", ChargePoint), As("道具", Item),
           As("新手回歸招集_新手點數", NewReturnCall_NewPoint), As("新手回歸招集_回歸點數", NewReturnCall_ReturnPoint),
           As("新手回歸招集_招集點數", NewReturnCall_CallPoint))
ENUM_NAMES("GameCore.Shops.ShopEffect", ShopEffect, None, As("給予道具", GiveItem), As("訓練關卡次數", StageWeekTimes), As("回復AP", AddAP),
           As("PVP倒數歸零", PVPRivalUpdateTimeZero), As("封印戰次數", DamageBattleAtkCnt), As("商店頁籤刷新", ShopTabRefresh),
           As("回復BP", AddBP), As("主畫面背景", MainBG), As("公會貼圖", GuildStickers), As("給予裝備", GiveEquip))

ROW_FIELDS("GameCore.Shops.ShopSetting", ShopSetting, Id, ShopTabId, Sale, OpenCondType, OpenCondPar, ShowOrder, Name, Banner, TitleIcon,
           DiscountValue, StrikethroughShow, ShowNewTag, ShowParType, CanReset, LimitType, LimitAmount, CoinType, CoinParameter, Price,
           Effect, Parameter1, Parameter2, StartTimeInfo, EndTimeInfo, Comment)
ROW_REFERENCES(ShopSetting, {"CoinParameter", "Item"}, {"Parameter1", "DamageBattle", {"Effect", "DamageBattleAtkCnt"}},
               {"Parameter1", "Equip", {"Effect", "GiveEquip"}}, {"Parameter1", "GuildStickers", {"Effect", "GuildStickers"}},
               {"Parameter1", "Item", {"Effect", "GiveItem"}}, {"Parameter1", "MainBg", {"Effect", "MainBG"}},
               {"Parameter1", "ShopTab", {"Effect", "ShopTabRefresh"}}, {"ShopTabId", "ShopTab"},
               {"OpenCondPar", "Hero", {"OpenCondType", "HaveHero"}}, {"OpenCondPar", "Stage", {"OpenCondType", "ClearStage"}},
               {"Banner", "LoadData/BannerShop/BannerShop.spriteatlas#{0}"})
TIME_FIELDS(ShopSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

}  // namespace game
