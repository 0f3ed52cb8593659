#pragma once

#include "settings/Prelude.h"

#include <functional>

namespace game {

/// Lists the mistakes that a load ignores or reports without their row, a line each: rows and columns that the tables don't have, times
/// that can't be read, and ends that are not after their start. `read` returns the content of a table file.
Text FindSlips(const std::function<Text(std::string_view file)>& read);

}  // namespace game
