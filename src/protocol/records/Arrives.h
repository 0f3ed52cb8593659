#pragma once

#include "protocol/Message.h"

namespace protocol {

/// An entry of the collection that is complete.
struct ArriveBookData : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    MESSAGE(ArriveBookData)
};

/// The boss that the player fights in an event, again and again.
struct ArriveBossData : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    uint32_t Cycle = 0;
    int64_t BossHP = 0;
    bool Pass = false;
    MESSAGE(ArriveBossData)
};

/// A chapter that was read.
struct ArriveStroyData : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    uint32_t SerialNo = 0;
    MESSAGE(ArriveStroyData)
};

}  // namespace protocol
