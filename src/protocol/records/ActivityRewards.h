#pragma once

#include "protocol/Message.h"
#include "protocol/records/Rewards.h"

namespace protocol {

struct ActivityRewardDrawTenResult : ProtocolBase {
    bool IsSp = false;
    Ref<ShowGetResult> ShowResult;
    MESSAGE(ActivityRewardDrawTenResult)
};

/// One roll of the die.
struct MonopolyNodeMove : ProtocolBase {
    Array<int32_t> Paths = Empty;  // the roll, then the steps that squares send the player
    uint32_t PlayDialog = 0;
    MESSAGE(MonopolyNodeMove)
};

struct ActivityRewardListData : ProtocolBase {
    Guid AccountId;
    uint32_t ActivityId = 0;
    uint32_t SettingId = 0;
    uint32_t DrawAmount = 0;
    int32_t Pos = 0;
    MESSAGE(ActivityRewardListData)
};

struct ActivityRewardTouchData : ProtocolBase {
    Guid AccountId;
    uint32_t ActivityId = 0;
    uint32_t SerialNo = 0;
    DateTime TouchTime;
    MESSAGE(ActivityRewardTouchData)
};

/// The player's state in the reward game of an event.
struct ActivityRewardData : ProtocolBase {
    Guid AccountId;
    uint32_t ActivityId = 0;
    uint32_t GroupId = 0;   // the current group of rewards
    bool GroupEnd = false;  // that group is used up
    uint32_t MonopolyCycle = 0;
    uint32_t MonopolyNode = 0;
    Array<uint32_t> LinkNos;     // bingo lines with taken rewards
    Array<uint32_t> LinkNums;    // numbers of lines with taken rewards
    Text ActivityInfoStr = "";   // JSON: arrays of numbers, as the game needs them
    Text BingoEmptyLogStr = "";  // JSON: the blank numbers that were drawn
    Array<uint32_t> BingoNodeNos = Empty;
    Array<Ref<ActivityRewardListData>> RewardLists = Empty;
    Array<Ref<ActivityRewardTouchData>> Touches = Empty;
    MESSAGE(ActivityRewardData)
};

enum class ActivityRewardDrawAwardResultNext : int32_t { None, AutoNext, AutoReset };
ENUM(ActivityRewardDrawAwardResultNext)

enum class ActivityRewardPokeResultNext : int32_t { None, AutoNext, AutoReset };
ENUM(ActivityRewardPokeResultNext)

}  // namespace protocol
