#pragma once

#include "core/Prelude.h"

namespace game {

struct ArriveBossSetting;
struct ArriveSetting;

/// The bosses of a story event.
class ArriveBossWnd {
public:
    static void Create(Row<ArriveSetting> arriveXml, Row<ArriveBossSetting> bossXml);
    /// For `ReturnTo`.
    static void Reopen(uint32_t bossId);
};

}  // namespace game
