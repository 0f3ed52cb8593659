#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

struct ItemSetting;

/// The counter of money, points or an item in a window's head. It keeps itself up to date, and a press on it tells what it counts.
class ResShowObj final : public Component {
    COMPONENT(ResShowObj)

public:
    enum class BtnType : int32_t { None, Shop, Exchange, GoShopExchange };

    /// The guild war's resource, which only the owner knows. Call `UpdateAmount` when that changes.
    Func<int64_t()> GetShowValue;

    /// `goBack` is what its button does.
    void SetData(uint32_t itemId, Action<> goBack = {}, BtnType btnType = BtnType::None);
    /// With the button that fits this tab of the shop.
    void SetData(uint32_t itemId, Action<> goBack, uint32_t shopTabId);
    /// Without a button. Hidden for null.
    void ShowItem(Row<ItemSetting> item);
    /// Without an amount or a button.
    void Reset();
    void UpdateAmount();
    void GoBtnClick() { _goBack(); }
    void IconBtnClick();

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _icon;
    Array<Handle<Label>> _amounts;  // beside a button, and without one
    Handle<Button> _iconBtn, _goShopBtn, _goExchangeBtn;
    Action<> _goBack;
    uint32_t _itemId = 0;
    Currency _currency = Currency::None;

    /// Empty for none.
    Handle<Button> ButtonFor(BtnType btnType) const;
};

}  // namespace game
