/*
 * Lets the player choose a half and a difficulty of an event, lists the stages of that area with
 * the highest id on top, and starts battles from them. _place holds the choice: SetData and the
 * tab handlers change it and then call UpdatePage, which rebuilds _stages, the tabs, the list and
 * the counters from it. The bonus line and the event buffs read their stages back from _list, so
 * the list has to be filled before them.
 */
#include "ui/arrive/ArriveStageWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/records/Stages.h"
#include "rules/arrive/ArriveHalves.h"
#include "rules/items/ItemRows.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/stages/StageRows.h"
#include "settings/Settings.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/Character.h"
#include "state/managers/StageManager.h"
#include "ui/arrive/ArriveScenery.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/events/EventBuffListWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shared/bosses/BossHints.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(ArriveStageList, _dailyTimesObj, _dailyTimes)
COMPONENT_FIELDS(ArriveStageWnd, _scenery, _beforeAfterTabs, _tabBtns, _tabLocks, _beforeAfterTabObj, _tabObj, _emptyNote, _afterMaskBtn,
                 _resShowObj, _costShowObj, _eventBuffs, _periodActivityShow, _scroller, _cellTemplate)
const WindowSetup ArriveStageWnd::Setup {.Template = "Assets/Bundles/GUI/ArriveWnd/ArriveStageWnd", .On = Layer::Main};

// Ids for FormatString: the first is filled with the name of a stage, the second with a time.
static constexpr uint32_t kFinishFirst = 21159, kSecondHalfOpens = 21189;

void ArriveStageList::SetData(Row<StageSetting> stageXml, const ActivityAddStageAdd& stageAdd) {
    StageChallengeObj::SetData(stageXml, stageAdd);
    _dailyTimes->text = PlaysText(stageXml);
    // The text set just above decides this, so a stage without a limit shows no counter at all.
    _dailyTimesObj->Show(!_dailyTimes->text.IsEmpty());
}

Text ArriveStageList::PlaysText(Row<StageSetting> stageXml) {
    const StageManager& stages = Service<StageManager>();
    const Row<StageAreaSetting> area = Tables().StageArea.Find(stageXml->AreaStage);
    // The stage's own limit wins, even if its area has one too. With DailyTimes 3 and one play
    // used this gives "2/3", and the limit of the area is not looked at.
    if (stageXml->DailyTimes != 0) {
        const uint32_t left = StageManager::GetStageRemainsTimes(stageXml, stages.GetData(stageXml->Id), ResetTime());
        return Format("{0}/{1}", left, stageXml->DailyTimes);
    }
    // A DailyTimes of 0 means no limit, and a stage without an area row counts as unlimited too.
    if (!area || area->DailyTimes == 0) return "";
    return Format("{0}/{1}", stages.GetStageAreaRemainsTimes(area, ResetTime(), {}), area->DailyTimes);
}

void ArriveStageWnd::Create(Row<ArriveSetting> arriveXml, const std::optional<OpenStageMapInfo>& info) {
    Open<ArriveStageWnd>(arriveXml, info);
}

// The second argument has no influence, because both halves and all difficulties share one
// scenery.
Array<Text> ArriveStageWnd::Assets(Row<ArriveSetting> arriveXml, const std::optional<OpenStageMapInfo>&) {
    return ArriveLook::Of(*arriveXml).Paths();
}

void ArriveStageWnd::OnCreated() {
    // A copy that the cells and the bonus line both read. It does not follow later changes by
    // itself; OnOutdated fetches it anew.
    _stageAdd = Service<ActivityAddManager>().GetActivityAddStageAdd();
    _halves.Bind(_beforeAfterTabs, {{BeforeAfterTabType::前半}, {BeforeAfterTabType::後半}});
    _halves.OnAsk = {this, &ArriveStageWnd::ClickBeforeAfterTab};
    // The order matters: ClickTab turns a TabType into an index of _stages, and UpdateTabs uses
    // that same index for _tabBtns and _tabLocks. A new difficulty has to take the same position
    // in all of them.
    _difficulties.Bind(_tabBtns, {{TabType::Normal}, {TabType::Hard}, {TabType::VeryHard}});
    _difficulties.OnAsk = {this, &ArriveStageWnd::ClickTab};
    _afterMaskBtn->Click.Add({this, [this] {
        // AfterStartTime is in UTC, as the comparisons with the server time need it; it is
        // converted only for display.
        const Text time = Settings::UtcToGame(_arriveXml->AfterStartTime).ToText("yyyy-MM-dd HH:mm");
        AlertWnd::Create({}, FormatString(kSecondHalfOpens, time));
    }});
    // The callback reads _stageAdd through this at the time a cell is filled, so a refreshed copy
    // reaches the cells without another Init.
    _list.Init(_scroller, _cellTemplate,
               {this, [this](const Row<StageSetting>& stage, ArriveStageList& cell) { cell.SetData(stage, _stageAdd); }});
    _list.OnClick = {this, [this](const Row<StageSetting>& stage, ArriveStageList&) { ClickStageList(stage); }};
    _list.WhenEmpty = _emptyNote;
}

