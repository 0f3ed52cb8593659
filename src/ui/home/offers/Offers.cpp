#include "ui/home/offers/Offers.h"

#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/ui/Switch.h"
#include "rules/purchases/IAPRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/VIPManager.h"
#include "ui/home/events/Passes.h"
#include "ui/home/offers/IAPBuyNoteWnd.h"
#include "ui/home/offers/MainIAPLimitTimeBtn.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

namespace {

constexpr uint32_t kDaysBeforeClock = 1033, kTimedOffer = 2027, kDaysLeft = 2031;

Array<uint32_t> GrowthFunds() {
    return {GetParameter<uint32_t>(ParameterDefine::IAPShop_GrowthFund), GetParameter<uint32_t>(ParameterDefine::IAPShop_GrowthFund2)};
}

DateTime StartOf(const Ref<IAPShopTimeOpenData>& offer) {
    return offer->StartTime;
}

}  // namespace

Array<Ref<IAPShopTimeOpenData>> Offers::Timed() {
    Array<Ref<IAPShopTimeOpenData>> offers = Service<IAPShopManager>().GetShowOpenTimeDatas(GData::ServerTime());
    std::ranges::stable_sort(offers, {}, StartOf);
    return offers;
}

Array<Array<Ref<IAPShopTimeOpenData>>> Offers::ForButtons() {
    Array<Array<Ref<IAPShopTimeOpenData>>> buttons;
    if (auto timed = Timed(); !timed.IsEmpty()) buttons.Add(timed);
    const IAPShopManager& shop = Service<IAPShopManager>();
    for (uint32_t id : GrowthFunds()) {
        Row<IAPSetting> fund = IAPShopManager::GetIAPSetting(id);
        if (!fund || !shop.BuyConditionCheck(fund, GData::ServerTime(), ResetTime(), Service<Character>().CreateRoleTime())) continue;
        if (shop.GetCanBuyAmount(fund, 1) != 0) buttons.Add({New<IAPShopTimeOpenData>({.IAPId = id})});
    }
    return buttons;
}

bool Offers::IsGrowthFund(uint32_t iapId) {
    return GrowthFunds().Contains(iapId);
}

COMPONENT_FIELDS(MainIAPLimitTimeBtn, _limitTimePackAtlas, _btn, _nameText, _tiemText, _tipNum, _timeArea, _tip)

void MainIAPLimitTimeBtn::OnCreated() {
    _btn->Click.Add({this, [this] { _actionBack(ActionType::Click, Data); }});
}

void MainIAPLimitTimeBtn::SetData(const Array<Ref<IAPShopTimeOpenData>>& datas, ActionBack actionBack) {
    Data = std::ranges::min(datas, {}, StartOf);
    _actionBack = std::move(actionBack);
    Row<IAPSetting> offer = IAPShopManager::GetIAPSetting(Data->IAPId);
    Passes::SetIcon(*_btn, _limitTimePackAtlas, offer ? offer->LimitTimePackIcon : Text(""), "_按下");
    _tip->Show(datas.Count() > 1);
    _tipNum->text = Format("{0}", datas.Count());
    _nameText->text = !Offers::IsGrowthFund(Data->IAPId) ? GetString(kTimedOffer) : offer ? offer->Name : Text("");
    _timeArea->Show(offer && Data->StartTime != DateTime());
    if (!_timeArea->IsShown()) return Countdown::Stop(_tiemText);
    Countdown::Start(_tiemText, Data->StartTime + TimeSpan::Minutes(offer->BuyConditionLimitTimeMinute),
                     {.Form = TimeText::DaysAndClock, .DaysBeforeClock = kDaysBeforeClock},
                     {this, [this] { _actionBack(ActionType::Reset, Data); }});
}

COMPONENT_FIELDS(IAPBuyNoteWnd, _content, _sureBtn, _selectBtn)
const WindowSetup IAPBuyNoteWnd::Setup {.Template = "Assets/Bundles/GUI/Main/IAPBuyNoteWnd"};

void IAPBuyNoteWnd::Create(Row<IAPSetting> offer, Action<Row<IAPSetting>> sureBack, Action<> cancelBack) {
    Open<IAPBuyNoteWnd>(offer, sureBack, cancelBack);
}

void IAPBuyNoteWnd::SetData(Row<IAPSetting> offer, const Action<Row<IAPSetting>>& sureBack, const Action<>& cancelBack) {
    _cancelBack = cancelBack;
    const DateTime now = GData::ServerTime();
    Ref<VIPData> owned = Service<VIPManager>().GetData(offer->Id);
    const DateTime end = owned ? std::max(VIPManager::GetExpireTime(owned, now, offer->VIPEffectDay(), false), now) : now;
    _content->text = FormatString(kDaysLeft, offer->Name, static_cast<int32_t>((end - now).TotalDays()));
    _selectBtn->Changed.Add({this, [offer](bool isOn) { PlayerPrefsManager::Set_NoShowIAPBuyNoteWnd(offer->Id, isOn); }});
    _sureBtn->Click.Add({this, [this, offer, sureBack] {
                             Close();
                             sureBack(offer);
                         }});
}

void IAPBuyNoteWnd::CloseWnd() {
    Close();
    _cancelBack();
}

}  // namespace game
