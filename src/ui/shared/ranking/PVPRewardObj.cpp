#include "ui/shared/ranking/PVPRewardObj.h"

#include "core/Widgets.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "settings/RowSearch.h"
#include "state/managers/PVPManager.h"
#include "ui/shared/ranking/PVPTier.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/ItemReward.h"
#include "ui/widgets/rewards/SlotRow.h"

namespace game {

COMPONENT_FIELDS(PVPAwardItems, _dailyItem, _scoreUpItem, _pvpRewardItems)
COMPONENT_FIELDS(PVPRewardObj, _pvpRankTag, _pvpRankTagText, _rankValue, _awardItems, _selfTag, _scoreUpClearTag)

namespace {

constexpr uint32_t kOnePlace = 17122, kPlaces = 17123, kScoreFrom = 17124, kScores = 17125;

Text RangeText(const PVPAwardSetting& award) {
    if (award.RankType == PVPAwardRankType::Score)
        return award.Up < 1 ? FormatString(kScoreFrom, award.Down) : FormatString(kScores, award.Down, award.Up);
    return award.Up == award.Down ? FormatString(kOnePlace, award.Up) : FormatString(kPlaces, award.Up, award.Down);
}

}  // namespace

void PVPAwardItems::SetAward(Row<PVPAwardSetting> xml) {
    const PVPAwardSetting award = xml ? *xml : PVPAwardSetting();
    _dailyItem->SetItem(award.DailyGetItemId, award.DailyIemAmount);
    _scoreUpItem->SetItem(award.ScoreUpGetItemId, award.ScoreUpIemAmount);
    Array<Ref<ShowGetResult>> rewards;
    for (const PVPAwardItem& item : award.GetItems) rewards.Add(ItemReward(item.ItemId, item.Amount));
    _pvpRewardItems->SetData(rewards);
}

Array<Row<PVPAwardSetting>> PVPRewardObj::AwardsOf(uint32_t setId) {
    auto ofKind = [&](PVPAwardRankType kind) {
        return RowsWhere(Tables().PVPAwards, [&](Row<PVPAwardSetting> award) { return award->SetId == setId && award->RankType == kind; });
    };
    auto places = ofKind(PVPAwardRankType::MaxStageWithRank), scores = ofKind(PVPAwardRankType::Score);
    std::ranges::stable_sort(places, {}, [](Row<PVPAwardSetting> award) { return award->Up; });
    std::ranges::stable_sort(scores, std::greater(), [](Row<PVPAwardSetting> award) { return award->Down; });
    places.AddRange(scores);
    return places;
}

void PVPRewardObj::SetData(Row<PVPAwardSetting> xml, const Asset<SpriteAtlas>& rankAtlas, const Ref<PVPPlayerData>& player) {
    const bool byScore = xml->RankType == PVPAwardRankType::Score;
    const int64_t from = xml->Down;
    const uint32_t tierScore = byScore ? static_cast<uint32_t>(from) : PVPManager::PVPMaxTagScore(xml->SetId);
    PVPTier::Show(_pvpRankTag, _pvpRankTagText, rankAtlas, PVPManager::GetNowScoreSetting(xml->SetId, tierScore));
    _rankValue->text = RangeText(*xml);
    const bool isOpenEnded = xml->Up < 1;
    _selfTag->Show(byScore && player && player->Score >= from && (isOpenEnded || player->Score <= int64_t {xml->Up}));
    _scoreUpClearTag->Show(byScore && player && xml->ScoreUpGetItemId != 0 && player->ScoreMax >= from);
    _awardItems->SetAward(xml);
}

}  // namespace game
