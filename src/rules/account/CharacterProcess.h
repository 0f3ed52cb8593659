#pragma once

#include "protocol/Account.h"
#include "rules/account/PlayerGetAP.h"
#include "settings/Experience.h"
#include "settings/Settings.h"

namespace game {

/// The player's own level, and what can be taken once: each such thing has a bit in a flag, counted from 1.
struct CharacterProcess {
    /// What leads to the next level; 0 after the last one.
    static int64_t GetNextLevelExp(const GameSettingContext& settings, int32_t level) {
        return GetNextExp(settings, &ExpSetting::PlayerExp, level);
    }
    /// The day on which the character was made is the first.
    static int32_t GetCreateRoleDays(DateTime utcNow, TimeSpan refreshTimeSpan, DateTime createRoleTime);

    /// Never true for 32, whose bit is the sign.
    static constexpr bool CheckIsGetAP(int32_t flag, int32_t flagIndex) { return (flag & FlagBit(flagIndex)) > 0; }
    /// The stamina gifts that were taken today.
    static int32_t GetAPFlag(int32_t flag, DateTime flagUpdateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return SinceReset(flag, Period::Daily, flagUpdateTime, utcNow, refreshTimeSpan);
    }
    /// `TimeNotGet`, `AlreadyGet` or `Success`.
    static M2C_GetDailyAP::ResultType CanGetAp(int32_t flag, DateTime flagUpdateTime, DateTime utcNow, TimeSpan refreshTimeSpan,
                                               const PlayerGetAPData& getApData, int32_t getApDataIndex);

    /// As on the server, the bit is a 32-bit number, whose sign extends. So 32 stands for all bits from there on.
    static constexpr bool CheckSetAwardFlagHave(int64_t flag, int32_t flagIndex) { return (flag & FlagBit(flagIndex)) > 0; }

private:
    static constexpr int32_t FlagBit(int32_t flagIndex) { return 1 << ((flagIndex - 1) & 31); }
};

}  // namespace game
