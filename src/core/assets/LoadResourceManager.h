#pragma once

#include "core/Busy.h"
#include "core/assets/AssetLoader.h"

namespace game {

enum class ResourceKind : uint8_t {
    None,
    Sprite,
    AudioClip,
    SceneObject,       // one template
    MultiSceneObject,  // all templates of an archive
    SpriteAtlas,
    Preload,  // the archive, but nothing from it
};

struct LoadResourceInfo {
    ResourceKind Kind = ResourceKind::None;
    Text Path = "";
};

/// Loads what a screen needs, several assets at a time, with up to three tries each. One call frees them all.
class LoadResourceManager final : public Owner {
public:
    /// `routineAmount` says how many assets load side by side.
    explicit LoadResourceManager(int routineAmount) : _routineAmount(routineAmount) {}

    /// `loadEndAction` also runs when something is missing. While another list is loading, it runs at once, and nothing more is loaded.
    void Load(const Handle<Component>& host, Array<LoadResourceInfo> infos, Action<> loadEndAction, Action<float> updateProgressAction);
    void UpdateProgress() const;

    // Empty for what was not loaded.
    Asset<Sprite> GetSprite(const Text& path) const;
    Asset<AudioClip> GetAudioClip(const Text& path) const;
    Asset<Template> GetSceneObject(const Text& path) const;
    Array<Asset<Template>> GetMultiSceneObject(const Text& path) const;
    Asset<SpriteAtlas> GetSpriteAtlas(const Text& path) const;

    /// Frees everything that was loaded, but not the archives of `Preload`.
    void ReleaseResource();

private:
    static constexpr int _loadTryTimes = 3;

    const int _routineAmount;
    Busy _loading;
    Action<> _loadEndAction;
    Action<float> _updateProgressAction;
    uint32_t _totalAmount = 0, _finishedAmount = 0;
    int _nowLoadAmount = 0;
    std::map<std::pair<ResourceKind, Text>, Array<AnyAsset>> _loaded;  // also what was tried in vain, which is not tried again
    std::vector<AssetHold> _holds;                                     // one for each try

    template <class T>
    Array<Asset<T>> Get(ResourceKind kind, const Text& path) const;
    Routine LoadWaiting(Handle<Component> host, Array<LoadResourceInfo> infos, Busy::Hold loading);
    Routine StartLoad(LoadResourceInfo info);
    Routine LoadOne(LoadResourceInfo info);
    Routine Preload(Text path);
    template <class T>
    Routine LoadAssets(LoadResourceInfo info);
};

}  // namespace game
