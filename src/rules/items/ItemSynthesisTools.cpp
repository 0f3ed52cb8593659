#include "rules/items/ItemSynthesisTools.h"

#include "settings/GameSettingContext.h"

namespace game {

ItemCosts ItemSynthesisTools::GetSynthesisCost(const GameSettingContext& settings, Row<ItemSetting> itemXml, bool useSafe,
                                               uint32_t safeItemId, uint32_t synthesisNum, const HeldAmount& getItemAmount) {
    ItemCosts costs;
    if (!itemXml) return costs;
    useSafe = useSafe && safeItemId != 0;
    auto findSet = [&](uint32_t itemId) -> Row<ItemSynthesisSetSetting> {
        auto set = settings.ItemSynthesisSets.Find(itemId);
        return set && set->SynthesisSourceId != 0 ? set : nullptr;
    };

    Array<Row<ItemSynthesisSetSetting>> passed;  // rows that lead back to themselves end the walk
    for (auto set = findSet(itemXml->Id); set && synthesisNum != 0 && !passed.Contains(set); set = findSet(set->SynthesisSourceId)) {
        passed.Add(set);
        const uint32_t source = set->SynthesisSourceId;
        if (!settings.Item.Find(source)) break;
        if (useSafe) costs.Add(safeItemId, synthesisNum * set->SynthesisSafeCostItemNum);

        const uint32_t total = costs.AmountOf(source) + synthesisNum * (useSafe ? set->SafeSynthesisCostNum : set->SynthesisCostNum);
        const uint32_t held = getItemAmount(source);
        const bool isLast = held >= total || !findSet(source);
        costs.Set(source, isLast ? total : held);
        synthesisNum = isLast ? 0 : total - held;
    }
    return costs;
}

ItemCosts ItemSynthesisTools::GetTransformCost(const GameSettingContext& settings, Row<ItemSynthesisSetting> synthesisXml,
                                               Row<ItemSetting> itemXml, uint32_t selectMaterialItemId, bool useSafe, uint32_t safeItemId,
                                               uint32_t transformNum) {
    ItemCosts costs;
    if (!synthesisXml || !itemXml || selectMaterialItemId == 0 || selectMaterialItemId == itemXml->Id) return costs;
    if (!synthesisXml->Items.Contains(selectMaterialItemId) || !settings.Item.Find(selectMaterialItemId)) return costs;
    useSafe = useSafe && safeItemId != 0;
    if (useSafe) costs.Set(safeItemId, transformNum * synthesisXml->TransformSafeCostItemNum);
    const uint32_t cost = useSafe ? synthesisXml->SafeTransformCostNum : synthesisXml->TransformCostNum;
    costs.Add(selectMaterialItemId, transformNum * cost);
    return costs;
}

}  // namespace game
