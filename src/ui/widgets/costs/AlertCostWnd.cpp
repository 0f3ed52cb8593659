#include "ui/widgets/costs/AlertCostWnd.h"

#include "core/Widgets.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

COMPONENT_FIELDS(AlertCostWnd, _costLine)
const WindowSetup AlertCostWnd::Setup {.Template = "Assets/Bundles/GUI/AlertCostWnd/AlertCostWnd"};

void AlertCostWnd::Create(uint32_t itemId, uint32_t costValue, const Text& title, Func<Text(int64_t)> getContent,
                          Action<> notEnoughCallBack, Action<> callBack, std::optional<uint32_t> itemAmount) {
    Open<AlertCostWnd>(callBack, itemId, costValue, title, getContent, notEnoughCallBack, itemAmount);
}

void AlertCostWnd::SetData(uint32_t itemId, uint32_t costValue, const Text& title, const Func<Text(int64_t)>& getContent,
                           Action<> notEnoughCallBack, std::optional<uint32_t> itemAmount) {
    _itemId = itemId;
    _costValue = costValue;
    _itemAmount = itemAmount;
    ShowCost();
    SetQuestion(title, getContent(costValue), std::move(notEnoughCallBack));
}

void AlertCostWnd::ShowCost() {
    const bool isMoney = _itemId == MoneyItemId();
    const uint32_t held = isMoney ? Service<CoinManager>().Money() : Service<ItemManager>().GetItemAmount(_itemId);
    _oriValue = _itemAmount.value_or(held);
    _costLine->SetData(_itemId, _oriValue, _costValue);
}

std::optional<CostQuestion::Shortage> AlertCostWnd::FindShortage() const {
    if (_oriValue >= _costValue) return {};
    return Shortage {_itemId, _itemId == MoneyItemId()};
}

}  // namespace game
