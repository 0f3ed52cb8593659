#include "state/managers/ItemManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/items/ItemRows.h"

namespace game {

static const ManagerService<ItemManager> service;

namespace {

uint32_t UsableAmount(const ItemData& stack, Row<ItemSetting> item, DateTime utcNow) {
    if (!item || item->IsExpire(utcNow)) return 0;
    const bool isHeld = item->HoldTime == 0 || (utcNow - stack.HoldStartTime).TotalDays() <= item->HoldTime;
    return isHeld ? stack.Amount : 0;
}

}  // namespace

void ItemManager::LoadData(const Array<Ref<ItemData>>& datas) {
    _stacks.Clear();
    UpdateItem(datas);
    SetReady();
}

void ItemManager::UpdateItem(const Array<Ref<ItemData>>& datas) {
    if (datas.IsNull()) return;
    for (const Ref<ItemData>& stack : datas) {
        if (stack && stack->Amount == 0) {
            _stacks.Remove(stack->UniqueId);
        } else {
            _stacks.Put(stack);
        }
    }
    UpdateAction.Raise();
}

Ref<ItemData> ItemManager::GetItem(uint32_t itemId) const {
    return _stacks.FirstWhere([&](const ItemData& stack) { return stack.ItemId == itemId; });
}

uint32_t ItemManager::GetItemAmount(uint32_t itemId) const {
    return GetItemAmount(itemId, GData::ServerTime());
}

uint32_t ItemManager::GetItemAmount(uint32_t itemId, DateTime utcNow) const {
    Row<ItemSetting> item = Tables().Item.Find(itemId);
    uint32_t amount = 0;
    for (const Ref<ItemData>& stack : _stacks) {
        if (stack->ItemId == itemId) amount += UsableAmount(*stack, item, utcNow);
    }
    return amount;
}

uint32_t ItemManager::GetItemAmount(const Guid& uniqueId, DateTime utcNow, Row<ItemSetting>& itemXml, Ref<ItemData>& itamData) const {
    itamData = GetItem(uniqueId);
    return GetItemAmount(itamData, utcNow, itemXml);
}

uint32_t ItemManager::GetItemAmount(const Ref<ItemData>& itamData, DateTime utcNow, Row<ItemSetting>& itemXml) {
    itemXml = itamData ? Tables().Item.Find(itamData->ItemId) : nullptr;
    return itamData ? UsableAmount(*itamData, itemXml, utcNow) : 0;
}

}  // namespace game
