#pragma once

#include "tools/sources/Content.h"

namespace game {

/// The files of content/ whose paths begin with `start`, but not with `except`. Sources are made into what the packed game has.
inline std::shared_ptr<engine::FileSource> SampleContent(std::string_view start = "Assets/", std::string_view except = {}) {
    static const std::shared_ptr<const engine::FileSource> content = OpenContent("content");
    return FilesBelow(content, start, except);
}

}  // namespace game
