/*
 * Switches between a hero icon and a sticker image. The stored code is split by DisplayPic: 121 is
 * sticker 12, 120 is hero 12. Showing one side hides the other.
 */
#include "ui/widgets/figures/ShowMainPicObj.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/figures/DisplayPic.h"
#include "ui/widgets/icons/HeroObj.h"

namespace game {

COMPONENT_FIELDS(ShowMainPicObj, _heroObj, _stickerIconObj, _stickerIcon)

void ShowMainPicObj::SetData(uint32_t displayValue, const Asset<SpriteAtlas>& stickerAtlas) {
    const DisplayPic pic = DisplayPic::FromCode(displayValue);
    if (!pic.IsSticker) return ShowHero(pic.Id);
    _heroObj->Hide();
    _stickerIconObj->Show();
    // The hero atlas can be null, as Picture does not read it for a sticker.
    _stickerIcon->sprite = pic.Picture(nullptr, stickerAtlas);
}

void ShowMainPicObj::SetData(bool useDisplayValue, uint32_t heroId, uint32_t displayValue, const Asset<SpriteAtlas>& stickerAtlas) {
    if (useDisplayValue && displayValue != 0) return SetData(displayValue, stickerAtlas);
    ShowHero(heroId);
}

void ShowMainPicObj::ShowHero(uint32_t heroId) {
    _heroObj->SetElemantActive(false);
    _heroObj->SetData(Tables().Hero.Find(heroId));
    _stickerIconObj->Hide();
}

}  // namespace game
