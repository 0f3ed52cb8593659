#pragma once

#include "protocol/Account.h"
#include "rules/account/PlayerGetAP.h"
#include "settings/Experience.h"
#include "settings/Settings.h"

namespace game {

/// The player's own level, and the gifts that can be taken only once. Each gift has a bit in a flag, numbered from 1.
struct CharacterProcess {
    /// The experience from `level` to the next one; 0 after the last one.
    static int64_t GetNextLevelExp(const GameSettingContext& settings, int32_t level) {
        return GetNextExp(settings, &ExpSetting::PlayerExp, level);
    }
    /// The number of today's game day. The day on which the character was made is day 1.
    static int32_t GetCreateRoleDays(DateTime utcNow, TimeSpan refreshTimeSpan, DateTime createRoleTime);

    /// Never true for bit 32, which is the sign.
    static constexpr bool CheckIsGetAP(int32_t flag, int32_t flagIndex) { return (flag & FlagBit(flagIndex)) > 0; }
    /// The stamina gifts that were taken today.
    static int32_t GetAPFlag(int32_t flag, DateTime flagUpdateTime, DateTime utcNow, TimeSpan refreshTimeSpan) {
        return SinceReset(flag, Period::Daily, flagUpdateTime, utcNow, refreshTimeSpan);
    }
    /// `TimeNotGet`, `AlreadyGet` or `Success`.
    static M2C_GetDailyAP::ResultType CanGetAp(int32_t flag, DateTime flagUpdateTime, DateTime utcNow, TimeSpan refreshTimeSpan,
                                               const PlayerGetAPData& getApData, int32_t getApDataIndex);

    /// Index 32 stands for that bit and all higher ones, as on the server: its bit is the sign of a 32-bit number, which extends.
    static constexpr bool CheckSetAwardFlagHave(int64_t flag, int32_t flagIndex) { return (flag & FlagBit(flagIndex)) > 0; }

private:
    static constexpr int32_t FlagBit(int32_t flagIndex) { return 1 << ((flagIndex - 1) & 31); }
};

}  // namespace game
