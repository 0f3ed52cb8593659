#pragma once

#include "core/Prelude.h"
#include "core/assets/AssetHold.h"
#include "engine/assets/Asset.h"
#include "engine/routine/Routine.h"

namespace game {

/// Loads what one place shows: of several requests only the newest is placed. It also loads while its window is hidden, and keeps
/// everything until its own end. For `Template`, `SpriteAtlas`, `Sprite` and `AudioClip`.
///
///     AssetSlot<Sprite> _banner;
///     _banner.Request(path, {this, [this](const auto& picture) { _bannerPic->sprite = picture; }});
template <class T>
class AssetSlot final : public Owner {
public:
    /// What the next request does for a path that gave nothing.
    enum class Failures : uint8_t { TryAgain, Remember };

    explicit AssetSlot(Failures failures = Failures::TryAgain) : _failures(failures) {}

    /// `place` runs at once for what is kept, and gets an empty asset if there is none. `end` also runs if a newer request has replaced
    /// this one.
    void Request(const Text& path, Action<const Asset<T>&> place, Action<> end = {});
    /// Loads everything of this kind from the path's archive.
    void RequestAll(const Text& path, Action<const Array<Asset<T>>&> place);
    /// Nothing that is being loaded will be placed.
    void Drop();
    bool IsLoading() const { return _isLoading; }

    Asset<T> Kept(const Text& path) const;
    /// Keeps an asset that the caller has loaded.
    void Keep(const Text& path, Asset<T> asset) { _kept[path] = {std::move(asset)}; }
    /// Lets the archives close. What was loaded stays usable.
    void Release() { _holds.clear(); }

private:
    Failures _failures;
    std::map<Text, Array<Asset<T>>> _kept;
    std::vector<AssetHold> _holds;
    uint32_t _newest = 0;
    bool _isLoading = false;

    void Begin(const Text& path, bool all, Action<const Array<Asset<T>>&> place, Action<> end);
    Routine Load(Text path, bool all, Action<const Array<Asset<T>>&> place, Action<> end);
};

}  // namespace game
