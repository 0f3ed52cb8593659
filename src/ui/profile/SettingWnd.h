#pragma once

#include "core/NotBuiltYet.h"

namespace game {

/// The options.
class SettingWnd {
public:
    enum class OpenMode : int32_t { None, BattleWnd, LoginWnd, Dialog };

    static void Create(OpenMode openMode) { NotBuiltYet("SettingWnd"); }
};

}  // namespace game
