#pragma once

#include "core/Prelude.h"
#include "engine/platform/Platform.h"

namespace game {

/// Which archive holds an asset, and which folder holds the archives of a platform.
struct NamingPaths {
    /// "Assets/Bundles/Font/a.ttf" lies in "Assets-Bundles-Font-a_ttf" or in an archive of one of its folders. The archives' own names are
    /// in lower case.
    static Text AssetPathToBundleName(const Text& assetPath) { return assetPath.Replace("/", "-").Replace(".", "_"); }
    /// The archive of the asset itself, else that of the innermost folder that has one. If there is none, the name that the asset's own
    /// would have.
    static Text GuessBundleName(const Text& assetName, const Array<Text>& allBundles);
    static Text GetPlatformForAssetBundles(PlatformKind platform);
    static Text GetPlatformName() { return GetPlatformForAssetBundles(Platform::Kind()); }
};

}  // namespace game
