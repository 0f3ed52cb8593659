/*
 * Gives each explore message its wire name and its field list, so that the structs of
 * protocol/Explores.h can be written and read. The order in these lists is what decides the wire
 * layout, so a field added to a struct also needs a place here, at the position the peer expects.
 */
#include "protocol/Explores.h"

#include "protocol/Fields.h"

namespace protocol {

// The wire name is built from the struct's own name, here
// GameCore.ProtocolHandler.C2M_ExploreAddReservationsAmount, so renaming a struct also changes
// what the peer sees.
FIELDS(C2M_ExploreAddReservationsAmount, ExploreId, AddReservationsAmount)
FIELDS(M2C_ExploreAddReservationsAmount, Result, UpdateExplores, UpdateQuest)
FIELDS(C2M_ExploreCancel, ExploreId)
FIELDS(M2C_ExploreCancel, Result, UpdateExplores)
FIELDS(C2M_ExploreEnd, ExploreId)
FIELDS(M2C_ExploreEnd, Result, LastHeroIds, UpdateExplores, CreateItemUpdateData, ShowResult)
FIELDS(C2M_ExploreGetAll, ExploreIds)
FIELDS(M2C_ExploreGetAll, Result, UpdateExplores, CreateItemUpdateData, ShowGetResults, ShowAddProficiencyResult)
FIELDS(C2M_ExploreGoAll, Datas)
FIELDS(M2C_ExploreGoAll, Result, UpdateExplores, UpdateQuest)
FIELDS(C2M_ExploreSkip, ItemId, Amount, ExploreId)
FIELDS(M2C_ExploreSkip, Result, UpdateExplores, CreateItemUpdateData)
FIELDS(C2M_ExploreStart, ExploreId, ReservationsAmount, HeroIds)
FIELDS(M2C_ExploreStart, Result, UpdateExplores, UpdateQuest)
FIELDS(M2C_LoadExplore, MaxExploreHeroAmount, Datas)

}  // namespace protocol
