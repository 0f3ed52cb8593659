#include "ui/shop/BuyPointLogWnd.h"

#include "core/Widgets.h"
#include "settings/Settings.h"
#include "state/managers/AccountChargeManager.h"

namespace game {

COMPONENT_FIELDS(BuyPointLogList, _buyVal, _remainVal, _buyTimeVal, _endTimeVal)
COMPONENT_FIELDS(BuyPointLogWnd, _scroller, _rowTemplate, _noDataTip)
const WindowSetup BuyPointLogWnd::Setup {.Template = "Assets/Bundles/GUI/Common/BuyPointLogWnd"};

void BuyPointLogList::SetData(const AccountChargeData& data) {
    constexpr uint32_t kDateFormat = 8307, kNoExpiry = 8308;
    auto date = [](DateTime utc) { return Format("{0:" + GetString(kDateFormat) + "}", Settings::UtcToGame(utc)); };
    _buyVal->text = Format("{0}", data.BuyPoint);
    _remainVal->text = Format("{0}", int64_t {data.BuyPoint} - data.UsedPoint);
    _buyTimeVal->text = date(data.BuyTime);
    _endTimeVal->text = data.EndTime > DateTime() ? date(data.EndTime) : GetString(kNoExpiry);
}

void BuyPointLogWnd::Create() {
    Open<BuyPointLogWnd>();
}

void BuyPointLogWnd::SetData() {
    _datas.WhenEmpty = _noDataTip;
    _datas.Init(_scroller, _rowTemplate, [](const Ref<AccountChargeData>& charge, BuyPointLogList& row) { row.SetData(*charge); });
    ShowCharges();
}

void BuyPointLogWnd::ShowCharges() {
    Array<Ref<AccountChargeData>> charges = Service<AccountChargeManager>().Datas();
    std::ranges::stable_sort(charges, {}, [](const Ref<AccountChargeData>& charge) { return charge->BuyTime; });
    _datas.Update(std::move(charges));
}

}  // namespace game
