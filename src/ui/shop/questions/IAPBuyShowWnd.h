#pragma once

#include "core/Window.h"

namespace game {

class BenefitList;
class PriceTag;
struct IAPSetting;

/// Shows all that a product brings, and asks whether to buy it. The caller then buys it.
class IAPBuyShowWnd final : public AnswerWindow<> {
    COMPONENT(IAPBuyShowWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<IAPSetting> iapXml, Action<> buyBack);
    void SetData(Row<IAPSetting> iapXml);

private:
    Handle<BenefitList> _benefits;
    Handle<PriceTag> _price;
    Handle<Image> _bannerShopIcon;
    Handle<Label> _titleText, _comment, _showChangeNum;
    Handle<Button> _buyBtn;
    Handle<SceneObject> _buyBtnMask, _showChangeNumObj, _passTip, _infoAreaAll;

    void ShowContents(const IAPSetting& product);
};

/// Points to the publisher's page about a product that is cheaper there.
class IAPBuyPercentOffWnd final : public Window {
    COMPONENT(IAPBuyPercentOffWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<IAPSetting> iapXml);
    void SetData(Row<IAPSetting> iapXml);

private:
    Asset<SpriteAtlas> _bannerAtlas;
    Handle<Image> _banner;
    Handle<Label> _comment;
    Handle<Button> _sureBtn;
};

}  // namespace game
