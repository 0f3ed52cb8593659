#pragma once

#include "engine/ui/Button.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

/// Some places in a row for icons. If there are more items, the last place is a button that leads to all.
///
///     _heroes.Fill(bossXml->RecommendHeros, _places, _heroTemplate, _moreBtn, [](uint32_t hero, HeroObj& icon) { ... });
template <class T>
class MoreSlots {
public:
    /// The icons are added to the row that holds the button.
    template <class Item>
    void Fill(const Array<Item>& items, uint32_t places, const Handle<T>& slotTemplate, const Handle<Button>& moreBtn, auto&& fill) {
        const bool hasMore = items.Count() > places;
        _slots.Fill(std::views::take(items, hasMore ? places - 1 : places), slotTemplate, moreBtn->Object().Parent(), fill);
        moreBtn->Show(hasMore);
        moreBtn->Object().MoveToLast();
    }

private:
    RecycleList<T> _slots;
};

}  // namespace game
