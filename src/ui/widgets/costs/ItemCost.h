#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// What something costs in an item: the picture and the amount, which is red while the player has less. A piece of the kit, to stand on the
/// button that pays it.
///
///     <ItemCost name="_cost" at="right"/>          _cost->SetData(boss->TicketId, boss->TicketNum);
class ItemCost final : public Component {
    COMPONENT(ItemCost)

public:
    /// Hidden for an item that the tables lack.
    void SetData(uint32_t itemId, uint32_t amount);

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _costIcon;
    Handle<Label> _costNormal, _costRed;
};

}  // namespace game
