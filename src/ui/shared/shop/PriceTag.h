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
    /// Shows "free" for the price 0.
    void SetPrice(uint32_t costItemId, uint32_t price, const Text& costOld = {}, const Text& discountValue = {});
    /// Shows the product's price, in the publisher's coins.
    void SetData(const IAPSetting& product);

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _costIcon;
    Handle<Label> _costValue, _costOldValue, _discount;
    Handle<SceneObject> _discountObj;
};

// Also used by the shop's windows and cards.

/// Shows the picture of a word in the player's language, at its own size.
void SetTitleTag(const Handle<Image>& image, const Text& titleIcon);
/// Shows the text, or hides `line` if it is empty. `line` is the label or its parent.
void SetLine(const Handle<SceneObject>& line, const Handle<Label>& label, const Text& text);

}  // namespace game
