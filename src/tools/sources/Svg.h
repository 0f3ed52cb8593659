#pragma once

#include "tools/sources/MadeFiles.h"

namespace game {

/// The PNG file of an SVG text that names no other file; from the cache when it has been drawn before. Throws `FormatError`.
Bytes DrawSvg(const Text& svg, float width, float height);

}  // namespace game
