#pragma once

#include "core/assets/AssetHold.h"
#include "core/assets/NamingPaths.h"
#include "engine/assets/Archive.h"
#include "engine/assets/Manifest.h"
#include "engine/http/Http.h"
#include "engine/scene/World.h"

namespace game {

class ServerOption;

/// A load that waits for an archive. `AssetBundleManager` calls its `Update` once a frame.
class AssetBundleLoadOperation {
public:
    virtual ~AssetBundleLoadOperation() = default;
    virtual bool IsDone() = 0;
    /// False when it needs no further calls.
    virtual bool Update() = 0;

    Text BundleName;
    Text Error;                // empty while all is well
    bool IsAbandoned = false;  // nobody waits for it any more
};

/// Waits until an archive is open.
class AssetBundlePreDownloadOperation final : public AssetBundleLoadOperation {
public:
    bool IsDone() override { return _isDone; }
    bool Update() override;

private:
    bool _isDone = false;
};

/// Loads one asset, all of a kind, or a scene, as soon as the archive is open.
class AssetBundleLoadAssetOperationBase : public AssetBundleLoadOperation {
public:
    bool IsDone() override;
    bool Update() override;
    Text ToText();

    Text AssetName;
    bool Multiple = false;
    const uint32_t ID = ++_idGenerator;

protected:
    virtual void Begin(const Archive& archive) = 0;
    virtual const AnyLoad& Request() const = 0;

    std::optional<SceneLoad> _scene;
    bool _hasBegun = false;

private:
    static inline uint32_t _idGenerator = 0;
};

template <class T>
class AssetBundleLoadAssetOperation final : public AssetBundleLoadAssetOperationBase {
public:
    /// Empty until the load is done, and when there is no such asset.
    Asset<T> GetAsset() { return _request.GetAsset(); }
    Array<Asset<T>> GetAllAssets() { return _request.GetAllAssets(); }

private:
    AssetLoad<T> _request;

    void Begin(const Archive& archive) override { _request = Multiple ? archive.LoadAllAsync<T>() : archive.LoadAsync<T>(AssetName); }
    const AnyLoad& Request() const override { return _request; }
};

/// Owns the archives. It knows which version of each is current, takes it from the program's own folder, the cache or the server, and
/// closes it when its last reference is released. Nearly all code loads through `AssetLoader`, which releases archives by itself.
class AssetBundleManager final : public Component {
    COMPONENT(AssetBundleManager)

public:
    static constexpr int MaxRetryCount = 3;

    static AssetBundleManager& Instance();
    static Text NormalizeBundleName(const Text& name) { return name.ToLower(); }

    /// Reads the list of the archives that came with the program, and the server's list. If the server's cannot be read, the player is
    /// asked whether to try again or to quit.
    Routine Initialize(Handle<ServerOption> option, Action<float> calLoading);
    /// Reads both lists, but asks nothing: `error` says why the server's could not be read.
    Routine TryInitialize(Handle<ServerOption> option, Action<float> calLoading, Text& error);
    /// Reads the server's list again, after an archive was published anew. If that fails, the old list stays.
    RoutineHandle RenewManifest();

    /// The server's list, else that of the program; none before `Initialize`.
    const Asset<engine::Manifest>& UseManifest() const { return _manifest ? _manifest : _localManifest; }
    const Array<Text>& AllBundleNames() const;
    /// Ends in a "/".
    const Text& BaseDownloadingURL() const;
    void SetBaseDownloadingURL(Text url) { _baseDownloadingURL = std::move(url); }
    /// Sets `hash` to the current version of an archive. True when the copy that came with the program is of that version.
    bool GetBundleInfo(const Text& name, Hash128& hash) const;
    /// Where the current version of an archive is fetched from.
    Text AddressOf(const Text& name) const;

    template <class T>
    std::shared_ptr<AssetBundleLoadAssetOperation<T>> LoadAssetAsync(const Text& assetName) {
        return Start<T>(assetName, false);
    }
    template <class T>
    std::shared_ptr<AssetBundleLoadAssetOperation<T>> LoadAllAssetsAsync(const Text& assetName) {
        return Start<T>(assetName, true);
    }
    /// Loads the archive, but nothing from it.
    std::shared_ptr<AssetBundleLoadOperation> PreLoadAssetBundle(const Text& bundleName);
    std::shared_ptr<AssetBundleLoadOperation> PreLoadAssetBundleWithAssset(const Text& assetName);