void ArriveStageWnd::SetData(Row<ArriveSetting> arriveXml, const std::optional<OpenStageMapInfo>& info) {
    _arriveXml = arriveXml;
    _scenery->SetData(ArriveLook::Of(*arriveXml), [this](const Text& path) { return Loaded<AssetObject>(path); });
    const Row<StageSetting> fought = info ? Tables().Stage.Find(info->StageId) : nullptr;
    const std::optional<ArriveStagePlace> foughtPlace = fought ? ArriveStagePlace::Of(*arriveXml, *fought) : std::nullopt;
    // Both an unknown stage and a stage of another event end up at the place for an ordinary
    // visit.
    _place = foughtPlace.value_or(ArriveStagePlace::ForVisit(*arriveXml, GData::ServerTime()));
    UpdatePage();
}

/// Another day can have other bonuses, and open the second half.
void ArriveStageWnd::OnOutdated() {
    _stageAdd = Service<ActivityAddManager>().GetActivityAddStageAdd();
    _afterMaskBtn->Show(_arriveXml->AfterStartTime > GData::ServerTime());
    // Has to follow the new _stageAdd, which the cells read. The stages listed stay the same; only
    // what the cells say about them, such as the plays left, is worked out again.
    _list.Refresh();
    ShowBonuses();
}

void ArriveStageWnd::Back() {
    ArriveWnd::Create(_arriveXml);
}

void ArriveStageWnd::ClickBeforeAfterTab(BeforeAfterTabType half) {
    // Also sets the difficulty back to 0. From VeryHard in one half, a press on the other half
    // asks for Normal there.
    _place = {half};
    UpdatePage();
}

void ArriveStageWnd::ClickTab(TabType tab) {
    const auto difficulty = static_cast<size_t>(tab);
    // First() needs a stage, which holds because UpdateTabs hides the tabs of difficulties without
    // stages. Returning here leaves _place and the list as they were.
    if (_stages[difficulty].IsLocked()) return TellWhyLocked(*_stages[difficulty].StageXmls.First());
    _place.Difficulty = difficulty;
    UpdatePage();
}

void ArriveStageWnd::TellWhyLocked(const StageSetting& first) const {
    if (first.BeforeStage != 0) {
        AlertMessage::Create(FormatString(kFinishFirst, NameWithDifficulty(Tables().Stage.Find(first.BeforeStage))));
    }
    // cmp_less compares the true values even if one side is signed and the other unsigned. At
    // level 10 a BeforePlayerLv of 15 brings the message; at level 15 it does not.
    if (std::cmp_less(Service<Character>().Level(), first.BeforePlayerLv)) StagePlay::ShowLevelTooLow(&first);
}

/// Adds the difficulty, since the stages of all difficulties have the same names.
Text ArriveStageWnd::NameWithDifficulty(Row<StageSetting> stage) const {
    if (!stage) return {};
    // Areas without a row compare as 0, so the search never reads through a null row.
    auto areaIdOf = [](const ArriveStages& stages) { return stages.StageAreaXml ? stages.StageAreaXml->Id : 0; };
    const auto found = std::ranges::find(_stages, stage->AreaStage, areaIdOf);
    // The position in _stages is the difficulty: if the areas are 501, 502 and 503, a stage of
    // area 502 is named with difficulty 1. A stage outside the shown half keeps its plain chapter.
    return found == _stages.end() ? stage->Chapter : StagePlay::NameAt(stage->Chapter, found - _stages.begin());
}

void ArriveStageWnd::UpdatePage() {
    _stages.Clear();
    // A missing area gets an entry too, so that the index stays equal to the difficulty.
    // UpdateTabs reads entries 1 and 2 directly and therefore relies on three areas per half.
    for (uint32_t area : ArriveHalves::StageAreas(*_arriveXml, _place.Half)) _stages.Add(ArriveStages::Of(area));
    const std::optional<size_t> shown = ArriveStages::Choose(_stages, _place.Difficulty);
    // Choose may move to another difficulty, and _place has to follow so that the selected tab
    // matches the list. If nothing can be shown, the wanted difficulty is kept.
    _place.Difficulty = shown.value_or(_place.Difficulty);
    UpdateTabs(shown.has_value());
    ShowStages(shown ? _stages[*shown] : ArriveStages());
    _resShowObj->ShowItem(ArriveHalves::Currency(Tables(), *_arriveXml, _place.Half));
    _costShowObj->ShowItem(Tables().Item.Find(_arriveXml->BossCostItemId));
    SetEventBuff();
}

