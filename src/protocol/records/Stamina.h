#pragma once

#include "protocol/Message.h"

namespace protocol {

/// Stamina, kept as the times at which both pools are full again.
struct FatigueData : ProtocolBase {
    Guid UniqueId;
    DateTime APFullTime;
    int32_t ExtraAP = 0;  // beyond a full pool
    DateTime BPFullTime;
    int32_t ExtraBP = 0;
    MESSAGE(FatigueData)
};

}  // namespace protocol
