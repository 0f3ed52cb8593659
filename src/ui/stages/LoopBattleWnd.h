#pragma once

#include "ui/widgets/costs/AmountQuestion.h"

namespace game {

/// Asks how often a battle is to be repeated.
class LoopBattleWnd final : public AmountQuestion {
    COMPONENT(LoopBattleWnd)

public:
    enum class CostType : uint8_t { AP, Item };

    static const WindowSetup Setup;
    static void Create(CostType type, uint32_t costItemId, const Text& content, int32_t onceCostAmount, int32_t maxTimes, bool useMax,
                       Action<int32_t> backAction);
    void SetData(CostType type, uint32_t costItemId, const Text& content, int32_t onceCostAmount, const Terms& terms);

protected:
    void OnAmountChanged() override;

private:
    Asset<SpriteAtlas> _smallItemAtlas;
    Handle<Label> _content, _costName, _oldAmount, _newAmount;
    Handle<Image> _apIcon, _itemIcon;
    uint32_t _costItemId = 0;  // 0 for stamina
    int64_t _onceCostAmount = 0;

    void SetCost(CostType type, uint32_t costItemId);
};

}  // namespace game
