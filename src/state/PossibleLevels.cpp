#include "state/PossibleLevels.h"

#include "engine/log/Log.h"
#include "libs/utilities/Format.h"

namespace game {

namespace {

constexpr int32_t kBeyondAllTables = 1'000'000;

template <class T>
bool ArePossible(std::initializer_list<T> levels) {
    return std::ranges::all_of(levels, [](const T& level) { return level > -kBeyondAllTables && level < kBeyondAllTables; });
}

/// Returns `isPossible`.
bool LogUnless(bool isPossible, std::string_view what, const Guid& id) {
    if (!isPossible) Log::Warning(Format("The {0} {1} has impossible levels, and is left out.", what, id));
    return isPossible;
}

}  // namespace

bool HasPossibleLevels(const HeroData& hero) {
    const bool areSkillsPossible = std::ranges::all_of(
        hero.Skills, [](const Ref<HeroSkill>& skill) { return !skill || ArePossible({skill->Level, skill->Proficiency}); });
    const bool areLevelsPossible = ArePossible({hero.Level, hero.RankLevel, hero.FavorabilityLevel, hero.BreakthroughLevel});
    return LogUnless(areSkillsPossible && areLevelsPossible, "hero", hero.UniqueId);
}

bool HasPossibleLevels(const EquipData& piece) {
    const bool areEnchantsPossible = std::ranges::all_of(
        piece.Enchants, [](const Ref<EquipEnchantData>& enchant) { return !enchant || ArePossible({enchant->EffectValue}); });
    return LogUnless(areEnchantsPossible && ArePossible({piece.Level, piece.Rank}), "piece", piece.UniqueId);
}

}  // namespace game
