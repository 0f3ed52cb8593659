#pragma once

#include <memory>

namespace game {

/// Keeps the archive of an asset open. `AssetLoader` gives one with each load, and the archive closes when the last one is gone. The asset
/// itself lives as long as something refers to it.
using AssetHold = std::shared_ptr<const void>;

}  // namespace game
