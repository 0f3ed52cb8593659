#pragma once

#include "core/Window.h"

namespace game {

/// Counts the player's equipment, by kind and against the limit.
class AlertEquipNumberWnd final : public Window {
    COMPONENT(AlertEquipNumberWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

private:
    Handle<Label> _totalNum, _allAmrs, _accessoryNum, _amuletNum;
};

}  // namespace game
