#include "state/heroes/HeroStrengthenCalculationResult.h"

#include "protocol/Heroes.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"

namespace game {

HeroStrengthenCalculationResult::HeroStrengthenCalculationResult() : OldMoney(Service<CoinManager>().Money()) {}

HeroStrengthenCostItemData HeroStrengthenCalculationResult::CostSoFar(uint32_t itemId) const {
    const HeroStrengthenCostItemData* cost = AccumulationCostItems.Find(itemId);
    return cost ? *cost : HeroStrengthenCostItemData {Service<ItemManager>().GetItem(itemId)};
}

bool HeroStrengthenCalculationResult::CostItemsAndMoney(const Array<AwardItem>& needItems, uint32_t needMoney) {
    if (needMoney > OldMoney - std::min(AccumulationCostMoney, OldMoney)) return false;
    OrderedMap<uint32_t, HeroStrengthenCostItemData> changed;
    for (auto [itemId, amount] : needItems) {
        if (amount == 0) continue;
        if (!changed.Contains(itemId)) changed[itemId] = CostSoFar(itemId);
        HeroStrengthenCostItemData& cost = changed[itemId];
        if (!cost.CheckCost(amount)) return false;
        cost.CostAmount += amount;
    }
    AccumulationCostMoney += needMoney;
    for (const auto& [itemId, cost] : changed) AccumulationCostItems[itemId] = cost;
    return true;
}

uint32_t HeroStrengthenCalculationResult::CostItem(uint32_t itemId, uint32_t needAmount) {
    HeroStrengthenCostItemData cost = CostSoFar(itemId);
    if (!cost.Item) return 0;
    const uint32_t taken = std::min(needAmount, cost.RemainAmount());
    cost.CostAmount += taken;
    AccumulationCostItems[itemId] = cost;
    return taken;
}

void HeroStrengthenCalculationResult::AddStrengthenLevelData(HeroStrengthenKind kind, int32_t breakthroughLevel,
                                                             const Parameters& parameters) {
    if (!parameters.IsNull())
        _steps.Add(New<HeroStrengthenData>({.Kind = kind, .BreakthroughLevel = breakthroughLevel, .Parameters = parameters}));
}

void HeroStrengthenCalculationResult::AddStrengthenData(HeroStrengthenKind kind, const Parameters& parameters) {
    if (!parameters.IsEmpty()) AddStrengthenLevelData(kind, 0, parameters);
}

Ref<C2M_HeroStrengthen> HeroStrengthenCalculationResult::ToProtocol(const Guid& heroId) const {
    return New<C2M_HeroStrengthen>({.HeroId = heroId, .Datas = _steps});
}

}  // namespace game
