#include "core/assets/AssetBundleManager.h"

#include "core/Game.h"
#include "core/LogManager.h"
#include "core/ServerOption.h"
#include "core/Tables.h"
#include "core/alerts/AskToRetry.h"
#include "core/language/LanguageController.h"
#include "core/platform/PlatformNative.h"
#include "engine/assets/ArchiveCache.h"
#include "libs/utilities/Format.h"

namespace game {

COMPONENT_FIELDS(AssetBundleManager)

namespace {

constexpr uint32_t kManifestFailed = 51;
constexpr double kRetryPause = 1;  // seconds; a connection that is refused would else use up all tries at once

// The copy that came with the program.
Text ShippedAddress(const Text& name) {
    Text path = Platform::ShippedData() + "/" + name;
    bool isAddress = Platform::Kind() == PlatformKind::Android || Platform::Kind() == PlatformKind::Web;
    return isAddress ? path : "file://" + path;
}

Text ManifestAddress() {
    const Text format = ServerOption::Instance->AssetBundleUrl + "{0}?v={2}";  // {0} and {1} may also stand in the address
    return Format(format, NamingPaths::GetPlatformName().ToLower(), PlatformNative::Instance().VersionCode, ServerOption::Timestamp());
}

}  // namespace

// Operations

bool AssetBundlePreDownloadOperation::Update() {
    if (_isDone) return false;
    const bool isOpen = AssetBundleManager::Instance().GetLoadedAssetBundle(BundleName, Error) != nullptr;
    _isDone = isOpen || !Error.IsEmpty();
    return !_isDone;
}

bool AssetBundleLoadAssetOperationBase::IsDone() {
    if (!_hasBegun) return !Error.IsEmpty();
    const bool isDone = _scene ? _scene->IsDone() : Request().IsDone();
    if (isDone && Error.IsEmpty()) Error = _scene ? _scene->Error() : Request().Error();  // the archive may lack the asset
    return isDone;
}

bool AssetBundleLoadAssetOperationBase::Update() {
    auto* bundle = AssetBundleManager::Instance().GetLoadedAssetBundle(BundleName, Error);
    if (!Error.IsEmpty()) Log::Warning(Error);
    if (!bundle) return Error.IsEmpty();
    const bool isScene = !Multiple && bundle->AssetBundle.HoldsScene();
    if (isScene && IsAbandoned) {
        Error = "The scene is not wanted any more.";  // it must not take the place of the present one
        return false;
    }
    _hasBegun = true;
    if (isScene) {
        ReleaseUnused();  // or an archive that stays open would keep all that it ever loaded
        _scene = World::LoadScene(AssetName);
    } else {
        Begin(bundle->AssetBundle);
    }
    return false;
}

Text AssetBundleLoadAssetOperationBase::ToText() {
    return Format("{{ ID = {0}, AssetName = {1}, IsDone = {2}, Error = {3} }}", ID, AssetName, IsDone(), Error);
}

// The manager

AssetBundleManager& AssetBundleManager::Instance() {
    if (!_instance) {
        Handle<SceneObject> object = World::Make("AssetBundleManager");
        object->KeepAcrossScenes();
        _instance = object->Add<AssetBundleManager>();
    }
    return *_instance;
}

AssetHold AssetBundleManager::HoldOf(std::shared_ptr<AssetBundleLoadOperation> operation) {
    const AssetBundleManager& self = Instance();
    Taken taken {operation, {{operation->BundleName, self.OpeningOf(operation->BundleName)}}};
    if (auto needs = self._dependencies.find(operation->BundleName); needs != self._dependencies.end()) {
        for (const Text& needed : needs->second) taken.Openings[needed] = self.OpeningOf(needed);
    }
    auto giveBack = [taken = std::move(taken)](const void*) {
        if (!_instance) return;
        taken.Operation->IsAbandoned = true;
        _instance->_givenBack.push_back(taken);
    };
    return {operation.get(), std::move(giveBack)};
}

uint32_t AssetBundleManager::OpeningOf(const Text& name) const {
    if (auto loaded = _loadedAssetBundles.find(name); loaded != _loadedAssetBundles.end()) return loaded->second.Opening;
    auto download = _downloads.find(name);
    return download == _downloads.end() ? 0 : download->second.Opening;
}

bool AssetBundleManager::TryRelease(const Taken& taken) {
    if (!taken.Operation->IsDone()) return false;
    std::vector<Text> held;
    for (const auto& [name, opening] : taken.Openings) {
        if (opening == 0 || opening != OpeningOf(name)) continue;
        if (_downloads.contains(name)) return false;
        held.push_back(name);
    }
    for (const Text& name : held) UnloadAssetBundleInternal(name);
    if (OpeningOf(taken.Operation->BundleName) == 0) _dependencies.erase(taken.Operation->BundleName);
    return true;
}

Routine AssetBundleManager::Initialize(Handle<ServerOption> option, Action<float> calLoading) {
    while (true) {
        Text error;
        co_await TryInitialize(option, calLoading, error);
        if (error.IsEmpty()) co_return;
        co_await AskToRetry(FormatString(kManifestFailed, error));
    }
}

Routine AssetBundleManager::TryInitialize(Handle<ServerOption> option, Action<float> calLoading, Text& error) {
    if (option->AssetLoaderSource != AssetSource::AssetBundleUrl) {
        Log::Warning("Initialize require ServerOption.Instance.AssetLoaderSource is AssetBundleUrl mode.");
        co_return;
    }
    calLoading(0);
    Text platform = NamingPaths::GetPlatformName().ToLower();
    _baseDownloadingURL = Format(option->AssetBundleUrl, platform, PlatformNative::Instance().VersionCode);
    const Text address = ManifestAddress();

    Text none;
    co_await ReadManifest(ShippedAddress(platform), _localManifest, none);
    LogManager::LogFormat("LocalManifestExist: {0}, {1}", static_cast<bool>(_localManifest), address);
    calLoading(0.3f);

    co_await ReadManifest(address, _manifest, error);
    calLoading(0.7f);
    if (!error.IsEmpty()) {
        Log::Warning(error);
        co_return;
    }
    calLoading(1);
    TakeManifests();
}

Routine AssetBundleManager::ReadManifest(Text address, Asset<engine::Manifest>& manifest, Text& error) {
    HttpRequest request = co_await Http::Get(address);
    error = request.Error();
    if (request.Result() != HttpResult::Success) co_return;
    Archive archive = Archive::Open(request.TakeBytes());
    Asset<engine::Manifest> read;
    if (archive) read = (co_await archive.LoadAsync<engine::Manifest>(engine::Manifest::EntryName)).GetAsset();
    if (read) {
        manifest = read;
    } else {
        error = Format("There is no list of archives at {0}.", address);
    }
}

RoutineHandle AssetBundleManager::RenewManifest() {
    if (!_manifestRenewal.IsRunning()) _manifestRenewal = Component::Start(ReadManifestAgain());
    return _manifestRenewal;
}

Routine AssetBundleManager::ReadManifestAgain() {
    Text error;
    co_await ReadManifest(ManifestAddress(), _manifest, error);
    if (!error.IsEmpty()) co_return Log::Warning(error);
    TakeManifests();
}

void AssetBundleManager::TakeManifests() {
    _allBundles.Clear();
    for (const Text& name : UseManifest()->Names()) {
        // The names become parts of paths and addresses.
        if (name.Contains("/") || name.Contains("\\") || name.Contains("..")) {
            Log::Warning(Format("'{0}' cannot name an archive.", name));
        } else {
            _allBundles.Add(name);
        }
    }
    // An archive that is in use keeps its old dependencies until it closes.
    std::erase_if(_dependencies,
                  [&](const auto& entry) { return !_loadedAssetBundles.contains(entry.first) && !_downloads.contains(entry.first); });
}

const Array<Text>& AssetBundleManager::AllBundleNames() const {
    if (UseManifest()) return _allBundles;
    Log::Warning("AllBundleNames require AssetBundleManifest initialized.");
    static const Array<Text> none;
    return none;
}

const Text& AssetBundleManager::BaseDownloadingURL() const {
    if (UseManifest()) return _baseDownloadingURL;
    Log::Warning("BaseDownloadingURL require AssetBundleManifest initialized.");
    static const Text none;
    return none;
}

bool AssetBundleManager::GetBundleInfo(const Text& name, Hash128& hash) const {
    if (_localManifest) hash = _localManifest->Hash(name);
    if (!_manifest || _manifest->Hash(name) == hash) return true;
    hash = _manifest->Hash(name);
    return false;
}

Text AssetBundleManager::AddressOf(const Text& name) const {
    Hash128 hash;
    if (GetBundleInfo(name, hash)) return ShippedAddress(name);
    return Format("{0}{1}?v={2}", _baseDownloadingURL, Url::Encode(name), hash.Text());
}

void AssetBundleManager::Start(const Text& assetName, AssetBundleLoadAssetOperationBase& operation) {
    operation.AssetName = Service<LanguageController>().BundlePathCheck(assetName);
    operation.BundleName = NormalizeBundleName(NamingPaths::GuessBundleName(operation.AssetName, _allBundles));
    LoadAssetBundle(operation.BundleName);
}

std::shared_ptr<AssetBundleLoadOperation> AssetBundleManager::PreLoadAssetBundle(const Text& bundleName) {
    auto operation = std::make_shared<AssetBundlePreDownloadOperation>();
    operation->BundleName = NormalizeBundleName(bundleName);
    LoadAssetBundle(operation->BundleName);
    _inProgressOperations.push_back(operation);
    return operation;
}

std::shared_ptr<AssetBundleLoadOperation> AssetBundleManager::PreLoadAssetBundleWithAssset(const Text& assetName) {
    return PreLoadAssetBundle(NamingPaths::GuessBundleName(assetName, _allBundles));
}

void AssetBundleManager::LoadAssetBundle(const Text& bundleName) {
    LoadAssetBundleInternal(bundleName);
    LoadDependencies(bundleName);
}

void AssetBundleManager::LoadAssetBundleInternal(const Text& name) {
    if (auto loaded = _loadedAssetBundles.find(name); loaded != _loadedAssetBundles.end()) {
        ++loaded->second.ReferencedCount;
        return;
    }
    if (auto download = _downloads.find(name); download != _downloads.end()) {
        ++download->second.References;
        return;
    }
    if (!UseManifest()) {
        Log::Warning("Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()");
        return;
    }
    _downloadErrors.erase(name);
    Download download {.Name = name, .Address = AddressOf(name), .Opening = ++_lastOpening};
    GetBundleInfo(name, download.Hash);
    if (!download.Hash.IsValid()) {
        _downloadErrors[name] = Format("Hash of Bundle '{0}' is not valid.", name);
        return;
    }
    if (ServerOption::Instance && ServerOption::Instance->AssetBundleLoadDebug) Log::Info(download.Address);
    download.Send();
    _downloads.emplace(name, std::move(download));
}

void AssetBundleManager::LoadDependencies(const Text& name) {
    if (!UseManifest()) return;
    if (!_dependencies.contains(name)) {
        const Array<Text>& needs = UseManifest()->Needs(name);
        if (needs.IsEmpty()) return;
        _dependencies[name] = needs;
    }
    for (const Text& needed : _dependencies[name]) LoadAssetBundleInternal(needed);
}

void AssetBundleManager::UnloadAssetBundleOfAsset(const Text& assetName) {
    ThrowIfNull(assetName, "assetName");
    if (!ServerOption::Instance || ServerOption::Instance->AssetLoaderSource != AssetSource::AssetBundleUrl) return;
    Text path = Service<LanguageController>().BundlePathCheck(assetName);
    UnloadAssetBundle(NamingPaths::GuessBundleName(path, _allBundles));
}

void AssetBundleManager::UnloadAssetBundle(const Text& bundleName) {
    ThrowIfNull(bundleName, "bundleName");
    Text name = NormalizeBundleName(bundleName);
    UnloadAssetBundleInternal(name);
    auto needs = _dependencies.find(name);
    if (needs == _dependencies.end()) return;
    for (const Text& needed : needs->second) UnloadAssetBundleInternal(needed);
    Text error;
    if (!GetLoadedAssetBundle(name, error) && !_downloads.contains(name)) _dependencies.erase(needs);
}

void AssetBundleManager::UnloadAssetBundleInternal(const Text& name) {
    auto loaded = _loadedAssetBundles.find(name);
    if (loaded == _loadedAssetBundles.end()) {
        Log::Warning("UnloadAssetBundleInternal, not find bundle, bundleName = " + name);
        return;
    }
    if (--loaded->second.ReferencedCount > 0) return;
    loaded->second.AssetBundle.Close();
    _loadedAssetBundles.erase(loaded);
}

void AssetBundleManager::ForceUnloadAll() {
    for (auto& [name, loaded] : std::exchange(_loadedAssetBundles, {})) loaded.AssetBundle.Close();
}

const AssetBundleManager::LoadedAssetBundle* AssetBundleManager::GetLoadedAssetBundle(const Text& bundleName, Text& error) const {
    // Why a missing archive will never come; empty while it may.
    auto faultOf = [&](const Text& name) -> Text {
        if (auto failed = _downloadErrors.find(name); failed != _downloadErrors.end()) return failed->second;
        if (_downloads.contains(name)) return "";
        return Format("The bundle '{0}' is neither loaded nor on its way.", name);
    };
    error = "";
    Text name = NormalizeBundleName(bundleName);
    auto loaded = _loadedAssetBundles.find(name);
    if (loaded == _loadedAssetBundles.end()) {
        error = faultOf(name);
        return nullptr;
    }
    if (auto needs = _dependencies.find(name); needs != _dependencies.end()) {
        for (const Text& needed : needs->second) {
            if (_loadedAssetBundles.contains(needed)) continue;
            error = faultOf(needed);
            return error.IsEmpty() ? nullptr : &loaded->second;
        }
    }
    return &loaded->second;
}

void AssetBundleManager::OnFrame() {
    for (size_t i = _givenBack.size(); i-- > 0;) {
        // A copy, since an archive that closes may release others.
        if (TryRelease(Taken(_givenBack[i]))) _givenBack.erase(_givenBack.begin() + static_cast<ptrdiff_t>(i));
    }
    // Downloads first, so that an operation sees its archive in the frame in which it arrives. What runs here may start more of both.
    std::vector<Text> ended;
    for (auto& [name, download] : _downloads) {
        if (Advance(download)) ended.push_back(name);
    }
    for (const Text& name : ended) _downloads.erase(name);
    for (size_t i = 0; i < _inProgressOperations.size();) {
        auto operation = _inProgressOperations[i];
        if (operation->Update()) {
            ++i;
        } else {
            _inProgressOperations.erase(_inProgressOperations.begin() + static_cast<ptrdiff_t>(i));
        }
    }
}

bool AssetBundleManager::Advance(Download& download) {
    if (download.RetryAt) {
        if (!Clock::HasPassed(*download.RetryAt, Clock::RealNow()) || download.NewManifest.IsRunning()) return false;
        download.Address = AddressOf(download.Name);
        GetBundleInfo(download.Name, download.Hash);
        // The new version may need other archives. Only the next load brings them; the user of this one is told that they are missing.
        _dependencies[download.Name] = UseManifest()->Needs(download.Name);
        Log::Info("retry download:" + download.Address);
        download.Send();
    }
    if (!download.Request.IsDone()) return false;
    if (download.Request.Result() != HttpResult::Success) {
        Text error = Format("Failed downloading bundle {0} from {1}: {2}", download.Name, download.Address, download.Request.Error());
        Log::Warning(error);
        if (Retry(download)) return false;
        _downloadErrors[download.Name] = error;
    } else if (Archive archive = Archive::Open(download.Request.TakeBytes())) {
        _loadedAssetBundles[download.Name] = {std::move(archive), download.References, download.Opening};
    } else {
        Text error = Format("{0} is not a valid asset bundle from {1}.", download.Name, download.Address);
        Log::Warning(error);
        _downloadErrors[download.Name] = error;
    }
    return true;
}

bool AssetBundleManager::Retry(Download& download) {
    if (download.LoadRetryCount >= MaxRetryCount) return false;
    ++download.LoadRetryCount;
    download.RetryAt = Clock::RealNow() + kRetryPause;
    if (download.Request.Result() == HttpResult::DataError) download.NewManifest = RenewManifest();
    return true;
}

void AssetBundleManager::Download::Send() {
    RetryAt = {};
    Request = ArchiveCache::Fetch(Address, Name, Hash, {.TimeLimit = 20});
}

}  // namespace game
