/*
 * Lists the pictures a player may choose, sorted for the picker, and turns a chosen one into a
 * sprite. Both lists carry ids, not rows; Picture looks the row up again and picks the atlas by
 * IsSticker.
 */
#include "ui/widgets/figures/DisplayPic.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "engine/render/Sprite.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroBookExtention.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/HeroManager.h"

namespace game {

Array<DisplayPic> DisplayPic::OwnedHeroes() {
    Array<DisplayPic> pics;
    for (const Ref<HeroData>& hero : Service<HeroManager>().Datas()) {
        if (Tables().HeroBook.Find(hero->HeroId)) pics.Add({.Id = hero->HeroId});
    }
    // The lookup needs no null check, as the loop above added just the ids that have a row.
    std::ranges::stable_sort(pics, {}, [](DisplayPic pic) { return Tables().HeroBook.Find(pic.Id)->BookId; });
    return pics;
}

Array<DisplayPic> DisplayPic::UsableStickers() {
    Array<DisplayPic> pics;
    for (Row<GuildStickersSetting> sticker : DesignationManager::UsableStickers(GData::ServerTime()))
        pics.Add({.Id = sticker->Id, .IsSticker = true});
    // The id breaks ties: stickers 7 and 4 with the same Order come out as 4, 7.
    std::ranges::sort(pics, {}, [](DisplayPic pic) { return std::pair(Tables().GuildStickers.Find(pic.Id)->Order, pic.Id); });
    return pics;
}

Asset<Sprite> DisplayPic::Picture(const Asset<SpriteAtlas>& heroes, const Asset<SpriteAtlas>& stickers) const {
    if (IsSticker) {
        Row<GuildStickersSetting> sticker = Tables().GuildStickers.Find(Id);
        return sticker && stickers ? stickers->Find(sticker->Icon) : nullptr;
    }
    Row<HeroBookSetting> hero = Tables().HeroBook.Find(Id);
    return hero && heroes ? heroes->Find(HeroBookExtention::GetHeroPic(hero)) : nullptr;
}

}  // namespace game
