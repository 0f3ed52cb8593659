#pragma once

#include "rules/arrive/ArriveRows.h"

namespace game {

/// The book of a story event: heroes to collect, and a reward for having them all. Linked events share the pages, the first half from the
/// earlier event and the second from the later one, but each has its own reward.
struct ArriveBooks {
    /// A page is null when there is none, or when it belongs to a linked event that is not open.
    struct Halves {
        Row<ArriveBookSetting> First, Second;
    };

    static Halves PagesOf(const GameSettingContext& settings, const ArriveSetting& event, DateTime utcNow, TimeSpan resetTime);
    static Array<CollectBook> Entries(const Halves& pages);
    /// All rows of an event, which hold its reward.
    static Array<Row<ArriveBookSetting>> Of(const GameSettingContext& settings, uint32_t arriveId);
    static Array<Ref<BaseItem>> RewardOf(const GameSettingContext& settings, uint32_t arriveId);
};

}  // namespace game
