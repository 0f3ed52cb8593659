#pragma once

// What strengthening gives and costs. Previews and the server both ask here, so they agree.

#include "protocol/records/Heroes.h"
#include "rules/heroes/HeroStrengthenAddCal.h"
#include "rules/items/ItemRows.h"

namespace game {

/// One of the three ways in which a hero grows by experience: level, rank and favourability.
class HeroGrowth {
public:
    /// Throws for skills, which have no experience.
    HeroGrowth(const GameSettingContext& settings, HeroStrengthenKind kind);

    int32_t& Level(HeroData& hero) const;
    int32_t Level(const HeroData& hero) const;
    int64_t Exp(const HeroData& hero) const;
    /// The highest level that the hero can reach now. For levels it depends on the breakthrough.
    int32_t Cap(const HeroData& hero) const;
    bool IsAtCap(const HeroData& hero) const { return Level(hero) >= Cap(hero); }
    int64_t NextExp(const HeroData& hero) const;

    HeroGrowSpType GrowSpType() const;
    /// The feature of the items that give this experience.
    ItemFeature Feature() const;
    /// The experience that all items of a step give together, before bonuses.
    int64_t ExpOf(const HeroStrengthenData& step) const;
    /// Experience past the cap is dropped.
    void Add(HeroData& hero, int64_t exp) const;

private:
    struct Way;
    const GameSettingContext& _settings;
    const Way& _way;

    static const Way& WayOf(HeroStrengthenKind kind);
    bool IsEx(const HeroData& hero) const;
};

/// What a step of strengthening costs.
struct HeroPrice {
    struct Amount {
        uint32_t Base = 0, Real = 0;  // before and after the discounts
    };
    struct Material {
        uint32_t ItemId = 0;
        Amount Need;
    };
    Array<Material> Materials;
    Amount Money;
};

/// The prices for one hero at one moment.
struct HeroPrices {
    const GameSettingContext& Settings;
    const HeroStrengthenAddCal& Bonus;
    DateTime Now;
    uint32_t HeroId = 0;

    // Null where there is no such step.
    Row<HeroBreakthroughMaterialSetting> Breakthrough(int32_t level) const;
    Row<MaterialSetting> SkillLevel(uint32_t materialGroupId, int32_t level) const;
    /// The steps of a potential. The one at index k leads from level k to the next.
    Array<Row<HeroStimulatePotentialSetting>> PotentialSteps(HeroStimulatePotentialType type) const;

    HeroPrice Of(const HeroBreakthroughMaterialSetting& step) const;
    HeroPrice Of(const MaterialSetting& step) const;
    /// All steps from level `from` to `to` together: one material, and money without any discount.
    HeroPrice OfPotential(HeroStimulatePotentialType type, int32_t from, int32_t to) const;
};

}  // namespace game
