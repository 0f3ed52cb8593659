#pragma once

#include "core/Prelude.h"
#include "protocol/records/Items.h"

namespace protocol {
struct C2M_AddAP;
struct C2M_AddBP;
}  // namespace protocol

namespace game {

struct ItemSetting;

/// The use of a stack of stamina items, as its dialog shows it.
struct UseItemInfo {
    enum class InfoFeature : int32_t { None, AddAP, AddBP };

    InfoFeature Feature {};
    Text ItemName = "", Comment = "";
    uint32_t OldValue = 0;     // the stamina now
    uint32_t MaxAddValue = 0;  // what is missing to the limit
    int32_t OneAddValue = 1;
    uint32_t OldItemAmount = 0, OneNeedItemAmount = 1;
    uint32_t MaxNumber = 0, SelectNumber = 0;
    Ref<protocol::ItemData> ItemData;
    Row<ItemSetting> ItemXml;

    /// Selects as many items as can be used: none when the item does not give this kind of stamina.
    UseItemInfo(InfoFeature type, const Ref<protocol::ItemData>& data);

    uint32_t NewValue() const { return OldValue + SelectNumber * static_cast<uint32_t>(OneAddValue); }
    uint32_t NewItemAmount() const { return OldItemAmount - SelectNumber * OneNeedItemAmount; }
    void SetComment();
    /// Allows as many items as reach the limit; the last one may exceed it.
    void SetMaxNumber();
    // Null while nothing is selected.
    Ref<C2M_AddAP> GetAddAPProtocol() const;
    Ref<C2M_AddBP> GetAddBPProtocol() const;

private:
    void InitializeValue();
    void SetStamina(int32_t current, int32_t limit);
};

}  // namespace game
