#pragma once

#include "engine/assets/FileSource.h"

#include <map>

namespace game {

using NX::Array;
using NX::Bytes;
using NX::Text;

/// Makes archives of asset files: one of each folder, or one of each file below a folder in `singles`. Gives their contents by name, and
/// beside them, under `manifestName`, the archive with the manifest. `assets` names its files from "Assets/" on; those that come with the
/// program itself are left out. Throws `FormatError` with every reference to a file that is missing.
std::map<Text, Bytes> PackArchives(const engine::FileSource& assets, const Array<Text>& singles, const Text& manifestName);

}  // namespace game
