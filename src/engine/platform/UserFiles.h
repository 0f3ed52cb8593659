#pragma once

#include "engine/Prelude.h"

// For the files in which a player's possessions lie.

namespace engine {

/// For what must not be taken for missing: null only when there is no such file. Throws `IoError` when it cannot be read.
Bytes ReadFileIfAny(const Text& path);

/// Gives a damaged file another name beside the old one, so that the next save does not replace it. The new name.
Text PutAside(const Text& path);

/// Keeps a folder for this program until it ends, and removes what an earlier one has left half written there. False when another program
/// has it. Throws `IoError` when nothing can be written there.
bool ClaimFolder(const Text& folder);

/// Throws `IoError` when the file lies in the claimed folder and that was deleted or replaced meanwhile: what is there now is another
/// game's.
void RequireClaim(const Text& file);

}  // namespace engine
