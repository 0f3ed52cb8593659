/*
 * Fills a note with an offer's name and its remaining days, and passes the player's choice back
 * through one of two callbacks. The switch works apart from those: it stores at once whether the
 * note is to stay away for this offer.
 */
#include "ui/home/offers/IAPBuyNoteWnd.h"

#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/ui/Switch.h"
#include "rules/purchases/IAPRows.h"
#include "state/managers/VIPManager.h"

namespace game {

COMPONENT_FIELDS(IAPBuyNoteWnd, _content, _sureBtn, _selectBtn)
const WindowSetup IAPBuyNoteWnd::Setup {.Template = "Assets/Bundles/GUI/Main/IAPBuyNoteWnd"};

void IAPBuyNoteWnd::Create(Row<IAPSetting> offer, Action<Row<IAPSetting>> sureBack, Action<> cancelBack) {
    Open<IAPBuyNoteWnd>(offer, sureBack, cancelBack);
}

void IAPBuyNoteWnd::SetData(Row<IAPSetting> offer, const Action<Row<IAPSetting>>& sureBack, const Action<>& cancelBack) {
    constexpr uint32_t kDaysLeft = 2031;
    _cancelBack = cancelBack;
    const DateTime now = GData::ServerTime();
    Ref<VIPData> owned = Service<VIPManager>().GetData(offer->Id);
    DateTime end = now;
    // An expiry in the past counts as now, so the days do not go below 0. Part of a day is
    // dropped: 2.9 days read as 2.
    if (owned) end = std::max(VIPManager::GetExpireTime(owned, now, offer->VIPEffectDay(), /*hasProtect=*/false), now);
    _content->text = FormatString(kDaysLeft, offer->Name, static_cast<int32_t>((end - now).TotalDays()));
    _selectBtn->Changed.Add({this, [offer](bool isOn) { PlayerPrefsManager::Set_NoShowIAPBuyNoteWnd(offer->Id, isOn); }});
    _sureBtn->Click.Add({this, [this, offer, sureBack] {
        // `Close` rather than `CloseWnd`, which would run `_cancelBack` as well.
        Close();
        sureBack(offer);
    }});
}

void IAPBuyNoteWnd::CloseWnd() {
    Close();
    _cancelBack();
}

}  // namespace game
