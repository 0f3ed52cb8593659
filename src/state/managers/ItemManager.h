#pragma once

#include "engine/Event.h"
#include "protocol/records/Items.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

struct ItemSetting;

/// The player's stacks of items. An item that can be held for a limited time may have several.
class ItemManager final : public LoginManager<ItemManager> {
public:
    Event<> UpdateAction;

    void LoadData(const Array<Ref<ItemData>>& datas);
    /// Also removes the stacks whose amount is now 0.
    void UpdateItem(const Array<Ref<ItemData>>& datas);

    const Array<Ref<ItemData>>& Datas() const { return _stacks.All(); }
    Ref<ItemData> GetItem(const Guid& uniqueId) const { return _stacks.Find(uniqueId); }
    /// The item's first stack.
    Ref<ItemData> GetItem(uint32_t itemId) const;

    /// How many can be used, over all stacks. Expired ones and items without a row do not count.
    uint32_t GetItemAmount(uint32_t itemId) const;
    uint32_t GetItemAmount(uint32_t itemId, DateTime utcNow) const;
    // How many of one stack can be used. `itemXml` and `itamData` become its row and record.
    uint32_t GetItemAmount(const Guid& uniqueId, DateTime utcNow, Row<ItemSetting>& itemXml, Ref<ItemData>& itamData) const;
    static uint32_t GetItemAmount(const Ref<ItemData>& itamData, DateTime utcNow, Row<ItemSetting>& itemXml);

private:
    RecordStore<&ItemData::UniqueId> _stacks;
};

}  // namespace game
