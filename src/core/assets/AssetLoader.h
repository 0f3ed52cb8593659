#pragma once

#include "core/assets/AssetBundleManager.h"

namespace game {

/// Loads assets and scenes by their paths, wherever they lie: built in, in archives, or in a folder of loose files.
///
///     auto load = co_await AssetLoader::LoadAsync<SpriteAtlas>("Assets/Bundles/LoadData/Banner/Banner.spriteatlas");
///     _banner->sprite = load.GetAsset()->Find("spring");
///     _hold = load.Hold();  // as long as more is needed from there
class AssetLoader {
    enum class BuiltInLoad : uint8_t { None, One, All };

public:
    /// An asset that is being loaded. If there is no such asset, the result is empty.
    template <class T>
    class LoadAssetOperation {
    public:
        bool IsDone() const { return _archive ? _archive->IsDone() : _files.IsDone(); }
        /// `GetAsset` is for `LoadAsync`, `GetAllAssets` for `LoadAllAsync`. With built-in files, the wrong one throws.
        Asset<T> GetAsset() const {
            if (_builtIn == BuiltInLoad::All) throw InvalidOperation("GetAsset can't for load all operate.");
            return _archive ? _archive->GetAsset() : _files.GetAsset();
        }
        Array<Asset<T>> GetAllAssets() const {
            if (_builtIn == BuiltInLoad::One) throw InvalidOperation("GetAllAssets only for load all operate.");
            return _archive ? _archive->GetAllAssets() : _files.GetAllAssets();
        }
        Text Error() const { return _archive ? _archive->Error : _files.Error(); }
        const AssetHold& Hold() const { return _hold; }

    private:
        friend class AssetLoader;
        BuiltInLoad _builtIn = BuiltInLoad::None;
        AssetLoad<T> _files;
        std::shared_ptr<AssetBundleLoadAssetOperation<T>> _archive;
        AssetHold _hold;
    };

    /// A scene that is being loaded.
    class LoadSceneOperation {
    public:
        bool IsDone() const { return _scene.IsDone() && _archive.IsDone(); }
        Text Error() const { return _scene.Error().IsEmpty() ? _archive.Error() : _scene.Error(); }
        /// True when the scene is loaded. Always false for an operation that was never begun.
        bool HasLoaded() const { return _isBegun && IsDone() && Error().IsEmpty(); }
        const AssetHold& Hold() const { return _archive.Hold(); }

    private:
        friend class AssetLoader;
        bool _isBegun = false;
        SceneLoad _scene;
        LoadAssetOperation<AssetObject> _archive;
    };

    template <class T>
    static LoadAssetOperation<T> LoadAsync(const Text& assetPath) {
        return Start<T>(assetPath, false, "LoadAsync");
    }
    /// Loads all assets of this type from the archive of the path, or from a folder of files.
    template <class T>
    static LoadAssetOperation<T> LoadAllAsync(const Text& assetPath) {
        return Start<T>(assetPath, true, "LoadAllAsync");
    }
    static LoadSceneOperation LoadSceneAsync(const Text& sceneName);

    /// Whether the path names a built-in file.
    static bool IsResourcesPath(const Text& path);
    /// For tests: makes holds for loads from mounted files, which need none. So a test sees what is loaded and what is released.
    using MakeHold = std::function<AssetHold(const Text& path, bool all)>;
    /// For development builds: sets the folder of loose files from which `AssetSource::AssetDatabase` loads.
    static void Mount(Archive files, MakeHold makeHold = {}) {
        _mounted = std::move(files);
        _makeHold = std::move(makeHold);
    }

    /// The scene that was loaded last, with its archive. Whoever loads the next one sets both.
    static inline Text NowSceneUse = "";
    static inline AssetHold NowSceneHold;

private:
    static inline Archive _mounted;
    static inline MakeHold _makeHold;

    /// The path below the built-in files; throws when it lies elsewhere.
    static Text ResourcesPath(const Text& assetPath);
    /// Whether archives serve the path, not the mounted files. Throws when neither does.
    static bool IsFromArchive(const Text& assetPath, std::string_view caller);
    static Text MountedPath(const Text& assetPath);
    static void CheckPath(const Text& assetPath);

    template <class T>
    static LoadAssetOperation<T> Start(const Text& assetPath, bool all, std::string_view caller) {
        CheckPath(assetPath);
        LoadAssetOperation<T> load;
        if (IsResourcesPath(assetPath)) {
            Text path = ResourcesPath(assetPath);
            load._builtIn = all ? BuiltInLoad::All : BuiltInLoad::One;
            load._files = all ? BuiltIn::LoadAllAsync<T>(path) : BuiltIn::LoadAsync<T>(path);
        } else if (IsFromArchive(assetPath, caller)) {
            AssetBundleManager& archives = AssetBundleManager::Instance();
            load._archive = all ? archives.LoadAllAssetsAsync<T>(assetPath) : archives.LoadAssetAsync<T>(assetPath);
            load._hold = AssetBundleManager::HoldOf(load._archive);
        } else {
            Text path = MountedPath(assetPath);
            load._files = all ? _mounted.LoadAllAsync<T>(path) : _mounted.LoadAsync<T>(path);
            if (_makeHold) load._hold = _makeHold(path, all);
        }
        return load;
    }
};

}  // namespace game
