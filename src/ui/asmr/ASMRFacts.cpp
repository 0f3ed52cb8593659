/*
 * Combines the hero's state, the item counts and the unlock record into one answer, and stores
 * nothing between calls.
 */
#include "ui/asmr/ASMRFacts.h"

#include "rules/asmr/ASMRRows.h"
#include "state/managers/ASMRItemManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"

namespace game {

bool ASMRFacts::CanPay(const UnlockPar& way) {
    return Service<ItemManager>().GetItemAmount(way.UnLockItemId) >= way.UnLockItemAmount;
}

bool ASMRFacts::CanUnlock(const ASMRItemSetting& drama) {
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(drama.TargetHeroId);
    // Both conditions must hold for the same way: an open way that costs too much and a closed one
    // that could be paid don't add up.
    auto isMet = [&](const UnlockPar& way) { return way.IsOpenTo(hero) && CanPay(way); };
    return !Service<ASMRItemManager>().IsUnlock(drama.Id) && (isMet(drama.UnlockPar_1) || isMet(drama.UnlockPar_2));
}

}  // namespace game
