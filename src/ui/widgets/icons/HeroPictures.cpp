/*
 * Turns heroes, monsters and their kinds into sprite names and puts those sprites on images. The
 * name patterns for element, arms and rarity stand here once, so that the widgets pass only the
 * kind and the atlas.
 */
#include "ui/widgets/icons/HeroPictures.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroBookExtention.h"
#include "state/extensions/HeroExtensions.h"

namespace game {

Text HeroPicName(uint32_t heroId) {
    return HeroBookExtention::GetHeroPic(Tables().HeroBook.Find(heroId));
}

Text UnitPicName(const BattleUnit& unit) {
    // A monster's picture is named by its bare number: a `PicId` of 12 gives "12".
    return unit.IsHero ? HeroPicName(unit.Id) : Format("{0}", unit.PicId);
}

void SetElementSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, ElementType element) {
    HeroExtensions::SetElementPic(element, image, atlas, "通用_屬性_{0}");
}

void SetArmsSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, ArmsType arms) {
    HeroExtensions::SetArmsPic(arms, image, atlas, "通用_裝備_類型_{0}");
}

void SetRareSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, RareType rare, const Text& part) {
    // The call below resizes the image to the sprite, so the size is read before it and put back
    // after it.
    const Vector2 size = image->Object().SizeOverAnchors();
    SetNativeRareSprite(image, atlas, rare, part);
    image->Object().SetSizeOverAnchors(size);
}

void SetNativeRareSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, RareType rare, const Text& part) {
    HeroExtensions::SetRarePic(rare, image, atlas, part, "通用_角色_稀有度_{0}_{1}");
}

int RareIndex(RareType rare) {
    // Every rarity other than SSR and SR gives 0, so the result is always between 0 and 2.
    return rare == RareType::SSR ? 2 : rare == RareType::SR ? 1 : 0;
}

}  // namespace game
