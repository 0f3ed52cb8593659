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
#include "state/managers/DrawCardManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ShopManager.h"
#include "ui/draw/DrawCardTurntable.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/draw/ShowDraw.h"
#include "ui/draw/details/DrawCardExchangeWnd.h"
#include "ui/draw/results/DrawResultWindow.h"
#include "ui/platform/QTMFacade.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/costs/AlertCostPointWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/popups/AlertEquipLimitWnd.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

namespace {

using Result = M2C_DrawCard::ResultType;
using SpinResult = M2C_DrawCardTurntable::ResultType;

const ResultTexts<M2C_DrawCard> kDrawCard {
    Run(Result::Load_Db_Fail, 10241, 6), {Result::NoOpenShop, 10248}, Run(Result::TreasureNull, 10250, 8)};
const ResultTexts<M2C_DrawCardTurntable> kTurntable {Run(SpinResult::Load_Db_Fail, 10311, 8)};

constexpr uint32_t kTitle = 10230, kForFreePoints = 10231, kForChargedPoints = 10232, kForItems = 10233, kTenForItems = 10234;
constexpr uint32_t kProductNotOnSale = 8164;

void CloseAsking(const Handle<Component>& asking) {
    if (auto results = asking.As<DrawAgainWindow>()) results->CheckSendDrawToClose();
}

/// Closes the results that asked, and goes on to another window where one is given.
Action<> Leaving(const Handle<Component>& asking, void (*open)() = nullptr) {
    return {&*GData::PermanentControl, [=] {
                CloseAsking(asking);
                if (open) open();
            }};
}

void AskForItems(uint32_t itemId, uint32_t cost, uint32_t question, Action<> notEnough, Action<> send) {
    const Text content = FormatString(question, cost, ItemName(itemId));
    AlertCostWnd::Create(itemId, cost, GetString(kTitle), {&*GData::PermanentControl, [content](int64_t) { return content; }},
                         std::move(notEnough), std::move(send));
}

Text PointQuestion(uint32_t costPoint, uint32_t costFreePoint) {
    return FormatString(costPoint > 0 ? kForChargedPoints : kForFreePoints, costPoint, costFreePoint);
}

}  // namespace

void DrawCardWnd::DrawBtnBackWithObjCheck(int32_t drawIndex, bool singleMutiDraw, Handle<Component> asking) {
    if (!_selectXml || drawIndex < 0 || drawIndex >= std::ssize(_selectXml->DrawSets)) return;
    const DrawSet& set = _selectXml->DrawSets[drawIndex];
    if (!HoldsOnlyHeroes(set.Draw_Treasure_Id) && Service<EquipManager>().IsOverMax()) {
        return AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::PreMsg, Leaving(asking));
    }
    if (HoldsReplacement(set)) {
        const bool isTenfold = singleMutiDraw && HoldsReplacement(set, SingleMutiDrawCount);
        return AskForItems(set.Draw_Replace_Item_Id, set.Draw_Replace_Item_Amount * (isTenfold ? SingleMutiDrawCount : 1),
                           isTenfold ? kTenForItems : kForItems, Leaving(asking), Sending(set, true, isTenfold, asking));
    }
    if (set.DrawType == DrawCardCostType::IAP) BuyProduct(set, asking);
    if (set.DrawType == DrawCardCostType::Shop)
        BuyGood(Tables().Shop.Find(set.Draw_Cost_Type_Id), Sending(set, false, false, asking), asking);
}

void DrawCardWnd::BuyProduct(const DrawSet& set, const Handle<Component>& asking) {
    const Row<IAPSetting> product = IAPShopManager::GetIAPSetting(set.Draw_Cost_Type_Id);
    if (!product) return;
    if (product->Effect != IAPEffect::DrawCard || product->DrawId() != _selectXml->Id)
        return kDrawCard.Show(Result::IAPPar1NotEqualDrawXmlId);
    if (!product->OnSale(GData::ServerTime())) return void(AlertWnd::Create(kProductNotOnSale));
    if (Service<IAPShopManager>().GetCanBuyAmount(product, 1) == 0) return kDrawCard.Show(Result::NoBuyTimes);
    QTMFacade::BuyProduct(product, {&*GData::PermanentControl, [wnd = Handle<DrawCardWnd>(this), asking](Ref<M2C_IAPResult> reply) {
                                        if (!QTMFacade::CheckIAPResultError(reply) && reply->RecvDrawCard)
                                            DrawCardRecv(wnd, reply->RecvDrawCard, asking, true);
                                    }});
}

