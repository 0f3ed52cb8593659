/*
 * Sells the products and goods of one shop tab in a single grid. `InitPage` picks the tab and
 * prepares the purchase callbacks, `Init` sets up the grid and the texts that stay fixed, and
 * `UpdatePage` loads the lists again and fills the grid. Clicks in a cell go through
 * `ShopCellBack` to `_purchase`, which calls back here after a purchase.
 */
#include "ui/passes/sprint/VeteranReturnsShopPage.h"

#include "core/GameTime.h"
#include "core/Widgets.h"
#include "settings/RowSearch.h"
#include "ui/passes/sprint/SprintTime.h"
#include "ui/platform/ShowLawWnd.h"
#include "ui/widgets/counters/ResShowObj.h"

namespace game {

COMPONENT_FIELDS(VeteranReturnsShopPage, _cellScroller, _cellTemplate, _resObj, _fund_Settlement_Act_Btn,
                 _specified_Commercial_Transaction_Law_Btn, _rightTitle, _timeResetText)

static constexpr uint32_t kResetsAt = 8005;

void VeteranReturnsShopPage::InitPage(uint32_t setIndex, Action<uint32_t> goShopWnd) {
    const auto tabs =
        SortedById(RowsWhere(Tables().ShopTab, [](Row<ShopTabSetting> tab) { return tab->TabType == ShopTabType::VeteranReturns; }));
    // `setIndex` counts within the tabs of this type, sorted by id, and is not a tab id. If it is
    // out of range no tab is selected, and the later methods then show empty lists.
    if (setIndex < tabs.Count()) _selectTabXml = tabs[setIndex];

    _purchase.IsOfEvent = true;
    _purchase.Bought = {this, [this] {
        // A purchase refreshes the rows already in the grid without loading the lists again. A
        // cell's `Refresh` action goes through `UpdatePage` and does reload them.
        _showXmls.Refresh();
        UpdateWnd();
    }};
    _purchase.BuyPoints = {this, [goShopWnd] { goShopWnd(GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyPoint_ShopTabId)); }};
}

void VeteranReturnsShopPage::Init() {
    _showXmls.OnNew = {this, [this](VeteranReturnsShopCell& cell) { cell.Initialize({this, &VeteranReturnsShopPage::ShopCellBack}); }};
    _showXmls.Init(_cellScroller, _cellTemplate,
                   [](const AnyRow& entry, VeteranReturnsShopCell& cell) { cell.SetData(entry, /*isExchange=*/true); });
    _fund_Settlement_Act_Btn->Click.Add(+[] { ShowLawWnd::Create(ShowLawWnd::OpenType::資金結算法); });
    _specified_Commercial_Transaction_Law_Btn->Click.Add(&ShowLawWnd::OpenCommerceLaw);

    // The lists are loaded before the lines below, which decide from them what to show.
    LoadXmls();
    _rightTitle->text = _selectTabXml ? _selectTabXml->TabName : Text();
    // Both legal notices depend on the products alone, so a tab with nothing but goods hides them.
    _fund_Settlement_Act_Btn->Show(!_products.IsEmpty());
    _specified_Commercial_Transaction_Law_Btn->Show(!_products.IsEmpty());
    // The lambda is generic because it runs over products and goods. It takes the limit's enum
    // from the row itself, so each kind of row is compared with its own values.
    auto resets = [](const auto& row) {
        using Limit = decltype(row->LimitType);
        return row->LimitType == Limit::Day || row->LimitType == Limit::Week || row->LimitType == Limit::Month;
    };
    // One entry with a daily, weekly or monthly limit is enough to show the reset time. This is
    // decided once here, and `UpdatePage` does not change it.
    _timeResetText->Show(std::ranges::any_of(_products, resets) || std::ranges::any_of(_goods, resets));
    _timeResetText->text = FormatString(kResetsAt, ResetTimeText());
}

void VeteranReturnsShopPage::LoadXmls() {
    _products = _selectTabXml ? ListedProducts(*_selectTabXml) : Empty;
    _goods = _selectTabXml ? ListedGoods(_selectTabXml->Id) : Empty;
}

void VeteranReturnsShopPage::UpdatePage() {
    LoadXmls();
    // 0 stands for no item to pay with, also when no tab is selected, and hides the counter.
    const uint32_t paidWith = _selectTabXml ? _selectTabXml->TarItemId : 0;
    _resObj->Show(paidWith != 0);
    if (paidWith) _resObj->SetData(paidWith);
    // Products come before goods, and both become `AnyRow` so that one grid can hold them.
    Array<AnyRow> rows(_products.begin(), _products.end());
    rows.AddRange(_goods);
    _showXmls.Update(std::move(rows));
}

void VeteranReturnsShopPage::ShopCellBack(ShopCell::ActionType type, AnyRow entry) {
    switch (type) {
        case ShopCell::ActionType::Click: return _purchase.Buy(entry);
        case ShopCell::ActionType::Detailed: return _purchase.ShowInfo(entry);
        case ShopCell::ActionType::Refresh: return UpdatePage();
        case ShopCell::ActionType::MutiSelect: return;
    }
}

Text VeteranReturnsShopPage::TimeLine() const {
    return VeteranTimeLine();
}

}  // namespace game
