#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Handle.h"
#include "rules/heroes/HeroKinds.h"

namespace game {

class BattleUnit;

// The sprites that icons and cards of heroes and monsters share.

/// The name of the hero's picture in every atlas of heroes; empty for one that the book lacks.
Text HeroPicName(uint32_t heroId);
/// The name of a hero's or monster's picture.
Text UnitPicName(const BattleUnit& unit);

void SetElementSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, ElementType element);
void SetArmsSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, ArmsType arms);
/// `part` is "稀有度底" for the ground, "01" for the word, "02" and "03" for the frames, "04" for the letters. The image keeps its size.
void SetRareSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, RareType rare, const Text& part);
/// Like `SetRareSprite`, but at the size of the sprite.
void SetNativeRareSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, RareType rare, const Text& part);
/// The index of a rarity in a list for R, SR and SSR.
int RareIndex(RareType rare);

}  // namespace game
