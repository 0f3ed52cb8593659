/*
 * Names the fields and result members of the purchase messages for the macros of
 * protocol/Fields.h. A purchase is first checked with C2M_CheckIAPShop, then completed by one of
 * three requests: a free purchase, a payment of the web publisher or a store receipt. All three
 * are answered by M2C_IAPResult, so a change to its list affects every way to buy.
 */
#include "protocol/Purchases.h"

#include "protocol/Fields.h"

namespace protocol {

// M2C_IAPResult carries two codes from different enumerations: CheckResult uses that of
// M2C_CheckIAPShop and Result its own. Shared names have different numbers, for example
// IAPXmlError is 6 in the first and 10 in the second. Messages without fields, such as
// C2M_ReceiveQTMPayment, still have a list with only the name.
FIELDS(C2M_CheckIAPShop, IAPId)
NESTED_ENUM_MEMBERS(M2C_CheckIAPShop, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, LoginCheckKeyError, HaveProcessIAP,
                    IAPXmlError, OverLimit, NoOpenShop, ShopTabCondNotAchieved, OpenCondNotFin, OverCanBuyLimitTime, IsBuyExpire,
                    NotAvailableBuyExpireTime, DrawXmlNull, DrawSetIdError, DrawXmlNotOpen, DrawTreasureNull, DrawExtraItemNull,
                    DrawGuaranteeTreasureNull, DrawGuaranteeTreasureIsItem, GroupLimit)
FIELDS(M2C_CheckIAPShop, Result, IAPId)
FIELDS(C2M_CreateQTMPayment, payment_id, item)
FIELDS(M2C_CreateQTMPayment, payment_id, success)
FIELDS(M2C_CheckIap)
FIELDS(C2M_IAPFree, IAPId, PayCheckId)
FIELDS(C2M_ReceiveQTMPayment)
FIELDS(C2M_IAPResult, Receipt)
NESTED_ENUM_MEMBERS(M2C_IAPResult, ResultType, Success, CheckNoData, SavePaymentError, SaveDBFail, Load_Db_Fail, Account_Not_Find,
                    TransactionIdRepeat, TestModeClose, UnknownPlatform, ReceiptConvertError, IAPXmlError, IAPDataCheckError,
                    GiftPackageTreasureError, VerifyFail, VerifyFailCanRetry, ChargePointFail, UnknownProduct, OrderInfoError,
                    GiveItem_ItemError, DrawXmlNull, DrawSetIdError, DrawTreasureNull, DrawExtraItemNull, PointNotEnough)
FIELDS(M2C_IAPResult, CheckResult, Result, TransactionId, IAPId, UpdateCumulativeStoreds, UpdateIAPShop, UpdateVIP, UpdateGiftBoxs,
       UpdateChargeRewardData, CreateItemUpdateData, UpdateFatigueData, UpdateCharges, UpdateMonthlyActivitys, ShowResult, RecvDrawCard)
FIELDS(M2C_LoadIAPShop, Datas, OpenTimeDatas, ChargeRewardData)
FIELDS(C2M_CrossDayRefreshVIP)
NESTED_ENUM_MEMBERS(M2C_CrossDayRefreshVIP, ResultType, Success, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_CrossDayRefreshVIP, Result, UpdateVIPs, UpdateGiftBoxs)
FIELDS(M2C_LoadVIP, Datas)
FIELDS(C2M_CumulativeStoredGet, CumulativeStoredId, RewardListId)
NESTED_ENUM_MEMBERS(M2C_CumulativeStoredGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd,
                    NoRewardXml, NoRewardData, NoRequiredToGet, IsGet)
FIELDS(M2C_CumulativeStoredGet, Result, UpdateCumulativeStoredReward, CreateItemUpdateData, DrawResults, ShowResult)
FIELDS(M2C_LoadCumulativeStored, Datas)

}  // namespace protocol
