/*
 * Declares the messages that client and server exchange about guilds. Each C2M_ request names its
 * M2C_ reply as the template argument of M2CBack; the word struct there also declares the reply,
 * whose definition only follows below it. Apart from M2C_LoadGuild, which answers no request here,
 * every reply has a Result of its own nested enum, in which Success is 0, so a Result that nobody
 * set reads as success. In the Invite and Join messages the id names the other side: a player
 * sends a GuildId, the guild's side sends an AccountId.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Account.h"
#include "protocol/records/Coins.h"
#include "protocol/records/Gifts.h"
#include "protocol/records/GuildWars.h"
#include "protocol/records/Guilds.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Rewards.h"

namespace protocol {

/// Takes a free place in today's list. Lucky places bring more.
struct C2M_CheckInGuild : M2CBack<struct M2C_CheckInGuild> {
    // Pos is signed and nothing in the message limits it, so a negative or too large place can
    // arrive. The reply has PosNumError for that, apart from PosIsSelect for a place that is not
    // free.
    int32_t Pos = 0;
    // Inside the struct the bare name M2CBack stands for the base with its argument,
    // M2CBack<M2C_CheckInGuild>, so the argument need not be repeated.
    MESSAGE(C2M_CheckInGuild, M2CBack)
};

struct M2C_CheckInGuild : ProtocolBase {
    // An enumerator's value is its place in the list, counted from 0, and holds for this reply
    // alone: GuildLeaveLimit is 8 here, 9 in M2C_DonateGuild and 7 in M2C_PrickGuildMember.
    // Compare by the nested name; a new enumerator in the middle shifts those after it.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoHasGuild,
        PosNumError,
        IsCheckIn,
        PosIsSelect,
        GuildNoMembers,
        GuildLeaveLimit,
    };

    ResultType Result {};
    Array<Ref<GuildCheckInData>> UpdateGuildCheckIns = Empty;
    Array<Ref<GiftBoxData>> UpdateGiftBoxs = Empty;
    // The member has the same name as its type. Without protocol:: in front, that name would
    // change its meaning within the struct, which C++ does not allow.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<DesignationRecordData> DesignationRecord;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_CheckInGuild)
};
// Stands after the closing brace because a nested enum can be named from outside only once its
// struct is complete.
ENUM(M2C_CheckInGuild::ResultType)

struct C2M_CreateGuild : M2CBack<struct M2C_CreateGuild> {
    // The message sets no limit on either text. The reply tells a bad Name (NameInvalid,
    // NameMaxLength, NameRepeat) from a bad Announce (AnnounceInvalid, AnnounceMaxLength), so the
    // client can point at the right input.
    Text Name;
    Text Announce;
    GuildLevelLimitStepType LevelLimitStepType {};
    GuildJoinConditionType JoinConditionType {};
    GuildAtmosphereType AtmosphereType {};
    MESSAGE(C2M_CreateGuild, M2CBack)
};

struct M2C_CreateGuild : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        AlreadyHasGuild,
        LimitTime,
        NameInvalid,
        NameMaxLength,
        AnnounceInvalid,
        AnnounceMaxLength,
        NameRepeat,
        PlayerLvNotEnough,
        MoneyNotEnough,
    };

    ResultType Result {};
    Ref<CoinData> UpdateCoinData;
    Ref<UpdateQuestData> UpdateQuest;
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_CreateGuild)
};
ENUM(M2C_CreateGuild::ResultType)

struct C2M_DisbandGuild : M2CBack<struct M2C_DisbandGuild> {
    // There is no field for the guild, so the receiver has to find it from who sent the request.
    MESSAGE(C2M_DisbandGuild, M2CBack)
};

struct M2C_DisbandGuild : ProtocolBase {
    // Being the leader is not enough: GuildHaveOtherMember (5) and InWarTime (6) are refusals of
    // their own next to OnlyLeaderCan (4).
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, OnlyLeaderCan, GuildHaveOtherMember, InWarTime };

    ResultType Result {};
    Ref<AccountExtensionData> AccountExtension;
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_DisbandGuild)
};
ENUM(M2C_DisbandGuild::ResultType)

struct C2M_DonateGuild : M2CBack<struct M2C_DonateGuild> {
    // Unsigned, so a negative amount cannot be expressed: -1 put in here becomes 4294967295. A
    // request whose amount was never set carries 0, for which the reply has DonateValueZero.
    uint32_t DonateValue = 0;
    MESSAGE(C2M_DonateGuild, M2CBack)
};

struct M2C_DonateGuild : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoHasGuild,
        DonateValueZero,
        Money_Not_Enough,
        // Separate from Load_Db_Fail, value 1, so that trouble with the member's record can be
        // told from the general load failure.
        Load_DbMember_Fail,
        Load_DbMember_Null,
        OverMaxDonate,
        GuildLeaveLimit,
    };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    Ref<CoinData> UpdateCoin;
    Array<Ref<GiftBoxData>> UpdateGiftBoxs = Empty;
    Ref<UpdateQuestData> UpdateQuest;
    Ref<DesignationRecordData> DesignationRecord;
    bool HaveReset = false;
    MESSAGE(M2C_DonateGuild)
};
ENUM(M2C_DonateGuild::ResultType)

struct C2M_EditGuild : M2CBack<struct M2C_EditGuild> {
    // The three enums have no mark for "leave as it is": one that is not set goes out as its zero
    // value. The sender should therefore fill in the current settings even when just the
    // announcement changes.
    GuildLevelLimitStepType LevelLimitStepType {};
    GuildJoinConditionType JoinConditionType {};
    GuildAtmosphereType AtmosphereType {};
    Text Announce;
    MESSAGE(C2M_EditGuild, M2CBack)
};

struct M2C_EditGuild : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoHasGuild,
        NoAuthor,
        AnnounceInvalid,
        AnnounceMaxLength,
        NoModify,
    };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_EditGuild)
};
ENUM(M2C_EditGuild::ResultType)

/// Accepts the invitation of a guild.
struct C2M_InviteApplyGuild : M2CBack<struct M2C_InviteApplyGuild> {
    Guid GuildId;
    MESSAGE(C2M_InviteApplyGuild, M2CBack)
};

// The sender is the one who joins, so the reply has room for the changed account and quest.
// M2C_JoinApplyGuild, whose sender lets in somebody else, has just Data.
struct M2C_InviteApplyGuild : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, TargetNotExist, LimitTime, GuildMaxMemeberCnt };

    ResultType Result {};
    Ref<AccountData> UpdateAccount;
    Ref<UpdateQuestData> UpdateQuest;
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_InviteApplyGuild)
};
ENUM(M2C_InviteApplyGuild::ResultType)

/// A leader withdraws an invitation.
struct C2M_InviteCancelGuild : M2CBack<struct M2C_InviteCancelGuild> {
    // The invited player. The guild itself is not named and must come from the sender, which is
    // why the reply knows NoHasGuild.
    Guid AccountId;
    MESSAGE(C2M_InviteCancelGuild, M2CBack)
};

struct M2C_InviteCancelGuild : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoAuthor, NoTarget };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_InviteCancelGuild)
};
ENUM(M2C_InviteCancelGuild::ResultType)

struct C2M_InviteGuild : M2CBack<struct M2C_InviteGuild> {
    Guid AccountId;
    MESSAGE(C2M_InviteGuild, M2CBack)
};

struct M2C_InviteGuild : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoHasGuild,
        NoAuthor,
        NoTarget,
        LimitLevel,
        TargetHasGuild,
        // These two stand the other way round in M2C_JoinGuild, where AlreadyRequest is 7 and
        // AlreadyInvite 8. Here they are 8 and 9, and 9 means PlayerMaxCnt over there.
        AlreadyInvite,
        AlreadyRequest,
        MaxInvite,
    };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_InviteGuild)
};
ENUM(M2C_InviteGuild::ResultType)

/// Refuses the invitation of a guild.
struct C2M_InviteRejectGuild : M2CBack<struct M2C_InviteRejectGuild> {
    Guid GuildId;
    MESSAGE(C2M_InviteRejectGuild, M2CBack)
};

struct M2C_InviteRejectGuild : ProtocolBase {
    // Has neither NoHasGuild nor NoAuthor: a player who refuses an invitation acts for himself and
    // needs no guild or rank.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, TargetNotExist };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_InviteRejectGuild)
};
ENUM(M2C_InviteRejectGuild::ResultType)

/// A leader accepts a player who asked to join.
struct C2M_JoinApplyGuild : M2CBack<struct M2C_JoinApplyGuild> {
    Guid AccountId;
    MESSAGE(C2M_JoinApplyGuild, M2CBack)
};

struct M2C_JoinApplyGuild : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoHasGuild,
        NoAuthor,
        // NoTargetJoiner and TargetHaveGuild cover a leader's list that is out of date: the player
        // no longer asks to join, or is in a guild by now.
        NoTargetJoiner,
        TargetHaveGuild,
        LimitTime,
        GuildMaxMemeberCnt,
    };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_JoinApplyGuild)
};
ENUM(M2C_JoinApplyGuild::ResultType)

/// Withdraws the player's request to join.
struct C2M_JoinCancelGuild : M2CBack<struct M2C_JoinCancelGuild> {
    Guid GuildId;
    MESSAGE(C2M_JoinCancelGuild, M2CBack)
};

struct M2C_JoinCancelGuild : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, CancelTargetNotExist };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_JoinCancelGuild)
};
ENUM(M2C_JoinCancelGuild::ResultType)

/// Joins a guild, or asks to join if it is not open to everybody.
struct C2M_JoinGuild : M2CBack<struct M2C_JoinGuild> {
    // The sender does not choose between joining at once and asking to join; that depends on the
    // guild. Both end in the same Success, so the client has to tell them apart by the other
    // fields of the reply.
    Guid GuildId;
    MESSAGE(C2M_JoinGuild, M2CBack)
};

struct M2C_JoinGuild : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        AlreadyHasGuild,
        LimitTime,
        LimitLevel,
        AlreadyRequest,
        AlreadyInvite,
        PlayerMaxCnt,
        GuildMaxCnt,
        RequestGuildNotExist,
        GuildMaxMemeberCnt,
    };

    ResultType Result {};
    Ref<AccountData> UpdateAccount;
    Ref<UpdateQuestData> UpdateQuest;
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_JoinGuild)
};
ENUM(M2C_JoinGuild::ResultType)

/// A leader refuses a player who asked to join.
struct C2M_JoinRejectGuild : M2CBack<struct M2C_JoinRejectGuild> {
    Guid AccountId;
    MESSAGE(C2M_JoinRejectGuild, M2CBack)
};

struct M2C_JoinRejectGuild : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoAuthor, NoTargetJoiner };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_JoinRejectGuild)
};
ENUM(M2C_JoinRejectGuild::ResultType)

struct C2M_KickGuild : M2CBack<struct M2C_KickGuild> {
    Guid AccountId;
    MESSAGE(C2M_KickGuild, M2CBack)
};

// Has no AccountExtension, in contrast to M2C_LeaveGuild and M2C_DisbandGuild: there the sender
// loses the guild, here another player does.
struct M2C_KickGuild : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, NoAuthor, NoTarget, InWarTime };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_KickGuild)
};
ENUM(M2C_KickGuild::ResultType)

struct C2M_LeaveGuild : M2CBack<struct M2C_LeaveGuild> {
    MESSAGE(C2M_LeaveGuild, M2CBack)
};

struct M2C_LeaveGuild : ProtocolBase {
    // For a leader, who gets LeaderCannotLeave, the other ways out among these messages are
    // C2M_TransLeaderGuild and C2M_DisbandGuild.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, LeaderCannotLeave, InWarTime };

    ResultType Result {};
    Ref<AccountExtensionData> AccountExtension;
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_LeaveGuild)
};
ENUM(M2C_LeaveGuild::ResultType)

/// Sent at login; the guild's window loads the rest.
struct M2C_LoadGuild : ProtocolBase {
    // Says outright whether there is a guild, so that nobody has to conclude it from an empty
    // GuildName or empty lists.
    bool HaveGuild = false;
    Text GuildName;
    Array<Ref<GuildWarTeamData>> Teams;
    Array<Ref<GuildSticker>> Stickers;
    MESSAGE(M2C_LoadGuild)
};

/// Loads what the guild's windows show.
struct C2M_OpenWndLoadGuild : M2CBack<struct M2C_OpenWndLoadGuild> {
    MESSAGE(C2M_OpenWndLoadGuild, M2CBack)
};

struct M2C_OpenWndLoadGuild : ProtocolBase {
    // Value 3 is DataError here, not NoHasGuild as in many other replies of this group; a player
    // without a guild has no result value of his own.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    Array<Ref<GiftBoxData>> UpdateGiftBoxs = Empty;
    Ref<DesignationRecordData> DesignationRecord;
    MESSAGE(M2C_OpenWndLoadGuild)
};
ENUM(M2C_OpenWndLoadGuild::ResultType)

/// Nudges a member.
struct C2M_PrickGuildMember : M2CBack<struct M2C_PrickGuildMember> {
    Guid AccountId;
    MESSAGE(C2M_PrickGuildMember, M2CBack)
};

struct M2C_PrickGuildMember : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoHasGuild,
        NoTarget,
        // Two different limits: OverAmountForDay (5) concerns how often the sender may do this in
        // a day, TargetIsPrick (6) the chosen member.
        OverAmountForDay,
        TargetIsPrick,
        GuildLeaveLimit,
    };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Ref<DesignationRecordData> DesignationRecord;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_PrickGuildMember)
};
ENUM(M2C_PrickGuildMember::ResultType)

struct C2M_SearchGuild : M2CBack<struct M2C_SearchGuild> {
    Text SearchName;
    // Both flags start as false, so a request that sets SearchName alone still filters by the zero
    // values of the two enums. To search by name only, set both flags to true.
    bool JoinConditionAll = false;  // the next field does not matter
    GuildJoinConditionType JoinConditionType {};
    bool AtmosphereAll = false;  // the next field does not matter
    GuildAtmosphereType AtmosphereType {};
    MESSAGE(C2M_SearchGuild, M2CBack)
};

struct M2C_SearchGuild : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NameInvalid, NameMaxLength };

    ResultType Result {};
    // No result value stands for "nothing found", so the client has to look at this list even
    // after Success.
    Array<Ref<SearchGuildData>> Datas;
    MESSAGE(M2C_SearchGuild)
};
ENUM(M2C_SearchGuild::ResultType)

/// Finds a player by invite code.
struct C2M_SearchPlayerForGuild : M2CBack<struct M2C_SearchPlayerForGuild> {
    Text SearchInviteId;
    MESSAGE(C2M_SearchPlayerForGuild, M2CBack)
};

struct M2C_SearchPlayerForGuild : ProtocolBase {
    // NoAuthor is 3 here and not 4 as in the other guild replies that have it, because NoHasGuild
    // is missing from this list.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NoAuthor, IsJoinOrInvite };

    ResultType Result {};
    Array<Ref<SearchPlayerForGuildData>> Datas;
    MESSAGE(M2C_SearchPlayerForGuild)
};
ENUM(M2C_SearchPlayerForGuild::ResultType)

struct C2M_SendGuildMsg : M2CBack<struct M2C_SendGuildMsg> {
    // StickerId and ContentText are both part of the message whatever InfoType says, so the
    // receiver must go by InfoType to know which of them counts.
    MsgInfoType InfoType {};
    uint32_t StickerId = 0;
    Text ContentText;
    MESSAGE(C2M_SendGuildMsg, M2CBack)
};

struct M2C_SendGuildMsg : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoHasGuild,
        InMinSec,
        MsgInvalid,
        MsgMaxLength,
        MsgTypeError,
        SilentTime,
        NoSticker,
    };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    Ref<DesignationRecordData> DesignationRecord;
    Ref<AccountExtensionData> AccountExtension;
    MESSAGE(M2C_SendGuildMsg)
};
ENUM(M2C_SendGuildMsg::ResultType)

/// Changes a member's rank.
struct C2M_SetMemberGuild : M2CBack<struct M2C_SetMemberGuild> {
    Guid AccountId;
    // The rank the member shall have afterwards, not a step up or down. Asking for the present
    // rank is what NoModify is for.
    GuildMemberType MemberType {};
    MESSAGE(C2M_SetMemberGuild, M2CBack)
};

struct M2C_SetMemberGuild : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoHasGuild,
        OnlyLeaderCan,
        NoTarget,
        NoModify,
        ViceLeaderMax,
    };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_SetMemberGuild)
};
ENUM(M2C_SetMemberGuild::ResultType)

struct C2M_TransLeaderGuild : M2CBack<struct M2C_TransLeaderGuild> {
    // The next leader. TargetNeedViceLeader shows the order of calls: first give the member that
    // rank with C2M_SetMemberGuild, then hand over the guild.
    Guid AccountId;
    MESSAGE(C2M_TransLeaderGuild, M2CBack)
};

struct M2C_TransLeaderGuild : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NoHasGuild, OnlyLeaderCan, NoTarget, TargetNeedViceLeader };

    ResultType Result {};
    Ref<GuildLoadData> Data;
    MESSAGE(M2C_TransLeaderGuild)
};
ENUM(M2C_TransLeaderGuild::ResultType)

}  // namespace protocol
