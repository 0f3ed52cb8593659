#include "core/assets/LoadResourceManager.h"

#include "core/LogManager.h"
#include "core/ServerOption.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Sprite.h"
#include "engine/template/Template.h"

namespace game {

void LoadResourceManager::Load(const Handle<Component>& host, Array<LoadResourceInfo> infos, Action<> loadEndAction,
                               Action<float> updateProgressAction) {
    if (_loading || infos.IsEmpty()) {
        updateProgressAction(1);
        loadEndAction();
        return;
    }
    _loadEndAction = std::move(loadEndAction);
    _updateProgressAction = std::move(updateProgressAction);
    _totalAmount = infos.Count();
    _finishedAmount = 0;
    _nowLoadAmount = 0;
    UpdateProgress();
    host->Start(LoadWaiting(host, std::move(infos), _loading.Take()));
}

void LoadResourceManager::UpdateProgress() const {
    _updateProgressAction(_totalAmount ? float(_finishedAmount) / float(_totalAmount) : 1);
}

Routine LoadResourceManager::LoadWaiting(Handle<Component> host, Array<LoadResourceInfo> infos, Busy::Hold loading) {
    // The callback may be all that keeps this object alive. So it runs last, and is dropped with the routine when the host ends first.
    const Action<> end = std::exchange(_loadEndAction, {});
    if (_routineAmount > 0) {
        for (const LoadResourceInfo& info : infos) {
            co_await Until {[this] { return _nowLoadAmount < _routineAmount; }};
            ++_nowLoadAmount;
            host->Start(StartLoad(info));
            co_await EndOfFrame();
        }
    }
    co_await Until {[this] { return _nowLoadAmount < 1; }};
    UpdateProgress();
    _updateProgressAction = {};
    end();
}

Routine LoadResourceManager::StartLoad(LoadResourceInfo info) {
    try {
        const bool isNew = !info.Path.IsEmpty() && _loaded.try_emplace({info.Kind, info.Path}).second;
        if (isNew) co_await LoadOne(info);
    } catch (const std::exception&) {
        LogCurrentError("LoadResourceManager", "Load");  // a path that makes no sense must not hold up the others
    }
    ++_finishedAmount;
    UpdateProgress();
    --_nowLoadAmount;
}

Routine LoadResourceManager::LoadOne(LoadResourceInfo info) {
    switch (info.Kind) {
        case ResourceKind::Sprite: return LoadAssets<Sprite>(info);
        case ResourceKind::AudioClip: return LoadAssets<AudioClip>(info);
        case ResourceKind::SceneObject:
        case ResourceKind::MultiSceneObject: return LoadAssets<Template>(info);
        case ResourceKind::SpriteAtlas: return LoadAssets<SpriteAtlas>(info);
        case ResourceKind::Preload: return Preload(info.Path);
        case ResourceKind::None: break;
    }
    return {};
}

Routine LoadResourceManager::Preload(Text path) {
    if (ServerOption::Instance->AssetLoaderSource != AssetSource::AssetBundleUrl) co_return;
    co_await AssetBundleManager::Instance().PreLoadAssetBundleWithAssset(path);
}

template <class T>
Routine LoadResourceManager::LoadAssets(LoadResourceInfo info) {
    bool isMulti = info.Kind == ResourceKind::MultiSceneObject;
    for (int times = 0; times < _loadTryTimes; ++times) {
        auto load = isMulti ? AssetLoader::LoadAllAsync<T>(info.Path) : AssetLoader::LoadAsync<T>(info.Path);
        _holds.push_back(load.Hold());
        co_await load;
        Array<Asset<T>> assets = isMulti ? load.GetAllAssets() : Array<Asset<T>> {load.GetAsset()};
        const bool hasFailed = isMulti ? assets.IsNull() : !assets[0];
        if (hasFailed) continue;
        _loaded[{info.Kind, info.Path}] = Array<AnyAsset>(assets.begin(), assets.end());
        co_return;
    }
    LogManager::Log("Load resource fail, path = " + info.Path);
}

template <class T>
Array<Asset<T>> LoadResourceManager::Get(ResourceKind kind, const Text& path) const {
    Array<Asset<T>> assets;
    auto found = _loaded.find({kind, path});
    if (found == _loaded.end()) return assets;
    for (const AnyAsset& asset : found->second) assets.Add(Asset<T>::From(asset));
    return assets;
}

template <class T>
static Asset<T> FirstOf(const Array<Asset<T>>& assets) {
    return assets.IsEmpty() ? Asset<T>() : assets[0];
}

Asset<Sprite> LoadResourceManager::GetSprite(const Text& path) const {
    return FirstOf(Get<Sprite>(ResourceKind::Sprite, path));
}
Asset<AudioClip> LoadResourceManager::GetAudioClip(const Text& path) const {
    return FirstOf(Get<AudioClip>(ResourceKind::AudioClip, path));
}
Asset<Template> LoadResourceManager::GetSceneObject(const Text& path) const {
    return FirstOf(Get<Template>(ResourceKind::SceneObject, path));
}
Array<Asset<Template>> LoadResourceManager::GetMultiSceneObject(const Text& path) const {
    return Get<Template>(ResourceKind::MultiSceneObject, path);
}
Asset<SpriteAtlas> LoadResourceManager::GetSpriteAtlas(const Text& path) const {
    return FirstOf(Get<SpriteAtlas>(ResourceKind::SpriteAtlas, path));
}

void LoadResourceManager::ReleaseResource() {
    _holds.clear();
    std::erase_if(_loaded, [](const auto& entry) { return entry.first.first != ResourceKind::Preload; });
}

}  // namespace game
