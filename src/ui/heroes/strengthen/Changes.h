#pragma once

// What a step of strengthening brings, as the lines that previews and results list.

#include "rules/battle/BattleUnit.h"
#include "ui/widgets/stats/StatLines.h"

namespace game {

Ref<BattleUnit> UnitOf(const Ref<HeroData>& hero);
/// A copy to try a step on. Unlike `HeroExtensions::Clone` it keeps the extra attributes and the rank of an EX hero's origin, so its stats
/// and open skills are those that the hero will have.
Ref<HeroData> PreviewCopy(const Ref<HeroData>& hero);
/// Normal attack, active skills, ace skill, passive skills, trigger skills.
Array<Ref<SkillInfo>> SkillsInScreenOrder(const BattleUnit& hero);
/// The skills that materials can raise, in the same order.
Array<Ref<SkillInfo>> SkillsWithMaterials(const BattleUnit& hero);

/// The skills that open when this kind rises from `oldLv` to `newLv`.
Array<Ref<SkillInfo>> OpenedSkills(const BattleUnit& hero, HeroStrengthenKind kind, int32_t oldLv, int32_t newLv);
/// The stories of this edition that open when the favourability rises from `oldLv` to `newLv`.
Array<Row<HeroDialogSetting>> OpenedStories(uint32_t heroId, int32_t oldLv, int32_t newLv);
/// The skills that are new or have a higher level than before.
Array<Ref<SkillInfo>> RisenSkills(const BattleUnit& oldHero, const BattleUnit& newHero);

/// Makes the lines of previews and of the result window.
struct HeroStrengthenChangeEntry {
    static StatList::Line SetArrow(uint32_t title, const StatValue& oldValue, const StatValue& newValue);
    static StatList::Line SetAdd(uint32_t title, uint32_t addTitle, const StatValue& addValue);
    static StatList::Line SetWord(uint32_t title, const Text& word);
};
using HeroStrengthenPreviewEntry = HeroStrengthenChangeEntry;

/// Makes the lines of the show that follows each step.
struct HeroStrengthenChangeInfo {
    static StatList::Line SetLevel(uint32_t title, int32_t newLevel, int32_t maxLevel);
    static StatList::Line SetAbilityUp(uint32_t title, const StatValue& value);
    static StatList::Line SetAbilityAdd(uint32_t abilityName, const StatValue& value);
    static StatList::Line SetGetSkill(const Text& value);
};

/// Sums what gained ranks and levels add to the stats.
class HeroStrengthenAddStatusInfo {
public:
    /// For a gained level: always lists HP, attack and defence.
    void SetLevelUp() { _levelUp = true; }
    // Add the effects of a rise from `oldLv` to `newLv`. If the tables have none for the hero, they log that and return false.
    bool AddRankUpEffect(uint32_t heroId, int32_t oldLv, int32_t newLv);
    bool AddFavorabilityEffect(uint32_t heroId, int32_t oldLv, int32_t newLv);
    bool AddBreakthroughEffect(uint32_t heroId, int32_t oldLv, int32_t newLv);

    /// Adds a line for each stat whose sum is not 0.
    void GenerateChangeEntry(const BattleUnit& oldHero, const BattleUnit& newHero, StatList& rows) const;
    /// Adds a line of the show for each stat that has risen.
    void ShowAbilityAdd(const BattleUnit& newHero, StatList& rows) const;

private:
    bool _levelUp = false;
    HeroGrowthEffect _sum;

    bool AddEffects(const auto& table, uint32_t HeroSetting::* group, const char* missing, uint32_t heroId, int32_t oldLv, int32_t newLv);
};
using AbilityAddInfo = HeroStrengthenAddStatusInfo;

/// What the next level, rank or level of favourability brings.
StatList NextStepRows(HeroStrengthenKind kind, const BattleUnit& oldHero, const BattleUnit& newHero);
/// What has risen from the old state to the new one.
StatList StatusRows(const BattleUnit& oldHero, const BattleUnit& newHero);
/// The skills and stories that have opened in between.
StatList OpenedRows(const BattleUnit& oldHero, const BattleUnit& newHero);

/// The text that names a stat; 0 for none. The potentials are the ten stats that a hero's sheet lists.
uint32_t StatTitle(HeroStimulatePotentialType stat);
StatValue StatOf(const BattleUnit& hero, HeroStimulatePotentialType stat);

}  // namespace game
