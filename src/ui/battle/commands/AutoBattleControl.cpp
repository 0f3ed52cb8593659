#include "ui/battle/commands/AutoBattleControl.h"

#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/records/Battles.h"
#include "state/managers/AutoNextBattleManager.h"
#include "ui/shared/Guide.h"

namespace game {

COMPONENT_FIELDS(AutoBattleControl, _autoBtn, _autoOff, _autoOn, _autoBtnMask)

void AutoBattleControl::Initialize(BattleKind kind) {
    _kind = kind;
    _option = PlayerPrefsManager::AutoBattle.Get();
    const bool isForced = kind == BattleKind::PVP || Service<AutoNextBattleManager>().Auto();
    SetIsAutoBattle(!Guide::IsRunning() && (isForced || _option));
    Wire(_autoBtn, _autoBtnMask, {this, &AutoBattleControl::ClickAutoBtn});
}

void AutoBattleControl::TakeOption() {
    const bool before = _option;
    _option = PlayerPrefsManager::AutoBattle.Get();
    if (_option != before && _option != _isAutoBattle && !Guide::IsRunning()) ClickAutoBtn();
}

void AutoBattleControl::SetIsAutoBattle(bool on) {
    _isAutoBattle = on;
    _autoOn->Show(on);
    _autoOff->Show(!on);
}

void AutoBattleControl::ClickAutoBtn() {
    if (_kind == BattleKind::PVP) return;
    SetIsAutoBattle(!_isAutoBattle);
    _option = _isAutoBattle;
    PlayerPrefsManager::AutoBattle.Set(_option);
    ClickAutoAction(_isAutoBattle);
}

}  // namespace game
