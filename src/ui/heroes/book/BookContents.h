#pragma once

#include "core/Prelude.h"

// What the pages of the hero book list, and in which order. Nothing here draws.

namespace game {

struct CGSetting;
struct GuildStickersSetting;
struct HeroBookSetting;
struct HeroDialogSetting;
struct ReviewDialogSetting;
struct VoiceSetting;
struct WorldInfoSetting;
enum class ReviewDialogType : int32_t;

// Heroes

/// The entries that are open now, by their number in the book.
Array<Row<HeroBookSetting>> OpenHeroBooks(bool ownedOnly);
/// Whether an owned hero has an unread profile, or a story whose reward is waiting.
bool HasBookNews(uint32_t heroId);
/// A hero who is not owned has level 0.
bool ReachesFavorability(uint32_t heroId, int64_t level);

/// The stories of this edition, also locked ones.
Array<Row<HeroDialogSetting>> DialogsOf(uint32_t heroId);
/// The stories of all heroes whose reward is waiting.
Array<Row<HeroDialogSetting>> ClaimableDialogs();

Array<Row<VoiceSetting>> VoicesOf(uint32_t heroId);
Text VoiceName(const VoiceSetting& voice);
/// What unlocks the line; empty when it is unlocked.
Text VoiceLockText(const VoiceSetting& voice);

// Stories

/// The unlocked scenes, by the group of their chapter. Of several versions of a chapter only the first is listed.
std::map<uint32_t, Array<Row<ReviewDialogSetting>>> ReviewChapters(ReviewDialogType type);

/// The pictures behind one card of the gallery.
struct CGXmlGroupData {
    uint32_t GroupId = 0;
    Array<Row<CGSetting>> ShowXmls;

    Array<Row<CGSetting>> Unlocked() const;
};
Array<CGXmlGroupData> CGGroups();

/// The entries about the world that are unlocked, by their group.
std::map<uint32_t, Array<Row<WorldInfoSetting>>> WorldInfoGroups();
bool IsWorldInfoOpen(Row<WorldInfoSetting> info);

// Records

/// Tells how the player gets the sticker.
Text StickerDescription(const GuildStickersSetting& sticker);

}  // namespace game
