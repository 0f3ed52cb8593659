/*
 * Gives the field macros the member names of the account records: identity and progress, settings,
 * title counters, limits, rankings and the layout of the home screen. AccountData is identified by
 * UniqueId, while the records that belong to one player refer to it by AccountId.
 * MonthHistoryRankRecordData has no owner and is keyed by month. A MainWndAniSetData holds its
 * heroes in HeroSets, and each of those rows repeats the AccountId and SetId.
 */
#include "protocol/records/Account.h"

#include "protocol/Fields.h"

namespace protocol {

// Names must be spelled exactly as the struct declares them, even odd ones such as
// PlayerTootalPower, since the lists refer to real members. Renaming one means changing both
// places.
FIELDS(AccountData, UniqueId, Account, InviteId, Name, CreateRoleTime, LoginTime, Level, Exp, LevelUpTime, Flag, Message, LoginDays,
       ContinuousLoginDays, DesignationId, InviterId, MainHeroBookId, MainStickersId, GuildDesignationId, BirthdayMonth, BirthdayDay,
       MainStage, LoginCheckKey)
FIELDS(AccountExtensionData, AccountId, GuildStickersUse, LoginDays_7_DayLoginGiftGet, LoginDays_30_DayLoginGiftGet, GetApFlag,
       GetApFlagUpdateTime, MainTouchDailyAmount, MainTouchDailyUpdateTime, MainBgId, NextRenameTime, GuildLimitTime, GuildLeaveTime,
       MainWndAniSetStr, CheckDayRefreshQuestToGiftBoxTime, SelectBeforehandDrawHeroId, CheckFirstLoginTime, SetAwarSetFlag, SetAwarGetFlag,
       AutoEquipSellRare, AutoEquipSellKind)
FIELDS(DesignationRecordData, AccountId, GuildMVPTimes, GuildDonateContinuousMaxAmount, GuildDonateContinuousAmount, GuildDonateAmount,
       GuildDonateUpdateTime, GuildCheckInContinuousMaxAmount, GuildCheckInContinuousAmount, GuildCheckInAmount, GuildCheckInUpdateTime,
       GuildCheckInLuckyAmount, GuildCheckInOrderLog, GuildMessageAmount, GuildPrickDayContinuousMaxAmount, GuildPrickDayContinuousAmount,
       GuildPrickAmount, GuildPrickUpdateTime, GuildPrickBeAmount)
FIELDS(VeteranReturnData, AccountId, TagId, CreateTime, LoginDays, DayLoginGiftGet_7, DayLoginGiftGet_30, ComeBack_Get)
ENUM_MEMBERS(AccountLimitType, None, DailyAP)
FIELDS(AccountLimitData, AccountId, LimitType, LimitTime)
FIELDS(DesignationData, AccountId, SettingId, CreateTime)
FIELDS(MonthHistoryRankRecordData, MonthKey, PlayerTootalPower)
FIELDS(PlayerRankingData, AccountId, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, TotalPower, GuildName, Rank)
ENUM_MEMBERS(MainAniSetType, Pic, Skeleton, Hcg)
FIELDS(MainWndAniSetHeroData, AccountId, SetId, SetNum, HeroId, AniSetType, CloseSkeletonPar, PosX, PosY, Size, Rotation)
FIELDS(MainWndAniSetData, AccountId, SetId, MainBgId, MainBgFull, HeroId, AniSetType, AniSetPar, HeroSets)

}  // namespace protocol
