#pragma once

namespace game {

/// The mode in which each stage that is won leads to the next one.
class AutoNextBattleManager {
public:
    bool Auto = false;
};

}  // namespace game
