#pragma once

#include <memory>

namespace game {

/// Keeps the archive of an asset open. Each load of `AssetLoader` has one, and the archive closes when the last one is gone. The asset
/// itself lives as long as something refers to it.
using AssetHold = std::shared_ptr<const void>;

}  // namespace game
