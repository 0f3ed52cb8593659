/*
 * Adds up a player's stars in one temple and collects the steps of its star rewards. Both methods
 * start from the temple's row, look up the rows that belong to it in the settings and change
 * neither.
 */
#include "rules/temples/TempleProcess.h"

#include "settings/GameSettingContext.h"
#include "settings/RowSearch.h"

namespace game {

TempleStarInfo TempleProcess::GetStarInfo(const GameSettingContext& settings, const TempleSetting& templeXml,
                                          const Array<Ref<TempleStageData>>& stageDatas) {
    TempleStarInfo info;
    const Array<Row<TempleStageSetting>> stages = settings.TempleStageSettingGroup.GetStages(templeXml.Id);
    // The player's data knows only a StageId, so the temple's stage rows decide the difficulty.
    // Several matching rows still count the stars once per difficulty, and stages of other temples
    // match nothing.
    auto count = [&](const TempleStageData& data, TempleDiffType diffType, uint32_t& star, DateTime& starTime) {
        auto isStage = [&](Row<TempleStageSetting> stage) { return stage->DiffType == diffType && stage->StageId == data.StageId; };
        if (!std::ranges::any_of(stages, isStage)) return;
        star += data.Star;
        starTime = std::max(starTime, data.StarTime);
    };
    for (const Ref<TempleStageData>& data : stageDatas) {
        // Stages without stars are passed over, so their StarTime can't move the latest time.
        if (!data || data->Star == 0) continue;
        count(*data, TempleDiffType::一般難度, info.normalStar, info.normalStarTime);
        count(*data, TempleDiffType::EX難度, info.exStar, info.exStarTime);
    }
    return info;
}

Array<Row<TempleStarRewardSetting>> TempleProcess::GetStarRewards(const GameSettingContext& settings, const TempleSetting& templeXml,
                                                                  TempleDiffType diffType) {
    // Any type but EX gets the normal ladder.
    const uint32_t ladder = diffType == TempleDiffType::EX難度 ? templeXml.ExStarReward : templeXml.NormalStarReward;
    auto steps = RowsWhere(settings.TempleStarRewards, [&](Row<TempleStarRewardSetting> step) { return step->Id == ladder; });
    // Sorted here, so the order of the rows in the table doesn't matter.
    std::ranges::sort(steps, {}, [](Row<TempleStarRewardSetting> step) { return step->SerialNo; });
    return steps;
}

}  // namespace game
