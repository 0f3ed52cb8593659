#include "ui/widgets/loading/AssetSlot.h"

#include "core/GData.h"
#include "core/assets/AssetLoader.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Sprite.h"
#include "engine/template/Template.h"

namespace game {

template <class T>
static Asset<T> FirstOf(const Array<Asset<T>>& assets) {
    return assets.IsEmpty() ? nullptr : assets.First();
}

template <class T>
void AssetSlot<T>::Request(const Text& path, Action<const Asset<T>&> place, Action<> end) {
    Begin(path, /*all=*/false, {this, [place](const Array<Asset<T>>& assets) { place(FirstOf(assets)); }}, std::move(end));
}

template <class T>
void AssetSlot<T>::RequestAll(const Text& path, Action<const Array<Asset<T>>&> place) {
    Begin(path, /*all=*/true, std::move(place), {});
}

template <class T>
void AssetSlot<T>::Drop() {
    ++_newest;
    _isLoading = false;
}

template <class T>
Asset<T> AssetSlot<T>::Kept(const Text& path) const {
    auto kept = _kept.find(path);
    return kept == _kept.end() ? nullptr : FirstOf(kept->second);
}

template <class T>
void AssetSlot<T>::Begin(const Text& path, bool all, Action<const Array<Asset<T>>&> place, Action<> end) {
    Drop();
    auto kept = _kept.find(path);
    if (kept == _kept.end() && !path.IsEmpty()) {
        GData::StartRoutine(Load(path, all, std::move(place), std::move(end)));
        return;
    }
    place(kept == _kept.end() ? Empty : kept->second);
    end();
}

template <class T>
Routine AssetSlot<T>::Load(Text path, bool all, Action<const Array<Asset<T>>&> place, Action<> end) {
    const uint32_t request = _newest;
    auto load = all ? AssetLoader::LoadAllAsync<T>(path) : AssetLoader::LoadAsync<T>(path);
    _isLoading = true;
    // It waits even if the asset is in memory, so that callers always meet the same order.
    co_await NextFrame {};
    co_await load;

    Array<Asset<T>> assets = all ? load.GetAllAssets() : Array<Asset<T>> {load.GetAsset()};
    assets.RemoveIf([](const Asset<T>& asset) { return !asset; });
    if (!assets.IsEmpty() || _failures == Failures::Remember) {
        _kept[path] = assets;
        _holds.push_back(load.Hold());
    }
    if (request == _newest) {
        _isLoading = false;
        place(assets);
    }
    end();
}

template class AssetSlot<Template>;
template class AssetSlot<SpriteAtlas>;
template class AssetSlot<Sprite>;
template class AssetSlot<AudioClip>;

}  // namespace game
