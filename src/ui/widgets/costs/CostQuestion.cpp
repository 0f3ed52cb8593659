#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"
#include "ui/widgets/costs/AlertCostPointWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/costs/AmountQuestion.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(CostLine, _itemSmallAtlas, _icons, _name, _beforeNum, _afterNum, _enoughColor, _shortColor, _remainsTextId)
COMPONENT_FIELDS(CostQuestion, _title, _content, _sureBtn)
COMPONENT_FIELDS(PointCostQuestion, _freePointObj, _chargePointObj)
COMPONENT_FIELDS(AlertCostWnd, _costLine)
COMPONENT_FIELDS(AlertCostPointWnd, _lastAmountObj, _lastAmountText)
COMPONENT_FIELDS(AlertCostPointWithValueWnd)
COMPONENT_FIELDS(AmountQuestion, _selectAmountObj, _sureBtn, _costLine)
const WindowSetup AlertCostWnd::Setup {.Template = "Assets/Bundles/GUI/AlertCostWnd/AlertCostWnd"};
const WindowSetup AlertCostPointWnd::Setup {.Template = "Assets/Bundles/GUI/AlertCostWnd/AlertCostPointWnd"};
const WindowSetup AlertCostPointWithValueWnd::Setup {.Template = "Assets/Bundles/GUI/AlertCostWnd/AlertCostPointWithValueWnd"};

static constexpr uint32_t kNoLimit = 4917, kGetMoreQuestion = 10220, kGetMore = 10221, kTooFewItems = 10226;

void CostLine::SetData(uint32_t itemId, int64_t owned, int64_t cost) {
    SetChange(itemId, owned, owned - cost);
    SetRemains(owned - cost, cost);
}

void CostLine::SetRemains(int64_t remains, int64_t cost) {
    _afterNum->text = FormatString(_remainsTextId, remains, cost);
}

void CostLine::SetChange(uint32_t itemId, int64_t before, std::optional<int64_t> after) {
    for (const Handle<Image>& icon : _icons) SetItemIcon(icon, _itemSmallAtlas, itemId);
    _name->text = ItemName(itemId);
    _beforeNum->text = Format("{0}", before);
    _afterNum->text = after ? Format("{0}", *after) : Text("-");
    _afterNum->color = after.value_or(0) >= 0 ? _enoughColor : _shortColor;
}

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

void AlertCostWnd::Create(uint32_t itemId, uint32_t costValue, const Text& title, Func<Text(int64_t)> getContent,
                          Action<> notEnoughCallBack, Action<> callBack, std::optional<uint32_t> itemAmount) {
    Open<AlertCostWnd>(callBack, itemId, costValue, title, getContent, notEnoughCallBack, itemAmount);
}

void AlertCostWnd::SetData(uint32_t itemId, uint32_t costValue, const Text& title, const Func<Text(int64_t)>& getContent,
                           Action<> notEnoughCallBack, std::optional<uint32_t> itemAmount) {
    _itemId = itemId;
    _costValue = costValue;
    _oriValue =
        itemAmount.value_or(itemId == MoneyItemId() ? Service<CoinManager>().Money() : Service<ItemManager>().GetItemAmount(itemId));
    _costLine->SetData(itemId, _oriValue, costValue);
    SetQuestion(title, getContent(costValue), std::move(notEnoughCallBack));
}

std::optional<CostQuestion::Shortage> AlertCostWnd::FindShortage() const {
    if (_oriValue >= _costValue) return {};
    return Shortage {_itemId, _itemId == MoneyItemId()};
}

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

bool AlertCostPointWnd::IsChargeOnly() const {
    return _showData.ShopXml->CoinType == CoinType::ChargePoint;
}

void AlertCostPointWnd::SetLastAmount() {
    _lastAmountObj->Show(!_showData.EffectShops.IsNull());
    int64_t total = 0;
    bool isUnlimited = false;
    for (Row<ShopSetting> xml : _showData.EffectShops) {
        if (!xml->OnSale(GData::ServerTime()) || !CheckLimit(xml)) continue;
        total += xml->LimitAmount;
        isUnlimited |= xml->LimitAmount == 0;
    }
    _lastAmountText->text = isUnlimited ? GetString(kNoLimit) : Format("{0}/{1}", total - _showData.BuyTmes, total);
}

bool AlertCostPointWnd::CheckLimit(Row<ShopSetting> xml) const {
    return !_showData.OnCheckLimit || _showData.OnCheckLimit(xml);
}

std::optional<CostQuestion::Shortage> AlertCostPointWnd::FindShortage() const {
    const uint32_t price = _showData.ShopXml->Price;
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
    return PointShortage(_cost.Free + _cost.Charge, _cost.Charge);
}

void AmountQuestion::SetData(const Terms& terms) {
    _terms = terms;
    const bool hasItem = terms.ItemId != 0, isPaid = hasItem && terms.Each != 0;
    _held = hasItem ? HeldAmount(terms.ItemId) : 0;
    _most = isPaid ? static_cast<int32_t>(std::min<int64_t>(terms.Most, terms.Free + _held / terms.Each)) : terms.Most;
    if (_costLine) _costLine->Show(hasItem);

    // With nothing to choose it shows what one time would cost.
    _sureBtn->interactable = _most >= 1 || !terms.TellsShortage;
    _most = std::max(_most, 1);
    _sureBtn->Click.Add({this, &AmountQuestion::SureBtnClick});
    SetNumAndCheck(terms.StartAtMax ? _most : std::clamp(terms.Start, 1, _most));
    _selectAmountObj->InitObj(_most, {this, [this] { return _amount; }}, {this, &AmountQuestion::SetNumAndCheck});
}

bool AmountQuestion::SetNumAndCheck(int32_t amount) {
    if (amount < 1 || amount > _most) return false;
    _amount = amount;
    if (_costLine) _costLine->SetData(_terms.ItemId, _held, int64_t {std::max(amount - _terms.Free, 0)} * _terms.Each);
    OnAmountChanged();
    return true;
}

}  // namespace game
