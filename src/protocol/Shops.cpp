/*
 * Lists, for the macros, the members of the shop messages and the values of the purchase result,
 * both in the header's order. NESTED_ENUM_MEMBERS takes the struct and the enum separately, as
 * ResultType belongs to M2C_BuyShopProduct and other replies have a ResultType of their own.
 */
#include "protocol/Shops.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(C2M_BuyShopProduct, ShopIds, ShopId, BuyAmount, Parameter)
NESTED_ENUM_MEMBERS(M2C_BuyShopProduct, ResultType, Success, LoadDbFail, AccountNotFind, NoEnoughMoney, NoEnoughPoint, DataError,
                    NoEnoughChargePoint, NoEnoughItem, NoBuyTimes, AmountMoreThanCanbuyAmount, NoOpenShop, ShopTabCondNotAchieved,
                    ShopCondNotAchieved, APIsFull, StageAreaXmlError, StageAreaXmlBuyLimit, PVPPlayerNull, ShopTabXmlError,
                    ShopTabXmlBuyLimit, ShopTabXmlNoRefresh, ShopXmlNull, BuyZero, RepeatMutiBuy, BPIsFull, NewReturnCall_DataError,
                    NewReturnCall_NotOpen, NewReturnCall_TimeEnd, NewReturnCall_NoEnoughNewPoint, NewReturnCall_NoEnoughReturnPoint,
                    NewReturnCall_NoEnoughCallPoint)
FIELDS(M2C_BuyShopProduct, Result, UpdateShopTabs, UpdateShops, UpdateFatigue, CreateItemUpdateData, UpdateCharges, UpdateStageAreas,
       PVPPlayerData, DrawResults, ShowResult, AddApAmount, AddBpAmount)
FIELDS(M2C_LoadShop, DataTabs, Datas)

}  // namespace protocol
