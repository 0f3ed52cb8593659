#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows that a battle is being repeated, and counts down to the next run. The count of runs includes the present one.
class LoopBattleArea final : public Component {
    COMPONENT(LoopBattleArea)

public:
    Action<> BattleAgainAction;

    /// It hides unless battles are being repeated.
    void Initialize();
    bool Looping() const;
    /// Only the first call counts. After the last run it ends the repeats instead.
    void StartCountdown();
    /// Uses up a run. Only the first call counts.
    void DecTimes();
    void LoopEnd();

private:
    Handle<SceneObject> _nextBattleWait;
    Handle<Label> _secondsText, _stateText, _timesText;
    Handle<Button> _changeStateBtn;
    Handle<Tween> _circle;
    RoutineHandle _countdown;
    uint64_t _top = 0;  // the back key's `Top()` when the countdown began
    bool _isCountdown = false, _isCostTimes = false;

    void ChangeState();
    Routine CountDown();
    void Refresh();
};

}  // namespace game
