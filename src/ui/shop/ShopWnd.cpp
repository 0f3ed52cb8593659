/*
 * Runs one window that serves as shop or exchange, told apart by _nowSelectType. SetData takes the
 * mode from the default tab, then ReloadAllData works inwards: CheckCreatePage picks
 * _selectTabXml, and ReloadShowXml lists its wares. LoadWares fills _products and _goods, which
 * the header, the exchange tools and both lists draw on. Presses on a ware come back through
 * ShopCellBack to _purchase, whose Bought callback relists the wares. The mode and the selected
 * tab must therefore be set before anything is listed.
 */
#include "ui/shop/ShopWnd.h"

#include "core/EnvironmentValue.h"
#include "core/GameDefine.h"
#include "core/GameTime.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/platform/Device.h"
#include "state/managers/ShopManager.h"
#include "ui/platform/QTMFacade.h"
#include "ui/platform/ShowLawWnd.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shop/ShopAreaWnd.h"
#include "ui/shop/ShopPage.h"
#include "ui/shop/benefits/PassWindows.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/tabs/TabButtonObj.h"

namespace game {

COMPONENT_FIELDS(ShopWnd, _bg, _titleText, _backText, _title, _periodText, _resetTimeText, _moneyResShowObj, _pointResShowObj,
                 _exchangeCost, _activePasses, _leftPanel, _rightPanel, _tabBar, _pageParent, _periodObj, _refreshObj, _refreshLock,
                 _shopLooks, _exchangeLooks, _tabBtns, _paymentLawBtn, _commerceLawBtn, _qtmPassManagerBtn, _refreshBtn, _mutiBuyBtn,
                 _mutiBuyPrice, _scroller, _longScroller, _pageTemplate, _cellTemplate, _longTemplate)
const WindowSetup ShopWnd::Setup {.Template = Path, .On = Layer::Main};

namespace {

constexpr uint32_t kResetsAt = 8005, kSalePeriod = 8010, kBack = 8013, kBackHome = 8014, kBackToHub = 8015;
constexpr uint32_t kSubscriptions = 8018, kOpenSubscriptions = 8019, kSubscriptionsAddressR18 = 8028, kSubscriptionsAddress = 8029;

// Assets and SetData both get the path from here, so the sprite that SetData takes is the one
// named for loading. An unknown tab id counts as the shop.
Text BackgroundOf(uint32_t tabId) {
    const Row<ShopTabSetting> tab = Tables().ShopTab.Find(tabId);
    const bool isShop = !tab || tab->TabType == ShopTabType::Shop;
    return PicturePath(EnvironmentValue(isShop ? EnvironmentVariableDefine::Shop_Shop_Bg : EnvironmentVariableDefine::Shop_Exchange_Bg));
}

/// Only the web publisher has legal notices and a page of subscriptions.
bool IsWebPublisher() {
    const QTMFacade* facade = QTMFacade::Find();
    return facade && !facade->IsMarivel();
}

void OpenSubscriptions() {
    auto open = [] { Device::OpenAddress(GetString(GameDefine::IsR18 ? kSubscriptionsAddressR18 : kSubscriptionsAddress)); };
    AlertYesNoWnd::Create(GetString(kSubscriptions), GetString(kOpenSubscriptions), GetString(kAlertSure), GetString(kAlertCancel), open,
                          {});
}

void ReplayEntrance(SceneObject& panel) {
    // The panel may be shown already, so it is hidden first to make showing it a change.
    panel.Show(false);
    panel.Show(true);
}

}  // namespace

void ShopWnd::Create(uint32_t defaultTabId, Ref<CallBackWnd> backWndObj) {
    Open<ShopWnd>(defaultTabId, backWndObj);
}

// Takes the first exchange tab whose TarItemId matches. If exchange tabs 4, 5 and 6 take items 20,
// 30 and 40, item 30 opens tab 5, and item 99 opens tab 4, which was kept in first. Without any
// exchange tab the id passed on is 0.
void ShopWnd::CreateGoItemExchange(uint32_t itemId, Ref<CallBackWnd> backWndObj) {
    uint32_t first = 0;
    for (Row<ShopTabSetting> tab : Tables().ShopTab) {
        if (tab->TabType != ShopTabType::Exchange) continue;
        if (tab->TarItemId == itemId) return Create(tab->Id, backWndObj);
        if (first == 0) first = tab->Id;
    }
    Create(first, backWndObj);
}

void ShopWnd::OpenBuyMoney() {
    Create(GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyMoney_ShopTabId));
}

