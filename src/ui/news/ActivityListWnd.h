#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/records/Banners.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/loading/AssetSlot.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct M2C_GetSetAward;
}  // namespace protocol

namespace game {

class PriceTag;
struct IAPSetting;
struct SetAwardSetting;

/// One banner of the list. The selected one stands out to the right.
class ActivityListObj final : public ListCell {
    COMPONENT(ActivityListObj)

public:
    void SetData(const BannerActivityListData& banner, const Asset<SpriteAtlas>& bannerPicAtlas, bool isSelected);

private:
    Handle<Image> _banner;
    Handle<SceneObject> _hit, _select;
    float _selectShift = 20;
};

/// Lists the banners of events, offers and draws. The selected one is shown large, with its buttons.
class ActivityListWnd final : public Window {
    COMPONENT(ActivityListWnd)

public:
    using Banner = Ref<BannerActivityListData>;
    /// After `All`, the numbers are those of the banners' `ShowType`.
    enum class PageType : int32_t { All, Activity, Shop, Draw };

    /// One product of a banner that sells several.
    class ShopBtn final : public Component {
        COMPONENT(ShopBtn)

    public:
        void Init(Action<uint32_t> buyBack);
        /// Without a row it is hidden.
        void SetData(Row<IAPSetting> xml);

    private:
        Handle<SceneObject> _buyObj, _buyComplete;
        Handle<Button> _buyBtn;
        Handle<PriceTag> _price;
        Row<IAPSetting> _xml;
    };

    static const WindowSetup Setup;
    /// 0 selects the first banner. With `arriveMode` only events are listed.
    static void Create(int64_t defaultSelectId, Action<Banner> goToBack, bool arriveMode);
    void SetData(int64_t defaultSelectId, Action<Banner> goToBack, bool arriveMode);
    const Banner& GetSelectData() const { return _selectData; }

protected:
    void OnCreated() override;
    void OnOutdated() override;

private:
    Handle<SceneObject> _tabBtnArea, _shopBtnsObj, _setAwardBtnArea, _notGetSetAwardBtn, _emptyText;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<ScrollList> _scroller;
    Handle<ActivityListObj> _cellTemplate;
    Handle<Image> _banner;
    Handle<Button> _goToBtn, _getSetAwardBtn;
    Array<Handle<ShopBtn>> _shopBtns;
    Handle<Label> _notGetText;
    TabSet<PageType> _tabs;
    ListView<Banner, ActivityListObj> _showDatas;
    Banner _selectData;
    AssetSlot<Sprite> _loadBanners {AssetSlot<Sprite>::Failures::Remember};
    Action<Banner> _goToBack;
    Busy _busy;

    void UpdateWnd(int64_t defaultSelectId);
    void Select(const Banner& banner);
    void LoadBanner();
    void UpdateBtn();
    void UpdateShopBtns();
    void UpdateSetAward();
    void UpdateTip();
    /// What the selected banner gives for following its link; null for other banners.
    Row<SetAwardSetting> SetAward() const;

    void GoToBtnClick();
    Routine FollowLink(Text address, Row<SetAwardSetting> award);
    void SetAwardBtnClick();
    void GetSetAwardRecv(Ref<M2C_GetSetAward> reply);
    void BuyClickBack(uint32_t iapId);
};

}  // namespace game