void DrawCardWnd::BuyGood(Row<ShopSetting> good, const Action<>& send, const Handle<Component>& asking) {
    if (!good) return;
    if (!good->OnSale(GData::ServerTime())) return kDrawCard.Show(Result::NoOpenShop);
    if (Service<ShopManager>().GetCanBuyAmount(good, 1) == 0) return kDrawCard.Show(Result::NoBuyTimes);
    if (good->Price == 0) return send();
    switch (good->CoinType) {
        case CoinType::Point:
        case CoinType::ChargePoint:
            return AlertCostPointWnd::Create({.ShopXml = good,
                                              .Title = GetString(kTitle),
                                              .GetContent = &PointQuestion,
                                              .NotEnoughCallBack = Leaving(asking, &ShopWnd::OpenBuyPoint),
                                              .CallBack = send});
        case CoinType::Item: return AskForItems(good->CoinParameter, good->Price, kForItems, {}, send);
        case CoinType::Money: return AskForItems(MoneyItemId(), good->Price, kForItems, Leaving(asking, &ShopWnd::OpenBuyMoney), send);
        default: return;
    }
}

Action<> DrawCardWnd::Sending(const DrawSet& set, bool useReplaceItem, bool singleMutiDraw, const Handle<Component>& asking) {
    auto request = New<C2M_DrawCard>({.DrawCardId = _selectXml->Id,
                                      .SetId = set.DrawSetId,
                                      .UseReplaceItem = useReplaceItem,
                                      .DrawUseCount = singleMutiDraw ? SingleMutiDrawCount : 1});
    return {this, [this, request, asking] {
                if (!_busy) GData::PermanentControl->Start(SendDrawCard(this, request, asking, _busy.Take()));
            }};
}

Routine DrawCardWnd::SendDrawCard(Handle<DrawCardWnd> wnd, Ref<C2M_DrawCard> request, Handle<Component> asking, Busy::Hold) {
    if (Ref<M2C_DrawCard> reply = co_await Ask(request)) DrawCardRecv(wnd, reply, asking, true);
}

void DrawCardWnd::DrawCardRecv(const Handle<DrawCardWnd>& wnd, const Ref<M2C_DrawCard>& protocol, const Handle<Component>& asking,
                               bool playFull) {
    if (kDrawCard.ShowError(protocol)) return;
    CloseAsking(asking);
    DrawShow show {.PlayFull = playFull};
    if (DrawCardWnd* self = wnd.Get()) {
        self->SetWnd();
        show.GetSelectXml = {self, [self] { return self->_selectXml; }};
        show.Again = {self, &DrawCardWnd::DrawBtnBackWithObjCheck};
        show.AfterPerformance = {self, &DrawCardWnd::CheckSelectHide};
        show.End = {self, &DrawCardWnd::SetWnd};
    }
    ShowDraw(protocol, show);
    MainScreen::UpdateMainBarDrawCardPrompt();
}

void DrawCardWnd::PlayDrawCard_ForGuide(const Ref<M2C_DrawCard>& tempProtocol) {
    DrawCardRecv(this, tempProtocol, nullptr, true);
}

void DrawCardWnd::ExchangeItemBtnClick() {
    auto DrawCardExchangeBack = [wnd = Handle<DrawCardWnd>(this)](Ref<M2C_DrawCardExchange> reply) {
        DrawCardRecv(wnd, New<M2C_DrawCard>({.CreateItemUpdateData = reply->CreateItemUpdateData, .DrawResults = reply->DrawResults}),
                     nullptr, false);
    };
    DrawCardExchangeWnd::Create(_selectXml, {&*GData::PermanentControl, DrawCardExchangeBack});
}

void DrawCardWnd::TurntableBtnBack() {
    const Row<DrawTurntableSetting> turntable = Tables().DrawTurntable.Find(_selectXml->Id);
    if (!turntable || _busy) return;
    const TurntableSpins spins = Service<DrawCardManager>().GetTurntableSpins(*turntable);
    if (spins.Left() == 0) return kTurntable.Show(SpinResult::TurntableOverTotal);
    if (!spins.CanSpinToday()) return kTurntable.Show(SpinResult::TurntableDayMax);
    GData::PermanentControl->Start(SendTurntable(this, turntable, _busy.Take()));
}

Routine DrawCardWnd::SendTurntable(Handle<DrawCardWnd> wnd, Row<DrawTurntableSetting> turntable, Busy::Hold) {
    const Ref<M2C_DrawCardTurntable> reply = co_await Ask(New<C2M_DrawCardTurntable>({.DrawCardId = turntable->DrawId}));
    if (!reply || kTurntable.ShowError(reply)) co_return;
    DrawCardTurntable::Create(turntable, reply->GetIndex,
                              {&*GData::PermanentControl, [reply] { ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult); }});
    if (wnd) wnd->SetWnd();
}

}  // namespace game
