/*
 * Declares the messages that load stages, update or remove them, and mark a story as read.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Account.h"
#include "protocol/records/Battles.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Stages.h"

namespace protocol {

struct M2C_LoadStage : ProtocolBase {
    Array<Ref<StageData>> Datas;
    Array<Ref<StageAreaData>> AreaDatas;
    MESSAGE(M2C_LoadStage)
};

/// Marks the story of a stage as read.
struct C2M_StageStoryRead : M2CBack<struct M2C_StageStoryRead> {
    uint32_t StageId = 0;
    MESSAGE(C2M_StageStoryRead, M2CBack)
};

struct M2C_StageStoryRead : ProtocolBase {
    enum class ResultType : uint8_t { Success, StageNotStory, StageIsRead };

    // Stands beside Result, and both start as Success, so a reader has to look at the two of them.
    CreateBattleResultType CreateResult = CreateBattleResultType::Success;
    ResultType Result {};
    Ref<AccountData> UpdateAccount;
    Ref<StageData> UpdateStage;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;

    // The reference may be unset, so it is tested before it is followed; a reply without item data
    // answers false.
    bool HasIAPOpenTimes() const { return CreateItemUpdateData && CreateItemUpdateData->HasIAPOpenTimes(); }

    MESSAGE(M2C_StageStoryRead)
};
ENUM(M2C_StageStoryRead::ResultType)

struct M2C_UpdateStage : ProtocolBase {
    Array<Ref<StageData>> UpdateDatas;
    // Removals are bare numbers, whereas updates carry StageData records.
    Array<uint32_t> RemoveDatas;
    MESSAGE(M2C_UpdateStage)
};

}  // namespace protocol
