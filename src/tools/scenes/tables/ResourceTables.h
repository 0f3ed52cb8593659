#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// Loads the client's tables anew from the files that come with the program, in a language like "jp" or, if it is empty, in the player's.
/// With a list of names, all other tables stay empty. A file that is missing or broken is only logged.
Routine LoadSettingFromResourceXmlFile(Text language, std::span<const std::string_view> only = {});

}  // namespace game
