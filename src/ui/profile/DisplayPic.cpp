/*
 * Lists the pictures a player can choose for the profile and finds the sprite for one of them.
 * Heroes are the owned ones that have a book entry; stickers are those open at the present server
 * time whose condition is met. The lists carry just an id and a sticker flag, and Picture looks up
 * the row and sprite from these.
 */
#include "ui/profile/DisplayPic.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "engine/render/Sprite.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/quests/QuestRows.h"
#include "state/managers/GuildManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"

namespace game {

namespace {

bool IsClaimed(Row<QuestSetting> quest) {
    return quest && Service<QuestManager>().QuestIsGetAward(quest, GData::ServerTime(), ResetTime());
}

// A day is done when none of its novice sprint quests is still unclaimed. With quests 11 and 12 on
// day 3, claiming only 11 leaves it undone. Entries without a quest row are passed over, and a day
// with no such quests counts as done.
bool IsNoviceDayDone(uint32_t day) {
    return std::ranges::none_of(Tables().QuestSettingRelation.QuestNoviceSprintDay, [day](const auto& entry) {
        Row<QuestSetting> quest = Tables().Quest.Find(entry.first);
        return entry.second == day && quest && quest->PlaceType == QuestPlaceType::NoviceSprint && !IsClaimed(quest);
    });
}

bool IsEarned(const GuildStickersSetting& sticker) {
    switch (sticker.UseCond) {
        case GuildStickersCondType::ClearStage: return Service<StageManager>().StageIsPass(sticker.UseCondPar);
        case GuildStickersCondType::NoviceSprintQuest: return IsNoviceDayDone(sticker.UseCondPar);
        case GuildStickersCondType::QuestComplete: return IsClaimed(Tables().Quest.Find(sticker.UseCondPar));
        case GuildStickersCondType::GetComplete: return Service<GuildManager>().IsStickersGet(sticker.Id);
        case GuildStickersCondType::BuyShop: return Service<ShopManager>().GetBuyAmount(sticker.UseCondPar) != 0;
        default: return true;
    }
}

}  // namespace

Array<DisplayPic> DisplayPic::OwnedHeroes() {
    Array<DisplayPic> pics;
    for (const Ref<HeroData>& hero : Service<HeroManager>().Datas()) {
        if (Tables().HeroBook.Find(hero->HeroId)) pics.Add({.Id = hero->HeroId});
    }
    // The lookup needs no null check because the loop above admits only heroes found in the book.
    // Heroes with equal BookId keep the manager's order.
    std::ranges::stable_sort(pics, {}, [](DisplayPic pic) { return Tables().HeroBook.Find(pic.Id)->BookId; });
    return pics;
}

Array<DisplayPic> DisplayPic::UsableStickers() {
    Array<DisplayPic> pics;
    for (Row<GuildStickersSetting> sticker : Tables().GuildStickers) {
        if (sticker->IsOpen(GData::ServerTime()) && IsEarned(*sticker)) pics.Add({.Id = sticker->Id, .IsSticker = true});
    }
    // Ties in Order go by id: the pairs (2, 7), (1, 9) and (2, 3) come out as ids 9, 3, 7.
    std::ranges::sort(pics, {}, [](DisplayPic pic) { return std::pair(Tables().GuildStickers.Find(pic.Id)->Order, pic.Id); });
    return pics;
}

// Gives null when the row does not exist or the atlas is null.
Asset<Sprite> DisplayPic::Picture(const Asset<SpriteAtlas>& heroes, const Asset<SpriteAtlas>& stickers) const {
    if (IsSticker) {
        Row<GuildStickersSetting> sticker = Tables().GuildStickers.Find(Id);
        return sticker && stickers ? stickers->Find(sticker->Icon) : nullptr;
    }
    Row<HeroBookSetting> hero = Tables().HeroBook.Find(Id);
    return hero && heroes ? heroes->Find(HeroBookExtention::GetHeroPic(hero)) : nullptr;
}

}  // namespace game
