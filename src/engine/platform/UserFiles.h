#pragma once

#include "engine/Prelude.h"

// For files that the player must not lose.

namespace engine {

/// The whole content; null only when there is no such file. Throws `IoError` when it cannot be read.
Bytes ReadFileIfAny(const Text& path);

/// Renames a file, so that the next save does not replace it. Returns the new name, which ends with the reason and a number.
Text PutAside(const Text& path, std::string_view reason = "damaged");

/// Locks a folder for this program until it ends, and removes half-written files that an earlier one has left there. False when another
/// program has locked it. Throws `IoError` when nothing can be written there.
bool ClaimFolder(const Text& folder);

/// Throws `IoError` when the file lies in the claimed folder and that was deleted or replaced meanwhile. It may be another game's now.
void RequireClaim(const Text& file);

}  // namespace engine
