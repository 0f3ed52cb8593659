/*
 * Fills one event button, either from a banner or directly from a settings row. The banner
 * overload finds the row, hides the button if there is none or the banner is over, and leaves
 * name, icon and badge to the row overload before it adds the countdown.
 */
#include "ui/home/events/EventActivityBtn.h"

#include "core/Widgets.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "ui/home/events/Passes.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(EventActivityBtn, _btn, _nameText, _tiemText, _tip, _timeArea)

namespace {

constexpr uint32_t kLeft = 1027;

Text WhyNoEvent(const BannerActivityListData& banner) {
    const std::optional<uint32_t> id = BannerRouter::IdOf(banner);
    if (!id) return "BannerActivityList Parse Fail";
    return Tables().MonthlyActivities.Find(*id) ? Text("MonthlyActivityXml Not Activity") : Text("monthlyActivityXml Null");
}

}  // namespace

void EventActivityBtn::OnCreated() {
    // Added once, and reads `_actionBack` at the click. Filling the button again just swaps the
    // callback, so one click can't run two.
    _btn->Click.Add({this, [this] { _actionBack(); }});
}

void EventActivityBtn::SetData(const Ref<BannerActivityListData>& data, const Asset<SpriteAtlas>& atlas,
                               Action<Ref<BannerActivityListData>> actionBack) {
    _data = data;
    Row<MonthlyActivitySetting> event = Passes::EventOf(*data);
    if (!event) Log::Warning(WhyNoEvent(*data));
    // An end equal to the server time already counts as over.
    if (!event || GData::ServerTime() >= data->EndTime) return Hide();
    // This call hides the time area, so the lines that show it have to come after it.
    SetData(event, atlas, {this, [data, actionBack] { actionBack(data); }});
    _timeArea->Show(!IsForGood(data->EndTime));
    Countdown::Start(_tiemText, data->EndTime, {.Seconds = kUnderAMinute, .Around = GetString(kLeft) + "{0}"}, {this, [this] { Hide(); }});
}

void EventActivityBtn::SetData(Row<MonthlyActivitySetting> xml, const Asset<SpriteAtlas>& atlas, Action<> actionBack) {
    _actionBack = std::move(actionBack);
    _nameText->text = xml->Title;
    Passes::SetIcon(*_btn, atlas, xml->Icon);
    _tip->Show(Passes::HasReward(xml));
    _timeArea->Hide();
}

bool EventActivityBtn::HaveTip() const {
    return _tip->IsShown();
}

}  // namespace game
