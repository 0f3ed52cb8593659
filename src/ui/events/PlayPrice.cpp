/*
 * Fills in the price on a play button and keeps the amount and whether the player can pay it, both
 * worked out in a single `SetData` call. The owner must call that again whenever the item count or
 * the main hero changes.
 */
#include "ui/events/PlayPrice.h"

#include "core/Widgets.h"
#include "rules/events/ActivityRewardRows.h"
#include "state/managers/Character.h"
#include "state/managers/ItemManager.h"
#include "ui/widgets/icons/ItemPicture.h"

namespace game {

COMPONENT_FIELDS(PlayPrice, _itemSmallAtlas, _goResIcon, _goResAmount, _goResAmountRed, _goDiscountText, _goDiscount)

static constexpr uint32_t kDiscount = 19604;

void PlayPrice::SetData(const ActivityRewardGroupSetting& event) {
    const uint32_t mainHero = Service<Character>().MainHeroBookId();
    const bool isSold = bool(Tables().Item.Find(event.CostItemId));
    // An item missing from the table gives 0 and, below, not affordable, so 0 does not mean a free
    // play.
    _costItemAmount = isSold ? event.PlayCost(mainHero) : 0;
    _isAffordable = isSold && Service<ItemManager>().GetItemAmount(event.CostItemId) >= _costItemAmount;
    Show(isSold);
    SetItemIcon(_goResIcon, _itemSmallAtlas, event.CostItemId);
    _goResAmount->text = _goResAmountRed->text = Format("{0}", _costItemAmount);
    _goResAmount->Show(_isAffordable);
    _goResAmountRed->Show(!_isAffordable);
    _goDiscount->Show(event.CostItemDiscountHeroIds.Contains(mainHero));
    _goDiscountText->text = FormatString(kDiscount, event.CostItemDiscountScale);
}

}  // namespace game
