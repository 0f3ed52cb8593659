#pragma once

#include "engine/assets/FileSource.h"

namespace game {

/// The files of a content folder as the game sees them, named from "Assets/" on: in place of each source stands what is made of it
/// (docs/art.md). A file is made when it is first read; that, and the opening, throw `FormatError` for a broken source.
std::shared_ptr<engine::FileSource> OpenContent(const NX::Text& folder);
/// The same of files that are named from the content folder on.
std::shared_ptr<engine::FileSource> OpenContent(std::shared_ptr<const engine::FileSource> sources);

/// Those of the files whose paths begin so, but not with `except`.
std::shared_ptr<engine::FileSource> FilesBelow(std::shared_ptr<const engine::FileSource> files, std::string_view start,
                                               std::string_view except = {});

}  // namespace game
