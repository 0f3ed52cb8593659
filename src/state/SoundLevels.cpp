#include "state/SoundLevels.h"

#include "engine/log/Log.h"
#include "libs/utilities/Format.h"

namespace game {

namespace {

bool AreSound(std::initializer_list<int32_t> levels) {
    constexpr int32_t kBeyondAllTables = 1'000'000;
    return std::ranges::all_of(levels, [](int32_t level) { return level > -kBeyondAllTables && level < kBeyondAllTables; });
}

bool Told(bool isSound, std::string_view what, const Guid& id) {
    if (!isSound) Log::Warning(Format("The {0} {1} has impossible levels, and is left out.", what, id));
    return isSound;
}

}  // namespace

bool HasSoundLevels(const HeroData& hero) {
    const bool areSkillsSound = std::ranges::all_of(
        hero.Skills, [](const Ref<HeroSkill>& skill) { return !skill || AreSound({skill->Level, skill->Proficiency}); });
    return Told(areSkillsSound && AreSound({hero.Level, hero.RankLevel, hero.FavorabilityLevel, hero.BreakthroughLevel}), "hero",
                hero.UniqueId);
}

bool HasSoundLevels(const EquipData& piece) {
    return Told(AreSound({piece.Level, piece.Rank}), "piece", piece.UniqueId);
}

}  // namespace game