    // For archives that are used without `AssetLoader`.

    /// Add or release one reference to the archive, and one to each archive that it needs. Only open archives can be released.
    void LoadAssetBundle(const Text& bundleName);
    void UnloadAssetBundle(const Text& bundleName);
    void UnloadAssetBundleOfAsset(const Text& assetName);
    /// Makes the hold of an operation that has just begun. Its references are released when it has ended and nobody keeps the hold any
    /// more.
    static AssetHold HoldOf(std::shared_ptr<AssetBundleLoadOperation> operation);
    /// Closes all archives, whoever uses them.
    void ForceUnloadAll();
    static void CallForceUnloadAll() { Instance().ForceUnloadAll(); }

    struct LoadedAssetBundle {
        Archive AssetBundle;
        int32_t ReferencedCount = 0;
        uint32_t Opening = 0;  // the number of the download that has brought it
    };
    /// Null until the archive and all that it needs are open. `error` says why they never will be, else it is empty. If the archive is
    /// open, but one that it needs has failed, returns the archive and sets `error`.
    const LoadedAssetBundle* GetLoadedAssetBundle(const Text& bundleName, Text& error) const;

protected:
    void OnFrame() override;

private:
    struct Download {
        Text Name, Address;
        Hash128 Hash;
        HttpRequest Request;
        int32_t References = 1;
        int LoadRetryCount = 0;
        uint32_t Opening = 0;           // tells this download from earlier ones of the same archive
        std::optional<double> RetryAt;  // the time of the next try; none while one is under way
        RoutineHandle NewManifest;      // loads the list of archives anew; the next try waits for it, too

        void Send();
    };

    /// The references that an operation holds: its archives, each with the number of its download. If that download has failed, or the
    /// archive was closed by force, the reference is void. Releasing it would take the archive from its later users.
    struct Taken {
        std::shared_ptr<AssetBundleLoadOperation> Operation;
        std::map<Text, uint32_t> Openings;
    };

    static inline Handle<AssetBundleManager> _instance;
    static inline uint32_t _lastOpening = 0;

    Asset<engine::Manifest> _manifest, _localManifest;
    Array<Text> _allBundles;
    Text _baseDownloadingURL;
    std::map<Text, LoadedAssetBundle> _loadedAssetBundles;
    std::map<Text, Download> _downloads;
    std::map<Text, Text> _downloadErrors;
    std::map<Text, Array<Text>> _dependencies;
    std::vector<std::shared_ptr<AssetBundleLoadOperation>> _inProgressOperations;
    std::vector<Taken> _givenBack;  // nobody keeps their holds any more
    RoutineHandle _manifestRenewal;

    template <class T>
    std::shared_ptr<AssetBundleLoadAssetOperation<T>> Start(const Text& assetName, bool multiple) {
        auto operation = std::make_shared<AssetBundleLoadAssetOperation<T>>();
        operation->Multiple = multiple;
        Start(assetName, *operation);
        _inProgressOperations.push_back(operation);
        return operation;
    }
    void Start(const Text& assetName, AssetBundleLoadAssetOperationBase& operation);

    /// After an error `manifest` stays as it was.
    Routine ReadManifest(Text address, Asset<engine::Manifest>& manifest, Text& error);
    Routine ReadManifestAgain();
    void TakeManifests();
    void LoadAssetBundleInternal(const Text& name);
    void UnloadAssetBundleInternal(const Text& name);
    void LoadDependencies(const Text& name);
    /// 0 when the archive is neither loaded nor on its way.
    uint32_t OpeningOf(const Text& name) const;
    /// Releases the references. False while it has to wait for the operation or a download.
    bool TryRelease(const Taken& taken);
    /// True when the download has ended, with or without success.
    bool Advance(Download& download);
    /// Plans the next try. False after `MaxRetryCount` of them.
    bool Retry(Download& download);
};

}  // namespace game
