#pragma once

#include "engine/assets/FileSource.h"

#include <map>

namespace game {

using NX::Array;
using NX::Bytes;
using NX::Text;

/// Folders that do not simply become an archive without their subfolders.
struct SpecialFolders {
    Array<Text> Singles = NX::Empty;  // each file below is an archive of its own
    Array<Text> Wholes = NX::Empty;   // all that lies below is one
};

/// Makes archives of asset files: one of each folder. Gives their contents by name, and beside them, under `manifestName`, the archive with
/// the manifest. `assets` names its files from "Assets/" on; those that come with the program itself are left out. Throws `FormatError`
/// with every reference to a file that is missing.
std::map<Text, Bytes> PackArchives(const engine::FileSource& assets, const SpecialFolders& folders, const Text& manifestName);

}  // namespace game
