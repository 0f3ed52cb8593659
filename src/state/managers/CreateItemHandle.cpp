/*
 * Splits one update into its parts and passes each to the manager that keeps that kind of data.
 */
#include "state/managers/CreateItemHandle.h"

#include "protocol/records/Rewards.h"
#include "state/managers/CoinManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/QuestManager.h"

namespace game {

static const AutoInjectService<CreateItemHandle> service;

void CreateItemHandle::UpdateData(const Ref<CreateItemUpdateData>& data) {
    if (!data) return;
    // Coins go first, so a handler of the coin event still finds items, heroes and equipment as
    // they were before this update.
    Service<CoinManager>().UpdateData(data->UpdateCoinData);
    Service<ItemManager>().UpdateItem(data->UpdateItems);
    Service<HeroManager>().UpdateHero(data->UpdateHeros);
    Service<EquipManager>().UpdateData(data->UpdateEquip);
    Service<QuestManager>().UpdateData(data->UpdateQuest);
    Service<IAPShopManager>().UpdateData(data->UpdateIAPOpenTimes);
}

}  // namespace game
