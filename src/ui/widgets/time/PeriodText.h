#pragma once

#include "core/Prelude.h"

namespace game {

/// A period in game time, by a text with two places: "2026/07/01 12:00 – 2026/07/31 12:00". A start that is not set is left out;
/// without an end it is "From 2026/07/01 12:00", and without either always open.
Text PeriodText(uint32_t text, DateTime startUtc, DateTime endUtc, const Text& dateFormat = "yyyy/MM/dd HH:mm");
/// The period as most events write it.
Text EventPeriodText(DateTime startUtc, DateTime endUtc);

}  // namespace game
