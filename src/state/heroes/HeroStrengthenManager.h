#pragma once

#include "state/heroes/HeroStrengthenCalculationResult.h"

#include <optional>
#include <set>

namespace game {

class BattleUnit;
class HeroStrengthenAddCal;

/// Plans how far a hero can be strengthened with what the player holds. It changes nothing; the server checks the plan again.
class HeroStrengthenManager {
public:
    /// How far the player wants each kind to go.
    struct CalculateStrengthenLimit {
        uint32_t HeroId = 0;
        int32_t LevelLimit = 0, RankLevelLimit = 0, SkillLevelLimit = 0, FavorabilityLevelLimit = 0;
        /// The skills to leave alone. Copies share the set.
        std::shared_ptr<std::set<Guid>> DesableSkills = std::make_shared<std::set<Guid>>();

        CalculateStrengthenLimit Copy() const { return *this; }
    };

    /// Each kind is paid with the items and money left by the earlier ones. With limits the skills rise evenly, else one after the other.
    /// Without a hero there is no plan.
    std::optional<HeroStrengthenCalculationResult> CalculateStrengthen(const Ref<BattleUnit>& hero, const Array<HeroStrengthenKind>& kinds,
                                                                       const HeroStrengthenAddCal& heroGrowSpCal,
                                                                       const std::optional<CalculateStrengthenLimit>& limitData = {}) const;
    /// A request of one step.
    static Ref<C2M_HeroStrengthen> ToStrengthenProtocol(HeroStrengthenKind kind, const Guid& heroId, uint32_t itemId, const Guid& skillId,
                                                        uint32_t data, int32_t skillTargetLevel);
};

}  // namespace game
