#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// One thing that is paid: its icon and name, how much the player has, and what remains, which may be below 0.
class CostLine final : public Component {
    COMPONENT(CostLine)

public:
    void SetData(uint32_t itemId, int64_t owned, int64_t cost);
    /// Call it after `SetData` to show other numbers for what remains.
    void SetRemains(int64_t remains, int64_t cost);
    /// Call it after `SetData` when the amounts are of more than that item.
    void SetName(const Text& name);
    /// For any change, in bare numbers. Without `after` it shows "-".
    void SetChange(uint32_t itemId, int64_t before, std::optional<int64_t> after);

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Array<Handle<Image>> _icons;
    Handle<Label> _name, _beforeNum, _afterNum;
    Color _enoughColor, _shortColor;
    uint32_t _remainsTextId = 10225;
};

}  // namespace game
