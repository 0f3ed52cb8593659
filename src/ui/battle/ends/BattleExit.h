#pragma once

#include "core/ReturnTarget.h"

namespace game {

class AlertWnd;
class BattleMenu;
class LoopBattleArea;
class SpeedControl;

/// The one way out of a battle: `ExitBattle`, or `AlertAndExit` when something has gone wrong after the ruling.
class BattleExit final : public Component {
    COMPONENT(BattleExit)

public:
    /// What the window that opens next learns about the battle.
    BattleOutcome Outcome;

    /// `releaseAction` frees what the battle has loaded. It runs once the screen is covered.
    void Initialize(const BattleEntry& entry, Action<> releaseAction);
    const Ref<ReturnTarget>& FromWndData() const { return _fromWndData; }
    /// True once the player is on the way out. The battle stays until the next scene replaces it, but must begin nothing new.
    bool HasBegun() const { return _isExitBattle; }
    /// Frees what the battle has loaded, when the next battle or the home scene replaces it.
    void ReleaseResource();

    /// Sets the stage at which the stage map opens after the battle. Does not leave the battle yet.
    void ReturnToStage(OpenStageMapInfo info);
    /// Only the first call counts.
    void ExitBattle();
    /// Leaves the battle, or ends a running tutorial with a fresh login.
    void Leave();
    void ExitBattleToWnd(Ref<ReturnTarget> data);
    /// Leaves the battle for the home window.
    void SkipEndBattleWnd();
    /// With `isAlertGuildWarPt` it first offers the way to the guild's boss, unless battles are repeated.
    void MenuExitBattle(bool isAlertGuildWarPt);
    /// Offers the way to the guild's boss, unless battles are repeated.
    void ShowAlertGuildWarPt(Action<> cancelAction);

    /// Leaves the battle when the player has closed an alert with this text.
    void AlertAndExit(const Text& comment);
    /// Closes that alert and stays in the battle.
    void TakeBackAlert();

    /// Closes the menu and the tactics window, and lets time and sounds run on.
    void CloseOtherOverlay();

private:
    Handle<BattleMenu> _battleMenu;
    Handle<SpeedControl> _speedControl;
    Handle<LoopBattleArea> _loopBattleArea;
    Ref<ReturnTarget> _fromWndData;
    Action<> _releaseAction;
    bool _isExitBattle = false;
    RoutineHandle _exitAfterAlert;

    void GoToGuildBossWnd();
    Routine ExitAfter(Handle<AlertWnd> alert);
    void OpenMainScene();
};

}  // namespace game