void ArriveStageWnd::UpdateTabs(bool hasShown) {
    _beforeAfterTabObj->Show(ArriveHalves::HasSecond(*_arriveXml));
    _afterMaskBtn->Show(_arriveXml->AfterStartTime > GData::ServerTime());
    _halves.Select(_place.Half);
    for (size_t i = 0; i < _stages.Count(); ++i) {
        _tabBtns[i]->Show(_stages[i].IsThere());
        _tabLocks[i]->Show(_stages[i].IsThere() && _stages[i].IsLocked());
    }
    // With Normal alone there is nothing to choose, so the whole row of tabs goes.
    _tabObj->Show(_stages[1].IsThere() || _stages[2].IsThere());
    for (const Handle<TabButtonObj>& tab : _tabBtns) tab->SetSelect(false);  // so each can be pressed while all are locked
    if (hasShown) _difficulties.Select(static_cast<TabType>(_place.Difficulty));
}

void ArriveStageWnd::ShowStages(const ArriveStages& stages) {
    // A copy, because the stages in _stages have to stay sorted by id: IsLocked and ClickTab take
    // the first one as the entry to the difficulty.
    Array<Row<StageSetting>> newestFirst = stages.StageXmls.IsEmpty() ? Empty : stages.StageXmls;
    std::ranges::reverse(newestFirst);
    _list.Show(newestFirst);
    auto isPlayable = [](Row<StageSetting> stage) { return !Service<StageManager>().CheckStageBeforeLock(stage); };
    // The index of the topmost stage that can be played. Of stages 1 to 5 with 1 to 3 playable,
    // the list reads 5, 4, 3, 2, 1 and the index is 2.
    const auto newestPlayable = static_cast<int>(std::ranges::find_if(newestFirst, isPlayable) - newestFirst.begin());
    const auto last = static_cast<int>(newestFirst.Count()) - 1;
    // If no stage is playable the search ends at the count, say 5, and min brings it back to 4,
    // the bottom row. An empty list has last at -1 and skips the jump.
    if (last >= 0) _list.JumpTo(std::min(newestPlayable, last));
    ShowBonuses();
}

void ArriveStageWnd::ShowBonuses() {
    const Array<Row<StageSetting>>& stages = _list.Items();
    // The first stage can stand for the whole list, since the listed stages come from one area.
    const Row<StageAreaSetting> area = stages.IsEmpty() ? nullptr : Tables().StageArea.Find(stages.First()->AreaStage);
    _periodActivityShow->SetData(area ? StagePlay::BonusLines(_stageAdd, area) : Empty);
}

void ArriveStageWnd::SetEventBuff() {
    // Tells whether at least one listed stage drops the item. It looks at _list when it is called,
    // not when it is made, so it answers for the stages listed at that moment.
    auto isDropped = [this](uint32_t itemId) {
        return std::ranges::any_of(_list.Items(), [&](Row<StageSetting> stage) {
            return std::ranges::count(StageManager::GetStageDrops(stage), itemId, &DropItem::ItemId) > 0;
        });
    };
    _eventBuffs->SetData(_arriveXml, _place.Half, {this, isDropped});
}

void ArriveStageWnd::ClickStageList(Row<StageSetting> stage) {
    if (Service<StageManager>().CheckStageBeforeLock(stage)) return;
    // The last callback ignores its argument and rebuilds the whole page, so that locks, tabs and
    // plays left are read again.
    StageInfoWnd::Create(stage, BonusItems(), {this, &ArriveStageWnd::SendCreateBattle}, {this, [this](uint32_t) { UpdatePage(); }});
}

void ArriveStageWnd::SendCreateBattle(Row<StageSetting> stage, uint32_t teamId) {
    // OpenAfterBattle is static and is given only the event row, so the way back does not depend
    // on this window.
    StagePlay::SendCreateBattle(stage, teamId, ReturnTo(&OpenAfterBattle, _arriveXml), LateRefusal::Shown);
}

Array<uint32_t> ArriveStageWnd::BonusItems() const {
    Array<uint32_t> items = Empty;
    for (const EventBuffListWnd::Bonus& bonus : EventBuffListWnd::BonusesOf(_arriveXml->Id, _place.Half)) {
        // Bonuses tied to a skill and bonuses still locked are left out. An item named by two
        // bonuses is listed twice.
        if (bonus.SkillId == 0 && !bonus.IsLock) items.Add(bonus.ItemId);
    }
    return items;
}

}  // namespace game
