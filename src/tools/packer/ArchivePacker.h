#pragma once

#include "engine/assets/FileSource.h"

#include <map>

namespace game {

using NX::Array;
using NX::Bytes;
using NX::Text;

/// Usually each folder becomes an archive, without its subfolders. These are the exceptions.
struct SpecialFolders {
    Array<Text> Singles = NX::Empty;  // each file below them becomes an archive of its own
    Array<Text> Wholes = NX::Empty;   // everything below one of them becomes one archive
};

/// Packs asset files into archives, one for each folder, and returns these by name; the one called `manifestName` holds the manifest. The
/// paths in `assets` begin with "Assets/". Files that come with the program itself are left out. Throws `FormatError` with every reference
/// to a file that is missing.
std::map<Text, Bytes> PackArchives(const engine::FileSource& assets, const SpecialFolders& folders, const Text& manifestName);

}  // namespace game
