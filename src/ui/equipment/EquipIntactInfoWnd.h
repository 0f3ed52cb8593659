#pragma once

#include "core/Window.h"

namespace game {

class BattleEquip;
class EquipInfoPanel;

/// Tells all about pieces of equipment, one a page.
class EquipIntactInfoWnd final : public Window {
    COMPONENT(EquipIntactInfoWnd)

public:
    static const WindowSetup Setup;
    /// An invalid index shows the first piece. Without pieces nothing opens.
    static void Create(int32_t selectIndex, Text statusTip, Array<Ref<BattleEquip>> equip);
    void SetData(int32_t selectIndex, const Text& statusTip, const Array<Ref<BattleEquip>>& equips);

private:
    Handle<EquipInfoPanel> _equipInfo;
    Handle<SceneObject> _changeArea;
    Handle<Button> _leftArrow, _rightArrow;
    Array<Ref<BattleEquip>> _equips;
    int32_t _selectIndex = 0;

    void ChangeIndex(int32_t addIndex);
};

}  // namespace game
