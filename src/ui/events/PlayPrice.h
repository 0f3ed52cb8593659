#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct ActivityRewardGroupSetting;

/// What one play of an event costs this player, on the button that pays it (GUI/Events/PlayPrice.xml). The main hero may bring a discount.
class PlayPrice final : public Component {
    COMPONENT(PlayPrice)

public:
    /// Hides for an event that costs no item.
    void SetData(const ActivityRewardGroupSetting& event);
    uint32_t Amount() const { return _costItemAmount; }
    bool IsAffordable() const { return _isAffordable; }

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _goResIcon;
    Handle<Label> _goResAmount, _goResAmountRed, _goDiscountText;
    Handle<SceneObject> _goDiscount;
    uint32_t _costItemAmount = 0;
    bool _isAffordable = false;
};

}  // namespace game
