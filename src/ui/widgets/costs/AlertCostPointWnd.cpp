/*
 * Shows what a purchase costs in free and charged points and tells the base what is lacking. The
 * first window works the cost out from the price of a shop row, and does so again when it is
 * outdated; the second keeps the split it was given in `_cost` and uses that for display and check
 * alike.
 */
#include "ui/widgets/costs/AlertCostPointWnd.h"

#include "core/Widgets.h"
#include "rules/shops/ShopProcess.h"

namespace game {

COMPONENT_FIELDS(AlertCostPointWnd, _lastAmountObj, _lastAmountText)
COMPONENT_FIELDS(AlertCostPointWithValueWnd)
const WindowSetup AlertCostPointWnd::Setup {.Template = "Assets/Bundles/GUI/AlertCostWnd/AlertCostPointWnd"};
const WindowSetup AlertCostPointWithValueWnd::Setup {.Template = "Assets/Bundles/GUI/AlertCostWnd/AlertCostPointWithValueWnd"};

static constexpr uint32_t kNoLimit = 4917;

void AlertCostPointWnd::Create(const ShowData& showData) {
    Open<AlertCostPointWnd>(showData.CallBack, showData);
}

void AlertCostPointWnd::SetData(const ShowData& showData) {
    _showData = showData;
    const PointCost cost = PointCost::Of(showData.ShopXml->Price, IsChargeOnly());
    ShowCost(cost, !IsChargeOnly());
    SetQuestion(showData.Title, showData.GetContent(cost.Charge, cost.Free), showData.NotEnoughCallBack);
    SetLastAmount();
}

void AlertCostPointWnd::OnOutdated() {
    // After a reset, the first purchase may cost less than the one that was asked about.
    const Period period = ShopProcess::LimitPeriod(*_showData.ShopXml);
    // With nothing bought yet, a reset has no count to clear, so the question is just filled in
    // again.
    if (_showData.BuyTmes != 0 && HasReset(period, _askedAt, GData::ServerTime(), ResetTime())) return Close();
    // `SetData` assigns its argument to `_showData`, so it gets a copy instead of a reference to
    // that same member.
    SetData(ShowData(_showData));
}

bool AlertCostPointWnd::IsChargeOnly() const {
    return _showData.ShopXml->CoinType == CoinType::ChargePoint;
}

void AlertCostPointWnd::SetLastAmount() {
    _lastAmountObj->Show(!_showData.EffectShops.IsNull());
    int64_t total = 0;
    bool isUnlimited = false;
    for (Row<ShopSetting> xml : _showData.EffectShops) {
        // Rows that are off sale or refused by the caller's check add nothing to the total.
        if (!xml->OnSale(GData::ServerTime()) || !CheckLimit(xml)) continue;
        total += xml->LimitAmount;
        // A limit of 0 means no limit, and one such row makes the whole line unlimited. Otherwise
        // limits of 3 and 5 with 2 purchases read "6/8".
        isUnlimited |= xml->LimitAmount == 0;
    }
    _lastAmountText->text = isUnlimited ? GetString(kNoLimit) : Format("{0}/{1}", total - _showData.BuyTmes, total);
}

bool AlertCostPointWnd::CheckLimit(Row<ShopSetting> xml) const {
    return !_showData.OnCheckLimit || _showData.OnCheckLimit(xml);
}

std::optional<CostQuestion::Shortage> AlertCostPointWnd::FindShortage() const {
    const uint32_t price = _showData.ShopXml->Price;
    // The second argument is the part that only charged points can pay: the whole price for a
    // charge-only row, else 0.
    return PointShortage(price, IsChargeOnly() ? price : 0);
}

void AlertCostPointWithValueWnd::Create(const ShowData& showData) {
    Open<AlertCostPointWithValueWnd>(showData.CallBack, showData);
}

void AlertCostPointWithValueWnd::SetData(const ShowData& showData) {
    _cost = {showData.CostFreePoint, showData.CostChargePoint};
    ShowCost(_cost, _cost.Free != 0);
    SetQuestion(showData.Title, showData.Content, showData.NotEnoughCallBack);
}

std::optional<CostQuestion::Shortage> AlertCostPointWithValueWnd::FindShortage() const {
    // A split of 30 free and 20 charged points asks for 50 in all, 20 of them charged.
    return PointShortage(_cost.Free + _cost.Charge, _cost.Charge);
}

}  // namespace game
