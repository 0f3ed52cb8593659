#include "ui/shop/offers/IAPBuyConfirmSelectWnd.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "state/managers/IAPShopManager.h"
#include "ui/shared/shop/BuyProduct.h"
#include "ui/shared/shop/ShopCell.h"

namespace game {

COMPONENT_FIELDS(IAPBuyConfirmSelectListCell, _shopBannerIconAtlas, _shopBtn, _banner, _titleTagIcon, _name, _limitTimeVal, _newTagIcon,
                 _limitTimeObj, Select)
COMPONENT_FIELDS(IAPBuyConfirmSelectWnd, _btnGridScroll, _btnTemplate)
const WindowSetup IAPBuyConfirmSelectWnd::Setup {.Template = "Assets/Bundles/GUI/IAPBuyConfirmWnd/IAPBuyConfirmSelectWnd"};

void IAPBuyConfirmSelectListCell::SetData(Row<IAPSetting> iapXml, Action<> click) {
    _shopBtn->Click.Add(std::move(click));
    _name->text = iapXml->Name;
    SetSprite(_banner, _shopBannerIconAtlas, iapXml->ProductIcon);
    SetTitleTag(_titleTagIcon, iapXml->TitleIcon);
    _newTagIcon->Show(iapXml->ShowNewTag);

    const auto [start, end] = PeriodOf(*iapXml);
    const bool countsDown = GData::ServerTime() >= start && !OwnedInstead(iapXml) && end != DateTime();
    _limitTimeObj->Show(countsDown);
    if (countsDown) ShopCommodity::SetLimitTimeVal(_limitTimeVal, end);
}

void IAPBuyConfirmSelectWnd::Create(const Offers& datas) {
    const Offers kept = WithProducts(datas);
    if (!kept.IsEmpty()) Open<IAPBuyConfirmSelectWnd>(kept);
}

void IAPBuyConfirmSelectWnd::SetData(const Offers& datas) {
    _datas = datas;
    _showData = datas.First();
    auto fill = [this](const Ref<IAPShopTimeOpenData>& offer, IAPBuyConfirmSelectListCell& button) {
        const Action<> select {this, [this, offer] {
            _showData = offer;
            ShowSelected();
        }};
        button.SetData(IAPShopManager::GetIAPSetting(offer->IAPId), select);
    };
    _showBtns.Fill(datas, _btnTemplate, _btnGridScroll, fill);
    ShowSelected();
}

void IAPBuyConfirmSelectWnd::ShowSelected() {
    for (uint32_t i = 0; i < _datas.Count(); ++i) _showBtns.Cells()[i]->SetSelect(_datas[i] == _showData);
    SetShow(*_showData, {this, &IAPBuyConfirmSelectWnd::ShowSelected});
}

void IAPBuyConfirmSelectWnd::SureBtnClick() {
    BuyProduct(Product());
}

}  // namespace game
