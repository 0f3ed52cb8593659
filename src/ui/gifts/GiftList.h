#pragma once

#include "core/Prelude.h"
#include "protocol/records/Gifts.h"

// What the gift box works out, apart from showing it.

namespace game {

using Gifts = Array<Ref<GiftBoxData>>;

/// A set of bits; gifts of all other kinds have `NoUse`.
enum class GiftBoxFilterType : int32_t { Item = 1, Equip = 2, All = 3, NoUse = 2048 };
/// Each is also the id of its text.
enum class GiftBoxSortType : uint32_t { CreateTime = 4214, ArticleType, ExpireTime };
/// The tabs by kind; `Bred` is what makes heroes and gear grow.
enum class GiftKindTab : int32_t { All, Equip, Bred, Other };

struct GiftBoxSortData {
    GiftBoxFilterType FilterType = GiftBoxFilterType::All;
    GiftBoxSortType SortType = GiftBoxSortType::CreateTime;
    bool IsDownOrder = true;

    /// The order that the player chose last. The filter is never kept.
    static GiftBoxSortData FromPlayerPrefs();
    void SavePlayerPrefs() const;

    Gifts Filtered(Gifts gifts, GiftKindTab tab) const;
    Gifts Sorted(Gifts gifts) const;
};

/// The player's own and those for everybody.
Gifts WaitingGifts();
Gifts CollectedGifts();

/// What one request takes of these: all but heroes, and of the gear what has room, the soonest to expire first.
Array<Guid> GiftsToCollect(const Gifts& shown, int64_t equipRoom);

}  // namespace game
