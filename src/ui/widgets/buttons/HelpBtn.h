#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"
#include "state/WndGroupValueType.h"

namespace game {

/// Lets the button on its object open a page of the help: `<HelpBtn group="ShopWnd"/>`.
class HelpBtn final : public Component {
    COMPONENT(HelpBtn)

public:
    uint32_t PageId = 0;

    void SetGroup(WndGroupValueType group) { _groupValueType = group; }

protected:
    void OnCreated() override;

private:
    WndGroupValueType _groupValueType {};
};

}  // namespace game
