#pragma once

#include "protocol/Message.h"

// The draw campaign that runs before the game opens.

namespace protocol {

/// The player's state in the campaign.
struct BeforehandDrawData : ProtocolBase {
    Text AccountName;
    int32_t DayDrawCount = 0;
    bool TwitterUse = false;
    uint32_t SelectHeroId = 0;
    uint32_t BoxHeroId = 0;
    MESSAGE(BeforehandDrawData)
};

enum class BeforehandResultType : uint32_t {
    None,
    Load_Db_Fail,
    DataError,
    RejectServerNotOpen,
    RejectProtocolMismatch,
    RejectSystemError,
    RejectEmptyAcc,
    RejectTokenError,
    SelectError,
    TwitterUseError,
    TargetBeforehandError,
    MakeBeforeHandHeroError,
    DayLimitError,
    NoBeforehandData,
};
ENUM(BeforehandResultType)

}  // namespace protocol
