#include "ui/widgets/costs/CostQuestion.h"

#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "state/managers/CoinManager.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(CostQuestion, _title, _content, _sureBtn)
COMPONENT_FIELDS(PointCostQuestion, _freePointObj, _chargePointObj)

static constexpr uint32_t kGetMoreQuestion = 10220, kGetMore = 10221, kTooFewItems = 10226;

void CostQuestion::OnPlaced() {
    _sureBtn->Click.Add({this, &CostQuestion::SureBtnClick});
}

void CostQuestion::SetQuestion(const Text& title, const Text& content, Action<> notEnoughCallBack) {
    _title->text = title;
    _content->text = content;
    _notEnoughCallBack = std::move(notEnoughCallBack);
}

void CostQuestion::SureBtnClick() {
    std::optional<Shortage> shortage = FindShortage();
    if (!shortage) {
        Answer();
    } else if (shortage->IsSold) {
        AlertYesNoWnd::Create(GetString(kAlertTitle), FormatString(kGetMoreQuestion, ItemName(shortage->ItemId)), GetString(kGetMore),
                              GetString(kAlertCancel), {this, &CostQuestion::GoAndGetMore}, {});
    } else {
        AlertWnd::Create(kTooFewItems);
    }
}

void CostQuestion::GoAndGetMore() {
    Close();
    _notEnoughCallBack();
}

PointCost PointCost::Of(uint32_t price, bool isChargeOnly) {
    const uint32_t free = isChargeOnly ? 0 : std::min(price, Service<CoinManager>().FreePoint());
    return {free, price - free};
}

void PointCostQuestion::ShowCost(PointCost cost, bool showsFree) {
    const CoinManager& coins = Service<CoinManager>();
    _freePointObj->Show(showsFree);
    _freePointObj->SetData(FreePointItemId(), coins.FreePoint(), cost.Free);
    _chargePointObj->SetData(ChargePointItemId(), coins.ChargePoint(), cost.Charge);
}

std::optional<CostQuestion::Shortage> PointCostQuestion::PointShortage(uint32_t price, uint32_t chargeOnly) {
    const CoinManager& coins = Service<CoinManager>();
    if (coins.ChargePoint() < chargeOnly) return Shortage {ChargePointItemId()};
    if (!coins.CheckCostTotalPoint(price).IsEnough) return Shortage {FreePointItemId()};
    return {};
}

}  // namespace game
