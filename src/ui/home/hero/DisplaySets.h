#pragma once

#include "core/Prelude.h"
#include "core/assets/AssetHold.h"
#include "engine/assets/Asset.h"
#include "engine/routine/Routine.h"
#include "protocol/records/Account.h"

namespace game {

/// The player's display sets, which of them is shown, and the assets that were loaded for it. It needs no window.
class DisplaySets final : public Owner {
public:
    DisplaySets();

    /// Takes the account's sets and loads what the current one needs.
    Routine WndPreloadLoad();
    /// Loads what the current set needs, and releases what it replaces.
    Routine Load();
    /// After the last set comes the first. The new place is stored.
    void Step(int32_t add);
    /// Takes the account's sets again, and goes to the first.
    void Reset();

    uint32_t Count() const { return _aniSets.Count(); }
    const MainWndAniSetData& Current() const { return *_aniSets[static_cast<size_t>(_setIndex)]; }

    // What `Load` has loaded for the current set. Null for what the set does not need, or what did not load.
    Asset<Sprite> BgSprite() const;
    Asset<Template> BgTemplate() const;
    Asset<Template> SkeletonCg() const;

private:
    template <class T>
    struct Kept {
        Text Path;
        Asset<T> Loaded;
        AssetHold Hold;

        Asset<T> At(const Text& path) const { return path == Path ? Loaded : nullptr; }
    };

    int32_t _setIndex;
    Array<Ref<MainWndAniSetData>> _aniSets;
    Kept<Sprite> _bgSprite;
    Kept<Template> _bgTemplate, _skeletonCg;

    void LoadAniSet();
    template <class T>
    Routine Keep(Kept<T>& kept, Text path);
};

}  // namespace game
