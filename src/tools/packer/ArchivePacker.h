#pragma once

#include "engine/assets/FileSource.h"

#include <map>

namespace game {

using NX::Array;
using NX::Bytes;
using NX::Text;

/// Usually each folder becomes an archive, without its subfolders. These are the exceptions.
struct SpecialFolders {
    Array<Text> Singles = NX::Empty;  // each file below becomes an archive
    Array<Text> Wholes = NX::Empty;   // everything below becomes one archive
};

/// Packs the files of each folder into an archive. Returns the archives by name, with the manifest in one called `manifestName`. Paths
/// begin with "Assets/"; files that come with the program itself are left out. Throws `FormatError` with every reference to a missing file.
std::map<Text, Bytes> PackArchives(const engine::FileSource& assets, const SpecialFolders& folders, const Text& manifestName);

}  // namespace game
