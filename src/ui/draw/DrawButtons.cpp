/*
 * Runs the draw buttons of a banner from the click to the results. A click picks a way to pay:
 * replacement items, a store product or a shop good. Items and goods with a price are confirmed
 * first and then sent as a request, while a product brings its draw with the purchase reply. Both
 * ways end in DrawCardRecv, as does an exchange of items. Callbacks that must survive the buttons
 * are tied to the permanent control and reach the buttons through a handle, which may be empty by
 * then.
 */
#include "ui/shared/draws/DrawButtons.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/DrawCards.h"
#include "protocol/Purchases.h"
#include "rules/draw/DrawCardProcess.h"
#include "rules/items/ItemRows.h"
#include "rules/purchases/IAPRows.h"
#include "rules/shops/ShopRows.h"
#include "state/managers/EquipManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ShopManager.h"
#include "ui/draw/DrawCardBtnObj.h"
#include "ui/draw/ShowDraw.h"
#include "ui/draw/details/DrawCardExchangeWnd.h"
#include "ui/draw/results/DrawResultWindow.h"
#include "ui/platform/QTMFacade.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/widgets/costs/AlertCostPointWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/popups/AlertEquipLimitWnd.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(DrawButtons, _drawCardBtnObjTemplate)

namespace {

using DrawRefusal = M2C_DrawCard::ResultType;

const ResultTexts<M2C_DrawCard> kDrawCard {
    Run(DrawRefusal::Load_Db_Fail, 10241, 6), {DrawRefusal::NoOpenShop, 10248}, Run(DrawRefusal::TreasureNull, 10250, 8)};

constexpr uint32_t kTitle = 10230, kForFreePoints = 10231, kForChargedPoints = 10232, kForItems = 10233, kTenForItems = 10234;
constexpr uint32_t kProductNotOnSale = 8164;

// Has an effect only if the draw was asked for from a DrawAgainWindow; for the plain buttons
// `asking` is null.
void CloseAsking(const Handle<Component>& asking) {
    if (auto results = asking.As<DrawAgainWindow>()) results->CheckSendDrawToClose();
}

// The question is put together once and captured by copy, so it stays the same whatever amount the
// window passes in.
void AskForItems(uint32_t itemId, uint32_t cost, uint32_t question, Action<> notEnough, Action<> send) {
    const Text content = FormatString(question, cost, ItemName(itemId));
    AlertCostWnd::Create(itemId, cost, GetString(kTitle), {&*GData::PermanentControl, [content](int64_t) { return content; }},
                         std::move(notEnough), std::move(send));
}

// The text for charged points is used as soon as one of them is needed: 100 charged and 200 free
// ones take it, 0 and 300 do not.
Text PointQuestion(uint32_t costPoint, uint32_t costFreePoint) {
    return FormatString(costPoint > 0 ? kForChargedPoints : kForFreePoints, costPoint, costFreePoint);
}

}  // namespace

// Buttons are added as needed and then kept for later banners. With 3 buttons and 1 entry, the
// other two get an empty DrawEntry.
void DrawButtons::SetBanner(Row<DrawCardSetting> selectXml) {
    _selectXml = selectXml;
    const Array<DrawEntry> entries = selectXml ? DrawEntriesOf(*selectXml) : Array<DrawEntry>();
    while (_drawCardBtnObjs.Count() < entries.Count()) {
        _drawCardBtnObjs.Add(Duplicate(_drawCardBtnObjTemplate, Object()));
        // The banner is read through a function, since a button outlasts the banner it was made
        // for.
        _drawCardBtnObjs.Last()->Init({this, [this] { return _selectXml; }},
                                      {this, [this](int32_t index, bool tenfold) { DrawBtnBackWithObjCheck(index, tenfold, nullptr); }});
    }
    for (size_t i = 0; i < _drawCardBtnObjs.Count(); ++i) _drawCardBtnObjs[i]->SetData(i < entries.Count() ? entries[i] : DrawEntry());
}

// Goes by the buttons that are shown, so the answer is only current after SetBanner.
bool DrawButtons::HasOffer() const {
    return std::ranges::any_of(_drawCardBtnObjs, [](const auto& button) { return button->IsShown(); });
}

