#pragma once

#include "core/ReturnTarget.h"

namespace game {

class AlertWnd;
class BattleMenu;
class LoopBattleArea;
class SpeedControl;

/// The one way out of a battle: whoever is done with it calls `ExitBattle`, and whatever goes wrong after the ruling `AlertAndExit`.
class BattleExit final : public Component {
    COMPONENT(BattleExit)

public:
    /// What the next window will hear of the battle.
    BattleOutcome Outcome;

    /// `releaseAction` gives back what the battle has loaded, behind the mask.
    void Initialize(const BattleEntry& entry, Action<> releaseAction);
    const Ref<ReturnTarget>& FromWndData() const { return _fromWndData; }
    /// True once the player is on the way out. The battle stays until the next scene replaces it, but must begin nothing new.
    bool HasBegun() const { return _isExitBattle; }
    /// Makes room for the battle that follows this one.
    void ReleaseResource();

    /// The stage map will open at a stage.
    void ReturnToStage(OpenStageMapInfo info);
    /// Only the first call counts.
    void ExitBattle();
    /// Also ends the tutorial if it runs: its records are made up, and only a fresh login discards them.
    void Leave();
    void ExitBattleToWnd(Ref<ReturnTarget> data);
    /// To the home window.
    void SkipEndBattleWnd();
    /// With `isAlertGuildWarPt` it first offers the way to the guild's boss.
    void MenuExitBattle(bool isAlertGuildWarPt);
    /// Offers the way to the guild's boss, unless battles are repeated.
    void ShowAlertGuildWarPt(Action<> cancelAction);

    void AlertAndExit(const Text& comment);
    /// Closes that alert: what it says no longer holds.
    void TakeBackAlert();

    /// Closes the menu and the tactics, which have stopped the time. Sounds go on in any case.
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
