/*
 * Runs the draw page for returning players around one banner, which `InitPage` picks and the page
 * then keeps. `Init` writes the texts, counters and buttons once, and later updates just hand the
 * banner to the draw buttons again. Drawing ends by the player's own deadline, counted from the
 * return, as well as by the banner's opening times. `InitPage` has to come before `Init`, which
 * uses both the banner and the shop callback.
 */
#include "ui/passes/sprint/VeteranReturnsDrawCardPage.h"

#include "core/Widgets.h"
#include "rules/account/AccountRows.h"
#include "rules/draw/DrawCardRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "state/managers/AccountExtensionManager.h"
#include "ui/draw/details/DrawCardDetailWnd.h"
#include "ui/draw/details/DrawCardLogWnd.h"
#include "ui/draw/details/StepWindows.h"
#include "ui/shared/draws/DrawButtons.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(VeteranReturnsDrawCardPage, _drawCardBtnObjTrans, _commonTextObj, _nameText, _commonText, _extraAwardBtn, _detailedBtn,
                 _logBtn, _exchangeResShowObj, _costResShowObj, _pointResShowObj, _equipPointResShowObj)

static constexpr uint32_t kTimeLeft = 18334;

void VeteranReturnsDrawCardPage::InitPage(Action<uint32_t> goShopWnd) {
    _goShopWnd = std::move(goShopWnd);
    // The first banner that targets this window and is open now is chosen. It is not searched for
    // again, so a banner that opens later is not picked up by this page. Without a match the row
    // stays empty, and the methods that read its fields depend on a check for that.
    _selectXml = FirstRowWhere(Tables().DrawCard, [](Row<DrawCardSetting> banner) {
        return banner->TargetShowWnd == TargetShowWndType::VeteranReturns && banner->IsOpen(GData::ServerTime());
    });
}

void VeteranReturnsDrawCardPage::Init() {
    // Without a banner the labels, counters and click handlers are left untouched.
    if (!_selectXml) return;
    _nameText->text = _selectXml->Name;
    _commonTextObj->Show(!_selectXml->Common.IsEmpty());
    _commonText->text = _selectXml->Common;
    ShowCounters();
    _extraAwardBtn->Show(_selectXml->Draw_Extra_Id != 0);
    _extraAwardBtn->Click.Add({this, [this] { DrawCardStepDetailWnd::Create(_selectXml); }});
    _detailedBtn->Click.Add({this, [this] { ShowPoolDetails(_selectXml); }});
    _logBtn->Click.Add({this, [] { DrawCardLogWnd::Create(); }});
    // The draw buttons get this action for their refresh: the page first, then the badges and the
    // foot of the window.
    const Action<> refresh {this, [this] {
        UpdatePage();
        UpdateWnd();
    }};
    _drawCardBtnObjTrans->Init({.Refresh = refresh, .GoShopWnd = _goShopWnd, .AlwaysCards = true});
}

void VeteranReturnsDrawCardPage::ShowCounters() {
    // An item id of 0 means that the banner has no such item. The counter is then hidden and gets
    // no data.
    auto show = [](const Handle<ResShowObj>& counter, uint32_t itemId) {
        counter->Show(itemId != 0);
        if (itemId != 0) counter->SetData(itemId);
    };
    show(_costResShowObj, _selectXml->Show_Cost_Item_Id);
    show(_equipPointResShowObj, _selectXml->EquipPointItemId);
    const uint32_t exchanged = _selectXml->Show_Extra_Item_Id;
    _exchangeResShowObj->Show(exchanged != 0);
    // This counter also has an exchange button, so it is set up apart from the two plain ones
    // above.
    if (exchanged)
        _exchangeResShowObj->SetData(exchanged, {this, [this] { _drawCardBtnObjTrans->ExchangeItemBtnClick(); }},
                                     ResShowObj::BtnType::Exchange);
    const auto pointTab = GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyPoint_ShopTabId);
    _pointResShowObj->SetData(FreePointItemId(), {this, [this, pointTab] { _goShopWnd(pointTab); }}, ResShowObj::BtnType::Shop);
}

void VeteranReturnsDrawCardPage::UpdatePage() {
    _drawCardBtnObjTrans->SetBanner(_selectXml);
}

DateTime VeteranReturnsDrawCardPage::DrawEnd() {
    // The deadline differs by player: with `DrawShowHours` at 48, it is 48 hours after the
    // player's own return.
    return Service<AccountExtensionManager>().VeteranReturnsCreateTime().AddHours(Tables().VeteranReturns.DrawShowHours);
}

bool VeteranReturnsDrawCardPage::CanDraw() const {
    const DateTime now = GData::ServerTime();
    // The banner is tested first, so `IsOpen` is not called on an empty row. At the exact moment
    // of the deadline drawing is already over.
    return _selectXml && _selectXml->IsOpen(now) && DrawEnd() > now;
}

Text VeteranReturnsDrawCardPage::TimeLine() const {
    const DateTime eventEnd = Tables().VeteranReturns.EndTime, now = GData::ServerTime();
    // The earlier end counts: if the event ends in 10 hours and the player's deadline is in 48,
    // the line shows 10 hours. An event end equal to a default `DateTime` counts as not set, which
    // leaves the player's deadline alone.
    const DateTime end = eventEnd == DateTime() ? DrawEnd() : std::min(eventEnd, DrawEnd());
    return GetString(kTimeLeft) + (_selectXml && end > now ? TimeLeftText(end - now) : Text("-"));
}

}  // namespace game
