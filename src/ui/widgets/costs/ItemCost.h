#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// A price in one item: its picture and the amount, which is red if the player has less. It lies on the button that pays.
///
///     <ItemCost name="_cost" at="right"/>          _cost->SetData(boss->TicketId, boss->TicketNum);
class ItemCost final : public Component {
    COMPONENT(ItemCost)

public:
    /// Hides itself for an item that the tables lack.
    void SetData(uint32_t itemId, uint32_t amount);

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _costIcon;
    Handle<Label> _costNormal, _costRed;
};

}  // namespace game
