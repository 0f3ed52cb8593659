#pragma once

#include "engine/assets/FileSource.h"

namespace game {

/// The same files, all of them read at once, with each sprite atlas as the client wants it: its pictures joined into few pages, which take
/// their place. Throws `FormatError` for a broken atlas.
std::shared_ptr<engine::FileSource> PackAtlases(const engine::FileSource& files);

}  // namespace game
