#pragma once

#include "ui/shared/screens/ScreenWindow.h"
#include "ui/shared/shop/ShopPurchase.h"
#include "ui/shared/shop/TickedGoods.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class ResShowObj;
class ShopPage;
class TabButtonObj;
class VIPFuncAddObj;

/// The shop or the exchange, with its tabs at the side and what the selected one sells.
class ShopWnd final : public ScreenWindow {
    COMPONENT(ShopWnd)

public:
    using CallBackWnd = ReturnTarget;
    /// The groups of the exchange's tabs: weekly, monthly, contracts, events.
    enum class Page : uint8_t { 通常_毎週, 通常_毎月, 契約, 事件 };

    static constexpr Text Path = "Assets/Bundles/GUI/ShopWnd/ShopWnd";
    static constexpr Text shopAtlasPath = "Assets/Bundles/LoadData/BannerShop/BannerShop";
    static constexpr Text shopIconAtlasPath = "Assets/Bundles/LoadData/BannerShopIcon/BannerShopIcon";
    static const WindowSetup Setup;

    /// Without `backWndObj`, the back button leads to the hub.
    static void Create(uint32_t defaultTabId, Ref<CallBackWnd> backWndObj = {});
    /// Opens the exchange tab that takes this item, or the first.
    static void CreateGoItemExchange(uint32_t itemId, Ref<CallBackWnd> backWndObj = {});
    // Open the tabs that sell money and points.
    static void OpenBuyMoney();
    static void OpenBuyPoint();

    static Array<Text> Assets(uint32_t defaultTabId, const Ref<CallBackWnd>&);
    void SetData(uint32_t defaultTabId, const Ref<CallBackWnd>& backWndObj);

    static ShopSubTabType ToSubTabType(Page page);
    static Page ToPageType(ShopSubTabType subType);

protected:
    void OnCreated() override;
    void Back() override;
    void OnOutdated() override;

private:
    Handle<Image> _bg;
    Handle<Label> _titleText, _backText, _title, _periodText, _resetTimeText;
    Handle<ResShowObj> _moneyResShowObj, _pointResShowObj, _exchangeCost;
    Handle<VIPFuncAddObj> _activePasses;
    Handle<SceneObject> _leftPanel, _rightPanel, _tabBar, _pageParent, _periodObj, _refreshObj, _refreshLock;
    Array<Handle<SceneObject>> _shopLooks, _exchangeLooks;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<Button> _paymentLawBtn, _commerceLawBtn, _qtmPassManagerBtn, _refreshBtn, _mutiBuyBtn;
    Handle<PriceTag> _mutiBuyPrice;
    Handle<ScrollList> _scroller, _longScroller;
    Handle<ShopPage> _pageTemplate;
    Handle<ShopCell> _cellTemplate;
    Handle<ShopCommodity> _longTemplate;

    ShopTabType _nowSelectType = ShopTabType::Shop;
    Page _nowPage {};
    Row<ShopTabSetting> _selectTabXml;
    Array<Handle<ShopPage>> _shopPages;
    Array<Row<IAPSetting>> _products;
    Array<Row<ShopSetting>> _goods;
    GridView<AnyRow, ShopCell> _grid;
    ListView<AnyRow, ShopCommodity> _longList;
    TickedGoods _multiBuyList;
    ShopPurchase _purchase;

    bool IsExchange() const { return _nowSelectType == ShopTabType::Exchange; }
    bool IsLong() const { return _nowSelectType == ShopTabType::Shop && _selectTabXml && _selectTabXml->LongVersion == Solution::Yes; }

    // ShopWnd.cpp: tabs, list and header.
    void InitLists();
    void ClickTab(Page page);
    void UpdateTab();
    void ReloadAllData(uint32_t defaultTabId);
    /// Lists the open tabs, and selects the default one or else the first that is unlocked.
    void CheckCreatePage(uint32_t defaultTabId);
    void ShopPageBack(Row<ShopTabSetting> tab);
    void UpdatePages();
    bool CheckPageTip(Page page) const;
    /// Lists the wares from the top, with nothing ticked.
    void ReloadShowXml();
    Array<AnyRow> LoadWares();
    void UpdateInfo();
    void ShopCellBack(ShopCell::ActionType type, AnyRow entry);
    void OpenBuyPointTab();
    void UpdateAfterPurchase();

    // ShopWndExchange.cpp: the daily refresh, and several goods at once.
    void UpdateExchangeTools();
    void RefreshBtnClick();
    void ToggleMultiSelect(Row<ShopSetting> xml);
    void UpdateMutiSelectPrice();
    void MutiBuyBtnClick();
};

}  // namespace game
