/*
 * Applies the replies about drawing cards. A draw updates the draw records, its log, the shops,
 * the items and the charges, and finally marks what the drawn heroes have unlocked. The turntable
 * and the exchange touch less, and the log can also be fetched on its own.
 */
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Beforehand.h"
#include "protocol/DrawCards.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountChargeManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/DrawCardManager.h"
#include "state/managers/ShopManager.h"

namespace game {

/// Marks as new what the favourability of the drawn heroes has unlocked.
static void MarkDrawnHeroes(const M2C_DrawCard& recv) {
    // A draw may come without item data, and then there are no heroes to mark.
    if (!recv.CreateItemUpdateData) return;
    for (const Ref<HeroData>& hero : recv.CreateItemUpdateData->UpdateHeros) {
        // The range starts at 0, so a hero who arrives at level 2 has everything from 0 up to 2
        // considered and not just the last step.
        if (hero) PlayerPrefsManager::SetGameNewTagForHeroFavorabilityLevel(hero->HeroId, 0, hero->FavorabilityLevel);
    }
}

// Records and logs go to the same manager in two calls, told apart by the type of the field. A log
// fetched on request goes through LoadLogData instead.
HANDLER(M2C_LoadDrawCard, Always, Apply(&DrawCardManager::LoadData, &M2C_LoadDrawCard::Datas))
HANDLER(M2C_DrawCard, Succeeded, Apply<DrawCardManager>(&DrawCardManager::UpdateData, &M2C_DrawCard::UpdateDrawCardRecords),
        Apply<DrawCardManager>(&DrawCardManager::UpdateData, &M2C_DrawCard::Logs),
        Apply<ShopManager>(&ShopManager::UpdateData, &M2C_DrawCard::UpdateShops),
        Apply(&CreateItemHandle::UpdateData, &M2C_DrawCard::CreateItemUpdateData),
        Apply(&AccountChargeManager::UpdateData, &M2C_DrawCard::UpdateCharges), MarkDrawnHeroes)
HANDLER(M2C_DrawCardTurntable, Succeeded,
        Apply<DrawCardManager>(&DrawCardManager::UpdateData, &M2C_DrawCardTurntable::UpdateDrawCardRecords),
        Apply(&CreateItemHandle::UpdateData, &M2C_DrawCardTurntable::CreateItemUpdateData))
HANDLER(M2C_DrawCardExchange, Succeeded, Apply(&CreateItemHandle::UpdateData, &M2C_DrawCardExchange::CreateItemUpdateData))
HANDLER(M2C_GetDrawCardLog, Succeeded, Apply(&DrawCardManager::LoadLogData, &M2C_GetDrawCardLog::Datas))
// The campaign before the launch. Only its window reads them.
HANDLER(M2C_BeforehandCmd)
HANDLER(M2C_BeforehandLoad)

}  // namespace game
