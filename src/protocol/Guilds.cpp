/*
 * Registers the guild messages: founding and closing a guild, membership, donations, check-in,
 * chat, search and ranks. A request comes first, then the result names of its reply, then the
 * reply's fields, with Result leading. M2C_LoadGuild is the exception, with neither a request nor
 * a Result here. Joining works from two sides: a guild invites a player, who applies or rejects
 * the invitation, or a player asks to join, and the guild applies or rejects the request. Either
 * side can also cancel what it began. Each step has its own message pair, so a change to one side
 * usually has a counterpart on the other.
 */
#include "protocol/Guilds.h"

#include "protocol/Fields.h"

namespace protocol {

// The key a request carries shows which side sends it. InviteGuild, InviteCancelGuild,
// JoinApplyGuild and JoinRejectGuild act for the guild and carry the AccountId of a player;
// JoinGuild, JoinCancelGuild, InviteApplyGuild and InviteRejectGuild act for the player and carry
// a GuildId. In the replies, don't rely on a fixed place for Data: it is second in M2C_KickGuild,
// third in M2C_LeaveGuild and fourth in M2C_JoinGuild. A field moved in one of these lists
// therefore changes that message's layout, even if the struct stays as it is.
FIELDS(C2M_CheckInGuild, Pos)
NESTED_ENUM_MEMBERS(M2C_CheckInGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, PosNumError, IsCheckIn, PosIsSelect,
                    GuildNoMembers, GuildLeaveLimit)
FIELDS(M2C_CheckInGuild, Result, UpdateGuildCheckIns, UpdateGiftBoxs, CreateItemUpdateData, DesignationRecord, ShowResult)
FIELDS(C2M_CreateGuild, Name, Announce, LevelLimitStepType, JoinConditionType, AtmosphereType)
NESTED_ENUM_MEMBERS(M2C_CreateGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, AlreadyHasGuild, LimitTime, NameInvalid,
                    NameMaxLength, AnnounceInvalid, AnnounceMaxLength, NameRepeat, PlayerLvNotEnough, MoneyNotEnough)
FIELDS(M2C_CreateGuild, Result, UpdateCoinData, UpdateQuest, Data)
FIELDS(C2M_DisbandGuild)
NESTED_ENUM_MEMBERS(M2C_DisbandGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, OnlyLeaderCan, GuildHaveOtherMember,
                    InWarTime)
FIELDS(M2C_DisbandGuild, Result, AccountExtension, Data)
FIELDS(C2M_DonateGuild, DonateValue)
NESTED_ENUM_MEMBERS(M2C_DonateGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, DonateValueZero, Money_Not_Enough,
                    Load_DbMember_Fail, Load_DbMember_Null, OverMaxDonate, GuildLeaveLimit)
FIELDS(M2C_DonateGuild, Result, Data, UpdateCoin, UpdateGiftBoxs, UpdateQuest, DesignationRecord, HaveReset)
FIELDS(C2M_EditGuild, LevelLimitStepType, JoinConditionType, AtmosphereType, Announce)
NESTED_ENUM_MEMBERS(M2C_EditGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoAuthor, AnnounceInvalid,
                    AnnounceMaxLength, NoModify)
FIELDS(M2C_EditGuild, Result, Data)
FIELDS(C2M_InviteApplyGuild, GuildId)
NESTED_ENUM_MEMBERS(M2C_InviteApplyGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, TargetNotExist, LimitTime,
                    GuildMaxMemeberCnt)
FIELDS(M2C_InviteApplyGuild, Result, UpdateAccount, UpdateQuest, Data)
FIELDS(C2M_InviteCancelGuild, AccountId)
NESTED_ENUM_MEMBERS(M2C_InviteCancelGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoAuthor, NoTarget)
FIELDS(M2C_InviteCancelGuild, Result, Data)
FIELDS(C2M_InviteGuild, AccountId)
NESTED_ENUM_MEMBERS(M2C_InviteGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoAuthor, NoTarget, LimitLevel,
                    TargetHasGuild, AlreadyInvite, AlreadyRequest, MaxInvite)
FIELDS(M2C_InviteGuild, Result, Data)
FIELDS(C2M_InviteRejectGuild, GuildId)
NESTED_ENUM_MEMBERS(M2C_InviteRejectGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, TargetNotExist)
FIELDS(M2C_InviteRejectGuild, Result, Data)
FIELDS(C2M_JoinApplyGuild, AccountId)
NESTED_ENUM_MEMBERS(M2C_JoinApplyGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoAuthor, NoTargetJoiner,
                    TargetHaveGuild, LimitTime, GuildMaxMemeberCnt)
FIELDS(M2C_JoinApplyGuild, Result, Data)
FIELDS(C2M_JoinCancelGuild, GuildId)
NESTED_ENUM_MEMBERS(M2C_JoinCancelGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, CancelTargetNotExist)
FIELDS(M2C_JoinCancelGuild, Result, Data)
FIELDS(C2M_JoinGuild, GuildId)
NESTED_ENUM_MEMBERS(M2C_JoinGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, AlreadyHasGuild, LimitTime, LimitLevel,
                    AlreadyRequest, AlreadyInvite, PlayerMaxCnt, GuildMaxCnt, RequestGuildNotExist, GuildMaxMemeberCnt)
FIELDS(M2C_JoinGuild, Result, UpdateAccount, UpdateQuest, Data)
FIELDS(C2M_JoinRejectGuild, AccountId)
NESTED_ENUM_MEMBERS(M2C_JoinRejectGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoAuthor, NoTargetJoiner)
FIELDS(M2C_JoinRejectGuild, Result, Data)
FIELDS(C2M_KickGuild, AccountId)
NESTED_ENUM_MEMBERS(M2C_KickGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoAuthor, NoTarget, InWarTime)
FIELDS(M2C_KickGuild, Result, Data)
FIELDS(C2M_LeaveGuild)
NESTED_ENUM_MEMBERS(M2C_LeaveGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, LeaderCannotLeave, InWarTime)
FIELDS(M2C_LeaveGuild, Result, AccountExtension, Data)
FIELDS(M2C_LoadGuild, HaveGuild, GuildName, Teams, Stickers)
FIELDS(C2M_OpenWndLoadGuild)
NESTED_ENUM_MEMBERS(M2C_OpenWndLoadGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError)
FIELDS(M2C_OpenWndLoadGuild, Result, Data, UpdateGiftBoxs, DesignationRecord)
FIELDS(C2M_PrickGuildMember, AccountId)
NESTED_ENUM_MEMBERS(M2C_PrickGuildMember, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoTarget, OverAmountForDay,
                    TargetIsPrick, GuildLeaveLimit)
FIELDS(M2C_PrickGuildMember, Result, Data, CreateItemUpdateData, DesignationRecord, ShowResult)
FIELDS(C2M_SearchGuild, SearchName, JoinConditionAll, JoinConditionType, AtmosphereAll, AtmosphereType)
NESTED_ENUM_MEMBERS(M2C_SearchGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NameInvalid, NameMaxLength)
FIELDS(M2C_SearchGuild, Result, Datas)
FIELDS(C2M_SearchPlayerForGuild, SearchInviteId)
NESTED_ENUM_MEMBERS(M2C_SearchPlayerForGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoAuthor, IsJoinOrInvite)
FIELDS(M2C_SearchPlayerForGuild, Result, Datas)
FIELDS(C2M_SendGuildMsg, InfoType, StickerId, ContentText)
NESTED_ENUM_MEMBERS(M2C_SendGuildMsg, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, InMinSec, MsgInvalid, MsgMaxLength,
                    MsgTypeError, SilentTime, NoSticker)
FIELDS(M2C_SendGuildMsg, Result, Data, DesignationRecord, AccountExtension)
FIELDS(C2M_SetMemberGuild, AccountId, MemberType)
NESTED_ENUM_MEMBERS(M2C_SetMemberGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, OnlyLeaderCan, NoTarget, NoModify,
                    ViceLeaderMax)
FIELDS(M2C_SetMemberGuild, Result, Data)
FIELDS(C2M_TransLeaderGuild, AccountId)
NESTED_ENUM_MEMBERS(M2C_TransLeaderGuild, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, OnlyLeaderCan, NoTarget,
                    TargetNeedViceLeader)
FIELDS(M2C_TransLeaderGuild, Result, Data)

}  // namespace protocol
