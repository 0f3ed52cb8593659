#include "ui/widgets/counters/ResShowObj.h"

#include "core/Doors.h"
#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/AccountChargeManager.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(ResShowObj, _itemSmallAtlas, _icon, _amounts, _iconBtn, _goShopBtn, _goExchangeBtn)

void ResShowObj::OnCreated() {
    _iconBtn->Click.Add({this, &ResShowObj::IconBtnClick});
    for (const auto& button : {_goShopBtn, _goExchangeBtn}) button->Click.Add({this, &ResShowObj::GoBtnClick});
    for (Event<>* changed :
         {&CoinManager::UpdateCoinAction, &Service<AccountChargeManager>().UpdateAction, &Service<ItemManager>().UpdateAction}) {
        changed->Add({this, &ResShowObj::UpdateAmount});
    }
    if (_itemId != 0) UpdateAmount();  // the data may have been set while the page was hidden
}

void ResShowObj::Reset() {
    _itemId = 0;
    _currency = Currency::None;
    _goBack = {};
    _goShopBtn->Hide();
    _goExchangeBtn->Hide();
    for (const Handle<Label>& amount : _amounts) amount->Hide();
}

void ResShowObj::SetData(uint32_t itemId, Action<> goBack, BtnType btnType) {
    Reset();
    _itemId = itemId;
    _currency = CurrencyOf(itemId);
    SetItemIcon(_icon, _itemSmallAtlas, itemId);

    if (btnType != BtnType::None) _goBack = std::move(goBack);
    Handle<Button> button = ButtonFor(btnType);
    if (button) button->Show();
    const uint32_t place = button ? 0 : 1;
    if (place < _amounts.Count()) _amounts[place]->Show();
    UpdateAmount();
}

void ResShowObj::SetData(uint32_t itemId, Action<> goBack, uint32_t shopTabId) {
    Row<ShopTabSetting> tab = Tables().ShopTab.Find(shopTabId);
    SetData(itemId, std::move(goBack), tab && tab->TabType == ShopTabType::Shop ? BtnType::Shop : BtnType::Exchange);
}

void ResShowObj::ShowItem(Row<ItemSetting> item) {
    Show(bool(item));
    if (item) SetData(item->Id);
}

Handle<Button> ResShowObj::ButtonFor(BtnType btnType) const {
    if (btnType == BtnType::Exchange || btnType == BtnType::GoShopExchange) return _goExchangeBtn;
    const bool isSold = _currency != Currency::Money || GetParameter(ParameterDefine::ShopWnd_BuyMoney_ShopTabId) != 0;
    return btnType == BtnType::Shop && isSold ? _goShopBtn : nullptr;
}

void ResShowObj::UpdateAmount() {
    Text text = "";
    if (_currency != Currency::GuildWarRes) {
        text = GUIExtensions::Thousands(HeldAmount(_itemId));
    } else if (GetShowValue) {
        text = GUIExtensions::Thousands(GetShowValue());
    }
    for (const Handle<Label>& amount : _amounts) amount->text = text;
}

void ResShowObj::IconBtnClick() {
    const bool isPoint = _currency == Currency::Point;
    Row<ItemSetting> item = Tables().Item.Find(isPoint ? FreePointItemId() : _itemId);
    if (_currency == Currency::GuildWarRes) return Doors::ItemInfo(item, GetShowValue, /*showAmount=*/true);
    ShowTipInfo::ShowWnd(item);
}

}  // namespace game
