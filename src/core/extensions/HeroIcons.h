#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "rules/heroes/HeroKinds.h"

namespace engine {
class Image;
class SpriteAtlas;
}  // namespace engine

namespace game {

/// The small pictures that say what a hero is. Each image takes the size of its sprite; a value without a sprite clears it. `format` makes
/// the sprite's name of the value's word.
struct HeroIcons {
    static void SetElementPic(ElementType element, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& format);
    /// Here `format` takes two words: `rareTypeStr`, which is the kind of picture, and that of the value.
    static void SetRarePic(RareType rare, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& rareTypeStr,
                           const Text& format);
    static void SetArmsPic(ArmsType arms, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& format);
    static void SetBreakthrougPic(int32_t breakthrougLevel, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas);
};

}  // namespace game
