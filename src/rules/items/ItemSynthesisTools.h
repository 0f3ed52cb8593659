#pragma once

#include "rules/items/ItemCosts.h"
#include "rules/items/ItemRows.h"

#include <functional>

namespace game {

class GameSettingContext;

/// What it costs to make items from others. With a safe item beside them, a row's safe numbers count.
struct ItemSynthesisTools {
    using HeldAmount = std::function<uint32_t(uint32_t itemId)>;

    /// What the player lacks of the source is made from its own source, and so on. The last one may cost more than is held.
    static ItemCosts GetSynthesisCost(const GameSettingContext& settings, Row<ItemSetting> itemXml, bool useSafe, uint32_t safeItemId,
                                      uint32_t synthesisNum, const HeldAmount& getItemAmount);

    /// Empty when the material cannot become the item.
    static ItemCosts GetTransformCost(const GameSettingContext& settings, Row<ItemSynthesisSetting> synthesisXml, Row<ItemSetting> itemXml,
                                      uint32_t selectMaterialItemId, bool useSafe, uint32_t safeItemId, uint32_t transformNum);
};

}  // namespace game
