#include "ui/battle/ends/BattleMenu.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/audio/AudioManager.h"
#include "protocol/Battles.h"
#include "ui/profile/SettingWnd.h"
#include "ui/shared/Guide.h"

namespace game {

COMPONENT_FIELDS(BattleMenu, _maskBtn, _exitBattleBtn, _systemOptionBtn, _backBtn, _exitBattleBtnMask)

namespace {

constexpr uint32_t kExitTimeOut = 106, kExitQuestion = 133, kGiveUpQuestion = 255;
constexpr AudioPlayerType kPausedChannels[] {AudioPlayerType::Sound, AudioPlayerType::Voice};

}  // namespace

void BattleMenu::Initialize(bool isReplay, BattleKind kind) {
    _isReplay = isReplay;
    _kind = kind;
    _maskBtn->Click.Add({this, &BattleMenu::ClickBackBtn});
    _backBtn->Click.Add({this, &BattleMenu::ClickBackBtn});
    _exitBattleBtn->Click.Add({this, &BattleMenu::ClickExitBattleBtn});
    _systemOptionBtn->Click.Add({this, &BattleMenu::ClickSystemOptionBtn});
    _exitBattleBtnMask->Show(Guide::IsRunning());
    Hide();
}

void BattleMenu::Open() {
    _isOpen = true;
    _originTimeScale = Clock::Scale();
    Clock::SetScale(0);
    for (AudioPlayerType channel : kPausedChannels) Service<AudioManager>().Pause(channel);
    _back = EscapeManager::Entry({this, &BattleMenu::ClickBackBtn});
    Show();
}

void BattleMenu::OnHidden() {
    if (!std::exchange(_isOpen, false)) return;
    _back = {};
    if (_question) _question->OutCallClose();
    for (AudioPlayerType channel : kPausedChannels) Service<AudioManager>().UnPause(channel);
}

void BattleMenu::ClickBackBtn() {
    Hide();
    Clock::SetScale(_originTimeScale);
    ResumeAction();
}

void BattleMenu::ClickSystemOptionBtn() {
    SettingWnd::Create(SettingWnd::OpenMode::BattleWnd);
}

void BattleMenu::ClickExitBattleBtn() {
    if (_leaving || _question) return;
    if (_isReplay) return Leave(/*isAlertGuildWarPt=*/false);
    const Action<> stay = [] {};  // with it, a tap beside the question means no, too
    _question = AlertYesNoWnd::Create(_kind == BattleKind::PVP ? kGiveUpQuestion : kExitQuestion, {this, &BattleMenu::SendExit}, stay);
}

void BattleMenu::SendExit() {
    const AskOptions options {.TimeOut = &BattleMenu::SendTimeouts, .ShowsTimeOut = false};
    if (_kind == BattleKind::PVP) {
        Ask(this, New<C2M_BattleEnd>({.Kind = BattleKind::PVP, .PVPExit = true}), &BattleMenu::EndBattle, _leaving, options);
    } else {
        Ask(this, New<C2M_ExitBattle>(), &BattleMenu::ExitBattle, _leaving, options);
    }
}

void BattleMenu::EndBattle(Ref<M2C_BattleEnd>) {
    Leave(/*isAlertGuildWarPt=*/false);
}

void BattleMenu::ExitBattle(Ref<M2C_ExitBattle> reply) {
    Leave(reply->IsAlertGuildWarPt);
}

void BattleMenu::Leave(bool isAlertGuildWarPt) {
    _hasLeft = _leaving.Take();
    ExitBattleAction(isAlertGuildWarPt);
}

void BattleMenu::SendTimeouts() {
    AlertWnd::Create(kExitTimeOut);
}

}  // namespace game
