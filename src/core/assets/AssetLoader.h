#pragma once

#include "core/assets/AssetBundleManager.h"

namespace game {

/// Loads assets and scenes by their paths, wherever they lie: built in, in archives, or in a folder of loose files.
///
///     auto load = AssetLoader::LoadAsync<Template>("Assets/Bundles/GUI/VoteWnd/VoteWnd");
///     AssetHold hold(load);  // keeps its archive open
///     co_await load;
///     if (auto wnd = Duplicate<VoteWnd>(load.GetAsset(), GData::MainCanvas)) ...
class AssetLoader {
public:
    /// An asset on its way. Empty results tell that there is none.
    template <class T>
    class LoadAssetOperation {
    public:
        bool IsDone() const { return _archive ? _archive->IsDone() : _files.IsDone(); }
        Asset<T> GetAsset() const { return _archive ? _archive->GetAsset() : _files.GetAsset(); }
        Array<Asset<T>> GetAllAssets() const { return _archive ? _archive->GetAllAssets() : _files.GetAllAssets(); }
        Text Error() const { return _archive ? _archive->Error : _files.Error(); }

    private:
        friend class AssetLoader;
        friend class AssetHold;
        AssetLoad<T> _files;
        std::shared_ptr<AssetBundleLoadAssetOperation<T>> _archive;
    };

    /// A scene on its way; the operation that brings its archive, too.
    class LoadSceneOperation {
    public:
        bool IsDone() const { return _scene.IsDone() && _archive.IsDone(); }

    private:
        friend class AssetLoader;
        SceneLoad _scene;
        LoadAssetOperation<AssetObject> _archive;
    };

    template <class T>
    static LoadAssetOperation<T> LoadAsync(const Text& assetPath) {
        return Start<T>(assetPath, false, "LoadAsync");
    }
    /// Everything of this kind: in the archive of the path, or in the folder of built-in files.
    template <class T>
    static LoadAssetOperation<T> LoadAllAsync(const Text& assetPath) {
        return Start<T>(assetPath, true, "LoadAllAsync");
    }
    static LoadSceneOperation LoadSceneAsync(const Text& sceneName);

    /// Whether the path names a built-in file.
    static bool IsResourcesPath(const Text& path);
    /// Gives development builds the loose files of a folder, which `AssetSource::AssetDatabase` then loads from.
    static void Mount(Archive files) { _mounted = std::move(files); }

    /// The scene that was loaded last. Who loads the next one writes its path here and then gives the old one back.
    static inline Text NowSceneUse = "";

private:
    static inline Archive _mounted;

    /// The path below the built-in files; throws when it lies elsewhere.
    static Text ResourcesPath(const Text& assetPath);
    /// Whether archives serve the path, not the mounted files. Throws when neither does.
    static bool IsFromArchive(const Text& assetPath, std::string_view caller);
    static void CheckPath(const Text& assetPath);

    template <class T>
    static LoadAssetOperation<T> Start(const Text& assetPath, bool all, std::string_view caller) {
        CheckPath(assetPath);
        LoadAssetOperation<T> load;
        if (IsResourcesPath(assetPath)) {
            Text path = ResourcesPath(assetPath);
            load._files = all ? BuiltIn::LoadAllAsync<T>(path) : BuiltIn::LoadAsync<T>(path);
        } else if (IsFromArchive(assetPath, caller)) {
            AssetBundleManager& archives = AssetBundleManager::Instance();
            load._archive = all ? archives.LoadAllAssetsAsync<T>(assetPath) : archives.LoadAssetAsync<T>(assetPath);
        } else {
            load._files = all ? _mounted.LoadAllAsync<T>(assetPath) : _mounted.LoadAsync<T>(assetPath);
        }
        return load;
    }
};

/// Keeps the archive of a load open, and gives it back when it ends; when that comes too early, as soon as the load is done.
class AssetHold {
public:
    AssetHold() = default;
    template <class T>
    explicit AssetHold(const AssetLoader::LoadAssetOperation<T>& load) : _operation(load._archive) {}
    AssetHold(AssetHold&& other) noexcept = default;
    AssetHold& operator=(AssetHold other) noexcept {
        std::swap(_operation, other._operation);
        return *this;
    }
    ~AssetHold() {
        if (_operation) AssetBundleManager::GiveBack(std::move(_operation));
    }

private:
    std::shared_ptr<AssetBundleLoadOperation> _operation;
};

}  // namespace game
