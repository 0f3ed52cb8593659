/*
 * Shows a button for each permanent raid area, with its opening state, the player's contribution
 * and the cost item in hand. Each button finds its event row through a parameter and keeps it, and
 * the window then takes the first row found to choose the exchange item. ShowAreas does all of
 * this and can run again at any time to refresh the screen.
 */
#include "ui/raids/PermanentRaidWnd.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/shops/ShopRows.h"
#include "state/WndGroupValueType.h"
#include "ui/raids/PermanentRaidRewardWnd.h"
#include "ui/raids/RaidFacts.h"
#include "ui/raids/RaidRescueWnd.h"
#include "ui/raids/RaidWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/icons/ItemPicture.h"

namespace game {

COMPONENT_FIELDS(PermanentRaidBtn, _paramterDefine, _itemSmallAtlas, _btn, _lockArea, _costArea, _name, _lockText, _score, _costName,
                 _costAmount, _costIcon)
COMPONENT_FIELDS(PermanentRaidWnd, _raidBtns, _exchangeItem, _periodActivityShow, _rescueBtn, _rewardBtn)
const WindowSetup PermanentRaidWnd::Setup {.Template = "Assets/Bundles/GUI/RaidWnd/PermanentRaidWnd", .On = Layer::Main};

static constexpr uint32_t kClosed = 21147, kTwoDays = 21148, kOneDay = 21149, kSunday = 21150, kMonday = 21151;

void PermanentRaidBtn::OnCreated() {
    _btn->Click.Add({this, &PermanentRaidBtn::ClickBtn});
}

void PermanentRaidBtn::SetData(DateTime utcNow) {
    _arriveXml = Tables().Arrive.Find(GetParameter<uint32_t>(_paramterDefine));
    // Without an event row the area counts as closed, and the fields below fall back to empty
    // texts and 0.
    const bool isOpen = _arriveXml && _arriveXml->IsOpen(utcNow, ResetTime());
    _lockArea->Show(!isOpen);
    _lockText->text = LockText(_arriveXml ? _arriveXml->OpenCycle : Empty);
    _name->text = _arriveXml ? _arriveXml->Name : Text("");
    _score->text = Format("{0}", _arriveXml ? RaidFacts::OwnContribution(_arriveXml->Id) : 0);
    const Row<ItemSetting> cost = _arriveXml ? Tables().Item.Find(_arriveXml->BossCostItemId) : nullptr;
    _costArea->Show(bool(cost));
    // The cost fields keep their former contents here, which do not show because their area is
    // hidden.
    if (!cost) return;
    SetItemIcon(_costIcon, _itemSmallAtlas, cost->Id);
    _costName->text = cost->Name;
    _costAmount->text = Format("{0}", HeldAmount(cost->Id));
}

Text PermanentRaidBtn::LockText(const Array<ArriveOpenCycle>& openCycle) {
    Array<Text> days;
    for (ArriveOpenCycle day : openCycle) {
        if (const Text name = OpenCycleToText(day); !name.IsEmpty()) days.Add(name);
    }
    // This also covers an area without an event row, for which SetData passes an empty cycle.
    if (days.IsEmpty()) return GetString(kClosed);
    return days.Count() == 1 ? FormatString(kOneDay, days[0]) : FormatString(kTwoDays, days[0], days[1]);
}

Text PermanentRaidBtn::OpenCycleToText(ArriveOpenCycle day) {
    // Values outside the seven weekdays give an empty text, which LockText leaves out of its days.
    if (day < ArriveOpenCycle::星期一 || day > ArriveOpenCycle::星期日) return "";
    if (day == ArriveOpenCycle::星期日) return GetString(kSunday);
    // The texts from Monday to Saturday follow one another in weekday order: 星期一 gives 21151, and
    // the day two values later gives 21153. Sunday's text has the id before Monday's, so it is
    // handled above.
    return GetString(kMonday + static_cast<uint32_t>(day) - static_cast<uint32_t>(ArriveOpenCycle::星期一));
}

void PermanentRaidBtn::ClickBtn() {
    // The lock's visibility serves as the open state that SetData last worked out. The row is
    // checked too, as it is null until SetData has found one.
    if (_arriveXml && !_lockArea->IsShown()) RaidWnd::CreateForEvent(_arriveXml);
}

void PermanentRaidWnd::Create() {
    Open<PermanentRaidWnd>();
}

void PermanentRaidWnd::OnCreated() {
    _rescueBtn->Click.Add([] { RaidRescueWnd::Create(); });
    _rewardBtn->Click.Add(&PermanentRaidRewardWnd::Create);
}

void PermanentRaidWnd::SetData() {
    ShowAreas();
    // The help belongs to the opening of the window and stays out of ShowAreas, which also runs on
    // each refresh.
    ShowHelpOnFirstVisit(WndGroupValueType::PermanentRaidWnd);
}

void PermanentRaidWnd::ShowAreas() {
    for (const Handle<PermanentRaidBtn>& button : _raidBtns) button->SetData(GData::ServerTime());
    // ArriveXml is filled by the button's SetData, so this search must come after the loop above.
    // Buttons whose parameter names no event are passed over.
    auto first = std::ranges::find_if(_raidBtns, [](const auto& button) { return bool(button->ArriveXml()); });
    const Row<ShopTabSetting> tab = first == _raidBtns.end() ? nullptr : Tables().ShopTab.Find((*first)->ArriveXml()->ShopTabIdBefore);
    // Without a tab the counter gets a null item, so it does not keep the one from an earlier
    // refresh.
    _exchangeItem->ShowItem(tab ? Tables().Item.Find(tab->TarItemId) : nullptr);
    RaidFacts::ShowBonus(*_periodActivityShow);
}

void PermanentRaidWnd::Back() {
    StageAreaWnd::Create();
}

}  // namespace game
