/*
 * Maps a half of an event to the columns and rows that belong to it, so that callers need not
 * choose between the `Before` and `After` fields themselves.
 */
#include "rules/arrive/ArriveHalves.h"

#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/GameSettingContext.h"
#include "settings/RowSearch.h"

namespace game {

ArriveHalves::Areas ArriveHalves::StageAreas(const ArriveSetting& event, Half half) {
    return half == Half::前半 ? Areas {event.StageAreaNormalBefore, event.StageAreaHardBefore, event.StageAreaVeryHardBefore}
                              : Areas {event.StageAreaNormalAfter, event.StageAreaHardAfter, event.StageAreaVeryHardAfter};
}

bool ArriveHalves::HasSecond(const ArriveSetting& event) {
    // An area of one difficulty is enough: {0, 0, 7} differs from the zeros of `Areas {}` and
    // counts as a second half.
    return StageAreas(event, Half::後半) != Areas {};
}

Row<ArriveBookSetting> ArriveHalves::Book(const GameSettingContext& settings, uint32_t arriveId, Half half) {
    // Yields a single row even if several match; `ArriveBooks::Of` returns them all.
    return FirstRowWhere(settings.ArriveBook,
                         [=](Row<ArriveBookSetting> book) { return book->ArriveId == arriveId && book->BeforeAfterType == half; });
}

Row<ItemSetting> ArriveHalves::Currency(const GameSettingContext& settings, const ArriveSetting& event, Half half) {
    // `ShopTab` may fall back to the first half's shop, and the currency then follows it.
    const Row<ShopTabSetting> shop = event.ShopTab(settings, half);
    return shop ? settings.Item.Find(shop->TarItemId) : nullptr;
}

}  // namespace game
