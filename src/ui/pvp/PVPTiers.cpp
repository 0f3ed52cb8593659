#include "ui/pvp/PVPTiers.h"

#include "core/GameDefine.h"
#include "core/Tables.h"
#include "libs/utilities/Format.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "settings/RowSearch.h"
#include "state/managers/PVPManager.h"
#include "ui/shared/ranking/PVPTier.h"

namespace game {

Array<Row<PVPScoreSetting>> PVPTiers::Of(uint32_t setId) {
    Array<Row<PVPScoreSetting>> tiers;
    for (Row<PVPScoreSetting> tier : Tables().PVPScores.Find(setId)) tiers.Add(tier);
    std::ranges::stable_sort(tiers, {}, [](Row<PVPScoreSetting> tier) { return tier->Score; });
    return tiers;
}

Row<PVPScoreSetting> PVPTiers::Sample(uint32_t setId) {
    const auto tiers = Of(setId);
    return tiers.Count() > 2 ? tiers[2] : nullptr;
}

Row<PVPScoreSetting> PVPTiers::Below(uint32_t setId, uint32_t score) {
    Row<PVPScoreSetting> below;
    for (Row<PVPScoreSetting> tier : Of(setId)) {
        if (tier->Score < score) below = tier;
    }
    return below;
}

Text PVPTiers::AtlasPath(uint32_t setId) {
    const Row<PVPSetSetting> set = Tables().PVPSets.Find(setId);
    return set ? GameDefine::PVPRankAtlasPath(set->RankAtlasName) : Text();
}

PVPNextTier PVPNextTier::Of(uint32_t setId, const Ref<PVPPlayerData>& player) {
    auto awards = RowsWhere(Tables().PVPAwards, [&](Row<PVPAwardSetting> award) {
        return award->SetId == setId && award->RankType == PVPAwardRankType::Score;
    });
    std::ranges::stable_sort(awards, {}, [](Row<PVPAwardSetting> award) { return award->Down; });
    if (!player) return {.Tier = PVPTiers::Sample(setId), .Award = awards.Count() > 2 ? awards[2] : nullptr, .IsNew = true};

    const Row<PVPScoreSetting> next = PVPManager::GetNextScoreSetting(setId, player->Score);
    if (!next) return {};
    return {.Tier = next,
            .Award = FirstRowWhere(awards, [&](Row<PVPAwardSetting> award) { return award->Down > int64_t {player->ScoreMax}; }),
            .Share = PVPTier::ShareToNext(setId, player->Score),
            .Score = Format("{0}/{1}", player->Score, next->Score),
            .IsNew = player->ScoreMax < next->Score};
}

}  // namespace game
