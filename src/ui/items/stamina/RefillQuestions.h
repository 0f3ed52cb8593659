#pragma once

// What the player is asked before stamina is refilled. These pop-ups send nothing.

#include "state/items/UseItemInfo.h"
#include "ui/widgets/costs/AmountQuestion.h"
#include "ui/widgets/costs/CostQuestion.h"

namespace game {

class ItemObj;
struct ShopSetting;
struct Stamina;

/// Asks before a refill is bought with points.
class RefillByPointWnd : public PointCostQuestion {
    COMPONENT(RefillByPointWnd)

public:
    void SetData(const Stamina* stamina, Row<ShopSetting> shopXml, Action<> notEnoughCallBack);

protected:
    std::optional<Shortage> FindShortage() const override;
    void OnOutdated() override;

private:
    Handle<Label> _shopAmountText, _addOldValue, _addNewValue;
    const Stamina* _stamina = nullptr;  // `Stamina::AP` or `Stamina::BP`
    Row<ShopSetting> _shopItemXml;

    bool IsChargeOnly() const;
};

class AddApByPointWnd final : public RefillByPointWnd {
    COMPONENT(AddApByPointWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ShopSetting> shopXml, Action<> notEnoughCallBack, Action<> callSureBack);
};

class AddBpByPointWnd final : public RefillByPointWnd {
    COMPONENT(AddBpByPointWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ShopSetting> shopXml, Action<> notEnoughCallBack, Action<> callSureBack);
};

/// Asks how many items of a stack to use. `useItemAction` gets `info` with the chosen number.
class UseItemWnd final : public AmountQuestion {
    COMPONENT(UseItemWnd)

public:
    static const WindowSetup Setup;
    static void Create(const UseItemInfo& info, Action<const UseItemInfo&> useItemAction);
    void SetData(const UseItemInfo& info);

protected:
    void OnAmountChanged() override;
    void OnOutdated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<ItemObj> _itemObj;
    Handle<Label> _itemName, _content, _addName, _addOldValue, _addNewValue;
    Handle<Image> _apIcon, _bpIcon;
    Handle<CostLine> _stockLine;
    std::optional<UseItemInfo> _info;
};

}  // namespace game
