#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct IAPSetting;

/// A price: the coin and the amount, and for a bargain the old price and the discount.
class PriceTag final : public Component {
    COMPONENT(PriceTag)

public:
    void SetData(uint32_t costItemId, const Text& costValue, const Text& costOld = {}, const Text& discountValue = {});
    /// What costs nothing is called free.
    void SetPrice(uint32_t costItemId, uint32_t price, const Text& costOld = {}, const Text& discountValue = {});
    /// In the publisher's coins.
    void SetData(const IAPSetting& product);

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _costIcon;
    Handle<Label> _costValue, _costOldValue, _discount;
    Handle<SceneObject> _discountObj;
};

// What else the shop's windows and cards show alike.

/// The picture of a word in the player's language, at its own size.
void SetTitleTag(const Handle<Image>& image, const Text& titleIcon);
/// `line` is the label or what holds it, and hides for an empty text.
void SetLine(const Handle<SceneObject>& line, const Handle<Label>& label, const Text& text);

}  // namespace game
