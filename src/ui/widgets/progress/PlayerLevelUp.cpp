#include "ui/widgets/progress/PlayerLevelUp.h"

#include "core/Widgets.h"
#include "engine/input/Keys.h"
#include "engine/tween/Tween.h"
#include "state/managers/FatigueManager.h"

namespace game {

COMPONENT_FIELDS(PlayerLevelUp, _levelTweenP, _levelUpInfoWnd, _mask, _enterBtn, _oldLevelShow, _newLevelShow, _oldLevel, _newLevel, _oldAP,
                 _newAP, _oldMaxAP, _newMaxAP)
const WindowSetup PlayerLevelUp::Setup {.Template = "Assets/Bundles/GUI/Common/PlayerLevelUp"};

Handle<PlayerLevelUp> PlayerLevelUp::Create(const Handle<PlayerLevelUp>& pattern, std::optional<LevelInfo> levelUpInfo,
                                            Action<> closeAction) {
    if (!pattern) closeAction();
    return OpenFrom(pattern, levelUpInfo, closeAction);
}

void PlayerLevelUp::OnCreated() {
    _levelTweenP->Reset();
    _levelUpInfoWnd->Hide();
    _enterBtn->Click.Add({this, &PlayerLevelUp::ClickEnterBtn});
    _mask->Click.Add({this, &PlayerLevelUp::ClickEnterBtn});
    _levelTweenP->Finished.Add({this, &PlayerLevelUp::LevelTweenEnd});
}

void PlayerLevelUp::SetData(std::optional<LevelInfo> levelUpInfo, Action<> closeAction) {
    _levelUpInfo = levelUpInfo;
    _closeAction = std::move(closeAction);
}

Routine PlayerLevelUp::OnStart() {
    if (_levelUpInfo) {
        ShowNumbers(*_levelUpInfo);
        _levelTweenP->Restart();
    } else {
        Close();
    }
    return {};
}

void PlayerLevelUp::ShowNumbers(const LevelInfo& info) {
    const FatigueManager& fatigue = Service<FatigueManager>();
    const int32_t newMaxAP = fatigue.GetMaxAP(info.NewLevel);
    _oldLevelShow->text = _oldLevel->text = Format("{0}", info.OldLevel);
    _newLevelShow->text = _newLevel->text = Format("{0}", info.NewLevel);
    _oldAP->text = Format("{0}", info.OldAP);
    _newAP->text = Format("{0}", fatigue.GetAP(GData::ServerTime(), newMaxAP));
    _oldMaxAP->text = Format("{0}", fatigue.GetMaxAP(info.OldLevel));
    _newMaxAP->text = Format("{0}", newMaxAP);
}

void PlayerLevelUp::LevelTweenEnd(Tween&) {
    _levelUpInfoWnd->Show();
    RestPresses();  // a player who taps on would not see the numbers
    _started = true;
}

void PlayerLevelUp::ClickEnterBtn() {
    if (_started) Close();
}

void PlayerLevelUp::Close() {
    if (std::exchange(_closed, true)) return;
    Guard("PlayerLevelUp", "close", _closeAction);
    Window::Close();
}

}  // namespace game
