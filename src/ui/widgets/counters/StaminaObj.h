#pragma once

#include "core/Doors.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "ui/widgets/time/Pulse.h"

namespace game {

/// What the two counters of stamina share. They keep themselves up to date. A press opens a tip, of which there is one in the whole client,
/// and the plus button leads to a refill.
class StaminaObj : public Component {
    COMPONENT(StaminaObj)

public:
    /// Runs before the refill sends the player to the shop.
    Action<> OwnerWndHaveCloseToGoOtherWnd;

protected:
    Handle<Label> _value;

    virtual void ShowValue() = 0;
    virtual void OpenRefill(Action<uint32_t> notEnoughCallBack) = 0;
    /// If a counter of this class has it open.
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

/// The counter of AP, with a bar.
class ShowApObj final : public StaminaObj {
    COMPONENT(ShowApObj)

public:
    static void CloseTip() { CloseTipOf(StaticInfo()); }

private:
    Handle<Image> _apBar;

    void ShowValue() override;
    void OpenRefill(Action<uint32_t> notEnoughCallBack) override { Doors::AddAP({}, std::move(notEnoughCallBack)); }
};

/// The counter of BP.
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
