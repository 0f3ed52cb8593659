#pragma once

#include "engine/assets/FileSource.h"

namespace game {

/// Joins the pictures of each sprite atlas into a few pages, which replace them among the files. Reads all files at once. Throws
/// `FormatError` for a broken atlas.
std::shared_ptr<engine::FileSource> PackAtlases(const engine::FileSource& files);

}  // namespace game
