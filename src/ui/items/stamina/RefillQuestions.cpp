#include "ui/items/stamina/RefillQuestions.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "state/managers/ItemManager.h"
#include "ui/items/stamina/Stamina.h"
#include "ui/shared/items/HeldItems.h"
#include "ui/widgets/costs/CostLine.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(RefillByPointWnd, _shopAmountText, _addOldValue, _addNewValue)
COMPONENT_FIELDS(AddApByPointWnd)
COMPONENT_FIELDS(AddBpByPointWnd)
COMPONENT_FIELDS(UseItemWnd, _itemSmallAtlas, _itemObj, _itemName, _content, _addName, _addOldValue, _addNewValue, _apIcon, _bpIcon,
                 _stockLine)
const WindowSetup AddApByPointWnd::Setup {.Template = "Assets/Bundles/GUI/AddAPWnd/AddApByPointWnd"};
const WindowSetup AddBpByPointWnd::Setup {.Template = "Assets/Bundles/GUI/AddBPWnd/AddBpByPointWnd"};
const WindowSetup UseItemWnd::Setup {.Template = "Assets/Bundles/GUI/UseItemWnd/UseItemWnd"};

void AddApByPointWnd::Create(Row<ShopSetting> shopXml, Action<> notEnoughCallBack, Action<> callSureBack) {
    Open<AddApByPointWnd>(callSureBack, &Stamina::AP, shopXml, notEnoughCallBack);
}

void AddBpByPointWnd::Create(Row<ShopSetting> shopXml, Action<> notEnoughCallBack, Action<> callSureBack) {
    Open<AddBpByPointWnd>(callSureBack, &Stamina::BP, shopXml, notEnoughCallBack);
}

void RefillByPointWnd::SetData(const Stamina* stamina, Row<ShopSetting> shopXml, Action<> notEnoughCallBack) {
    _stamina = stamina;
    _shopItemXml = shopXml;
    const int64_t now = stamina->Now(), gain = stamina->GainOf(*shopXml);
    const Text coin = ItemName(IsChargeOnly() ? ChargePointItemId() : FreePointItemId());
    SetQuestion(GetString(stamina->TitleText), FormatString(stamina->CostText, coin, shopXml->Price, gain), std::move(notEnoughCallBack));
    ShowCost(PointCost::Of(shopXml->Price, IsChargeOnly()), !IsChargeOnly());
    _shopAmountText->text = stamina->PurchasesLeft(stamina->NoLimitText);
    _addOldValue->text = Format("{0}", now);
    _addNewValue->text = Format("{0}", now + gain);
}

void RefillByPointWnd::OnOutdated() {
    // A new day begins with the cheapest offer again.
    if (_stamina->NextOffer() != _shopItemXml) return Close();
    SetData(_stamina, _shopItemXml, NotEnoughCallBack());
}

bool RefillByPointWnd::IsChargeOnly() const {
    return _shopItemXml->CoinType == CoinType::ChargePoint;
}

std::optional<CostQuestion::Shortage> RefillByPointWnd::FindShortage() const {
    return PointShortage(_shopItemXml->Price, IsChargeOnly() ? _shopItemXml->Price : 0);
}

void UseItemWnd::Create(const UseItemInfo& info, Action<const UseItemInfo&> useItemAction) {
    auto answer = [info, useItemAction](int32_t amount) {
        UseItemInfo chosen = info;
        chosen.SelectNumber = static_cast<uint32_t>(amount);
        useItemAction(chosen);
    };
    Open<UseItemWnd>(Action<int32_t>::Around(useItemAction, answer), info);
}

void UseItemWnd::SetData(const UseItemInfo& info) {
    _info = info;
    _itemObj->SetData(info.ItemXml);
    _itemName->text = info.ItemName;
    _content->text = info.Comment;

    const bool isBP = info.Feature == UseItemInfo::InfoFeature::AddBP;
    _addName->text = GetString(TextId(isBP ? "Items.Morale" : "Widgets.Stamina"));
    _apIcon->Show(info.Feature == UseItemInfo::InfoFeature::AddAP);
    _bpIcon->Show(isBP);
    const Row<ItemSetting> symbol = isBP ? FirstItemWith(ItemFeature::BP) : nullptr;
    if (symbol) SetSprite(_bpIcon, _itemSmallAtlas, symbol->Icon);

    AmountQuestion::SetData({.Most = static_cast<int32_t>(info.MaxNumber), .Start = static_cast<int32_t>(info.SelectNumber)});
}

void UseItemWnd::OnOutdated() {
    const Ref<ItemData> stack = _info->ItemData ? Service<ItemManager>().GetItem(_info->ItemData->UniqueId) : nullptr;
    if (!stack) return Close();  // it was used up
    _info = UseItemInfo(_info->Feature, stack);
    SetMost(static_cast<int32_t>(_info->MaxNumber));
    AmountQuestion::OnOutdated();
}

void UseItemWnd::OnAmountChanged() {
    _info->SelectNumber = static_cast<uint32_t>(Amount());
    _addOldValue->text = Format("{0}", _info->OldValue);
    _addNewValue->text = Format("{0}", _info->NewValue());
    _stockLine->SetChange(_info->ItemXml ? _info->ItemXml->Id : 0, _info->OldItemAmount, _info->NewItemAmount());
}

}  // namespace game
