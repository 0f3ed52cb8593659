#pragma once

#include "ui/widgets/icons/ItemObj.h"

namespace game {

/// An item that a step takes, with how many the player has.
class EquipMaterialObj final : public Component {
    COMPONENT(EquipMaterialObj)

public:
    Action<Row<ItemSetting>> ClickItemAction;

    /// An unknown item hides it, and counts as enough.
    void SetData(uint32_t itemId, uint32_t needAmount);
    bool IsMaterialEnough() const { return _isMaterialEnough; }

protected:
    void OnCreated() override;

private:
    Handle<ItemObj> _itemObj;
    Handle<Label> _name, _haveAmount, _needAmount;
    bool _isMaterialEnough = true;
};

}  // namespace game
