#include "ui/battle/ends/LoopBattleArea.h"

#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "engine/tween/Tween.h"
#include "state/managers/LoopBattleManager.h"
#include "ui/battle/ends/UncoveredSecond.h"

namespace game {

COMPONENT_FIELDS(LoopBattleArea, _nextBattleWait, _secondsText, _stateText, _timesText, _changeStateBtn, _circle)

namespace {

constexpr uint32_t kRunning = 159, kPaused = 160, kStartsIn = 171, kStartsNow = 172, kRunsLeft = 173, kAllRunsDone = 174;

LoopBattleManager& Loop() {
    return Service<LoopBattleManager>();
}

}  // namespace

void LoopBattleArea::Initialize() {
    Show(Looping());
    if (!Looping()) return;
    _changeStateBtn->Click.Add({this, &LoopBattleArea::ChangeState});
    Refresh();
}

bool LoopBattleArea::Looping() const {
    return Loop().Looping();
}

void LoopBattleArea::Refresh() {
    _stateText->text = GetString(Loop().Pausing() ? kPaused : kRunning);
    _circle->Enable(!Loop().Pausing());
    _timesText->text = FormatString(kRunsLeft, Loop().Times());
    _secondsText->text = Loop().WaitSeconds() > 0 ? FormatString(kStartsIn, Loop().WaitSeconds()) : GetString(kStartsNow);
    _nextBattleWait->Show(_isCountdown && !Loop().Pausing());
}

void LoopBattleArea::ChangeState() {
    if (!Looping()) return;
    Loop().ChangePause();
    Refresh();
    _countdown.Stop();
    if (!Loop().Pausing()) _countdown = Start(CountDown());
}

void LoopBattleArea::StartCountdown() {
    if (!Looping()) return;
    if (std::exchange(_isCountdown, true)) return;
    if (Loop().Times() == 1) {
        DecTimes();
        AlertWnd::Create(kAllRunsDone);
        return;
    }
    Loop().StartCountDown();
    _top = GData::EscapeManager->Top();
    Refresh();
    if (!Loop().Pausing()) _countdown = Start(CountDown());
}

Routine LoopBattleArea::CountDown() {
    while (Loop().WaitSeconds() > 0) {
        co_await UncoveredSecond(_top);
        if (Loop().WaitSeconds() == 0) break;  // the repeats have ended meanwhile
        Loop().DecSeconds();
        Refresh();
        if (Loop().WaitSeconds() == 0) BattleAgainAction();
    }
}

void LoopBattleArea::DecTimes() {
    if (!Looping()) return;
    if (std::exchange(_isCostTimes, true)) return;
    _countdown.Stop();
    Loop().ClearWaitSeconds();
    Loop().DecTimes();
    Refresh();
}

void LoopBattleArea::LoopEnd() {
    if (Looping()) Loop().End();
    Refresh();  // also when a reply's handler has ended them
}

}  // namespace game
