#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// Loads the client's tables anew from the program's own files, in a language like "jp"; if it is empty, in the player's. If `only` names
/// tables, all others stay empty. Missing and broken files are only logged.
Routine LoadSettingFromResourceXmlFile(Text language, std::span<const std::string_view> only = {});

}  // namespace game
