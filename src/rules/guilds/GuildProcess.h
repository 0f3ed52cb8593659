#pragma once

#include "protocol/records/Guilds.h"
#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "settings/Texts.h"

namespace game {

/// What a member has done in the guild war today.
struct GuildWarToday {
    uint16_t Times = 0;  // attacks on bosses
    Array<Guid> Heros;   // who have fought
    uint32_t CostAP = 0;
    uint32_t UseRes = 0;
};

/// A guild's limits and rewards, the texts of its settings, and what its members may still do today.
struct GuildProcess {
    static constexpr ParameterOf<ParameterDefine::GuildMaxSearchGuildCount> MaxSearchGuildCount {};
    static constexpr ParameterOf<ParameterDefine::GuildMaxSearchPlayerCount> MaxSearchPlayerCount {};
    static constexpr ParameterOf<ParameterDefine::GuildMaxMsgCnt> MaxMsgCnt {};
    static constexpr ParameterOf<ParameterDefine::GuildAutoTransLeaderDays> AutoTransLeaderDays {};
    static constexpr ParameterOf<ParameterDefine::GuildMaxNameLength> MaxNameLength {};
    static constexpr ParameterOf<ParameterDefine::GuildMaxAnnounceLength> MaxAnnounceLength {};
    static constexpr ParameterOf<ParameterDefine::GuildLeaveLimitTimeHour> GuildLeaveLimitTimeHour {};
    static constexpr ParameterOf<ParameterDefine::GuildInviteMax> GuildInviteMax {};
    static constexpr ParameterOf<ParameterDefine::GuildJoinMax> GuildJoinMax {};
    static constexpr ParameterOf<ParameterDefine::GuildPlayerJoinMax> PlayerJoinMax {};
    static constexpr ParameterOf<ParameterDefine::GuildMemberMax> GuildMemberMax {};
    static constexpr ParameterOf<ParameterDefine::GuildViceLeaderMax> GuildViceLeaderMax {};
    static constexpr ParameterOf<ParameterDefine::GuildPickGetItemId, uint32_t> PickGetItemId {};
    static constexpr ParameterOf<ParameterDefine::GuildPickGetItemAmount, uint32_t> PickGetItemAmount {};
    static constexpr ParameterOf<ParameterDefine::GuildPickAmountOneDay> PickAmountOneDay {};
    static constexpr ParameterOf<ParameterDefine::GuildMinMsgSec> MinMsgSec {};
    static constexpr ParameterOf<ParameterDefine::GuildMaxMsgLength> MaxMsgLength {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckInGetItemId, uint32_t> CheckInGetItemId {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckInGetItemAmount, uint32_t> CheckInGetItemAmount {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckInLuckyGetItemId, uint32_t> CheckInLuckyGetItemId {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckInLuckyGetItemAmount, uint32_t> CheckInLuckyGetItemAmount {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckInDividendsGetItemId, uint32_t> CheckInDividendsGetItemId {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckInDividendsGetItemAmount, uint32_t> CheckInDividendsGetItemAmount {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckInFullGetItemId, uint32_t> CheckInFullGetItemId {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckInFullGetItemAmount, uint32_t> CheckInFullGetItemAmount {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckIn_2_Pos_Donate, uint32_t> CheckIn_2_Pos_Donate {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckIn_3_Pos_Donate, uint32_t> CheckIn_3_Pos_Donate {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckIn_4_Pos_Donate, uint32_t> CheckIn_4_Pos_Donate {};
    static constexpr ParameterOf<ParameterDefine::GuildCheckIn_5_Pos_Donate, uint32_t> CheckIn_5_Pos_Donate {};

    static constexpr int32_t GuildWarRankingCountPerPage = 10;
    static constexpr int32_t GuildWarRankingLoadCount = 20;
    static constexpr int32_t GuildWarRankingSelfCount = 50;
    static constexpr int32_t GuildWarRankingMinPage = 1;
    static constexpr ParameterOf<ParameterDefine::GuildWarRankingMaxPage> GuildWarRankingMaxPage {};
    static constexpr ParameterOf<ParameterDefine::GuildWarTimesMax, uint16_t> GuildWarTimesMax {};
    static constexpr ParameterOf<ParameterDefine::GuildWarCostAPToTimes, uint16_t> GuildWarCostAPToTimes {};

    /// False for players who have only asked to join or were invited.
    static bool IsMemberInGuild(GuildMemberType memberType) {
        return memberType != GuildMemberType::Joiner && memberType != GuildMemberType::Inviter;
    }

    /// The player level that the guild asks for; 0 for none.
    static int32_t GetGuildLevelLimit(GuildLevelLimitStepType tarType);
    static Text GetGuildLevelLimitString(const GameSettingContext& settings, GuildLevelLimitStepType tarType);
    /// 0 for values without a text.
    static uint32_t GetGuildJoinConditionStringId(GuildJoinConditionType tarType);
    static uint32_t GetGuildAtmosphereStringId(GuildAtmosphereType tarType);

    static bool CheckReset(DateTime updateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return HasReset(Period::Daily, updateTime, utcNow, refreshTimeSpan);
    }
    /// `t`, which was stored at `updateTime`, or an empty value once that game day is over.
    template <class T>
    static T CheckBase(T t, DateTime updateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return SinceReset(std::move(t), Period::Daily, updateTime, utcNow, refreshTimeSpan);
    }
    /// The members whom a player has nudged today.
    static Array<Guid> GetNowPickMembers(DateTime utcNow, DateTime prickUpdateTime, const Array<Guid>& prickMembers,
                                         TimeSpan refreshTimeSpan) {
        return CheckBase(prickMembers, prickUpdateTime, utcNow, refreshTimeSpan);
    }

    static GuildWarToday GetNowTodayWar(DateTime utcNow, const GuildMemberData& member, TimeSpan refreshTimeSpan) {
        return CheckBase(GuildWarToday {member.TodayWarTimes, member.TodayWarHero, member.TodayCostAP, member.TodayUseRes},
                         member.TodayWarUpdateTime, utcNow, refreshTimeSpan);
    }
    /// The attacks that the AP spent today have earned.
    static uint16_t GetWarTimesMax(const GameSettingContext& settings, uint32_t todayCostAP);
};

}  // namespace game
