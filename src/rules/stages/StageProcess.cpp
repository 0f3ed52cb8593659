#include "rules/stages/StageProcess.h"

#include "protocol/records/Battles.h"
#include "rules/heroes/HeroRows.h"
#include "rules/shops/PriceLadder.h"
#include "settings/GameSettingContext.h"

namespace game {

namespace {

/// An empty `in` admits every kind.
template <class T>
bool Admits(const Array<T>& in, const Array<T>& out, T kind) {
    return (in.IsEmpty() || in.Contains(kind)) && !out.Contains(kind);
}

}  // namespace

CreateBattleResultType StageProcess::StageAreaCheck(const StageAreaSetting& stageAreaXml, DateTime utcNowTime, uint32_t dailyUseTimes,
                                                    uint32_t useTimes, uint32_t vipAddTimes, uint32_t shopBuyUseTimes,
                                                    uint32_t weekItemAmount, TimeSpan refreshTimeSpan) {
    if (!stageAreaXml.IsOpen(utcNowTime, refreshTimeSpan)) return CreateBattleResultType::StageArea_Close;
    const uint32_t allowed = stageAreaXml.DailyTimes + vipAddTimes + shopBuyUseTimes + weekItemAmount;
    if (stageAreaXml.DailyTimes != 0 && dailyUseTimes + useTimes > allowed) return CreateBattleResultType::Over_StageArea_Times;
    return CreateBattleResultType::Success;
}

CreateBattleResultType StageProcess::StageCheck(const StageSetting& stageXml, DateTime utcNow, uint32_t beforeStageWinTimes,
                                                uint32_t dailyUseTimes, uint32_t useTimes) {
    if (!stageXml.IsOpen(utcNow)) return CreateBattleResultType::Stage_Close;
    if (stageXml.BeforeStage != 0 && beforeStageWinTimes == 0) return CreateBattleResultType::Before_Stage_Not_Pass;
    if (stageXml.DailyTimes != 0 && dailyUseTimes + useTimes > stageXml.DailyTimes) return CreateBattleResultType::Over_Stage_Times;
    return CreateBattleResultType::Success;
}

bool StageProcess::CheckNeedHerosHave(const StageSetting& stageXml, const Array<uint32_t>& heroIds) {
    return std::ranges::all_of(stageXml.NeedHeros, [&](uint32_t needed) { return heroIds.Contains(needed); });
}

bool StageProcess::HeroCanInStage(const GameSettingContext& settings, const StageSetting& stageXml, uint32_t heroId) {
    Row<HeroSetting> hero = settings.Hero.Find(heroId);
    Row<HeroBookSetting> book = settings.HeroBook.Find(heroId);
    if (!hero || !book || stageXml.NoNeedHeros.Contains(heroId)) return false;
    const StageLimitTypeCheck &in = stageXml.LimitInTypeCheck, &out = stageXml.LimitOutTypeCheck;
    return Admits(in.LimitElements, out.LimitElements, book->Element) && Admits(in.LimitArmses, out.LimitArmses, hero->Arms) &&
           Admits(in.LimitRares, out.LimitRares, hero->Rare);
}

uint32_t StageProcess::GetDailyBuyUseTimes(const GameSettingContext& settings, const StageAreaSetting& stageAreaXml, DateTime utcNow,
                                           TimeSpan refreshTimeSpan, uint32_t buytTmes, DateTime updateTime) {
    if (stageAreaXml.AreaType != StageAreaType::Week) return 0;
    uint32_t bought = GetDailyRefreshTimes(buytTmes, updateTime, utcNow, refreshTimeSpan);
    uint32_t plays = 0;
    for (Row<ShopSetting> shop : GetEffectShops(settings, ShopEffect::StageWeekTimes, utcNow)) {
        const uint32_t here = std::min(bought, shop->LimitAmount);
        plays += here * shop->Parameter1;
        bought -= here;
    }
    return plays;
}

Row<ShopSetting> StageProcess::GetDailyBuyUseShopXml(const GameSettingContext& settings, const StageAreaSetting& stageAreaXml,
                                                     DateTime utcNow, TimeSpan refreshTimeSpan, uint32_t buytTmes, DateTime updateTime) {
    if (stageAreaXml.AreaType != StageAreaType::Week) return nullptr;
    return GetNextShop(GetEffectShops(settings, ShopEffect::StageWeekTimes, utcNow),
                       GetDailyRefreshTimes(buytTmes, updateTime, utcNow, refreshTimeSpan));
}

}  // namespace game
