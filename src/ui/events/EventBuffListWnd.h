#pragma once

#include "core/Prelude.h"

namespace game {

enum class ArriveBeforeAfterType : int32_t;
struct ArriveSetting;

/// The bonuses of recommended heroes, or of an event's book in one half of it.
class EventBuffListWnd {
public:
    static void Create(Array<uint32_t> recommendHeros, ArriveBeforeAfterType beforeAfterType);
    static void Create(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType beforeAfterType);
};

}  // namespace game
