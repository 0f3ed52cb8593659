#include "ui/battle/ends/AutoNextBattleScreen.h"

#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "state/managers/AutoNextBattleManager.h"
#include "ui/battle/ends/ReportSecond.h"

namespace game {

COMPONENT_FIELDS(AutoNextBattleScreen, tip, _stopBtn)

static constexpr uint32_t kStopQuestion = 246;

void AutoNextBattleScreen::OnCreated() {
    _stopBtn->Click.Add({this, &AutoNextBattleScreen::ClickBtn});
}

void AutoNextBattleScreen::ClickBtn() {
    if (!_stopQuestion) _stopQuestion = AlertYesNoWnd::Create(kStopQuestion, {this, &AutoNextBattleScreen::Interrupt}, [] {});
}

void AutoNextBattleScreen::StartCountdown() {
    if (!std::exchange(_isCountdown, true)) Start(CountDown());
}

Routine AutoNextBattleScreen::CountDown() {
    auto& run = Game::GetRequiredService<AutoNextBattleManager>();
    co_await Until {[this] { return !_stopQuestion; }};
    const uint64_t top = GData::EscapeManager->Top();
    for (run.StartCountDown(); run.WaitSeconds() > 0; run.DecSeconds()) co_await ReportSecond(top);
    if (run.Auto()) NextAgainAction();
}

void AutoNextBattleScreen::OnFrame() {
    if (!Game::GetRequiredService<AutoNextBattleManager>().Auto()) NextStage();
}

void AutoNextBattleScreen::Interrupt() {
    Game::GetRequiredService<AutoNextBattleManager>().End();
    NextStage();
}

void AutoNextBattleScreen::NextStage() {
    if (_stopQuestion) _stopQuestion->Object().Destroy();
    Object().Destroy();
}

}  // namespace game
