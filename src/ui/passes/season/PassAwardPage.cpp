/*
 * Lists the levels of a pass and keeps track of where the player's own level stands in that list.
 * UpdatePage works out the index, GoLvBtnClick jumps to it, and ScrollerScrolled compares the
 * current position with the one recorded after the jump to decide whether the button back is
 * needed. SetPass must come before Init and UpdatePage, since both read the pass at once.
 */
#include "ui/passes/season/PassAwardPage.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "ui/passes/season/MonthlyActivityContent.h"

namespace game {

COMPONENT_FIELDS(PassAwardPage, _scroller, _cellTemplate, _elderTitle, _higherTitle, _elderLock, _higherLock, _goLvBtn, _bottomAwardObj)

/// A position that no list can have.
static constexpr float kElsewhere = -1;

void PassAwardPage::SetPass(std::shared_ptr<const MonthlyActivityContent> monthlyActivity) {
    _monthlyActivity = std::move(monthlyActivity);
}

void PassAwardPage::Init() {
    _elderTitle->text = _monthlyActivity->Xml()->ElderTitle;
    _higherTitle->text = _monthlyActivity->Xml()->HigherTitle;
    _rewardXmls.Init(_scroller, _cellTemplate,
                     {this, [this](const Row<MonthlyActivityRewardSetting>& level, MonthlyActivityAwardObj& cell) {
        cell.SetData(*_monthlyActivity, level);
    }});
    _scroller->Scrolled.Add({this, [this](ScrollList&) { ScrollerScrolled(); }});
    _goLvBtn->Click.Add({this, &PassAwardPage::GoLvBtnClick});
}

bool PassAwardPage::HaveTip() const {
    return _monthlyActivity->Xml()->IsOpen(GData::ServerTime()) && _monthlyActivity->HaveAwardTip();
}

void PassAwardPage::UpdatePage() {
    _elderLock->Show(!_monthlyActivity->OwnsElder());
    _higherLock->Show(!_monthlyActivity->OwnsHigher());
    const auto& levels = _monthlyActivity->Levels();
    const auto own =
        std::ranges::find(levels, _monthlyActivity->Level(), [](Row<MonthlyActivityRewardSetting> level) { return level->Level; });
    // A level that isn't in the list, such as one below the first row, falls back to the top.
    const int index = own == levels.end() ? 0 : static_cast<int>(own - levels.begin());
    // The recorded position belongs to the old level. With -1 in its place the comparison in
    // ScrollerScrolled can't match, so the button may appear again.
    if (_showDataIndex != index) _restPosition = kElsewhere;
    _showDataIndex = index;
    if (std::exchange(_reload, false)) return GoLvBtnClick();
    _rewardXmls.Update(levels);
    ScrollerScrolled();
}

void PassAwardPage::GoLvBtnClick() {
    _rewardXmls.Show(_monthlyActivity->Levels());
    _rewardXmls.JumpTo(_showDataIndex);
    // Emptied rather than set, so that the next ScrollerScrolled records where the list really
    // came to rest.
    _restPosition.reset();
    _goLvBtn->Hide();
}

void PassAwardPage::ScrollerScrolled() {
    if (!_restPosition) _restPosition = _scroller->Position();
    // Near the end, a jump can't bring the level to the top.
    _goLvBtn->Show(_scroller->Position() != *_restPosition && _scroller->FirstVisible() != _showDataIndex);
    if (_bottomAwardObj) ShowNextImportant();
}

void PassAwardPage::ShowNextImportant() {
    const auto& levels = _monthlyActivity->Levels();
    const int last = _scroller->LastVisible();
    // The range check keeps levels[last] valid when nothing is visible or the list has just become
    // shorter.
    _bottomAwardObj->Show(!_monthlyActivity->HasLoop() && last >= 0 && last < static_cast<int>(levels.Count()));
    if (!_bottomAwardObj->IsShown()) return;
    const uint32_t seen = levels[last]->Level;
    // With important levels 10, 15 and 20 and level 12 last in view, this finds 15. Past 20 it
    // finds none, and the last level is shown instead.
    const auto next =
        std::ranges::find_if(levels, [seen](Row<MonthlyActivityRewardSetting> level) { return level->Level > seen && level->Important; });
    _bottomAwardObj->SetData(*_monthlyActivity, next == levels.end() ? levels.Last() : *next);
}

}  // namespace game
