#pragma once

#include "core/Prelude.h"
#include "protocol/DrawCards.h"
#include "rules/draw/DrawCardRows.h"

namespace game {

// What the banners offer the player now. The windows only show this.

/// How many single draws the replacement item buys at once.
inline constexpr uint32_t SingleMutiDrawCount = 10;

/// The banner that is selected now; null once its window has gone.
using SelectedBanner = Func<Row<DrawCardSetting>()>;
/// Draws again. Gets the index in `DrawSets`, whether to draw ten times, and the window of results that asks.
using DrawAgain = Action<int32_t, bool, Handle<Component>>;

/// One draw button.
struct DrawEntry {
    int32_t Index = -1;           // in `DrawSets`
    bool SingleMutiDraw = false;  // ten single draws for the replacement item
    bool operator==(const DrawEntry&) const = default;
};

/// What a draw button shows.
struct DrawOffer {
    enum class BgObjIndex : uint8_t { white_sp, purple_sp, white, purple, green, blue };

    bool SingleMutiDraw = false;
    uint32_t CostItemId = 0;  // for the icon; 0 for charged points
    uint32_t Cost = 0;
    int64_t Left = -1;  // purchases left; -1 without a limit
    bool IsSoldOut = false;
    BgObjIndex Background {};
    std::optional<ExtraItem> StepAward {};  // what this draw would reach
};

/// Whether `DrawCardWnd` lists the banner.
bool IsListed(const DrawCardSetting& banner);
/// The first entry is for ten single draws, if the player has the items for them.
Array<DrawEntry> DrawEntriesOf(const DrawCardSetting& banner);
/// Null if the button has to hide.
std::optional<DrawOffer> OfferOf(Row<DrawCardSetting> banner, DrawEntry entry);
/// The entry that repeats a draw. Null if that is not possible.
std::optional<DrawEntry> RepeatOf(Row<DrawCardSetting> banner, const M2C_DrawCard& drawn);

/// Whether the player has the items that replace the price.
bool HoldsReplacement(const DrawSet& set, uint32_t times = 1);
/// True also for a group that does not exist.
bool HoldsOnlyHeroes(uint32_t treasureGroup);
/// False also for a group that does not exist.
bool HoldsNoHero(uint32_t treasureGroup);

}  // namespace game
