#include "ui/items/stamina/RefillWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Stamina.h"
#include "state/managers/Character.h"
#include "ui/items/stamina/RefillQuestions.h"
#include "ui/items/stamina/Stamina.h"
#include "ui/shared/items/HeldItems.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(RefillObj, _itemObj, _name, _content, _amount, _shopAmountText, _limitTimeText, _amountObj, _shopAmountObj, _limitTimeObj,
                 _showOffObj, _limitToByObjs)
COMPONENT_FIELDS(RefillWnd, _scroller, _objTemplate)

namespace {

constexpr uint32_t kNoLimitText = 4917, kSoldOutText = 8128;

using APResult = M2C_AddAP::ResultType;
using BPResult = M2C_AddBP::ResultType;
const ResultTexts<M2C_AddAP> kAddAP(Others::Log, {{APResult::Coin_Not_Enough, 4921},
                                                  {APResult::AP_Is_Full, +[] { return Stamina::AP.LimitText(); }},
                                                  Run(APResult::Item_Not_Find, 4923, 8)});
const ResultTexts<M2C_AddBP> kAddBP(Others::Log, {{BPResult::Coin_Not_Enough, 4921},
                                                  {BPResult::BP_Is_Full, +[] { return Stamina::BP.LimitText(); }},
                                                  Run(BPResult::Item_Not_Find, 4923, 8)});

/// The item whose icon stands for the coin, or 0.
uint32_t CoinItemOf(const ShopSetting& offer) {
    switch (offer.CoinType) {
        case CoinType::Money: return MoneyItemId();
        case CoinType::Point: return FreePointItemId();
        case CoinType::ChargePoint: return ChargePointItemId();
        case CoinType::Item: return offer.CoinParameter;
        default: return 0;
    }
}

}  // namespace

void RefillObj::SetData(const Ref<ItemData>& stack) {
    const HeldItem item {stack, Tables().Item.Find(stack->ItemId)};
    _itemObj->Initialize(&ItemObj::ShowTip);
    _itemObj->SetData(stack);
    _name->text = item.Xml->Name;
    _content->text = item.Xml->Comment;
    _amountObj->Show();
    _amount->text = Format("{0}", stack->Amount);
    _limitTimeObj->Show(item.IsDated());
    if (item.IsDated()) _limitTimeText->text = GameTimeText(item.End());
    for (const Handle<SceneObject>& part : {_shopAmountObj, _showOffObj}) part->Hide();
    for (const Handle<SceneObject>& mark : _limitToByObjs) mark->Hide();
}

void RefillObj::SetData(const Stamina& stamina) {
    const Array<Row<ShopSetting>> offers = stamina.Offers();
    if (offers.IsEmpty()) return Hide();  // the sale has ended since the list was made
    const Row<ShopSetting> next = stamina.NextOffer();
    const Row<ShopSetting> shown = next ? next : offers.Last();
    _itemObj->Initialize(&ItemObj::ShowTip);
    _itemObj->SetData(Tables().Item.Find(CoinItemOf(*shown)));
    _name->text = shown->Name;
    _content->text = "";
    _shopAmountObj->Show();
    _shopAmountText->text = stamina.PurchasesLeft(kNoLimitText);
    const DateTime now = GData::ServerTime();
    _showOffObj->Show(stamina.IsAP() ? Character::ObjShowCheck::ShowAP(now) : Character::ObjShowCheck::ShowBP(now));
    for (const Handle<SceneObject>& part : {_amountObj, _limitTimeObj}) part->Hide();
    for (const Handle<SceneObject>& mark : _limitToByObjs) mark->Show(!next);
}

bool RefillWnd::HasChoice(const Stamina& stamina) {
    return ItemsWith(stamina.Feature).Count() >= 2;
}

void RefillWnd::BuyDirectly(const Stamina& stamina, Action<uint32_t> notEnoughCallBack) {
    if (Row<ShopSetting> offer = stamina.NextOffer()) {
        stamina.Buy(offer, std::move(notEnoughCallBack), {});
    } else {
        AlertWnd::Create(kSoldOutText);
    }
}

void RefillWnd::SetData(const Stamina* stamina, Action<> callUpdate, Action<uint32_t> notEnoughCallBack) {
    _stamina = stamina;
    _callUpdate = std::move(callUpdate);
    _notEnoughCallBack = std::move(notEnoughCallBack);
    _list.Init(_scroller, _objTemplate, {this, [this](const Ref<ItemData>& stack, RefillObj& obj) {
        if (stack) return obj.SetData(stack);
        obj.SetData(*_stamina);
    }});
    _list.OnClick = {this, [this](const Ref<ItemData>& stack, RefillObj&) {
        if (_busy) return;
        if (stack) return UseItem(stack);
        Buy();
    }};
    CreateObjs();
}

void RefillWnd::CreateObjs() {
    Array<Ref<ItemData>> entries = Empty;
    for (const HeldItem& item : RefillItems(_stamina->Feature)) entries.Add(item.Data);
    if (!_stamina->Offers().IsEmpty()) entries.Add(nullptr);
    _list.Update(std::move(entries));
}

bool RefillWnd::HasRoomFor(int32_t gain) const {
    if (int64_t {_stamina->Now()} + gain <= _stamina->Limit()) return true;
    AlertWnd::Create(Text(), _stamina->LimitText());
    return false;
}

void RefillWnd::UseItem(const Ref<ItemData>& stack) {
    UseItemInfo info(_stamina->Use, stack);
    if (!HasRoomFor(info.ItemXml->Parameter1)) return;
    info.SelectNumber = 1;
    UseItemWnd::Create(info, {this, &RefillWnd::UseItemBack});
}

void RefillWnd::Buy() {
    Row<ShopSetting> offer = _stamina->NextOffer();
    if (!offer && _stamina->IsAP()) return;
    // With BP beyond the limit, the player is told so even when all offers are sold out.
    if (!HasRoomFor(offer ? _stamina->GainOf(*offer) : 0)) return;
    if (offer) _stamina->Buy(offer, {this, &RefillWnd::GoToShop}, {this, &RefillWnd::Refilled});
}

void RefillWnd::GoToShop(uint32_t shopTabId) {
    const Action<uint32_t> goToShop = _notEnoughCallBack;
    Close();
    goToShop(shopTabId);
}

void RefillWnd::UseItemBack(const UseItemInfo& info) {
    if (_stamina->IsAP()) {
        if (Ref<C2M_AddAP> request = info.GetAddAPProtocol()) Ask(this, request, &RefillWnd::AddAPRecv, _busy);
    } else if (Ref<C2M_AddBP> request = info.GetAddBPProtocol()) {
        Ask(this, request, &RefillWnd::AddBPRecv, _busy);
    }
}

void RefillWnd::AddAPRecv(Ref<M2C_AddAP> reply) {
    if (!kAddAP.ShowError(reply)) Used(reply->AddApAmount);
}

void RefillWnd::AddBPRecv(Ref<M2C_AddBP> reply) {
    if (!kAddBP.ShowError(reply)) Used(reply->AddBPAmount);
}

void RefillWnd::Used(int32_t gain) {
    AlertMessage::Create(FormatString(_stamina->UsedText, gain));
    Refilled();
}

void RefillWnd::Refilled() {
    CreateObjs();
    _callUpdate();
}

}  // namespace game
