#pragma once

#include "rules/stages/StageRows.h"

namespace protocol {
enum class CreateBattleResultType : uint8_t;
}

namespace game {

class GameSettingContext;
struct ShopSetting;

/// Whether a stage can be played: check its area first, then the stage, then the heroes.
struct StageProcess : DailyTimes {
    /// `useTimes` is the number of plays to come. The next three numbers add to the plays that the area allows a day.
    static CreateBattleResultType StageAreaCheck(const StageAreaSetting& stageAreaXml, DateTime utcNowTime, uint32_t dailyUseTimes,
                                                 uint32_t useTimes, uint32_t vipAddTimes, uint32_t shopBuyUseTimes, uint32_t weekItemAmount,
                                                 TimeSpan refreshTimeSpan);
    static CreateBattleResultType StageCheck(const StageSetting& stageXml, DateTime utcNow, uint32_t beforeStageWinTimes,
                                             uint32_t dailyUseTimes, uint32_t useTimes);

    static bool CheckNeedHerosHave(const StageSetting& stageXml, const Array<uint32_t>& heroIds);
    static bool HeroCanInStage(const GameSettingContext& settings, const StageSetting& stageXml, uint32_t heroId);

    /// The plays that today's purchases add to a weekly area.
    static uint32_t GetDailyBuyUseTimes(const GameSettingContext& settings, const StageAreaSetting& stageAreaXml, DateTime utcNow,
                                        TimeSpan refreshTimeSpan, uint32_t buytTmes, DateTime updateTime);
    /// The offer that sells the next plays of a weekly area; null when no more are sold today.
    static Row<ShopSetting> GetDailyBuyUseShopXml(const GameSettingContext& settings, const StageAreaSetting& stageAreaXml, DateTime utcNow,
                                                  TimeSpan refreshTimeSpan, uint32_t buytTmes, DateTime updateTime);
};

}  // namespace game
