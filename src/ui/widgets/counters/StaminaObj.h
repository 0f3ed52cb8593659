#pragma once

#include "core/Doors.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "ui/widgets/time/Pulse.h"

namespace game {

/// The base of the counters of AP and BP, which update themselves. A press opens a tip, of which there is one in the whole client, and the
/// plus button opens the refill.
class StaminaObj : public Component {
    COMPONENT(StaminaObj)

public:
    /// Runs before the refill sends the player to the shop.
    Action<> OwnerWndHaveCloseToGoOtherWnd;

protected:
    Handle<Label> _value;

    virtual void ShowValue() = 0;
    virtual void OpenRefill(Action<uint32_t> notEnoughCallBack) = 0;
    /// Closes the open tip if it belongs to a counter of this class.
    static void CloseTipOf(const ComponentInfo& kind);

    Routine OnStart() override;
    void OnFrame() override;

private:
    static inline Handle<StaminaObj> _showTips;

    Handle<SceneObject> _tipObj;
    Handle<Label> _tipText;
    Handle<Button> _tipBtn, _addBtn;
    Pulse _pulse {0.5};

    void Recalculate();
    void CheckTip();
    void AddClick();
};

class ShowApObj final : public StaminaObj {
    COMPONENT(ShowApObj)

public:
    static void CloseTip() { CloseTipOf(StaticInfo()); }

private:
    Handle<Image> _apBar;

    void ShowValue() override;
    void OpenRefill(Action<uint32_t> notEnoughCallBack) override { Doors::AddAP({}, std::move(notEnoughCallBack)); }
};

class ShowBpObj final : public StaminaObj {
    COMPONENT(ShowBpObj)

public:
    static void CloseTip() { CloseTipOf(StaticInfo()); }

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _icon;

    void ShowValue() override;
    void OpenRefill(Action<uint32_t> notEnoughCallBack) override { Doors::AddBP({}, std::move(notEnoughCallBack)); }
};

}  // namespace game
