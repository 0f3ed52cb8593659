#pragma once

#include "ui/battle/commands/BattleSwitch.h"

namespace protocol {
enum class BattleKind : uint8_t;
}

namespace game {

/// The switch that lets all units choose for themselves. The account remembers it; between players it is always on.
class AutoBattleControl final : public BattleSwitch {
    COMPONENT(AutoBattleControl)

public:
    /// Runs with the new state after a change.
    Action<bool> ClickAutoAction;

    void Initialize(BattleKind kind);
    /// Follows a change that the player has made in the options meanwhile.
    void TakeOption();
    bool IsAutoBattle() const { return _isAutoBattle; }

private:
    Handle<Button> _autoBtn;
    Handle<SceneObject> _autoOff, _autoOn, _autoBtnMask;
    BattleKind _kind {};
    bool _isAutoBattle = false;
    bool _option = false;  // the player's choice as last read; a forced battle differs from it

    void SetIsAutoBattle(bool on);
    void ClickAutoBtn();
};

}  // namespace game
