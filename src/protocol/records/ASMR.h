#pragma once

#include "protocol/Message.h"

namespace protocol {

/// The player's state of a voice drama.
struct ASMRItemData : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    int32_t UnlockSet = 0;  // the way in which the drama was paid; 0 while it is locked
    DateTime CreateTime;
    MESSAGE(ASMRItemData)
};

/// Items that an unlocked drama made useless, and what they became.
struct ASMRItemConversionData : ProtocolBase {
    uint32_t OriItemId = 0;
    uint32_t OriItemAmount = 0;
    uint32_t ConversionItemId = 0;
    uint32_t ConversionItemAmount = 0;
    MESSAGE(ASMRItemConversionData)
};

}  // namespace protocol
