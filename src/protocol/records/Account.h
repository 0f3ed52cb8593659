#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"

namespace protocol {

/// The player's identity and progress.
struct AccountData : ProtocolBase {
    Guid UniqueId;
    Text Account;
    Text InviteId;
    Text Name;
    DateTime CreateRoleTime;
    DateTime LoginTime;
    int32_t Level = 0;
    int64_t Exp = 0;
    DateTime LevelUpTime;
    uint32_t Flag = 0;
    Text Message;
    int32_t LoginDays = 0;
    int32_t ContinuousLoginDays = 0;
    uint32_t DesignationId = 0;
    Text InviterId;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t GuildDesignationId = 0;
    uint32_t BirthdayMonth = 0;
    uint32_t BirthdayDay = 0;
    uint32_t MainStage = 0;  // how far the player has come
    Guid LoginCheckKey;      // presented when a lost session is resumed
    MESSAGE(AccountData)
};

/// Settings and daily counters of the account.
struct AccountExtensionData : ProtocolBase {
    Guid AccountId;
    Text GuildStickersUse;
    uint32_t LoginDays_7_DayLoginGiftGet = 0;
    uint32_t LoginDays_30_DayLoginGiftGet = 0;
    int32_t GetApFlag = 0;  // the daily stamina gifts taken
    DateTime GetApFlagUpdateTime;
    int32_t MainTouchDailyAmount = 0;  // touches that are left on the day of the next field
    DateTime MainTouchDailyUpdateTime;
    uint32_t MainBgId = 0;
    DateTime NextRenameTime;
    DateTime GuildLimitTime;
    DateTime GuildLeaveTime;
    Text MainWndAniSetStr;
    DateTime CheckDayRefreshQuestToGiftBoxTime;
    uint32_t SelectBeforehandDrawHeroId = 0;
    DateTime CheckFirstLoginTime;
    int64_t SetAwarSetFlag = 0;      // one-time rewards that are unlocked, a bit for each
    int64_t SetAwarGetFlag = 0;      // one-time rewards that were taken
    EquipRare AutoEquipSellRare {};  // equipment of these kinds is sold as soon as it is obtained
    EquipKind AutoEquipSellKind {};
    MESSAGE(AccountExtensionData)
};

/// Counters that earn titles.
struct DesignationRecordData : ProtocolBase {
    Guid AccountId;
    int32_t GuildMVPTimes = 0;
    int32_t GuildDonateContinuousMaxAmount = 0;
    int32_t GuildDonateContinuousAmount = 0;
    int32_t GuildDonateAmount = 0;
    DateTime GuildDonateUpdateTime;
    int32_t GuildCheckInContinuousMaxAmount = 0;
    int32_t GuildCheckInContinuousAmount = 0;
    int32_t GuildCheckInAmount = 0;
    DateTime GuildCheckInUpdateTime;
    int32_t GuildCheckInLuckyAmount = 0;
    Text GuildCheckInOrderLog;
    int32_t GuildMessageAmount = 0;
    int32_t GuildPrickDayContinuousMaxAmount = 0;
    int32_t GuildPrickDayContinuousAmount = 0;
    int32_t GuildPrickAmount = 0;
    DateTime GuildPrickUpdateTime;
    int32_t GuildPrickBeAmount = 0;
    MESSAGE(DesignationRecordData)
};

/// A returning player's login days and the gifts taken for them.
struct VeteranReturnData : ProtocolBase {
    Guid AccountId;
    uint8_t TagId = 0;
    DateTime CreateTime;
    int32_t LoginDays = 0;
    uint32_t DayLoginGiftGet_7 = 0;
    uint32_t DayLoginGiftGet_30 = 0;
    bool ComeBack_Get = false;
    MESSAGE(VeteranReturnData)
};

enum class AccountLimitType : int32_t { None, DailyAP };
ENUM(AccountLimitType)

struct AccountLimitData : ProtocolBase {
    Guid AccountId;
    AccountLimitType LimitType {};
    DateTime LimitTime;
    MESSAGE(AccountLimitData)
};

/// A title that the player owns.
struct DesignationData : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    DateTime CreateTime;
    MESSAGE(DesignationData)
};

/// A past month that has a ranking.
struct MonthHistoryRankRecordData : ProtocolBase {
    uint32_t MonthKey = 0;
    bool PlayerTootalPower = false;
    MESSAGE(MonthHistoryRankRecordData)
};

/// A row of the power ranking.
struct PlayerRankingData : ProtocolBase {
    Guid AccountId;
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    int64_t TotalPower = 0;
    Text GuildName;
    int32_t Rank = 0;
    MESSAGE(PlayerRankingData)
};

enum class MainAniSetType : int32_t { Pic, Skeleton, Hcg };
ENUM(MainAniSetType)

/// Where a hero stands in a `MainWndAniSetData`.
struct MainWndAniSetHeroData : ProtocolBase {
    Guid AccountId;
    int32_t SetId = 0;
    int32_t SetNum = 0;
    uint32_t HeroId = 0;
    MainAniSetType AniSetType {};
    bool CloseSkeletonPar = false;
    int32_t PosX = 0;
    int32_t PosY = 0;
    float Size = 0;
    int32_t Rotation = 0;
    MESSAGE(MainWndAniSetHeroData)
};

/// One set of pictures that the home screen shows.
struct MainWndAniSetData : ProtocolBase {
    Guid AccountId;
    int32_t SetId = 0;
    uint32_t MainBgId = 0;
    bool MainBgFull = false;
    uint32_t HeroId = 0;
    MainAniSetType AniSetType {};
    Text AniSetPar;
    Array<Ref<MainWndAniSetHeroData>> HeroSets;
    MESSAGE(MainWndAniSetData)
};

}  // namespace protocol
