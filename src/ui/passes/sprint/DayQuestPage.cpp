/*
 * Builds a quest page by day: day tabs, a grid with the selected day's quests, and a bar with
 * awards for the number of claimed quests. The shared class does the drawing and claiming, while
 * the two subclasses at the end supply an event's lookup, texts and awards, the player's day and
 * the award index through virtual calls. Quest states are not stored in the page: `QuestsOf` looks
 * them up again for each redraw and for each list of ids to claim. `InitPage` hands over the
 * callbacks for leaving the page and for redrawing after a claim.
 */
#include "ui/passes/sprint/DayQuestPage.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/quests/QuestRows.h"
#include "rules/quests/SprintAwards.h"
#include "state/extensions/QuestExtensions.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"
#include "state/managers/QuestManager.h"
#include "ui/passes/sprint/SprintTime.h"
#include "ui/shared/quests/QuestLists.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(CountAwardObj, _itemObj, _countText, _clearTag)
COMPONENT_FIELDS(DayQuestPage, _dayAtlas, _countAwardObjs, _dayTabBtns, _countBar, _dayCompleteIm, _scroller, _cellTemplate,
                 _dayCompleteObj, _dayCompleteText)
COMPONENT_FIELDS(NoviceSprintQuestPage)
COMPONENT_FIELDS(VeteranReturnsQuestPage)

static constexpr int kQuestsPerLine = 2;

void CountAwardObj::OnCreated() {
    _itemObj->Initialize(&ItemObj::ShowTip);
}

void CountAwardObj::SetData(const SprintAward& award, bool isReached) {
    _itemObj->SetData(award.ItemId);
    _itemObj->SetAmount(award.Amount, /*isZeroShow=*/true);
    _countText->text = Format("{0}", award.Count);
    _clearTag->Show(isReached);
}

void DayQuestPage::InitPage(Action<Row<QuestSetting>> questGoWnd) {
    _questGoWnd = std::move(questGoWnd);
    _claim.ShowsDraws = false;
    // The grid is reset before `UpdatePage` gives it new rows, the same order as in
    // `DayTabBtnClick`. `UpdateWnd` follows for the badges and the foot of the window, which lie
    // outside this page.
    _claim.Refresh = {this, [this] {
        _showDatas.StartOver();
        UpdatePage();
        UpdateWnd();
    }};
}

void DayQuestPage::Init() {
    _showDatas.Init(_scroller, _cellTemplate, [](const Row<QuestSetting>& quest, NoviceSprintQuestObj& row) { row.SetData(quest); },
                    kQuestsPerLine);
    _showDatas.OnNew = {
        this, [this](NoviceSprintQuestObj& row) { row.Initialize(&QuestExtensions::CanGoWnd, {this, &DayQuestPage::ObjCallBack}); }};
    for (const Handle<DayTabBtn>& tab : _dayTabBtns) tab->Init({this, &DayQuestPage::DayTabBtnClick});
}

Array<QuestCal::Listed> DayQuestPage::QuestsOf(uint32_t day, QuestCal::Memo& memo) const {
    // `QuestsOf` in the event is a pointer to a member function, so it needs a `QuestCal` to be
    // called on. The parentheses are required because a call binds tighter than `.*`.
    return (Service<QuestCal>().*ThisEvent().QuestsOf)(static_cast<int32_t>(day), GData::ServerTime(), memo);
}

Array<uint32_t> DayQuestPage::GetAwardIds() const {
    QuestCal::Memo memo;
    Array<QuestCal::Listed> listed;
    // Both limits matter. With seven tabs, `Today()` at 3 collects days 1 to 3, and at 10 it stops
    // at day 7. `std::cmp_less_equal` compares the unsigned day with the signed one without
    // turning a negative value into a huge one.
    for (uint32_t day = 1; day <= _dayTabBtns.Count() && std::cmp_less_equal(day, Today()); ++day) listed.AddRange(QuestsOf(day, memo));
    return ClaimableIds(listed);
}

void DayQuestPage::UpdatePage() {
    SetShowData();
    // `SetCountBar` asks the tabs for their days, so it runs after `SetDays`, which passes those
    // days to them.
    SetDays();
    SetCountBar();
}

