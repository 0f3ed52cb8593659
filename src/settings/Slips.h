#pragma once

#include "settings/Prelude.h"

#include <functional>

namespace game {

/// What a load passes over in silence, a line each: rows and columns that the tables don't have, and times that can't be read. `read` gives
/// a table file by its name.
Text FindSlips(const std::function<Text(std::string_view file)>& read);

}  // namespace game
