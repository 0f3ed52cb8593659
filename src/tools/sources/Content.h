#pragma once

#include "engine/assets/FileSource.h"

namespace game {

/// The files of a content folder as the game sees them, with paths from "Assets/" on. What is made from a source replaces it (docs/art.md),
/// and is made whenever it is read. Opening and reading throw `FormatError` for a broken source.
std::shared_ptr<engine::FileSource> OpenContent(const NX::Text& folder);
/// Takes the files of a content folder, with paths from there on.
std::shared_ptr<engine::FileSource> OpenContent(std::shared_ptr<const engine::FileSource> sources);

/// The files whose paths begin with `start`, but not with `except`.
std::shared_ptr<engine::FileSource> FilesBelow(std::shared_ptr<const engine::FileSource> files, std::string_view start,
                                               std::string_view except = {});

}  // namespace game
