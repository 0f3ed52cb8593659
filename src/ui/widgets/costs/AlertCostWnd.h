#pragma once

#include "ui/widgets/costs/CostQuestion.h"

namespace game {

/// Asks before money or an item is spent.
class AlertCostWnd final : public CostQuestion {
    COMPONENT(AlertCostWnd)

public:
    static const WindowSetup Setup;
    /// `getContent` makes the text from the cost. `itemAmount` replaces the amount that the player really owns.
    static void Create(uint32_t itemId, uint32_t costValue, const Text& title, Func<Text(int64_t)> getContent, Action<> notEnoughCallBack,
                       Action<> callBack, std::optional<uint32_t> itemAmount = {});
    void SetData(uint32_t itemId, uint32_t costValue, const Text& title, const Func<Text(int64_t)>& getContent, Action<> notEnoughCallBack,
                 std::optional<uint32_t> itemAmount);

protected:
    std::optional<Shortage> FindShortage() const override;
    void OnOutdated() override { ShowCost(); }

private:
    Handle<CostLine> _costLine;
    uint32_t _itemId = 0, _costValue = 0;
    std::optional<uint32_t> _itemAmount;
    uint32_t _oriValue = 0;  // the owned amount that was last shown

    void ShowCost();
};

}  // namespace game
