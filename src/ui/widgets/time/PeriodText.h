#pragma once

#include "core/Prelude.h"

namespace game {

/// The period of an event in game time: "2026/07/01 12:00–2026/07/31 12:00". An end that is not set is left out.
Text EventPeriodText(DateTime startUtc, DateTime endUtc);

}  // namespace game
