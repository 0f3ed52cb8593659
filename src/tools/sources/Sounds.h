#pragma once

#include "tools/sources/Sources.h"

namespace game {

/// A `.sound` file becomes a WAV file (docs/sound.md).
void MakeSound(const Source& source, Products& products);
/// A `.tune` file, which is written the same way, becomes an MP3 file.
void MakeTune(const Source& source, Products& products);

}  // namespace game
