/*
 * Registers the guide messages and their result names. The loaded guide comes without a Result,
 * while both set requests are answered by a Result and the updated guide.
 */
#include "protocol/Guides.h"

#include "protocol/Fields.h"

namespace protocol {

// GuideData is the member's name here, not the type of the same name.
FIELDS(M2C_LoadGuide, GuideData)
FIELDS(C2M_SetDispersionGuide, DispersionGuideFlag)
NESTED_ENUM_MEMBERS(M2C_SetDispersionGuide, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError)
FIELDS(M2C_SetDispersionGuide, Result, UpdateGuide)
FIELDS(C2M_SetMainGuide, DrawResults, MainGuideFlag)
NESTED_ENUM_MEMBERS(M2C_SetMainGuide, ResultType, Success, Load_Db_Fail, Account_Not_Find, DrawResultEmpty, DrawXmlNull,
                    DrawResultAmountError, TreasureXmlNull, DrawResultNotInTreasure, DrawResultHeroNull, DrawResultSSRAmountError)
FIELDS(M2C_SetMainGuide, Result, UpdateGuide, CreateItemUpdateData)

}  // namespace protocol
