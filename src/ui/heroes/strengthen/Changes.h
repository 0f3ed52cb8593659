#pragma once

// What a step of strengthening brings, as the lines that previews and results list.

#include "rules/battle/BattleUnit.h"
#include "ui/widgets/stats/StatLines.h"

namespace game {

Ref<BattleUnit> UnitOf(const Ref<HeroData>& hero);
/// To try a step on. Unlike a bare clone it keeps the extra attributes and the rank of an EX hero's origin, so its stats and open skills
/// are those that the hero will have.
Ref<HeroData> PreviewCopy(const Ref<HeroData>& hero);
/// Normal attack, active skills, ace skill, passive skills, trigger skills.
Array<Ref<SkillInfo>> SkillsInScreenOrder(const BattleUnit& hero);
/// Those of them that materials raise.
Array<Ref<SkillInfo>> SkillsWithMaterials(const BattleUnit& hero);

/// The skills that open above one level or rank, up to the other.
Array<Ref<SkillInfo>> OpenedSkills(const BattleUnit& hero, HeroStrengthenKind kind, int32_t oldLv, int32_t newLv);
/// The same for the stories of this edition, by favourability.
Array<Row<HeroDialogSetting>> OpenedStories(uint32_t heroId, int32_t oldLv, int32_t newLv);
/// Those whose level is higher than it was, or that are new.
Array<Ref<SkillInfo>> RisenSkills(const BattleUnit& oldHero, const BattleUnit& newHero);

/// The rows of previews and of the result window.
struct HeroStrengthenChangeEntry {
    static StatList::Line SetArrow(uint32_t title, const StatValue& oldValue, const StatValue& newValue);
    static StatList::Line SetAdd(uint32_t title, uint32_t addTitle, const StatValue& addValue);
    static StatList::Line SetWord(uint32_t title, const Text& word);
};
using HeroStrengthenPreviewEntry = HeroStrengthenChangeEntry;

/// The rows of the show that follows each step.
struct HeroStrengthenChangeInfo {
    static StatList::Line SetLevel(uint32_t title, int32_t newLevel, int32_t maxLevel);
    static StatList::Line SetAbilityUp(uint32_t title, const StatValue& value);
    static StatList::Line SetAbilityAdd(uint32_t abilityName, const StatValue& value);
    static StatList::Line SetGetSkill(const Text& value);
};

/// Sums what the levels that a hero passes add to its stats.
class HeroStrengthenAddStatusInfo {
public:
    /// HP, attack and defence are then listed, whatever the sums.
    void SetLevelUp() { _levelUp = true; }
    // The effects above one level, up to the other. False, with a line in the log, when the tables have none for the hero.
    bool AddRankUpEffect(uint32_t heroId, int32_t oldLv, int32_t newLv);
    bool AddFavorabilityEffect(uint32_t heroId, int32_t oldLv, int32_t newLv);
    bool AddBreakthroughEffect(uint32_t heroId, int32_t oldLv, int32_t newLv);

    /// A row for each stat whose sum is not 0.
    void GenerateChangeEntry(const BattleUnit& oldHero, const BattleUnit& newHero, StatList& rows) const;
    /// A row of the show for each stat that was raised.
    void ShowAbilityAdd(const BattleUnit& newHero, StatList& rows) const;

private:
    bool _levelUp = false;
    HeroGrowthEffect _sum;

    bool AddEffects(const auto& table, uint32_t HeroSetting::* group, const char* missing, uint32_t heroId, int32_t oldLv, int32_t newLv);
};
using AbilityAddInfo = HeroStrengthenAddStatusInfo;

/// What the next level, rank or level of favourability brings.
StatList NextStepRows(HeroStrengthenKind kind, const BattleUnit& oldHero, const BattleUnit& newHero);
/// What has risen between two states of a hero, and what has opened.
StatList StatusRows(const BattleUnit& oldHero, const BattleUnit& newHero);
StatList OpenedRows(const BattleUnit& oldHero, const BattleUnit& newHero);

/// The text that names a stat, and the hero's value of it. The potentials are the ten stats that a hero's sheet lists.
uint32_t StatTitle(HeroStimulatePotentialType stat);
StatValue StatOf(const BattleUnit& hero, HeroStimulatePotentialType stat);

}  // namespace game
