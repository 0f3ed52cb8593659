#pragma once

#include "core/Prelude.h"

namespace game {

/// The mode in which each stage that is won leads to the next one. It outlives each battle's window.
class AutoNextBattleManager {
public:
    bool Auto() const { return _auto; }
    int32_t WaitSeconds() const { return _waitSeconds; }

    void Start() { _auto = true; }
    void End() { *this = {}; }

    void StartCountDown() { _waitSeconds = kPauseSeconds; }
    void DecSeconds() { _waitSeconds = std::max(_waitSeconds - 1, 0); }
    void ClearWaitSeconds() { _waitSeconds = 0; }

private:
    static constexpr int32_t kPauseSeconds = 1;

    bool _auto = false;
    int32_t _waitSeconds = 0;
};

}  // namespace game
