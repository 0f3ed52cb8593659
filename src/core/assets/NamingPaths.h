#pragma once

#include "core/Prelude.h"
#include "engine/platform/Platform.h"

namespace game {

/// Which archive holds an asset, and which folder holds the archives of a platform.
struct NamingPaths {
    /// "Assets/Bundles/Font/a.ttf" lies in "Assets-Bundles-Font-a_ttf" or in an archive of one of its folders. Archives are named in small
    /// letters.
    static Text AssetPathToBundleName(const Text& assetPath) { return assetPath.Replace("/", "-").Replace(".", "_"); }
    /// The asset's own archive before that of its folder, and this before the one above. Without any it is the asset's own name.
    static Text GuessBundleName(const Text& assetName, const Array<Text>& allBundles);
    static Text GetPlatformForAssetBundles(PlatformKind platform);
    static Text GetPlatformName() { return GetPlatformForAssetBundles(Platform::Kind()); }
};

}  // namespace game
