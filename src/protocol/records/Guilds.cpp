/*
 * Names the fields and enum values of the guild records for the macros of Fields.h, with one list
 * for each type in Guilds.h, in the order of declaration. A field or enum value added to the
 * header stays out of these lists until it is named here as well.
 */
#include "protocol/records/Guilds.h"

#include "protocol/Fields.h"

namespace protocol {

// The list of a derived type holds just what that type adds: GuildClient names its member count
// and leader fields and leaves Id, Name and the rest to GuildData. Enum lists give names without
// numbers, so the jump to 10 at GuildMemberType's Member is visible in the header alone.
FIELDS(GuildSticker, AccountId, StickersId)
ENUM_MEMBERS(GuildLevelLimitStepType, None, Setp1, Setp2, Setp3, Setp4)
ENUM_MEMBERS(GuildJoinConditionType, Free, Apply, Invite)
ENUM_MEMBERS(GuildAtmosphereType, Relaxing, Serious, Best)
FIELDS(GuildData, Id, Name, LevelLimitStepType, JoinConditionType, AtmosphereType, Announce, IconId, IsCheckInFullSend, CheckInUpdateTime,
       DonateAccumulation, DonateYesterday, DonateToday, DonateUpdateTime, DonateMVP_MemberId, CreateTime)
ENUM_MEMBERS(GuildMemberType, Leader, ViceLeader, Member, Joiner, Inviter)
FIELDS(GuildMemberData, GuildId, AccountId, MemberType, ReadMsgId, PrickMembers, PrickUpdateTime, TodayWarUpdateTime, TodayWarTimes,
       TodayWarHero, TodayCostAP, TodayUseRes, DonateYesterday, DonateToday, DonateRewardListId, DonateUpdateTime, CreateTime)
ENUM_MEMBERS(MsgInfoType, None, Message, MessagePic)
ENUM_MEMBERS(GuildRequireArticleType, None, Item, Equip)
FIELDS(GuildMsgData, Id, GuildId, AccountId, InfoType, ContentText, RequireArticleType, RequireArticleId, SendRequireAccountIds, CreateTime)
FIELDS(GuildCheckInData, GuildId, CheckInPos, AccountId, IsCheckInLuckyPos, UpdateTime)
FIELDS(GuildClient, MemberCnt, LeaderName, LeaderMainHeroBookId, LeaderMainStickersId)
FIELDS(GuildMemberClient, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, GuildDesignationId, LoginTime, Message)
FIELDS(GuildLoadData, HaveGuild, LastRank, ThisRank, Guilds, Members, Msgs, CheckIns, DeleteMsgs)
FIELDS(SearchGuildData, Guild, SelfMember)
FIELDS(SearchPlayerForGuildData, Id, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, LoginTime, SelfGuildMember)

}  // namespace protocol
