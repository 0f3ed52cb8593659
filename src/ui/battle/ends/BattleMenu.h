#pragma once

#include "core/Busy.h"
#include "core/EscapeManager.h"
#include "core/Prelude.h"

namespace protocol {
enum class BattleKind : uint8_t;
struct M2C_BattleEnd;
struct M2C_ExitBattle;
}  // namespace protocol

namespace game {

class AlertYesNoWnd;

/// Pauses the battle, and offers the options and the way out.
class BattleMenu final : public Component {
    COMPONENT(BattleMenu)

public:
    /// Runs when the player may leave. With true, the way to the guild's boss should be offered first.
    Action<bool> ExitBattleAction;
    /// Runs when the player goes on with the battle.
    Action<> ResumeAction;

    void Initialize(bool isReplay, BattleKind kind);
    void Open();

protected:
    /// Lets the sounds run on. Whoever hides the menu sets the scale of time.
    void OnHidden() override;

private:
    Handle<Button> _maskBtn, _exitBattleBtn, _systemOptionBtn, _backBtn;
    Handle<SceneObject> _exitBattleBtnMask;

    double _originTimeScale = 1;
    bool _isReplay = false, _isOpen = false;
    BattleKind _kind {};
    Handle<AlertYesNoWnd> _question;  // whether to leave
    Busy _leaving;                    // while the server is asked to let the player go
    Busy::Hold _hasLeft;              // keeps `_leaving` taken once it has agreed
    EscapeManager::Entry _back;

    void ClickBackBtn();
    void ClickSystemOptionBtn();
    void ClickExitBattleBtn();
    void SendExit();
    void EndBattle(Ref<M2C_BattleEnd> reply);
    void ExitBattle(Ref<M2C_ExitBattle> reply);
    void Leave(bool isAlertGuildWarPt);
    static void SendTimeouts();
};

}  // namespace game
