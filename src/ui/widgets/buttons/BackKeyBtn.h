#pragma once

#include "core/EscapeManager.h"
#include "engine/scene/Component.h"

namespace game {

/// While its object is visible, the back key presses its button instead of closing the window. For menus, cards and modes inside a window.
///
///     <Button name="_menuMask" stretch="all" hidden="true"><with><BackKeyBtn/></with></Button>
class BackKeyBtn final : public Component {
    COMPONENT(BackKeyBtn)

protected:
    void OnShown() override { _back = EscapeManager::Entry({this, &BackKeyBtn::Press}); }
    void OnHidden() override { _back = {}; }

private:
    EscapeManager::Entry _back;

    void Press();
};

}  // namespace game
