/*
 * Fills a window with the pass on a button of its own, then a button for each event banner, then
 * one for each row of `showXmls` that is still left. Rows that the first two steps have dealt with
 * are struck from the list, so they don't appear again. The total then decides how many lines the
 * layout makes room for.
 */
#include "ui/home/events/ShowAllEventActivityWnd.h"

#include "core/Widgets.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "ui/home/events/EventActivityBtn.h"
#include "ui/home/events/Passes.h"

namespace game {

COMPONENT_FIELDS(ShowAllEventActivityWnd, _monthlyActivityAtlas, _rowCount, _tempHights, _sureBtn, _sureBtnMask, _battlePassBtn,
                 _battlePassTip, _eventActivityBtnTemp)
const WindowSetup ShowAllEventActivityWnd::Setup {.Template = "Assets/Bundles/GUI/Main/ShowAllEventActivityWnd"};

void ShowAllEventActivityWnd::Create(const Array<Row<MonthlyActivitySetting>>& showXmls, Action<> callBack, EventBack callEventBack) {
    Open<ShowAllEventActivityWnd>(showXmls, callBack, callEventBack);
}

void ShowAllEventActivityWnd::SetData(Array<Row<MonthlyActivitySetting>> showXmls, const Action<>& callBack,
                                      const EventBack& callEventBack) {
    _callEventBack = callEventBack;
    _sureBtn->Click.Add({this, [this, callBack] {
        Close();
        callBack();
    }});
    // Must come before the rows are struck from the list below, or rewards of the pass and the
    // banner events would be missed.
    _sureBtnMask->Show(std::ranges::none_of(showXmls, &Passes::HasReward));
    int32_t count = 0;
    // `showXmls` was passed by value, so striking rows doesn't touch the caller's list. A row that
    // isn't in it is still counted.
    auto countListed = [&](Row<MonthlyActivitySetting> xml) {  // the last loop lists the rest
        ++count;
        if (int32_t index = showXmls.IndexOf(xml); index >= 0) showXmls.RemoveAt(static_cast<size_t>(index));
    };

    Row<MonthlyActivitySetting> pass = Passes::Chosen(GData::ServerTime());
    Passes::ShowOn(*_battlePassBtn, *_battlePassTip, pass, _monthlyActivityAtlas);
    _battlePassBtn->Click.Add({this, [this, pass] {
        // `pass` may be null, but then `ShowOn` has hidden the button's parent, and there is
        // nothing to click.
        if (Passes::CheckOpen(*pass)) ClickEventList(pass);
    }});
    if (pass) countListed(pass);

    for (const Ref<BannerActivityListData>& banner : Passes::EventBanners()) {
        AddButton().SetData(banner, _monthlyActivityAtlas,
                            {this, [this](Ref<BannerActivityListData> data) { ClickEventList(Passes::EventOf(*data)); }});
        countListed(Passes::EventOf(*banner));
    }
    for (Row<MonthlyActivitySetting> xml : showXmls)
        AddButton().SetData(xml, _monthlyActivityAtlas, {this, [this, xml] { ClickEventList(xml); }});

    // Rounds up to full lines: 9 entries at 4 to a line give (9 + 4 - 1) / 4 = 3.
    const auto lines = (count + std::ssize(showXmls) + _rowCount - 1) / _rowCount;
    // The first line needs no extra room, so 3 lines show the first two objects, and a single line
    // shows none.
    for (uint32_t i = 0; i < _tempHights.Count(); ++i) _tempHights[i]->Show(i + 1 < lines);
}

EventActivityBtn& ShowAllEventActivityWnd::AddButton() {
    Handle<EventActivityBtn> button = Duplicate(_eventActivityBtnTemp, _eventActivityBtnTemp->Object().Parent());
    // Shown before the caller fills it, because `SetData` hides the button again for a banner that
    // is over.
    button->Show();
    return *button;
}

void ShowAllEventActivityWnd::ClickEventList(Row<MonthlyActivitySetting> xml) {
    Close();
    _callEventBack(xml);
}

}  // namespace game
