#pragma once

#include "core/Prelude.h"
#include "core/assets/AssetHold.h"
#include "engine/assets/Asset.h"
#include "engine/routine/Routine.h"

namespace game {

/// One place that shows one loaded thing at a time: of several requests only the newest is placed. It goes on while its
/// window is hidden, and keeps all that arrives until its own end. For `Template`, `SpriteAtlas`, `Sprite` and `AudioClip`.
///
///     AssetSlot<Sprite> _banner;
///     _banner.Request(path, {this, [this](const auto& picture) { _bannerPic->sprite = picture; }});
template <class T>
class AssetSlot final : public Owner {
public:
    /// What becomes of a path that gave nothing.
    enum class Failures : uint8_t { TryAgain, Remember };

    explicit AssetSlot(Failures failures = Failures::TryAgain) : _failures(failures) {}

    /// `place` runs at once for what is kept; it gets an empty asset when there is none. The end runs also for an overtaken request.
    void Request(const Text& path, Action<const Asset<T>&> place, Action<> end = {});
    /// The same for everything of this kind in the path's archive.
    void RequestAll(const Text& path, Action<const Array<Asset<T>>&> place, Action<> end = {});
    /// What is on its way will not be placed.
    void Drop();
    /// The newest request is on its way.
    bool IsLoading() const { return _isLoading; }

    Asset<T> Kept(const Text& path) const;
    /// For what somebody else has loaded.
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
