#pragma once

#include "rules/items/ItemCosts.h"
#include "rules/items/ItemRows.h"

#include <functional>

namespace game {

class GameSettingContext;

/// What it costs to make items from others. With `useSafe` it also takes safe items, and the safe numbers of the rows count.
struct ItemSynthesisTools {
    using HeldAmount = std::function<uint32_t(uint32_t itemId)>;

    /// If the player has too few of the source item, the rest is made from that item's own source, and so on. The last one can cost more
    /// than the player holds.
    static ItemCosts GetSynthesisCost(const GameSettingContext& settings, Row<ItemSetting> itemXml, bool useSafe, uint32_t safeItemId,
                                      uint32_t synthesisNum, const HeldAmount& getItemAmount);

    /// Empty when the material cannot become the item.
    static ItemCosts GetTransformCost(const GameSettingContext& settings, Row<ItemSynthesisSetting> synthesisXml, Row<ItemSetting> itemXml,
                                      uint32_t selectMaterialItemId, bool useSafe, uint32_t safeItemId, uint32_t transformNum);
};

}  // namespace game