void ShopWnd::OpenBuyPoint() {
    Create(GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyPoint_ShopTabId));
}

Array<Text> ShopWnd::Assets(uint32_t defaultTabId, const Ref<CallBackWnd>&) {
    return {BackgroundOf(defaultTabId)};
}

// The sub-types run one ahead of the pages, so page 3, the events, becomes 4. A page past the last
// one falls back to weekly.
ShopSubTabType ShopWnd::ToSubTabType(Page page) {
    return page <= Page::事件 ? static_cast<ShopSubTabType>(static_cast<int>(page) + 1) : ShopSubTabType::通常_毎週;
}

// Undoes ToSubTabType. A sub-type outside the four, such as 0 or 5, gives the weekly page.
ShopWnd::Page ShopWnd::ToPageType(ShopSubTabType subType) {
    const bool hasPage = subType >= ShopSubTabType::通常_毎週 && subType <= ShopSubTabType::事件;
    return hasPage ? static_cast<Page>(static_cast<int>(subType) - 1) : Page::通常_毎週;
}

void ShopWnd::OnCreated() {
    _paymentLawBtn->Click.Add(+[] { ShowLawWnd::Create(ShowLawWnd::OpenType::資金結算法); });
    _commerceLawBtn->Click.Add(&ShowLawWnd::OpenCommerceLaw);
    _qtmPassManagerBtn->Click.Add(&OpenSubscriptions);
    _refreshBtn->Click.Add({this, &ShopWnd::RefreshBtnClick});
    _mutiBuyBtn->Click.Add({this, &ShopWnd::MutiBuyBtnClick});
    TabButton::EnumInitialization(Array<Page> {Page::通常_毎週, Page::通常_毎月, Page::契約, Page::事件}, _tabBtns,
                                  {this, &ShopWnd::ClickTab});
}

void ShopWnd::Back() {
    ShopAreaWnd::Create();
}

void ShopWnd::SetData(uint32_t defaultTabId, const Ref<CallBackWnd>& backWndObj) {
    SetWayBack(backWndObj);
    _bg->sprite = Loaded<Sprite>(BackgroundOf(defaultTabId));
    _backText->text = GetString(!backWndObj ? kBackToHub : backWndObj->IsHome ? kBackHome : kBack);
    _resetTimeText->text = FormatString(kResetsAt, ResetTimeText());
    _moneyResShowObj->SetData(MoneyItemId());
    _pointResShowObj->SetData(FreePointItemId());
    InitLists();
    _purchase.Bought = {this, &ShopWnd::UpdateAfterPurchase};
    _purchase.BuyPoints = {this, &ShopWnd::OpenBuyPointTab};

    const Row<ShopTabSetting> tab = Tables().ShopTab.Find(defaultTabId);
    _nowSelectType = tab ? tab->TabType : ShopTabType::Shop;
    _tabBar->Show(IsExchange());
    // IsExchange can be true here only if tab was found, since a missing row sets the mode to
    // Shop.
    if (IsExchange()) _nowPage = ToPageType(tab->TabSubType);
    UpdateTab();
    ReloadAllData(defaultTabId);
}

