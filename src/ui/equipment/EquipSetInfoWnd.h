/*
 * Declares the window for one gear set; a single panel does all the drawing, so the window keeps
 * no data itself.
 */
#pragma once

#include "core/Window.h"

namespace game {

class EquipSetInfo;
struct EquipSetSetting;

class EquipSetInfoWnd final : public Window {
    COMPONENT(EquipSetInfoWnd)

public:
    static const WindowSetup Setup;
    /// 0 shows every effect.
    static void Create(Row<EquipSetSetting> xml, uint32_t selectEffectId = 0);
    void SetData(Row<EquipSetSetting> xml, uint32_t selectEffectId);

private:
    Handle<EquipSetInfo> _setInfo;
};

}  // namespace game
