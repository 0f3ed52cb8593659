/*
 * Registers the gift messages and the names of their result codes under the wire names the peer
 * uses. Most belong to GameCore.ProtocolHandler and go through the short macros, while the gift
 * code pair lives in GameCore.VItems.Protocols. Enumerators are listed in the order of their
 * declaration in protocol/Gifts.h.
 */
#include "protocol/Gifts.h"

#include "protocol/Fields.h"

namespace protocol {

// The name is written out because FIELDS would put this message into GameCore.ProtocolHandler. The
// nested enum below follows the same rule by hand, with a plus sign between class and enum, as
// NESTED_ENUM_MEMBERS does elsewhere.
MESSAGE_FIELDS("GameCore.VItems.Protocols.C2M_GetVitemForCode", C2M_GetVitemForCode, VitemCode)
ENUM_NAMES("GameCore.VItems.Protocols.M2C_GetVitemForCode+ResultType", M2C_GetVitemForCode::ResultType, Success, Load_Db_Fail,
           Account_Not_Find, IsUse, IsGet, AlreadyGotOtherLimit, IsTimeOut, CodeError, VitemSettingError)
MESSAGE_FIELDS("GameCore.VItems.Protocols.M2C_GetVitemForCode", M2C_GetVitemForCode, Result, GetMoneyAmount, GetItemAmount,
               CreateItemUpdateData, ShowResult)
FIELDS(C2M_GetAllGift, Gifts)
NESTED_ENUM_MEMBERS(M2C_GetAllGift, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoGift, ItemError, EquipError,
                    HeroError, QuestError, StickerError, OutOfExpire, HaveGet, NewReturnCallError)
FIELDS(M2C_GetAllGift, Result, UpdateGifts, UpdateRecords, CreateItemUpdateData, UpdateFatigueData, UpdateStickers, DrawResults, ShowResult)
FIELDS(C2M_GetDeleteGift)
NESTED_ENUM_MEMBERS(M2C_GetDeleteGift, ResultType, Success, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_GetDeleteGift, Result, UpdateGifts)
FIELDS(M2C_LoadGiftBoxs, Datas, SystemGiftRecords)
FIELDS(M2C_LoadSystemGift, Datas)
FIELDS(C2M_ReLoadGift)
NESTED_ENUM_MEMBERS(M2C_ReLoadGift, ResultType, Success, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_ReLoadGift, Result, UpdateGifts, UpdateSystemGifts)

}  // namespace protocol
