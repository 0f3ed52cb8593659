#pragma once

#include "ui/shared/equipment/EquipSortFilterWnd.h"

namespace game {

/// Asks which of the listed pieces to sell together.
class ArmsSellFilterWnd final : public EquipSortFilterWndBase {
    COMPONENT(ArmsSellFilterWnd)

public:
    static const WindowSetup Setup;
    static void Create(const EquipSortFilterData& data, BackAction backAction);
    void SetData(const EquipSortFilterData& data);

private:
    Handle<SceneObject> _haveEnchantBtns, _sell_LvBtns;
};

/// Asks which new pieces the server is to sell by itself.
class EquipSellSetWnd final : public EquipSortFilterWndBase {
    COMPONENT(EquipSellSetWnd)

public:
    static const WindowSetup Setup;
    static void Create(const EquipSortFilterData& data, BackAction backAction);
    void SetData(const EquipSortFilterData& data);

private:
    Handle<SceneObject> _equipKindFilterBtns;
};

}  // namespace game
