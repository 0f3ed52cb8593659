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
/// Its profile has something unread, or one of its stories a reward.
bool HasBookNews(uint32_t heroId);
/// A hero that the player lacks has level 0.
bool ReachesFavorability(uint32_t heroId, int64_t level);

Array<Row<HeroDialogSetting>> DialogsOf(uint32_t heroId);
/// Of all owned heroes.
Array<Row<HeroDialogSetting>> ClaimableDialogs();

Array<Row<VoiceSetting>> VoicesOf(uint32_t heroId);
Text VoiceName(const VoiceSetting& voice);
/// What the line still asks for; empty when it can be played.
Text VoiceLockText(const VoiceSetting& voice);

// Stories

/// The scenes that can be seen again, by the group of their chapter. The versions of a chapter count as its first one.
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

/// How it is obtained.
Text StickerDescription(const GuildStickersSetting& sticker);

}  // namespace game
