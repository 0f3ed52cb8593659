#pragma once

#include "settings/Prelude.h"

#include <functional>

namespace game {

/// Lists the mistakes that a load ignores, a line each: rows and columns that the tables don't have, and times that can't be read. `read`
/// returns the content of a table file.
Text FindSlips(const std::function<Text(std::string_view file)>& read);

}  // namespace game
