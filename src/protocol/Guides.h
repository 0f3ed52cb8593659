#pragma once

#include "protocol/Message.h"
#include "protocol/records/Guides.h"
#include "protocol/records/Rewards.h"

namespace protocol {

struct M2C_LoadGuide : ProtocolBase {
    Ref<protocol::GuideData> GuideData;
    MESSAGE(M2C_LoadGuide)
};

/// Records that the help of these windows was shown.
struct C2M_SetDispersionGuide : M2CBack<struct M2C_SetDispersionGuide> {
    DispersionGuideFlagType DispersionGuideFlag {};
    MESSAGE(C2M_SetDispersionGuide, M2CBack)
};

struct M2C_SetDispersionGuide : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError };

    ResultType Result {};
    Ref<GuideData> UpdateGuide;
    MESSAGE(M2C_SetDispersionGuide)
};
ENUM(M2C_SetDispersionGuide::ResultType)

/// Records that a step of the tutorial is done.
struct C2M_SetMainGuide : M2CBack<struct M2C_SetMainGuide> {
    Array<uint32_t> DrawResults;  // the drawn heroes, at the step that draws
    MainGuideFlagType MainGuideFlag {};
    MESSAGE(C2M_SetMainGuide, M2CBack)
};

struct M2C_SetMainGuide : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DrawResultEmpty,
        DrawXmlNull,
        DrawResultAmountError,
        TreasureXmlNull,
        DrawResultNotInTreasure,
        DrawResultHeroNull,
        DrawResultSSRAmountError,
    };

    ResultType Result {};
    Ref<GuideData> UpdateGuide;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_SetMainGuide)
};
ENUM(M2C_SetMainGuide::ResultType)

}  // namespace protocol
