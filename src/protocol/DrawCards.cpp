/*
 * Registers the members and result codes of the draw, exchange, turntable and draw log messages.
 * The lists mirror the header in names and order, so the two have to be changed together.
 */
#include "protocol/DrawCards.h"

#include "protocol/Fields.h"

namespace protocol {

// Spelling must match the declarations exactly, including SingleMutiDraw. C2M_GetDrawCardLog is
// listed with no member names because the request has none. M2C_LoadDrawCard has no enumerator
// list, since it has no result code.
FIELDS(C2M_DrawCard, DrawCardId, SetId, UseReplaceItem, DrawUseCount)
NESTED_ENUM_MEMBERS(M2C_DrawCard, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, DrawXmlNull, DrawXmlNotOpen, ShopXmlNull,
                    NoOpenShop, TreasureNull, ExtraItemNull, NoEnoughItem, NoEnoughMoney, NoEnoughPoint, NoEnoughChargePoint, NoBuyTimes,
                    IAPPar1NotEqualDrawXmlId, GuaranteeTreasureNull, GuaranteeTreasureIsItem)
FIELDS(M2C_DrawCard, Result, UpdateDrawCardRecords, UpdateShops, CreateItemUpdateData, UpdateCharges, DrawCardId, SetId, UseReplaceItem,
       SingleMutiDraw, DrawResults, Logs, ShowAniEndResult, ShowExResult, DrawEquipInBox)
FIELDS(C2M_DrawCardExchange, DrawCardId, ExtraItemChangeId)
NESTED_ENUM_MEMBERS(M2C_DrawCardExchange, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, DrawXmlNull, DrawXmlNotOpen,
                    DrawItemExchangeXmlNull, HeroXmlNull, NoEnoughItem, TreasureNull, TreasureHeroNull)
FIELDS(M2C_DrawCardExchange, Result, CreateItemUpdateData, DrawResults)
FIELDS(C2M_DrawCardTurntable, DrawCardId)
NESTED_ENUM_MEMBERS(M2C_DrawCardTurntable, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, DrawXmlNull, DrawXmlNotOpen,
                    DrawTurntableXmlNull, TurntableOverTotal, TurntableDayMax)
FIELDS(M2C_DrawCardTurntable, Result, UpdateDrawCardRecords, CreateItemUpdateData, GetIndex, ShowResult)
FIELDS(C2M_GetDrawCardLog)
NESTED_ENUM_MEMBERS(M2C_GetDrawCardLog, ResultType, Success, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_GetDrawCardLog, Result, Datas)
FIELDS(M2C_LoadDrawCard, Datas)

}  // namespace protocol