void ShopWnd::InitLists() {
    const ShopCard::ActionBack actionBack {this, &ShopWnd::ShopCellBack};
    // Asks _multiBuyList at each call, so a redraw after ToggleMultiSelect shows the new ticks.
    const ShopExchange::CheckMultiSelect tickOf {this, [this](Row<ShopSetting> good) { return _multiBuyList.TickOf(good); }};
    _grid.OnNew = {this, [actionBack, tickOf](ShopCell& cell) { cell.Initialize(actionBack, tickOf); }};
    _grid.Init(_scroller, _cellTemplate, {this, [this](const AnyRow& entry, ShopCell& cell) { cell.SetData(entry, IsExchange()); }});
    _longList.OnNew = {this, [actionBack](ShopCommodity& card) { card.Initialize(actionBack); }};
    _longList.Init(_longScroller, _longTemplate, [](const AnyRow& entry, ShopCommodity& card) { card.SetData(entry); });
}

void ShopWnd::ClickTab(Page page) {
    // A player who can't pay is led to the tab for gems. The tabs of the exchange stay there, and lead back.
    if (IsExchange() && _nowPage == page) return;
    _nowSelectType = ShopTabType::Exchange;
    _nowPage = page;
    UpdateTab();
    // 0 asks for no tab in particular, so the first unlocked one is selected.
    ReloadAllData(0);
}

void ShopWnd::UpdateTab() {
    for (const Handle<TabButtonObj>& button : _tabBtns) button->SetSelect(IsExchange() && button->Key<Page>() == _nowPage);
}

void ShopWnd::ReloadAllData(uint32_t defaultTabId) {
    _titleText->text = GetString(TextId(IsExchange() ? "Shop.Exchange" : "Shop.Shop"));
    _paymentLawBtn->Show(IsWebPublisher() && !IsExchange());
    _commerceLawBtn->Show(IsWebPublisher() && !IsExchange());
    // The selection has to be settled before ReloadShowXml, which lists whatever _selectTabXml
    // points to.
    CheckCreatePage(defaultTabId);
    ReplayEntrance(*_leftPanel);
    ReplayEntrance(*_rightPanel);
    ReloadShowXml();
}

void ShopWnd::CheckCreatePage(uint32_t defaultTabId) {
    const auto tabs = IsExchange() ? OpenTabs(_nowSelectType, ToSubTabType(_nowPage)) : OpenTabs(_nowSelectType);
    // Tab objects are kept for reuse, and their number only grows. After five tabs, a group of
    // three fills the first three objects, and the other two get null, which hides them.
    while (_shopPages.Count() < tabs.Count())
        _shopPages.Emplace(Duplicate(_pageTemplate, _pageParent))->Init({this, &ShopWnd::ShopPageBack});
    for (uint32_t i = 0; i < _shopPages.Count(); ++i) _shopPages[i]->SetData(i < tabs.Count() ? tabs[i] : nullptr);

    _selectTabXml = nullptr;
    // The first unlocked tab is taken, and a later one replaces it only if it is the default. With
    // open tabs 3, 5 and 7, of which 3 is locked, a default of 7 selects 5 and then 7, while a
    // default of 3 or 0 stays at 5. If all are locked, the selection stays null.
    for (Row<ShopTabSetting> tab : tabs) {
        if (ShopManager::IsTabUnlocked(*tab) && (!_selectTabXml || tab->Id == defaultTabId)) _selectTabXml = tab;
    }
    UpdatePages();
}

void ShopWnd::ShopPageBack(Row<ShopTabSetting> tab) {
    // A press on the selected tab changes nothing, so the ticks survive it.
    if (_selectTabXml == tab) return;
    _selectTabXml = tab;
    UpdatePages();
    ReplayEntrance(*_rightPanel);
    ReloadShowXml();
}

void ShopWnd::UpdatePages() {
    for (const Handle<ShopPage>& page : _shopPages) {
        page->SetSelect(page->ShopTabXml() == _selectTabXml);
        page->ReSetHit();
    }
    // CheckPageTip looks up tabs by _nowSelectType, so its answers fit these buttons only in the
    // exchange.
    if (!IsExchange()) return;
    for (const Handle<TabButtonObj>& button : _tabBtns) button->SetTip(CheckPageTip(button->Key<Page>()));
}

bool ShopWnd::CheckPageTip(Page page) const {
    return std::ranges::any_of(OpenTabs(_nowSelectType, ToSubTabType(page)), &HasFreeTake);
}

