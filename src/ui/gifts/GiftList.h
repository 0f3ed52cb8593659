#pragma once

#include "core/Prelude.h"
#include "protocol/records/Gifts.h"

// How the gift box filters, sorts and collects.

namespace game {

using Gifts = Array<Ref<GiftBoxData>>;

/// A set of bits. Gifts of any other kind count as `NoUse`.
enum class GiftBoxFilterType : int32_t { Item = 1, Equip = 2, All = 3, NoUse = 2048 };
/// Each is also the id of its text.
enum class GiftBoxSortType : uint32_t { CreateTime = 4214, ArticleType, ExpireTime };
/// The tabs by kind. `Bred` holds the items that train heroes and gear.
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

/// The gifts to collect: the player's own, and those for everybody.
Gifts WaitingGifts();
Gifts CollectedGifts();

/// The gifts that one request collects: all but heroes, and the gear that there is room for. Gear without an expiry goes first, then the
/// soonest to expire.
Array<Guid> GiftsToCollect(const Gifts& shown, int64_t equipRoom);

}  // namespace game
