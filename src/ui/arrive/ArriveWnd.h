#pragma once

#include "core/Prelude.h"

namespace game {

struct ArriveSetting;

/// The hub of a story event.
class ArriveWnd {
public:
    static void Create(Row<ArriveSetting> arriveXml);
};

}  // namespace game
