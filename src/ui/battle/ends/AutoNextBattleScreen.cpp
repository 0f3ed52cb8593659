#include "ui/battle/ends/AutoNextBattleScreen.h"

#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "state/managers/AutoNextBattleManager.h"
#include "ui/battle/ends/UncoveredSecond.h"

namespace game {

COMPONENT_FIELDS(AutoNextBattleScreen, tip, _stopBtn)

static constexpr uint32_t kStopQuestion = 246;

void AutoNextBattleScreen::OnCreated() {
    _stopBtn->Click.Add({this, &AutoNextBattleScreen::ClickBtn});
}

void AutoNextBattleScreen::ClickBtn() {
    if (_stopQuestion) return;
    const Action<> goOn = [] {};  // with it, a tap beside the question means no, too
    _stopQuestion = AlertYesNoWnd::Create(kStopQuestion, {this, &AutoNextBattleScreen::Interrupt}, goOn);
}

void AutoNextBattleScreen::StartCountdown() {
    if (std::exchange(_isCountdown, true)) return;
    Start(CountDown());
}

Routine AutoNextBattleScreen::CountDown() {
    auto& run = Service<AutoNextBattleManager>();
    co_await Until {[this] { return !_stopQuestion; }};
    const uint64_t top = GData::EscapeManager->Top();
    run.StartCountDown();
    while (run.WaitSeconds() > 0) {
        co_await UncoveredSecond(top);
        run.DecSeconds();
    }
    if (run.Auto()) NextAgainAction();
}

void AutoNextBattleScreen::OnFrame() {
    if (!Service<AutoNextBattleManager>().Auto()) NextStage();
}

void AutoNextBattleScreen::Interrupt() {
    Service<AutoNextBattleManager>().End();
    NextStage();
}

void AutoNextBattleScreen::NextStage() {
    if (_stopQuestion) _stopQuestion->Object().Destroy();
    Object().Destroy();
}

}  // namespace game
