#pragma once

#include "core/Window.h"

namespace game {

class BenefitList;
struct IAPSetting;

/// What a period ticket or a month card gives at once, daily, on renewal and as a bonus.
class ShopCommodityShowInfoWnd final : public Window {
    COMPONENT(ShopCommodityShowInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<IAPSetting> iapXml);
    void SetData(Row<IAPSetting> iapXml);

private:
    Handle<BenefitList> _benefits;
};

/// The benefits that the player enjoys now, with the time that each has left.
class ShopCommodityShowFuncWnd final : public Window {
    COMPONENT(ShopCommodityShowFuncWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

private:
    Handle<BenefitList> _benefits;
};

/// A line for any layout. It shows the time until the next pass ends; a press lists the benefits. It hides while no pass is in force.
class VIPFuncAddObj final : public Component {
    COMPONENT(VIPFuncAddObj)

public:
    /// Call it when the player's passes may have changed.
    void UpdateObj();

protected:
    void OnCreated() override;

private:
    Handle<Label> _tiemText;
    Handle<Button> _btn;
};

}  // namespace game
