/*
 * Defines the records of a guild: its settings, members, chat, check-ins and the results of
 * searches. GuildData and GuildMemberData are the plain records, and their Client forms inherit
 * them and add what a window shows. GuildLoadData bundles these for the guild window, while the
 * two search records pair a result with a membership. Members, messages and check-ins refer to
 * their guild by GuildId. The structs only hold values, so daily counters are not reset here and
 * their update times have to be checked by the code that reads them.
 */
#pragma once

#include "protocol/Message.h"

namespace protocol {

struct GuildSticker {
    Guid AccountId;
    uint32_t StickersId = 0;
    RECORD(GuildSticker)
};

enum class GuildLevelLimitStepType : uint8_t { None, Setp1, Setp2, Setp3, Setp4 };
ENUM(GuildLevelLimitStepType)

enum class GuildJoinConditionType : int32_t { Free, Apply, Invite };
ENUM(GuildJoinConditionType)

enum class GuildAtmosphereType : int32_t { Relaxing, Serious, Best };
ENUM(GuildAtmosphereType)

struct GuildData : ProtocolBase {
    Guid Id;
    Text Name;
    GuildLevelLimitStepType LevelLimitStepType {};
    GuildJoinConditionType JoinConditionType {};
    GuildAtmosphereType AtmosphereType {};
    Text Announce;
    uint32_t IconId = 0;
    bool IsCheckInFullSend = false;
    DateTime CheckInUpdateTime;
    int64_t DonateAccumulation = 0;
    // Yesterday's and today's sums mean something only relative to DonateUpdateTime: once the day
    // has changed, an untouched record still shows the old day under DonateToday.
    int64_t DonateYesterday = 0;
    int64_t DonateToday = 0;
    DateTime DonateUpdateTime;
    Guid DonateMVP_MemberId;
    DateTime CreateTime;
    MESSAGE(GuildData)
};

// Numbers run 0, 1, 10, 11, 12. A rank inserted after ViceLeader leaves Member at 10, but one
// inserted after Member shifts Joiner and Inviter. The last two are not members yet, so counting
// members means testing the type, not just the number of records.
enum class GuildMemberType : int32_t { Leader, ViceLeader, Member = 10, Joiner, Inviter };
ENUM(GuildMemberType)

/// A member, or a player who asked to join or was invited.
struct GuildMemberData : ProtocolBase {
    Guid GuildId;
    Guid AccountId;
    // Zero is Leader, so a new record must be given its type explicitly or it reads as the guild's
    // leader.
    GuildMemberType MemberType {};
    Guid ReadMsgId;
    Array<Guid> PrickMembers;  // members nudged today
    DateTime PrickUpdateTime;
    DateTime TodayWarUpdateTime;
    uint16_t TodayWarTimes = 0;
    Array<Guid> TodayWarHero;
    uint32_t TodayCostAP = 0;
    uint32_t TodayUseRes = 0;
    int64_t DonateYesterday = 0;
    int64_t DonateToday = 0;
    uint32_t DonateRewardListId = 0;
    DateTime DonateUpdateTime;
    DateTime CreateTime;
    MESSAGE(GuildMemberData)
};

enum class MsgInfoType : uint8_t { None, Message, MessagePic };
ENUM(MsgInfoType)

enum class GuildRequireArticleType : uint8_t { None, Item, Equip };
ENUM(GuildRequireArticleType)

/// An entry of the guild's chat.
struct GuildMsgData : ProtocolBase {
    Guid Id;
    Guid GuildId;
    std::optional<Guid> AccountId;  // none when the guild itself speaks
    MsgInfoType InfoType {};
    Text ContentText;
    GuildRequireArticleType RequireArticleType {};
    // Read it together with RequireArticleType, because the number alone does not tell an item
    // from an equip.
    uint32_t RequireArticleId = 0;
    // Several ids in one Text instead of an Array, so writer and reader must agree on its format.
    Text SendRequireAccountIds;
    DateTime CreateTime;
    MESSAGE(GuildMsgData)
};

struct GuildCheckInData : ProtocolBase {
    Guid GuildId;
    int32_t CheckInPos = 0;
    Guid AccountId;
    bool IsCheckInLuckyPos = false;
    DateTime UpdateTime;
    MESSAGE(GuildCheckInData)
};

/// A guild as the windows show it.
struct GuildClient : GuildData {
    int32_t MemberCnt = 0;
    Text LeaderName = "";
    uint32_t LeaderMainHeroBookId = 0;
    uint32_t LeaderMainStickersId = 0;
    MESSAGE(GuildClient, GuildData)
};

/// A member as the windows show it.
struct GuildMemberClient : GuildMemberData {
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    uint32_t GuildDesignationId = 0;
    DateTime LoginTime;
    Text Message;
    MESSAGE(GuildMemberClient, GuildMemberData)
};

/// Everything that the guild window shows.
struct GuildLoadData : ProtocolBase {
    bool HaveGuild = false;
    int32_t LastRank = -1;  // -1 when there is none
    // Starts at -1 like LastRank, so a missing rank cannot be mistaken for a rank of 0.
    int32_t ThisRank = -1;
    Array<Ref<GuildClient>> Guilds;
    Array<Ref<GuildMemberClient>> Members;
    Array<Ref<GuildMsgData>> Msgs;
    Array<Ref<GuildCheckInData>> CheckIns;
    // Ids alone are enough here, as a deleted message needs no content, while Msgs carries whole
    // entries.
    Array<Guid> DeleteMsgs;
    MESSAGE(GuildLoadData)
};

struct SearchGuildData : ProtocolBase {
    Ref<GuildClient> Guild;
    Ref<GuildMemberClient> SelfMember;
    MESSAGE(SearchGuildData)
};

struct SearchPlayerForGuildData : ProtocolBase {
    Guid Id;
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    DateTime LoginTime;
    // The plain record is used because Name, Lv and LoginTime, which GuildMemberClient would add,
    // are already fields of this struct.
    Ref<GuildMemberData> SelfGuildMember;
    MESSAGE(SearchPlayerForGuildData)
};

}  // namespace protocol
