#include "rules/draw/DrawCardProcess.h"

#include "settings/Settings.h"

namespace game {

uint32_t DrawCardProcess::GetOneDrawStepAmount(const DrawCardSetting& drawCardXml, bool full, int32_t drawSetId, uint32_t drawTimes) {
    auto set = std::ranges::find(drawCardXml.DrawSets, drawSetId, &DrawSet::DrawSetId);
    bool counts = set != drawCardXml.DrawSets.end() && (full || set->Draw_Extra_Open);
    return counts ? drawTimes * set->Draw_Amount : 0;
}

uint32_t DrawCardProcess::GetDrawTimes(const DrawCardSetting& drawCardXml, const DrawTimesOfSets& times, bool full) {
    uint32_t cards = 0;
    for (int32_t i = 0; i < std::ssize(times); ++i) cards += GetOneDrawStepAmount(drawCardXml, full, i + 1, times[i]);
    return cards;
}

DrawSteps DrawCardProcess::GetDrawSteps(const GameSettingContext& settings, const DrawCardSetting& drawCardXml, uint32_t drawTimes) {
    DrawSteps steps {.Steps = settings.DrawExtraItem.Find(drawCardXml.Draw_Extra_Id), .DrawTimes = drawTimes};
    std::ranges::stable_sort(steps.Steps, {}, [](Row<DrawExtraItemSetting> step) { return step->DrawTimes; });
    uint32_t lap = steps.Steps.IsEmpty() ? 0 : steps.Steps.Last()->DrawTimes;
    if (lap && drawCardXml.Draw_Extra_Loop) steps.LapStart = drawTimes / lap * lap;
    return steps;
}

TurntableSpins DrawCardProcess::GetTurntableSpins(const DrawTurntableSetting& turntable, const DrawCardRecord* record, DateTime utcNow,
                                                  TimeSpan resetTime) {
    if (!record) return {1, 0, turntable.TotalCount};
    const bool getsOneMore =
        record->TurntableAddCount < turntable.TotalCount && HasReset(Period::Daily, record->TurntableAddUpdateTime, utcNow, resetTime);
    return {record->TurntableAddCount + getsOneMore, record->TurntableGetCount, turntable.TotalCount};
}

}  // namespace game
