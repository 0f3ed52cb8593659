#include "core/assets/NamingPaths.h"

#include "engine/log/Log.h"

namespace game {

Text NamingPaths::GuessBundleName(const Text& assetName, const Array<Text>& allBundles) {
    if (allBundles.IsNull()) Log::Error("GuessBundleName require AssetBundleManifest initialized.");
    for (std::string_view path = assetName; !allBundles.IsEmpty();) {
        Text candidate = AssetPathToBundleName(path);
        auto isSame = [lower = candidate.ToLower()](const Text& name) {
            return name.Length() == lower.Length() && name.ToLower() == lower;
        };
        if (std::ranges::any_of(allBundles, isSame)) return candidate;
        size_t slash = path.rfind('/');
        if (slash == std::string_view::npos) break;
        path = path.substr(0, slash);
    }
    return AssetPathToBundleName(assetName);
}

Text NamingPaths::GetPlatformForAssetBundles(PlatformKind platform) {
    switch (platform) {
        case PlatformKind::Mac: return "OSX";
        case PlatformKind::IPhone: return "iOS";
        case PlatformKind::Web: return "WebGL";
        default: return NameOf(platform);
    }
}

}  // namespace game
