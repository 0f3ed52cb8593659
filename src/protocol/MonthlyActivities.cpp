/*
 * Names the fields of the monthly activity messages and the members of their result enumerations
 * for the macros of protocol/Fields.h. The lists follow the declarations in the header, in the
 * same order. A field or result that is added, renamed or moved has to change in the header, here
 * and on the server together.
 */
#include "protocol/MonthlyActivities.h"

#include "protocol/Fields.h"

namespace protocol {

// Names are spelt exactly as the members are, so QuestIndexs stays as it is. The same result name
// has a different number in each enumeration: Load_Db_Fail is 14 for buying levels, 1 for the
// all-done bonus and 7 for rewards. A raw value therefore means nothing without the message it
// came in.
FIELDS(C2M_BuyMonthlyActivityLevel, SettingId, Level)
NESTED_ENUM_MEMBERS(M2C_BuyMonthlyActivityLevel, ResultType, Success, NoData, AlreadyEnd, CurrentNoOpen, ErrorLevel, NoTargetLevel,
                    NoShopOpen, ShopCoinTypeNoSame, NoEnoughPoint, NoEnoughChargePoint, NoEnoughMoney, NoEnoughBuyItems, ShopCoinTypeError,
                    SystemError, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_BuyMonthlyActivityLevel, Result, UpdateMonthlyActivity, UpdateShops, UpdateCoin, CreateItemUpdateData, UpdateQuest,
       UpdateCharges)
FIELDS(C2M_GetMonthlyActivityQuestAllFin, QuestIndexs)
NESTED_ENUM_MEMBERS(M2C_GetMonthlyActivityQuestAllFin, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoQuistXml,
                    NoActivityXml, NotAllFin, IsGet)
FIELDS(M2C_GetMonthlyActivityQuestAllFin, Result, UpdateMonthlyActivities, MonthlyActivityGets)
FIELDS(C2M_GetMonthlyActivityReward, SettingId, OnlyGetLoopReward)
NESTED_ENUM_MEMBERS(M2C_GetMonthlyActivityReward, ResultType, Success, NoData, AlreadyEnd, CurrentNoOpen, NoRewardData, NoReward,
                    SystemError, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_GetMonthlyActivityReward, Result, UpdateMonthlyActivity, CreateItemUpdateData, hasElder, hasHigher, hasTotal, BaseResults,
       ElderResults, HigherResults, DrawCardResultDatas, OnlyGetLoopReward, GetLoop)
FIELDS(M2C_LoadMonthlyActivity, Datas)

}  // namespace protocol
