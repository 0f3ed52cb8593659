/*
 * Lists the members of the stage messages for the macros, together with the values of the result
 * nested in M2C_StageStoryRead.
 */
#include "protocol/Stages.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(M2C_LoadStage, Datas, AreaDatas)
FIELDS(C2M_StageStoryRead, StageId)
NESTED_ENUM_MEMBERS(M2C_StageStoryRead, ResultType, Success, StageNotStory, StageIsRead)
FIELDS(M2C_StageStoryRead, CreateResult, Result, UpdateAccount, UpdateStage, CreateItemUpdateData, ShowResult)
FIELDS(M2C_UpdateStage, UpdateDatas, RemoveDatas)

}  // namespace protocol
