#include "ui/battle/commands/BattleSwitch.h"

#include "core/prefs/PlayerPrefsManager.h"
#include "engine/ui/Button.h"
#include "ui/shared/Guide.h"

namespace game {

COMPONENT_FIELDS(BattleSwitch)
COMPONENT_FIELDS(SpeedControl, _addSpeedBtn, _arrowOn2, _arrowOn3, _speedBtnMask)
COMPONENT_FIELDS(SkillShowSkipControl, _skipBtn, _skipOff, _skipOn, _skipBtnMask)

void BattleSwitch::Wire(const Handle<Button>& button, const Handle<SceneObject>& mask, Action<> press) {
    _cover = mask;
    _cover->Hide();
    button->Click.Add({this, [press] {
        if (!Guide::BarsSwitches()) press();
    }});
}

void BattleSwitch::ShowMask() {
    _cover->Show();
}

void SpeedControl::Initialize() {
    Wire(_addSpeedBtn, _speedBtnMask, {this, &SpeedControl::AddSpeed});
    _needChangeSpeed = false;
    _speed = Guide::IsRunning() ? 1 : PlayerPrefsManager::BattleSpeed.Get();
    UpdateSpeedArrow();
}

void SpeedControl::TakeOption() {
    const float chosen = PlayerPrefsManager::BattleSpeed.Get();
    if (Guide::IsRunning() || chosen == _speed) return;
    _speed = chosen;
    RestoreSpeed();
    UpdateSpeedArrow();
}

void SpeedControl::SetNeedChangeSpeed(bool needChangeSpeed) {
    _needChangeSpeed = needChangeSpeed;
    RestoreSpeed();
}

void SpeedControl::SetSpeed() const {
    Clock::SetScale(_needChangeSpeed ? _speed : 1);
}

void SpeedControl::RestoreSpeed() const {
    if (Clock::Scale() > 0) SetSpeed();
}

void SpeedControl::AddSpeed() {
    constexpr float kFastest = 3;
    _speed = _speed + 1 > kFastest ? 1 : _speed + 1;
    RestoreSpeed();
    PlayerPrefsManager::BattleSpeed.Set(_speed);
    UpdateSpeedArrow();
}

void SpeedControl::UpdateSpeedArrow() {
    _arrowOn2->Show(_speed >= 2);
    _arrowOn3->Show(_speed >= 3);
}

void SkillShowSkipControl::Initialize() {
    Wire(_skipBtn, _skipBtnMask, {this, &SkillShowSkipControl::ClickSkipBtn});
    _skillShowSkip = PlayerPrefsManager::SkillShowSkip.Get();
    ShowState();
}

void SkillShowSkipControl::SetSkillShowSkip(bool skip) {
    _skillShowSkip = skip;
    ShowState();
    PlayerPrefsManager::SkillShowSkip.Set(skip);
}

void SkillShowSkipControl::ShowState() {
    _skipOff->Show(!_skillShowSkip);
    _skipOn->Show(_skillShowSkip);
}

}  // namespace game
