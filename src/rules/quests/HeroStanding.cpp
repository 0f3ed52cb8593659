/*
 * Measures a player's heroes against the target of a quest. `HeroStanding` picks the measurement
 * by the quest's type and hands `Roster` a member pointer or a function, which `Roster` sums over
 * all heroes, reads from one hero or maximises. The meaning of `FinishTarget` changes with the
 * type: a hero's id, a feature's id or a level. The hero list must not contain null entries, while
 * a hero's skills may.
 */
#include "rules/quests/HeroStanding.h"

#include "rules/battle/BattleRows.h"
#include "rules/heroes/HeroRows.h"
#include "settings/GameSettingContext.h"

namespace game {

namespace {

using protocol::HeroData;

int64_t BestSkillLevel(const HeroData& hero) {
    int32_t best = 0;
    for (const auto& skill : hero.Skills) {
        if (skill) best = std::max(best, skill->Level);
    }
    return best;
}

// Counts levels above the first, for active and ace skills only. An active skill at level 5 and an
// ace skill at level 3 give 4 + 2 = 6; a skill without a row in the table adds nothing.
int64_t SkillLevelsGained(const GameSettingContext& tables, const HeroData& hero) {
    int64_t gained = 0;
    for (const auto& skill : hero.Skills) {
        Row<SkillSetting> row = skill ? tables.Skill.Find(skill->SkillId) : nullptr;
        if (row && (row->Type == SkillType::ActiveSkill || row->Type == SkillType::AceSkill)) gained += skill->Level - 1;
    }
    return gained;
}

// Keeps a reference to the caller's array, so it must not outlive that array.
struct Roster {
    const Array<Ref<HeroData>>& Heroes;

    int64_t Sum(auto value) const {
        int64_t sum = 0;
        for (const Ref<HeroData>& hero : Heroes) sum += value(*hero);
        return sum;
    }
    // The comparison gives 0 or 1 for each hero, which makes the sum a count.
    int64_t CountKind(uint32_t heroId) const {
        return Sum([&](const HeroData& hero) { return hero.HeroId == heroId; });
    }
    /// The value of the first hero of that kind; 0 when the player has none.
    int64_t Of(uint32_t heroId, auto value) const {
        // `std::invoke` lets `value` be a member pointer such as `&HeroData::Level` as well as a
        // function.
        for (const Ref<HeroData>& hero : Heroes) {
            if (hero->HeroId == heroId) return std::invoke(value, *hero);
        }
        return 0;
    }
    /// For `heroId` 0 the highest value of all heroes.
    int64_t OfOrBest(uint32_t heroId, auto value) const {
        if (heroId != 0) return Of(heroId, value);
        int64_t best = 0;
        // The explicit type is needed because `value` may give an `int32_t` while `best` has 64
        // bits.
        for (const Ref<HeroData>& hero : Heroes) best = std::max<int64_t>(best, std::invoke(value, *hero));
        return best;
    }
};

}  // namespace

int64_t HeroStanding(const GameSettingContext& tables, const Array<Ref<HeroData>>& heroes, const QuestSetting& quest) {
    using enum QuestTargetType;
    const Roster roster {heroes};
    const uint32_t target = quest.FinishTarget, other = quest.FinishTarget2;
    const bool isPair = target != 0 && other != 0;
    // Both heroes must reach the goal, so the weaker one decides: ranks 5 and 3 give 3. A hero
    // that the player lacks counts as 0 and holds the result at 0.
    auto lesserOfPair = [&](int32_t HeroData::* value) { return isPair ? std::min(roster.Of(target, value), roster.Of(other, value)) : 0; };
    auto gained = [&](const HeroData& hero) { return SkillLevelsGained(tables, hero); };
    auto hasFeature = [&](const HeroData& hero) {
        Row<HeroSetting> row = tables.Hero.Find(hero.HeroId);
        return row && row->Features.Contains(target);
    };
    switch (quest.TargetType) {
        case HaveHero: return target == 0 ? heroes.Count() : roster.CountKind(target);
        case HaveHeroEX: return isPair ? std::min(roster.CountKind(target), roster.CountKind(other)) : 0;
        case HeroLevel: return roster.OfOrBest(target, &HeroData::Level);
        case HeroLevelEX: return isPair ? std::max(roster.Of(target, &HeroData::Level), roster.Of(other, &HeroData::Level)) : 0;
        case HeroRank: return roster.OfOrBest(target, &HeroData::RankLevel);
        case HeroRankEX: return lesserOfPair(&HeroData::RankLevel);
        case HeroSkillLevel: return roster.OfOrBest(target, BestSkillLevel);
        // Without a target the gains of all heroes add up, unlike the levels above, where the best
        // hero counts: gains of 4 and 6 give 10, not 6.
        case HeroSkillLevelTotal: return target != 0 ? roster.Of(target, gained) : roster.Sum(gained);
        case HeroFavorabilityLevel: return roster.OfOrBest(target, &HeroData::FavorabilityLevel);
        case HeroFavorabilityLevelEX: return lesserOfPair(&HeroData::FavorabilityLevel);
        case HaveHeroFeatureAmount: return roster.Sum(hasFeature);
        // Here the target is a level. It is unsigned and the hero's level signed, so a plain `>=`
        // would convert a negative level into a huge number.
        case HaveOverLvHeroCount: return roster.Sum([&](const HeroData& hero) { return std::cmp_greater_equal(hero.Level, target); });
        default: return 0;
    }
}

}  // namespace game
