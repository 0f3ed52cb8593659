/*
 * Works out what strengthening a hero yields and costs once the running bonuses are applied. The
 * constructor keeps the event scales, the hero table, one campaign row and the picked heroes; each
 * query then looks up the hero's own row and the campaign row, either of which may be null, and
 * passes the value through them one after another. Each step works on the rounded result of the
 * step before, so their order affects the outcome. Event scales are neutral at 1, whereas the
 * experience scales in rows are neutral at 0.
 */
#include "rules/heroes/HeroStrengthenAddCal.h"

#include "rules/events/ActivityAdd.h"
#include "settings/GameSettingContext.h"
#include "settings/Percent.h"

namespace game {

namespace {

// The rows of heroes and campaigns name their scales alike.

template <class R>
bool HasGrowth(Row<R> row) {
    // One positive scale is enough, so the largest of the six decides. A null row has no growth.
    return row && std::max({row->GrowSpExpItemAddScale, row->GrowSpBreakthroughDiscountScale, row->GrowSpRankExpItemAddScale,
                            row->GrowSpSkillReinDiscountScale, row->GrowSpStimulatePotentialDiscountScale,
                            row->GrowSpFavorabilityExpItemAddScale}) > 0;
}

/// `scaleOf` gives the scale of this cost in either row. The hero's scale counts even when it is 0.
template <class F>
uint32_t Discount(uint32_t cost, Row<HeroSetting> hero, Row<HeroSelectGrowSpSetting> campaign, F scaleOf) {
    if (hero) cost = HeroStrengthenAddCal::FloatCalToUint(cost, scaleOf(*hero));
    // Here 0 means that the campaign gives no discount on this cost. With 0.5 from the hero and
    // 0.25 from the campaign, a cost of 100 becomes 50 and then 12.
    if (campaign && scaleOf(*campaign) > 0) cost = HeroStrengthenAddCal::FloatCalToUint(cost, scaleOf(*campaign));
    // Rounding down can reach 0, as with 1 × 50 / 100, and strengthening must not become free.
    return std::max(cost, 1u);
}

}  // namespace

HeroStrengthenAddCal::HeroStrengthenAddCal(const ActivityAddStageAdd& stageAdd, const GameSettingContext& settings, uint32_t selectGrowSpId,
                                           Array<uint32_t> selectGrowSpHeroIds)
    : _hero_Strengthen_Exp_Scale(stageAdd.Hero_Strengthen_Exp_Scale()),
      _hero_Strengthen_RankExp_Scale(stageAdd.Hero_Strengthen_RankExp_Scale()),
      _hero_Strengthen_Skill_Discount_Scale(stageAdd.Hero_Strengthen_Skill_Discount_Scale()),
      _hero_Strengthen_FavorabilityExp_Scale(stageAdd.Hero_Strengthen_FavorabilityExp_Scale()),
      _heroes(settings.Hero),
      _selectGrowSpHeroIds(std::move(selectGrowSpHeroIds)) {
    // An unknown id leaves the row null, which switches the campaign off for every hero. The first
    // row stands for the campaign, although it has one for each condition.
    if (auto campaign = settings.HeroSelectGrowSp.Find(selectGrowSpId)) _heroSelectGrowSpSetting = campaign.First();
}

bool HeroStrengthenAddCal::HaveActivityGrowUp() const {
    return _hero_Strengthen_Exp_Scale != 1 || _hero_Strengthen_RankExp_Scale != 1 || _hero_Strengthen_Skill_Discount_Scale != 1 ||
           _hero_Strengthen_FavorabilityExp_Scale != 1;
}

bool HeroStrengthenAddCal::HaveXmlGrowUp(uint32_t heroId, DateTime utcNow) const {
    return HasGrowth(FindGrowing(heroId, utcNow));
}

bool HeroStrengthenAddCal::HaveSelectGrowUp(uint32_t heroId) const {
    return HasGrowth(FindCampaign(heroId));
}

int64_t HeroStrengthenAddCal::GetGrowSpValue(HeroGrowSpType heroGrowSpType, DateTime utcNow, uint32_t heroId, int64_t addValue) const {
    // The lambdas change the parameter `addValue` itself, so each bonus builds on the last. With
    // 100, an event scale of 1.5, and row scales of 0.5 and 0.25, the value goes 150, 225, 281.
    auto grow = [&](float eventScale, auto scaleOf) {
        auto addBonus = [&](auto row) {
            if (row && scaleOf(*row) > 0) addValue += FloatCalToLong(addValue, scaleOf(*row));
        };
        // The event scale replaces the value, while the rows add to it. An event scale of 1.5 and
        // a row scale of 0.5 thus have the same effect.
        if (eventScale != 1) addValue = FloatCalToLong(addValue, eventScale);
        addBonus(FindGrowing(heroId, utcNow));
        addBonus(FindCampaign(heroId));
        return addValue;
    };
    switch (heroGrowSpType) {
        case HeroGrowSpType::Lv: return grow(_hero_Strengthen_Exp_Scale, [](auto& row) { return row.GrowSpExpItemAddScale; });
        case HeroGrowSpType::Rank: return grow(_hero_Strengthen_RankExp_Scale, [](auto& row) { return row.GrowSpRankExpItemAddScale; });
        case HeroGrowSpType::Favorability:
            return grow(_hero_Strengthen_FavorabilityExp_Scale, [](auto& row) { return row.GrowSpFavorabilityExpItemAddScale; });
        // Skill ends up here and comes back unchanged; its discounts are on the cost, in
        // GetGrowSpSkillValue().
        default: return addValue;
    }
}

uint32_t HeroStrengthenAddCal::GetGrowSpSkillValue(DateTime utcNow, uint32_t heroId, uint32_t costValue) const {
    // Events discount only skills. The two costs below start directly with the rows.
    if (_hero_Strengthen_Skill_Discount_Scale != 1) costValue = FloatCalToUint(costValue, _hero_Strengthen_Skill_Discount_Scale);
    return Discount(costValue, FindGrowing(heroId, utcNow), FindCampaign(heroId),
                    [](auto& row) { return row.GrowSpSkillReinDiscountScale; });
}

uint32_t HeroStrengthenAddCal::GetGrowSpBreakthroughValue(DateTime utcNow, uint32_t heroId, uint32_t costValue) const {
    return Discount(costValue, FindGrowing(heroId, utcNow), FindCampaign(heroId),
                    [](auto& row) { return row.GrowSpBreakthroughDiscountScale; });
}

uint32_t HeroStrengthenAddCal::GetGrowSpStimulatePotentialValue(DateTime utcNow, uint32_t heroId, uint32_t costValue) const {
    return Discount(costValue, FindGrowing(heroId, utcNow), FindCampaign(heroId),
                    [](auto& row) { return row.GrowSpStimulatePotentialDiscountScale; });
}

int64_t HeroStrengthenAddCal::FloatCalToLong(int64_t baseValue, float callValue) {
    // Multiplies before dividing to keep the precision: 7 at 1.5 gives 7 × 150 / 100 = 10, but
    // dividing first would give 0.
    return baseValue * ToPercent<int64_t>(callValue) / 100;
}

uint32_t HeroStrengthenAddCal::FloatCalToUint(uint32_t baseValue, float callValue) {
    return baseValue * ToPercent<uint32_t>(callValue) / 100;
}

Row<HeroSetting> HeroStrengthenAddCal::FindGrowing(uint32_t heroId, DateTime utcNow) const {
    Row<HeroSetting> hero = _heroes.Find(heroId);
    return hero && hero->GrowSpOpen(utcNow) ? hero : nullptr;
}

Row<HeroSelectGrowSpSetting> HeroStrengthenAddCal::FindCampaign(uint32_t heroId) const {
    // Checks no time, so the campaign counts for as long as this object is used.
    return _selectGrowSpHeroIds.Contains(heroId) ? _heroSelectGrowSpSetting : nullptr;
}

}  // namespace game
