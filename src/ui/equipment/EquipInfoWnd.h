#pragma once

#include "core/Window.h"

namespace game {

class EquipInfoBlock;
struct EquipSetting;

/// The picture, name and description of a kind of gear.
class EquipInfoWnd final : public Window {
    COMPONENT(EquipInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<EquipSetting> equipXml);
    void SetData(Row<EquipSetting> equipXml);

private:
    Handle<EquipInfoBlock> _equipInfoBlock;
    Handle<Label> _comment;
};

}  // namespace game