// Copies the step and the handle instead of `this`, so it still works when the buttons are gone.
Action<> DrawButtons::Leaving(const Handle<Component>& asking, std::optional<ParameterDefine> shopTab) const {
    return {&*GData::PermanentControl, [asking, shopTab, goShopWnd = _steps.GoShopWnd] {
        CloseAsking(asking);
        if (shopTab) goShopWnd(GetParameter<uint32_t>(*shopTab));
    }};
}

// The entry for the buttons and for drawing again from the results. The order matters: the index
// is checked before the set is read, a full equipment store stops the draw before anything is
// paid, and replacement items go before money or points.
void DrawButtons::DrawBtnBackWithObjCheck(int32_t drawIndex, bool singleMutiDraw, Handle<Component> asking) {
    if (!_selectXml || drawIndex < 0 || drawIndex >= std::ssize(_selectXml->DrawSets)) return;
    const DrawSet& set = _selectXml->DrawSets[drawIndex];
    // Sets that hold only heroes cannot add equipment, so the limit does not concern them.
    if (!HoldsOnlyHeroes(set.Draw_Treasure_Id) && Service<EquipManager>().IsOverMax()) {
        return AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::PreMsg, Leaving(asking));
    }
    if (HoldsReplacement(set)) {
        // A tenfold draw needs enough replacements for all its draws; otherwise it falls back to a
        // single one. With 2 items per draw the cost is 2, or 2 times SingleMutiDrawCount.
        const bool isTenfold = singleMutiDraw && HoldsReplacement(set, SingleMutiDrawCount);
        const uint32_t cost = set.Draw_Replace_Item_Amount * (isTenfold ? SingleMutiDrawCount : 1);
        return AskForItems(set.Draw_Replace_Item_Id, cost, isTenfold ? kTenForItems : kForItems, Leaving(asking),
                           Sending(set, /*useReplaceItem=*/true, isTenfold, asking));
    }
    if (set.DrawType == DrawCardCostType::IAP) BuyProduct(set, asking);
    if (set.DrawType == DrawCardCostType::Shop) {
        const Action<> send = Sending(set, /*useReplaceItem=*/false, /*singleMutiDraw=*/false, asking);
        BuyGood(Tables().Shop.Find(set.Draw_Cost_Type_Id), send, asking);
    }
}

void DrawButtons::BuyProduct(const DrawSet& set, const Handle<Component>& asking) {
    const Row<IAPSetting> product = IAPShopManager::GetIAPSetting(set.Draw_Cost_Type_Id);
    if (!product) return;
    // Checked before the purchase, so that nobody pays for a product that belongs to another
    // banner.
    if (product->Effect != IAPEffect::DrawCard || product->DrawId() != _selectXml->Id)
        return kDrawCard.Show(DrawRefusal::IAPPar1NotEqualDrawXmlId);
    if (!product->OnSale(GData::ServerTime())) {
        AlertWnd::Create(kProductNotOnSale);
        return;
    }
    if (Service<IAPShopManager>().GetCanBuyAmount(product, 1) == 0) return kDrawCard.Show(DrawRefusal::NoBuyTimes);
    // The payment may be answered after the buttons are gone, so this keeps a handle and not
    // `this`. The draw that was paid for is shown in either case.
    auto showDraw = [buttons = Handle<DrawButtons>(this), asking](Ref<M2C_IAPResult> reply) {
        if (QTMFacade::CheckIAPResultError(reply) || !reply->RecvDrawCard) return;
        DrawCardRecv(buttons, reply->RecvDrawCard, asking, /*playFull=*/true);
    };
    QTMFacade::BuyProduct(product, {&*GData::PermanentControl, showDraw});
}

