#include "core/extensions/HeroIcons.h"

#include "core/extensions/WordSprites.h"
#include "engine/ui/Image.h"
#include "libs/utilities/Format.h"

namespace game {

namespace {

void SetPic(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& name) {
    SetSprite(image, atlas, name, {.NativeSize = true});
}

/// Empty for a value without a word.
Text SpriteName(std::span<const Text> words, auto value, const Text& format, const auto&... before) {
    const Text word = WordOf(words, value);
    return word.IsEmpty() ? Text() : Format(format, before..., word);
}

}  // namespace

void HeroIcons::SetElementPic(ElementType element, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& format) {
    static constexpr Text kWords[] {"無", "火", "水", "木", "渾沌", "光", "暗"};
    if (image && atlas) SetPic(image, atlas, SpriteName(kWords, element, format));
}

void HeroIcons::SetRarePic(RareType rare, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& rareTypeStr,
                           const Text& format) {
    static constexpr Text kWords[] {"", "R", "SR", "SSR"};
    SetPic(image, atlas, SpriteName(kWords, rare, format, rareTypeStr));
}

void HeroIcons::SetArmsPic(ArmsType arms, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& format) {
    static constexpr Text kWords[] {"", "劍", "長柄", "拳套", "法杖", "弓箭", "槍械", "特殊短程", "特殊中程", "特殊遠程"};
    SetPic(image, atlas, SpriteName(kWords, arms, format));
}

void HeroIcons::SetBreakthrougPic(int32_t breakthrougLevel, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas) {
    SetPic(image, atlas, Format("通用_角色_突破_0{0}", breakthrougLevel));
}

}  // namespace game
