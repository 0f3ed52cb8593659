#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

struct ItemSetting;

/// A counter of money, points or an item in a window's head. It updates itself, and a press on its icon shows what it counts.
class ResShowObj final : public Component {
    COMPONENT(ResShowObj)

public:
    enum class BtnType : int32_t { None, Shop, Exchange, GoShopExchange };

    /// The amount of the guild war's resource, which only the owner knows. Call `UpdateAmount` when it changes.
    Func<int64_t()> GetShowValue;

    /// `goBack` runs when the player presses its button.
    void SetData(uint32_t itemId, Action<> goBack = {}, BtnType btnType = BtnType::None);
    /// Shows the button that fits this tab of the shop.
    void SetData(uint32_t itemId, Action<> goBack, uint32_t shopTabId);
    /// Shows the item without a button. Null hides the counter.
    void ShowItem(Row<ItemSetting> item);
    /// Removes the amount and the button.
    void Reset();
    void UpdateAmount();
    void GoBtnClick() { _goBack(); }
    void IconBtnClick();

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _icon;
    Array<Handle<Label>> _amounts;  // for a counter with a button, and for one without
    Handle<Button> _iconBtn, _goShopBtn, _goExchangeBtn;
    Action<> _goBack;
    uint32_t _itemId = 0;
    Currency _currency = Currency::None;

    /// Empty if there is no button.
    Handle<Button> ButtonFor(BtnType btnType) const;
};

}  // namespace game
