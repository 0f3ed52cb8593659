#include "ui/shop/questions/IAPBuyShowWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "engine/platform/Device.h"
#include "rules/items/ItemRows.h"
#include "state/managers/IAPShopManager.h"
#include "ui/shop/ShopWnd.h"
#include "ui/shop/benefits/BenefitList.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(IAPBuyShowWnd, _benefits, _price, _bannerShopIcon, _titleText, _comment, _showChangeNum, _buyBtn, _buyBtnMask,
                 _showChangeNumObj, _passTip, _infoAreaAll)
COMPONENT_FIELDS(IAPBuyPercentOffWnd, _bannerAtlas, _banner, _comment, _sureBtn)
const WindowSetup IAPBuyShowWnd::Setup {
    .Template = "Assets/Bundles/GUI/IAPBuyShowWnd/IAPBuyShowWnd", .On = Layer::Front, .Assets = {ShopWnd::shopIconAtlasPath}};
const WindowSetup IAPBuyPercentOffWnd::Setup {.Template = "Assets/Bundles/GUI/IAPBuyPercentOffWnd/IAPBuyPercentOffWnd"};

void IAPBuyShowWnd::Create(Row<IAPSetting> iapXml, Action<> buyBack) {
    Open<IAPBuyShowWnd>(buyBack, iapXml);
}

void IAPBuyShowWnd::SetData(Row<IAPSetting> iapXml) {
    _titleText->text = iapXml->Name;
    SetSprite(_bannerShopIcon, Loaded<SpriteAtlas>(ShopWnd::shopIconAtlasPath), iapXml->ProductIcon);
    _price->SetPrice(PublisherCoinItemId(), iapXml->Price);
    ShowContents(*iapXml);

    _comment->text = iapXml->Comment;
    _passTip->Show(iapXml->URLIndex > 0);
    _infoAreaAll->Show(iapXml->URLIndex > 0 || !iapXml->Comment.Trim().IsEmpty());
    _showChangeNumObj->Show(iapXml->LimitType != IAPLimitType::None);
    _showChangeNum->text = Format("{0}/{1}", Service<IAPShopManager>().GetCanBuyAmount(iapXml, 1), iapXml->LimitAmount);

    _buyBtnMask->Show(!CanBuyNow(iapXml));
    _buyBtn->Click.Add({this, [this] { Answer(); }});
    if (iapXml->IsQTMPercentOff) IAPBuyPercentOffWnd::Create(iapXml);
}

void IAPBuyShowWnd::ShowContents(const IAPSetting& product) {
    _benefits->AddPoints(product.GetPoint, product.GetFreePoint);
    for (const Ref<ShowGetResult>& reward : SuperIcon::CreateData(Tables().Treasures.Find(product.TreasureId()))) {
        _benefits->AddDirect().SetShowResult(*reward);
    }
    if (product.Effect == IAPEffect::GiveItem) _benefits->AddDirect().SetShowResult(product.ItemId(), product.ItemAmount());
    _benefits->AddBenefits(product.VIPGroupId());
}

void IAPBuyPercentOffWnd::Create(Row<IAPSetting> iapXml) {
    Open<IAPBuyPercentOffWnd>(iapXml);
}

void IAPBuyPercentOffWnd::SetData(Row<IAPSetting> iapXml) {
    SetSprite(_banner, _bannerAtlas, GameDefine::IsR18 ? iapXml->QTMPercentOffBanner + "_x" : iapXml->QTMPercentOffBanner);
    _comment->text = iapXml->QTMPercentOffComment;
    _sureBtn->Click.Add({this, [this, iapXml] {
        Close();
        Device::OpenAddress(GameDefine::IsR18 ? iapXml->QTMPercentURLr : iapXml->QTMPercentUrl);
    }});
}

}  // namespace game
