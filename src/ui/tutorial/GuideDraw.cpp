#include "ui/tutorial/GuideDraw.h"

#include "core/Tables.h"
#include "libs/utilities/EnumerableExtensions.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"

namespace game {

namespace {

void PickFrom(const Array<Row<TreasureSetting>>& pool, uint32_t times, Array<Row<HeroSetting>>& picks) {
    Array<int> weights = Empty;
    for (Row<TreasureSetting> row : pool) weights.Add(row->Weights);
    for (uint32_t i = 0; i < times; ++i) {
        const int index = Probability::CumulativeDistribution(weights);
        if (index >= 0 && std::cmp_less(index, pool.Count())) picks.Add(Tables().Hero.Find(pool[index]->ArticleId));
    }
}

uint32_t RepeatItemAmount(const HeroSetting& hero) {
    using enum RareType;
    switch (hero.Rare) {
        case R: return GetParameter<uint32_t>(ParameterDefine::DrawCard_Hero_R_Repeat_Item_Amount);
        case SR: return GetParameter<uint32_t>(ParameterDefine::DrawCard_Hero_SR_Repeat_Item_Amount);
        case SSR: return GetParameter<uint32_t>(ParameterDefine::DrawCard_Hero_SSR_Repeat_Item_Amount);
        default: return 0;
    }
}

}  // namespace

Array<Row<HeroSetting>> PickGuideHeroes(const DrawCardSetting& banner, uint32_t topAmount, uint32_t leftOutHeroId) {
    const DrawSet& set = banner.DrawSets.First();
    Array<Row<TreasureSetting>> top, others;
    for (Row<TreasureSetting> row : Tables().Treasures.Find(set.Draw_Treasure_Id)) {
        if (row->ArticleType != ArticleType::Hero || row->ArticleId == leftOutHeroId) continue;
        if (Row<HeroSetting> hero = Tables().Hero.Find(row->ArticleId)) (hero->Rare == RareType::SSR ? top : others).Add(row);
    }
    Array<Row<HeroSetting>> picks = Empty;
    PickFrom(top, topAmount, picks);
    if (topAmount < set.Draw_Amount && topAmount < banner.Draw_1_Amount) PickFrom(others, banner.Draw_1_Amount - topAmount, picks);
    ShuffleFairly(picks);
    return picks;
}

Array<Ref<DrawCardResultData>> GuideDrawResults(const Array<Row<HeroSetting>>& picks, Array<uint32_t> owned, Array<uint32_t>& seen) {
    Array<Ref<DrawCardResultData>> results = Empty;
    for (Row<HeroSetting> hero : picks) {
        const bool isOwned = owned.Contains(hero->Id), wasSeen = seen.Contains(hero->Id);
        results.Add(New<DrawCardResultData>({.DataType = DrawCardResultDataType::Hero,
                                             .DataId = hero->Id,
                                             .IsNew = !isOwned && !wasSeen,
                                             .TransItemAmount = isOwned ? RepeatItemAmount(*hero) : 0,
                                             .FragmentsAmount = isOwned ? hero->Fragments : 0}));
        owned.Add(hero->Id);
        if (!wasSeen) seen.Add(hero->Id);
    }
    return results;
}

}  // namespace game
