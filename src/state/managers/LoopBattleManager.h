#pragma once

#include "core/Prelude.h"

namespace game {

/// The mode in which one stage or raid is fought several times in a row. It outlives each battle's window.
class LoopBattleManager {
public:
    bool Looping() const { return _times > 0; }
    /// True while the countdown to the next run is paused.
    bool Pausing() const { return _pausing; }
    /// The runs left, with the present one.
    int32_t Times() const { return _times; }
    int32_t WaitSeconds() const { return _waitSeconds; }

    /// Does nothing for less than one run.
    void Start(int32_t times);
    void End();
    void ChangePause() { _pausing = !_pausing; }
    /// Uses up a run; the last one ends the mode.
    void DecTimes();

    void StartCountDown() { _waitSeconds = kPauseSeconds; }
    void DecSeconds() { _waitSeconds = std::max(_waitSeconds - 1, 0); }
    void ClearWaitSeconds() { _waitSeconds = 0; }

private:
    static constexpr int32_t kPauseSeconds = 5;

    bool _pausing = false;
    int32_t _times = 0, _waitSeconds = 0;
};

}  // namespace game
