/*
 * Shows on one button the offer that began first and the count of them all, and hands presses and
 * the end of its time to the owner's callback. `SetData` has to come before the first press, since
 * the handler uses the offer and the callback stored there.
 */
#include "ui/home/offers/MainIAPLimitTimeBtn.h"

#include "core/Widgets.h"
#include "rules/purchases/IAPRows.h"
#include "state/managers/IAPShopManager.h"
#include "ui/home/events/Passes.h"
#include "ui/home/offers/Offers.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(MainIAPLimitTimeBtn, _limitTimePackAtlas, _btn, _nameText, _tiemText, _tipNum, _timeArea, _tip)

static constexpr uint32_t kTimedOffer = 2027;

void MainIAPLimitTimeBtn::OnCreated() {
    _btn->Click.Add({this, [this] { _actionBack(ActionType::Click, _data); }});
}

void MainIAPLimitTimeBtn::SetData(const Array<Ref<IAPShopTimeOpenData>>& datas, ActionBack actionBack) {
    _data = std::ranges::min(datas, {}, [](const Ref<IAPShopTimeOpenData>& offer) { return offer->StartTime; });
    _actionBack = std::move(actionBack);
    Row<IAPSetting> offer = IAPShopManager::GetIAPSetting(_data->IAPId);
    Passes::SetIcon(*_btn, _limitTimePackAtlas, offer ? offer->LimitTimePackIcon : Text(""), "_按下");
    _tip->Show(datas.Count() > 1);
    _tipNum->text = Format("{0}", datas.Count());
    const Text productName = offer ? offer->Name : Text();
    _nameText->text = Offers::IsGrowthFund(_data->IAPId) ? productName : GetString(kTimedOffer);
    _timeArea->Show(offer && _data->StartTime != DateTime());
    // A countdown from an earlier call could otherwise run on and report `Reset`.
    if (!_timeArea->IsShown()) return Countdown::Stop(_tiemText);
    // Counts down to the start plus the offer's minutes: begun at 12:00 with 90 minutes, it ends
    // at 13:30.
    Countdown::Start(_tiemText, _data->StartTime + TimeSpan::Minutes(offer->BuyConditionLimitTimeMinute), {.Form = TimeText::DaysAndClock},
                     {this, [this] { _actionBack(ActionType::Reset, _data); }});
}

}  // namespace game
