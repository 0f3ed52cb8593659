#pragma once

#include "protocol/Message.h"

namespace protocol {

/// A calendar of login gifts.
struct LoginGiftOpenData : ProtocolBase {
    uint32_t GroupId = 0;
    Text Title;
    bool IsCycle = false;
    DateTime StartTime;
    DateTime EndTime;
    uint32_t PicId = 0;
    Text Logo;
    Text Background;
    Text Comment;
    MESSAGE(LoginGiftOpenData)
};

/// The player's progress in a calendar of login gifts.
struct LoginGiftData : ProtocolBase {
    Guid AccountId;
    uint32_t GroupId = 0;
    DateTime LoginGiftTime;
    int32_t LoginGiftCount = 0;
    MESSAGE(LoginGiftData)
};

enum class CrossDayRefreshLoginGiftResultType : uint8_t {
    Success,
    Load_Db_Fail,
    Account_Not_Find,
    NoOpenLoginGift,
    NoLoginGiftCanGet,
    LoginGiftXmlError,
};
ENUM(CrossDayRefreshLoginGiftResultType)

}  // namespace protocol