void ShopWnd::ReloadShowXml() {
    // The ticks go first, because LoadWares ends up redrawing the price of the ticked goods.
    _multiBuyList.Clear();
    const Array<AnyRow> wares = LoadWares();
    _scroller->Show(!IsLong());
    _longScroller->Show(IsLong());
    if (IsLong()) return _longList.Show(wares);
    _grid.Show(wares);
}

// Refreshes in place, without clearing the ticks or replaying the entrance itself. If the
// selection moves, as when the shown tab has closed, the list starts over, because the ticks and
// the kind of list belong to the old tab.
void ShopWnd::OnOutdated() {
    const Row<ShopTabSetting> shown = _selectTabXml;
    CheckCreatePage(shown ? shown->Id : 0);
    if (_selectTabXml != shown) return ReloadShowXml();
    const Array<AnyRow> wares = LoadWares();
    if (IsLong()) return _longList.Update(wares);
    _grid.Update(wares);
}

Array<AnyRow> ShopWnd::LoadWares() {
    // Both arrays are filled before UpdateInfo, which looks for tickets in _products and for daily
    // goods in _goods.
    _products = _selectTabXml ? ListedProducts(*_selectTabXml) : Empty;
    _goods = _selectTabXml ? ListedGoods(_selectTabXml->Id) : Empty;
    UpdateInfo();

    Array<AnyRow> wares(_products.begin(), _products.end());
    wares.AddRange(_goods);
    return wares;
}

void ShopWnd::UpdateInfo() {
    // With no tab selected, a default row stands in, so the name, cost item and period don't
    // linger from the last tab.
    const ShopTabSetting tab = _selectTabXml ? *_selectTabXml : ShopTabSetting();
    auto isTicket = [](Row<IAPSetting> product) { return product->Effect == IAPEffect::PeriodTicket; };
    _qtmPassManagerBtn->Show(IsWebPublisher() && std::ranges::any_of(_products, isTicket));

    _activePasses->UpdateObj();
    _title->text = tab.TabName;
    for (const Handle<SceneObject>& look : _shopLooks) look->Show(_selectTabXml && !IsExchange());
    for (const Handle<SceneObject>& look : _exchangeLooks) look->Show(_selectTabXml && IsExchange());

    const bool hasCostItem = IsExchange() && tab.TarItemId != 0;
    _exchangeCost->Show(hasCostItem);
    if (hasCostItem) _exchangeCost->SetData(tab.TarItemId);

    // An EndTime at its default means that the tab has no end, and the period line gets an empty
    // text.
    const bool hasEnd = tab.EndTime != DateTime();
    SetLine(_periodObj, _periodText,
            hasEnd ? FormatString(kSalePeriod, ExactGameTimeText(tab.StartTime), ExactGameTimeText(tab.EndTime)) : Text());
    UpdateExchangeTools();
}

void ShopWnd::ShopCellBack(ShopCell::ActionType type, AnyRow entry) {
    switch (type) {
        case ShopCell::ActionType::Click: return _purchase.Buy(entry);
        case ShopCell::ActionType::Detailed: return _purchase.ShowInfo(entry);
        case ShopCell::ActionType::MutiSelect: return ToggleMultiSelect(entry.As<ShopSetting>());
        case ShopCell::ActionType::Refresh: ReplayEntrance(*_rightPanel); return ReloadShowXml();
    }
}

// Switches tabs inside this window, so the way back that SetData set stays as it was.
void ShopWnd::OpenBuyPointTab() {
    const Row<ShopTabSetting> tab = Tables().ShopTab.Find(GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyPoint_ShopTabId));
    if (!tab) return;
    _nowSelectType = tab->TabType;
    UpdateTab();
    ReloadAllData(tab->Id);
}

void ShopWnd::UpdateAfterPurchase() {
    // Relisting also clears the ticks, so goods just bought together don't stay ticked. The badges
    // are updated after it, since the purchase may have used up something free.
    ReloadShowXml();
    UpdatePages();
    MainScreen::UpdateMainBarShopPrompt();
}

}  // namespace game
