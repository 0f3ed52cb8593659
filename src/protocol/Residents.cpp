/*
 * Gives the macros the member names of the resident messages. The lists follow the order in which
 * the header declares the members, so a member added or renamed there has to be changed here too.
 */
#include "protocol/Residents.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(M2C_LoadResident, Datas)
FIELDS(C2M_ResidentCancel, ResidentId)
FIELDS(M2C_ResidentCancel, Result, UpdateResidents)
FIELDS(C2M_ResidentGetAward, ResidentIds)
FIELDS(M2C_ResidentGetAward, Result, UpdateResidents, UpdateHeros, CreateItemUpdateData, ResidentShowResult, ShowResult)
FIELDS(C2M_ResidentGoAll, Datas)
FIELDS(M2C_ResidentGoAll, Result, UpdateResidents, UpdateQuest)
FIELDS(C2M_ResidentOpen, ResidentId)
FIELDS(M2C_ResidentOpen, Result, UpdateResidents, UpdateCoin)
FIELDS(C2M_ResidentStart, ResidentId, HeroIds)
FIELDS(M2C_ResidentStart, Result, UpdateResidents, UpdateQuest)

}  // namespace protocol
