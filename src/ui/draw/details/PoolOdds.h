#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"
#include "rules/heroes/HeroKinds.h"

namespace game {

// The odds of a treasure group, and the three pieces that show them. Their layouts lie in GUI/DrawCardWnd/, each by its name.

class HeroMediumObj;
class SuperIcon;
struct TreasureSetting;

/// A row of a pool. `Chance` is its share of all weights; null if these add up to 0.
struct PoolEntry {
    Row<TreasureSetting> Xml;
    std::optional<float> Chance {};
};

/// The rows of a pool in their order. Removing one does not change the chances of the others.
struct PoolOdds {
    Array<PoolEntry> Entries;
    int64_t TotalWeight = 0;

    static PoolOdds Of(Array<Row<TreasureSetting>> rows);
    static PoolOdds Of(uint32_t treasureGroup);
    /// Removes and logs all entries but heroes that the tables know.
    void KeepHeroes();
    std::optional<float> ChanceOf(RareType rare) const;
};

/// Like "1.50%"; empty for null.
Text ChanceText(std::optional<float> chance);

/// A line with a name and its chance.
class DrawCardDetailProbObj final : public Component {
    COMPONENT(DrawCardDetailProbObj)

public:
    void SetData(const PoolEntry& entry);

private:
    Handle<Label> _name, _prob;
    Handle<SceneObject> _pickUp;
};

/// A hero's card; a press opens the hero's information.
class DrawCardDetailCellHero final : public Component {
    COMPONENT(DrawCardDetailCellHero)

public:
    /// `showProb` shows the chance, and whether the player owns the hero.
    void SetDataForDraw(const PoolEntry& entry, bool showProb);

protected:
    void OnCreated() override;

private:
    Handle<HeroMediumObj> _heroMediumObj;
    Handle<SceneObject> _probObj, _pickUp;
    Handle<Label> _prob;
    Array<Handle<SceneObject>> _haves;  // owned, and not
    uint32_t _heroId = 0;
};

/// The icon of a row of any kind.
class DrawCardItemEquipDetailCellObj final : public Component {
    COMPONENT(DrawCardItemEquipDetailCellObj)

public:
    void SetData(const PoolEntry& entry);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _prob;
    Handle<SceneObject> _pickUp, _haveHeroNoTag;
    Row<TreasureSetting> _xml;
};

}  // namespace game
