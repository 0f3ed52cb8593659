#pragma once

#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "settings/GameSettingContext.h"
#include "settings/Recovery.h"

namespace protocol {
struct HeroData;
}

namespace game {

/// The arenas in which players fight each other: tiers, scores, rivals and attempts.
struct PVPProcess {
    /// The tier for a score. Scores below all tiers have the lowest one. Null for an arena without tiers.
    static Row<PVPScoreSetting> GetNowScoreSetting(const GameSettingContext& settings, uint32_t setId, uint32_t score);
    /// Where the highest and the lowest tier begin; 0 without tiers.
    static uint32_t PVPMaxTagScore(uint32_t setId, const GameSettingContext& settings);
    static uint32_t PVPMinTagScore(uint32_t setId, const GameSettingContext& settings);

    struct ScoreAdd {
        int32_t Score = 0;
        bool WithBonus = false;  // for a winning streak

        bool operator==(const ScoreAdd&) const = default;
    };
    /// The change of the score after a battle.
    static ScoreAdd GetAddScore(Row<PVPSetSetting> pvpSetXml, bool isWin, uint32_t score, uint32_t winingTimes);

    /// The heroes of a wave, from 1 to 3, in the order of their positions. A hero without a row is null.
    static Array<Ref<HeroData>> CreateBotRivalHeros(const GameSettingContext& settings, Row<PVPBotSetting> pvpBotXml, int32_t wave);

    static bool PVPEnterOpen(DateTime utcNow, DateTime enterStartTime, DateTime enterEndTime) {
        return InWindow(utcNow, enterStartTime, enterEndTime);
    }
    static bool HaveDailyReset(TimeSpan refreshTimeSpan, DateTime utcNow, DateTime updateTime) {
        return HasReset(Period::Daily, updateTime, utcNow, refreshTimeSpan);
    }

    /// The compensation that is due for the player's wins or losses of today; null for none.
    static Row<PVPOverweightSetting> GetOverweightXml(const GameSettingContext& settings, DateTime utcNow, TimeSpan refreshTimeSpan,
                                                      const PVPPlayerData& player);

    /// The attempts that the player has now.
    static constexpr auto GetPVPTimes = RecoverTimes;
};

}  // namespace game
