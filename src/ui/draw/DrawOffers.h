#pragma once

#include "core/Prelude.h"
#include "protocol/DrawCards.h"
#include "rules/draw/DrawCardRows.h"

namespace game {

// What the banners offer the player now. The windows only draw this.

/// How many single draws the replacement item buys at once.
inline constexpr uint32_t SingleMutiDrawCount = 10;

/// The banner that is selected now; null once its window has gone.
using SelectedBanner = Func<Row<DrawCardSetting>()>;
/// Draws once more: the place of the set in its banner, whether ten times, and the result window that asks.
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
    uint32_t CostItemId = 0;  // for the icon; none for charged points
    uint32_t Cost = 0;
    int64_t Left = -1;  // purchases; -1 without a limit
    bool IsSoldOut = false;
    BgObjIndex Background {};
    std::optional<ExtraItem> StepAward {};
};

/// Whether the window of draws lists it.
bool IsListed(const DrawCardSetting& banner);
Array<DrawEntry> DrawEntriesOf(const DrawCardSetting& banner);
/// None for a button that hides.
std::optional<DrawOffer> OfferOf(Row<DrawCardSetting> banner, DrawEntry entry);
/// The entry that would repeat a draw, while the player can.
std::optional<DrawEntry> RepeatOf(Row<DrawCardSetting> banner, const M2C_DrawCard& drawn);

bool HoldsReplacement(const DrawSet& set, uint32_t times = 1);
bool HoldsOnlyHeroes(uint32_t treasureGroup);
/// False also for a group that does not exist.
bool HoldsNoHero(uint32_t treasureGroup);

}  // namespace game
