#pragma once

#include "protocol/records/Heroes.h"
#include "protocol/records/Items.h"
#include "rules/items/RewardItems.h"
#include "state/OrderedMap.h"

namespace protocol {
struct C2M_HeroStrengthen;
}

namespace game {

/// What a plan takes of one item. Only the item's first stack is used.
struct HeroStrengthenCostItemData {
    Ref<ItemData> Item;  // null when the player has none
    uint32_t CostAmount = 0;

    uint32_t RemainAmount() const { return Item && Item->Amount > CostAmount ? Item->Amount - CostAmount : 0; }
    bool CheckCost(uint32_t amount) const { return RemainAmount() >= amount; }
    HeroStrengthenCostItemData Clone() const { return *this; }
};

/// A plan to strengthen a hero: its steps, and the items and money that they cost.
class HeroStrengthenCalculationResult {
public:
    using Parameters = Array<Ref<HeroStrengthenParameter>>;

    uint32_t OldMoney;
    uint32_t AccumulationCostMoney = 0;
    OrderedMap<uint32_t, HeroStrengthenCostItemData> AccumulationCostItems;

    HeroStrengthenCalculationResult();

    /// Adds all of it to the costs. When the player has too little, it adds nothing and returns false.
    bool CostItemsAndMoney(const Array<AwardItem>& needItems, uint32_t needMoney);
    /// Adds up to `needAmount` to the costs, as far as the player has them, and returns how many.
    uint32_t CostItem(uint32_t itemId, uint32_t needAmount);

    /// With an empty array the step is a breakthrough alone. With a null one it adds nothing.
    void AddStrengthenLevelData(HeroStrengthenKind kind, int32_t breakthroughLevel, const Parameters& parameters);
    /// Without parameters it adds nothing.
    void AddStrengthenData(HeroStrengthenKind kind, const Parameters& parameters);

    bool CanStrengthen() const { return !_steps.IsEmpty(); }
    Ref<C2M_HeroStrengthen> ToProtocol(const Guid& heroId) const;

private:
    Array<Ref<HeroStrengthenData>> _steps = Empty;

    HeroStrengthenCostItemData CostSoFar(uint32_t itemId) const;
};

}  // namespace game
