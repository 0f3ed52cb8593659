#pragma once

#include "core/NotBuiltYet.h"

namespace game {

/// The index of the help.
class HelpListWnd {
public:
    static void Create() { NotBuiltYet("HelpListWnd"); }
};

}  // namespace game
