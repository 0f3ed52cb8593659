/*
 * Lists the voice dramas that are open at the server's time and leads from each to its detail
 * window or its pass. `Create` hands an optional id to `SetData`, which sets up the grid's
 * callbacks, fills it from `Listed` and may open one drama at once. A tap on the filter button and
 * an outdated window both refill the grid from `Listed`, so the choice in `_showAll` survives an
 * update. Both ways to a pass end in `GoToPass` and differ only in what the way back opens.
 */
#include "ui/asmr/ASMRWnd.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "settings/SmallRows.h"
#include "state/managers/ASMRItemManager.h"
#include "state/quests/QuestCal.h"
#include "ui/asmr/ASMRDetailedWnd.h"
#include "ui/asmr/ASMRFacts.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/widgets/buttons/HelpBtn.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(ASMRItemObj, _bannerAtlas, _btn, _go_btn, _banner, _name, _objTip, _newTagIcon, _unlockTag, _go_btn_Tip)
COMPONENT_FIELDS(ASMRWnd, _heroPicObj, _scroller, _cellTemplate, _allTag, _emptyText, _allBtn, _helpBtn)
const WindowSetup ASMRWnd::Setup {.Template = "Assets/Bundles/GUI/ASMRWnd/ASMRWnd", .On = Layer::Main};

static constexpr uint32_t kPassIsOver = 23046, kPassOpens = 23076;

void ASMRItemObj::OnCreated() {
    // `_xml` is read at the tap, not here, so a cell that has since been given another row leads
    // to that row's pass.
    _go_btn->Click.Add({this, [this] { GoClick(_xml); }});
}

void ASMRItemObj::OnClick(Action<> click) {
    _btn->Click.Add(std::move(click));
}

void ASMRItemObj::SetData(Row<ASMRItemSetting> xml) {
    _xml = xml;
    _name->text = xml->Name;
    _banner->sprite = _bannerAtlas->Find(xml->Banner);
    _newTagIcon->Show(xml->ShowNewTag);
    _unlockTag->Show(Service<ASMRItemManager>().IsUnlock(xml->Id));
    _objTip->Show(ASMRFacts::CanUnlock(*xml));
    // Without a matching pass the row is empty: the button hides, and `&&` keeps `CheckTip` from
    // being called with no pass.
    const Row<MonthlyActivitySetting> pass = Tables().MonthlyActivities.Find(xml->MonthlyActivityId);
    _go_btn->Show(static_cast<bool>(pass));
    _go_btn_Tip->Show(pass && EventActivityWnd::CheckTip(pass));
}

void ASMRWnd::Create(uint32_t defaultSelectId) {
    Open<ASMRWnd>(defaultSelectId);
}

void ASMRWnd::SetData(uint32_t defaultSelectId) {
    const auto [helpGroup, helpSubGroup] = HelpWnd::GetHelpGroupValue(WndGroupValueType::ASMRWnd);
    const bool hasHelp = std::ranges::any_of(
        Tables().Help.All(), [&](Row<HelpSetting> page) { return page->GroupId == helpGroup && page->SubGroupId == helpSubGroup; });
    _helpBtn->Show(hasHelp);
    _heroPicObj->SetData(GetParameter<uint32_t>(ParameterDefine::ASMR_Wnd_HeroId), /*useSkeleton=*/false);
    _grid.WhenEmpty = _emptyText;
    const Action<Row<ASMRItemSetting>> goToPass {this, [](Row<ASMRItemSetting> xml) { GoToPass(xml, /*reopensDetail=*/false); }};
    _grid.OnNew = {this, [goToPass](ASMRItemObj& drama) { drama.GoClick = goToPass; }};
    _grid.OnClick = {this, [this](const Row<ASMRItemSetting>& xml, ASMRItemObj&) { OpenDetail(xml); }};
    _grid.Init(_scroller, _cellTemplate, [](const Row<ASMRItemSetting>& xml, ASMRItemObj& drama) { drama.SetData(xml); });
    _allBtn->Click.Add({this, [this] {
        _showAll = !_showAll;
        _allTag->Show(!_showAll);
        _grid.Show(Listed());
    }});
    _allTag->Hide();
    _grid.Show(Listed());
    const Row<ASMRItemSetting> selected = Tables().ASMRItemSettings.Find(defaultSelectId);
    // The table may know an id that the list leaves out, such as a drama outside its opening time.
    // Then no detail opens.
    if (_grid.Items().Contains(selected)) OpenDetail(selected);
    if (hasHelp) ShowHelpOnFirstVisit(WndGroupValueType::ASMRWnd);
}

Array<Row<ASMRItemSetting>> ASMRWnd::Listed() const {
    // The time is taken once, so that all rows are judged by the same moment.
    return RowsWhere(Tables().ASMRItemSettings, [this, now = GData::ServerTime()](Row<ASMRItemSetting> xml) {
        return xml->IsOpen(now) && (_showAll || Service<ASMRItemManager>().IsUnlock(xml->Id));
    });
}

void ASMRWnd::OpenDetail(Row<ASMRItemSetting> xml) {
    ASMRDetailedWnd::Create(xml, {this, [xml] { GoToPass(xml, /*reopensDetail=*/true); }});
}

void ASMRWnd::GoToPass(Row<ASMRItemSetting> xml, bool reopensDetail) {
    const Row<MonthlyActivitySetting> pass = Tables().MonthlyActivities.Find(xml->MonthlyActivityId);
    if (!pass) return;
    const DateTime now = GData::ServerTime();
    // For drama 7, the way back calls `Create(7)` from the detail window and `Create(0)` from the
    // list's button, which selects no drama.
    if (pass->IsOpen(now)) return EventActivityWnd::Create(pass->Id, ReturnTo(&ASMRWnd::Create, reopensDetail ? xml->Id : 0));
    // The pass isn't open here, so a start time that has been reached means that it is over.
    AlertMessage::Create(now >= pass->StartTime ? GetString(kPassIsOver) : FormatString(kPassOpens, GameTimeText(pass->StartTime)));
}

}  // namespace game