void DayQuestPage::DayTabBtnClick(uint32_t day) {
    // `SetShowData` reads the day from this member, so it has to be set first. The award bar
    // counts all days and needs no redraw here.
    _selectDay = day;
    _showDatas.StartOver();
    for (const Handle<DayTabBtn>& tab : _dayTabBtns) tab->UpdateTab(day);
    SetShowData();
}

void DayQuestPage::SetShowData() {
    QuestCal::Memo memo;
    const Array<QuestCal::Listed> quests = QuestsOf(_selectDay, memo);
    // `all_of` is also true for an empty list, so a day without quests shows as complete.
    const bool isComplete = std::ranges::all_of(quests, &QuestCal::Listed::IsGet);
    _dayCompleteObj->Show(isComplete);
    if (isComplete) {
        SetSprite(_dayCompleteIm, _dayAtlas, Format("Day{0}_ICON", _selectDay));
        // The day texts have consecutive ids that start at day 1: with a first id of 18181, day 3
        // uses 18181 + 3 - 1 = 18183.
        _dayCompleteText->text = GetString(ThisEvent().FirstDayText + _selectDay - 1);
    }
    _showDatas.Update(InShowOrder(quests));
}

void DayQuestPage::SetDays() {
    QuestCal::Memo memo;
    // A tab's place in the array decides its day, so reordering the tabs changes which quests they
    // open.
    for (uint32_t day = 1; const Handle<DayTabBtn>& tab : _dayTabBtns) {
        tab->SetTab(day, std::cmp_greater(day, Today()), GetString(ThisEvent().FirstDayText + day - 1));
        tab->UpdateTab(_selectDay);
        tab->SetTip(std::ranges::any_of(QuestsOf(day, memo), &QuestCal::Listed::CanGet));
        ++day;
    }
}

void DayQuestPage::SetCountBar() {
    QuestCal::Memo memo;
    int64_t claimed = 0;
    for (const Handle<DayTabBtn>& tab : _dayTabBtns)
        claimed += std::ranges::count_if(QuestsOf(tab->TabTarget(), memo), &QuestCal::Listed::IsGet);
    const auto awards = SprintAwards(Tables(), ThisEvent().FirstAward);
    // The last award's count is the full length of the bar: if it is 40, then 10 claimed quests
    // are a share of 10 in 40. This needs at least one award, and the highest count in last place.
    const int32_t last = awards.back().Count;
    _countBar->fill = ShareOf(claimed, last);
    // `GetIndex()` is a number of received awards, so a value of 2 marks the icons 0 and 1. The
    // mark means received, not merely reached. Icons beyond the list get an empty award.
    for (uint32_t i = 0; i < _countAwardObjs.Count(); ++i)
        _countAwardObjs[i]->SetData(i < awards.size() ? awards[i] : SprintAward(), std::cmp_less(i, GetIndex()));
}

void DayQuestPage::ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> xml) {
    // Any action other than `GoWnd` is taken as a claim for this one quest.
    if (actType == QuestObj::ActionType::GoWnd) return _questGoWnd(xml);
    _claim.Send({xml->Id});
}

Text NoviceSprintQuestPage::TimeLine() const {
    return NoviceTimeLine(Today(), GetParameter(ParameterDefine::NoviceSprintQuest_TotalDays));
}

const DayQuestPage::Event& NoviceSprintQuestPage::ThisEvent() const {
    // The method returns a reference, so the event is static and outlives the call.
    static constexpr Event event {&QuestCal::GetShowXmlForNoviceSprint, ParameterDefine::NoviceSprintQuest_Award_1_Count, 18181};
    return event;
}

int32_t NoviceSprintQuestPage::Today() const {
    return Service<Character>().CreateRoleDays();
}

int32_t NoviceSprintQuestPage::GetIndex() const {
    return Service<QuestManager>().QuestNoviceSprintGetIndex();
}

Text VeteranReturnsQuestPage::TimeLine() const {
    return VeteranTimeLine();
}

const DayQuestPage::Event& VeteranReturnsQuestPage::ThisEvent() const {
    static constexpr Event event {&QuestCal::GetShowXmlForVeteranReturns, ParameterDefine::VeteranReturns_Award_1_Count, 18381};
    return event;
}

int32_t VeteranReturnsQuestPage::Today() const {
    return Service<AccountExtensionManager>().VeteranReturnsCreateDays();
}

int32_t VeteranReturnsQuestPage::GetIndex() const {
    return Service<QuestManager>().QuestVeteranReturnsGetIndex();
}

}  // namespace game
