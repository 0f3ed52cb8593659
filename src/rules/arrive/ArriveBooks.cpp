/*
 * Gathers the heroes and rewards of an event's book. `PagesOf` picks the two pages, which may come
 * from a linked event, and `Entries` joins their heroes into one list. `RewardOf` goes by a single
 * event id instead and looks at neither links nor opening times.
 */
#include "rules/arrive/ArriveBooks.h"

#include "rules/arrive/ArriveHalves.h"
#include "settings/GameSettingContext.h"
#include "settings/RowSearch.h"

namespace game {

using Half = ArriveBeforeAfterType;

ArriveBooks::Halves ArriveBooks::PagesOf(const GameSettingContext& settings, const ArriveSetting& event, DateTime utcNow,
                                         TimeSpan resetTime) {
    auto pageOf = [&](uint32_t arriveId, Half half) { return ArriveHalves::Book(settings, arriveId, half); };
    // Only the linked event is checked for being open; the page of `event` itself is returned
    // whatever the time.
    auto pageOfLinked = [&](uint32_t arriveId, Half half) {
        const Row<ArriveSetting> linked = settings.Arrive.Find(arriveId);
        return linked && linked->IsOpen(utcNow, resetTime) ? pageOf(arriveId, half) : nullptr;
    };
    // The link to the earlier event is tested first, so an event with both links shows that
    // event's first half and its own second half.
    if (event.LastArriveId != 0) return {pageOfLinked(event.LastArriveId, Half::前半), pageOf(event.Id, Half::後半)};
    if (event.NextArriveId != 0) return {pageOf(event.Id, Half::前半), pageOfLinked(event.NextArriveId, Half::後半)};
    return {pageOf(event.Id, Half::前半), pageOf(event.Id, Half::後半)};
}

Array<CollectBook> ArriveBooks::Entries(const Halves& pages) {
    Array<CollectBook> entries = Empty;
    for (Row<ArriveBookSetting> page : {pages.First, pages.Second}) {
        if (page) entries.AddRange(page->CollectBooks);
    }
    return entries;
}

Array<Row<ArriveBookSetting>> ArriveBooks::Of(const GameSettingContext& settings, uint32_t arriveId) {
    return RowsWhere(settings.ArriveBook, [=](Row<ArriveBookSetting> book) { return book->ArriveId == arriveId; });
}

Array<Ref<BaseItem>> ArriveBooks::RewardOf(const GameSettingContext& settings, uint32_t arriveId) {
    Array<Ref<BaseItem>> items = Empty;
    for (Row<ArriveBookSetting> book : Of(settings, arriveId)) items.AddRange(book->Items);
    return items;
}

}  // namespace game
