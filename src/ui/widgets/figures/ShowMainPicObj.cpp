#include "ui/widgets/figures/ShowMainPicObj.h"

#include "core/Widgets.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/icons/HeroObj.h"

namespace game {

COMPONENT_FIELDS(ShowMainPicObj, _heroObj, _stickerIconObj, _stickerIcon)

void ShowMainPicObj::SetData(uint32_t displayValue, const Asset<SpriteAtlas>& stickerAtlas) {
    constexpr uint32_t kKinds = 10, kSticker = 1;
    const uint32_t id = displayValue / kKinds;
    if (displayValue % kKinds == kSticker) return ShowSticker(id, stickerAtlas);
    ShowHero(id);
}

void ShowMainPicObj::SetData(bool useDisplayValue, uint32_t heroId, uint32_t displayValue, const Asset<SpriteAtlas>& stickerAtlas) {
    if (useDisplayValue) return SetData(displayValue, stickerAtlas);
    ShowHero(heroId);
}

void ShowMainPicObj::ShowHero(uint32_t heroId) {
    _heroObj->SetElemantActive(false);
    _heroObj->SetData(Tables().Hero.Find(heroId));
    _stickerIconObj->Hide();
}

void ShowMainPicObj::ShowSticker(uint32_t stickerId, const Asset<SpriteAtlas>& atlas) {
    _heroObj->Hide();
    _stickerIconObj->Show();
    Row<GuildStickersSetting> sticker = Tables().GuildStickers.Find(stickerId);
    _stickerIcon->sprite = atlas && sticker ? atlas->Find(sticker->Icon) : nullptr;
}

}  // namespace game
