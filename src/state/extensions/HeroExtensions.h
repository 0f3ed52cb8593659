#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "rules/heroes/HeroKinds.h"

namespace game {

/// How heroes look in the interface.
struct HeroExtensions {
    /// `format` makes the sprite's name of the kind of picture and the rarity. Nothing is shown for any other rarity.
    static void SetRarePic(RareType rare, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& rareTypeStr,
                           const Text& format);
};

}  // namespace game
