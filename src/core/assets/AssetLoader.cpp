#include "core/assets/AssetLoader.h"

#include "core/Game.h"
#include "core/ServerOption.h"
#include "core/language/LanguageController.h"
#include "libs/utilities/Format.h"

namespace game {

namespace {

constexpr std::string_view kResourcesPrefix = "assets/resources/";

AssetSource Source() {
    return ServerOption::Instance ? ServerOption::Instance->AssetLoaderSource : AssetSource::AssetDatabase;
}

}  // namespace

AssetLoader::LoadSceneOperation AssetLoader::LoadSceneAsync(const Text& sceneName) {
    if (sceneName.IsEmpty()) throw ArgumentError("SceneName is empty.");
    LoadSceneOperation load;
    load._isBegun = true;
    switch (Source()) {
        case AssetSource::AssetBundleUrl: load._archive = LoadAsync<AssetObject>(sceneName); break;
        case AssetSource::AssetDatabase: load._scene = World::LoadScene(sceneName); break;
        default: throw ArgumentError(Format("Unknow asset source type: {0}", Source()));
    }
    return load;
}

bool AssetLoader::IsResourcesPath(const Text& path) {
    return path.ToLower().Contains("/resources/");
}

void AssetLoader::CheckPath(const Text& assetPath) {
    if (assetPath.IsEmpty()) throw ArgumentError("AssetPath is empty.");
}

Text AssetLoader::ResourcesPath(const Text& assetPath) {
    if (!assetPath.ToLower().StartsWith(kResourcesPrefix)) {
        throw ArgumentError("Resources API Require AssetPath Prefix: " + Text(kResourcesPrefix));
    }
    std::string_view path = assetPath.View().substr(kResourcesPrefix.size());
    size_t dot = path.rfind('.'), slash = path.rfind('/');
    bool hasExtension = dot != std::string_view::npos && (slash == std::string_view::npos || dot > slash);
    return hasExtension ? path.substr(0, dot) : path;
}

Text AssetLoader::MountedPath(const Text& assetPath) {
    return Service<LanguageController>().BundlePathCheck(assetPath);
}

bool AssetLoader::IsFromArchive(const Text& assetPath, std::string_view caller) {
    switch (Source()) {
        case AssetSource::AssetBundleUrl: return true;
        case AssetSource::AssetDatabase:
            if (_mounted) return false;
            throw InvalidOperation(
                Format("Call {0} with ServerOption.Instance.AssetLoaderSource is AssetSource.AssetDatabase at non-editor.", caller));
        default: throw ArgumentError(Format("Unknow AssetLoaderSource Type Of {0}: {1}", caller, assetPath), "AssetLoaderSource");
    }
}

}  // namespace game