void DrawButtons::BuyGood(Row<ShopSetting> good, const Action<>& send, const Handle<Component>& asking) {
    if (!good) return;
    if (!good->OnSale(GData::ServerTime())) return kDrawCard.Show(DrawRefusal::NoOpenShop);
    if (Service<ShopManager>().GetCanBuyAmount(good, 1) == 0) return kDrawCard.Show(DrawRefusal::NoBuyTimes);
    // A free good needs no question and is sent at once.
    if (good->Price == 0) return send();
    switch (good->CoinType) {
        case CoinType::Point:
        case CoinType::ChargePoint:
            return AlertCostPointWnd::Create({.ShopXml = good,
                                              .Title = GetString(kTitle),
                                              .GetContent = &PointQuestion,
                                              .NotEnoughCallBack = Leaving(asking, ParameterDefine::ShopWnd_BuyPoint_ShopTabId),
                                              .CallBack = send});
        // Too few items lead nowhere, while points and money offer the way to their tab of the
        // shop.
        case CoinType::Item: return AskForItems(good->CoinParameter, good->Price, kForItems, {}, send);
        case CoinType::Money:
            return AskForItems(MoneyItemId(), good->Price, kForItems, Leaving(asking, ParameterDefine::ShopWnd_BuyMoney_ShopTabId), send);
        default: return;
    }
}

// The request is filled in now and not on confirmation, so a change of banner in between does not
// alter what the player agreed to. Needs a selected banner, which DrawBtnBackWithObjCheck has made
// sure of.
Action<> DrawButtons::Sending(const DrawSet& set, bool useReplaceItem, bool singleMutiDraw, const Handle<Component>& asking) {
    auto request = New<C2M_DrawCard>({.DrawCardId = _selectXml->Id,
                                      .SetId = set.DrawSetId,
                                      .UseReplaceItem = useReplaceItem,
                                      .DrawUseCount = singleMutiDraw ? SingleMutiDrawCount : 1});
    return {this, [this, request, asking] {
        // Busy is tested when the player confirms, so a second confirmation during a running
        // request is dropped. The routine belongs to the permanent control and goes on without the
        // buttons.
        if (!_busy) GData::PermanentControl->Start(SendDrawCard(this, request, asking, _busy.Take()));
    }};
}

// The unnamed Hold is a parameter so that it lives as long as the routine and keeps the buttons
// busy until the reply was handled.
Routine DrawButtons::SendDrawCard(Handle<DrawButtons> buttons, Ref<C2M_DrawCard> request, Handle<Component> asking, Busy::Hold) {
    const Ref<M2C_DrawCard> reply = co_await Ask(request);
    if (reply) {
        DrawCardRecv(buttons, reply, asking, /*playFull=*/true);
    } else {
        CloseAsking(asking);  // or the results of the draw before would look like those of the one that was just paid
    }
}

// A refusal returns before CloseAsking and leaves the window that asked open. Without the buttons
// the results are still shown, but with no way to draw again and no refresh.
void DrawButtons::DrawCardRecv(const Handle<DrawButtons>& buttons, const Ref<M2C_DrawCard>& protocol, const Handle<Component>& asking,
                               bool playFull) {
    if (kDrawCard.ShowError(protocol)) return;
    CloseAsking(asking);
    DrawShow show {.PlayFull = playFull};
    if (DrawButtons* self = buttons.Get()) {
        // Refreshes at once, as the draw has already changed what the player owns; the same step
        // runs again at the end of the show.
        self->_steps.Refresh();
        show.AlwaysCards = self->_steps.AlwaysCards;
        show.GetSelectXml = {self, [self] { return self->_selectXml; }};
        show.Again = {self, &DrawButtons::DrawBtnBackWithObjCheck};
        show.AfterPerformance = self->_steps.AfterPerformance;
        show.End = self->_steps.Refresh;
    }
    ShowDraw(protocol, show);
    MainScreen::UpdateMainBarDrawCardPrompt();
}

// The reply is repacked as that of a draw, so an exchange takes the same way to the results. No
// window asked for it, and it is shown without the full performance.
void DrawButtons::ExchangeItemBtnClick() {
    auto DrawCardExchangeBack = [buttons = Handle<DrawButtons>(this)](Ref<M2C_DrawCardExchange> reply) {
        const auto drawn = New<M2C_DrawCard>({.CreateItemUpdateData = reply->CreateItemUpdateData, .DrawResults = reply->DrawResults});
        DrawCardRecv(buttons, drawn, nullptr, /*playFull=*/false);
    };
    DrawCardExchangeWnd::Create(_selectXml, {&*GData::PermanentControl, DrawCardExchangeBack});
}

}  // namespace game
