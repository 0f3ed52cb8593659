#pragma once

#include "core/Window.h"
#include "protocol/records/Rewards.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

class PriceTag;
class SuperIcon;
struct IAPSetting;

/// The offer windows take records of timed offers. This makes such a record for a product without a time limit.
Ref<IAPShopTimeOpenData> TimelessOffer(uint32_t iapId);
/// For a product that is shown without its buy button.
Ref<IAPShopTimeOpenData> EndedOffer(uint32_t iapId);

/// One thing that an offer holds.
class IAPBuyConfirmItemCell final : public ListCell {
    COMPONENT(IAPBuyConfirmItemCell)

public:
    /// `isShowResIconTitle` shows the label for bought points.
    void SetData(const Ref<ShowGetResult>& reward, bool isShowResIconTitle);

private:
    Handle<SuperIcon> _SuperIcon;
    Handle<SceneObject> ResIconTitle;
};

/// The base of the two windows that show the page of an offer: its banner, price, contents, time and buy button.
class OfferWindow : public Window {
    COMPONENT(OfferWindow)

public:
    using Offers = Array<Ref<IAPShopTimeOpenData>>;

    static Text BannerPicPath(const Text& picName);
    /// The banners, so that paging loads nothing.
    static Array<Text> Assets(const Offers& datas);

protected:
    /// Leaves out offers without a product on the player's platform.
    static Offers WithProducts(Offers datas);
    /// `timeIsUp` runs when the offer's countdown ends.
    void SetShow(const IAPShopTimeOpenData& offer, Action<> timeIsUp);
    void StopCountdown();
    Row<IAPSetting> Product() const { return _iapXml; }
    virtual void SureBtnClick() = 0;

    void OnPlaced() override;
    void OnOutdated() override { SetTime(); }

private:
    Handle<Image> _bannerPic;
    Handle<Label> _titleText, _tipText;
    Handle<PriceTag> _price;
    Handle<Button> _sureBtn;
    Handle<SceneObject> _buyObj, _buyComplete, _qtmPercentOffObj, GetTableFrame;
    Handle<ScrollList> Scroller;
    Handle<IAPBuyConfirmItemCell> _itemTemplate;
    ListView<Ref<ShowGetResult>, IAPBuyConfirmItemCell> _getTable;
    AssetSlot<Sprite> _laterBanners {AssetSlot<Sprite>::Failures::Remember};  // of offers that came later
    Row<IAPSetting> _iapXml;
    DateTime _startTime;
    Action<> _timeIsUp;

    void SetBanner();
    /// Shows the time that is left, and the buy button if the product can be bought.
    void SetTime();
    void SetTable();
};

}  // namespace game
