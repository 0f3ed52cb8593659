#pragma once

#include "core/Window.h"

namespace game {

/// Says that there is no room for more equipment.
class AlertEquipLimitWnd final : public Window {
    COMPONENT(AlertEquipLimitWnd)

public:
    enum class ShowWndType : int32_t {
        PreMsg,  // an action is refused; it offers the warehouse
        GetMsg,  // pieces went to the gift box
    };

    static const WindowSetup Setup;
    /// `goOtherPreDo` runs before the warehouse opens.
    static void Create(ShowWndType showWndType, Action<> goOtherPreDo = {});
    void SetData(ShowWndType showWndType, Action<> goOtherPreDo);

protected:
    void OnCreated() override;

private:
    Handle<Label> _content, _equipNum, _tipText;
    Handle<SceneObject> _tip;
    Handle<Button> _goWarehouseBtn;
    Action<> _goOtherPreDo;

    void GoWarehouseBtnClick();
};

}  // namespace game
