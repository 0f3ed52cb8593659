#pragma once

#include "ui/shop/offers/OfferWindow.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

/// The button that selects an offer, with the time that is left.
class IAPBuyConfirmSelectListCell final : public Component {
    COMPONENT(IAPBuyConfirmSelectListCell)

public:
    void SetData(Row<IAPSetting> iapXml, Action<> click);
    void SetSelect(bool select) { Select->Show(select); }

private:
    Asset<SpriteAtlas> _shopBannerIconAtlas;
    Handle<Button> _shopBtn;
    Handle<Image> _banner, _titleTagIcon;
    Handle<Label> _name, _limitTimeVal;
    Handle<SceneObject> _newTagIcon, _limitTimeObj, Select;
};

/// Lists offers beside the page of the selected one. It stays open after a purchase.
class IAPBuyConfirmSelectWnd final : public OfferWindow {
    COMPONENT(IAPBuyConfirmSelectWnd)

public:
    static const WindowSetup Setup;
    /// Does nothing if no offer has a product on the player's platform.
    static void Create(const Offers& datas);
    void SetData(const Offers& datas);

protected:
    void SureBtnClick() override;

private:
    Handle<SceneObject> _btnGridScroll;
    Handle<IAPBuyConfirmSelectListCell> _btnTemplate;
    RecycleList<IAPBuyConfirmSelectListCell> _showBtns;
    Offers _datas;
    Ref<IAPShopTimeOpenData> _showData;

    void ShowSelected();
};

}  // namespace game
