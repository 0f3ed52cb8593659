/*
 * Gives the field macros the member names of the event reward records. ActivityRewardData is the
 * root: it holds the reward rows and touches, which repeat its AccountId and ActivityId.
 */
#include "protocol/records/ActivityRewards.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(ActivityRewardDrawTenResult, IsSp, ShowResult)
FIELDS(MonopolyNodeMove, Paths, PlayDialog)
FIELDS(ActivityRewardListData, AccountId, ActivityId, SettingId, DrawAmount, Pos)
FIELDS(ActivityRewardTouchData, AccountId, ActivityId, SerialNo, TouchTime)
FIELDS(ActivityRewardData, AccountId, ActivityId, GroupId, GroupEnd, MonopolyCycle, MonopolyNode, LinkNos, LinkNums, ActivityInfoStr,
       BingoEmptyLogStr, BingoNodeNos, RewardLists, Touches)
ENUM_MEMBERS(ActivityRewardDrawAwardResultNext, None, AutoNext, AutoReset)
ENUM_MEMBERS(ActivityRewardPokeResultNext, None, AutoNext, AutoReset)

}  // namespace protocol
