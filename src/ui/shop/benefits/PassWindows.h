#pragma once

#include "core/Window.h"

namespace game {

class BenefitList;
struct IAPSetting;

/// What a period ticket or a month card gives, by when it gives it.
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

/// A line for any layout: it counts down to the end of the first pass, opens the benefits, and hides when there are none.
class VIPFuncAddObj final : public Component {
    COMPONENT(VIPFuncAddObj)

public:
    /// Looks again at the passes in force.
    void UpdateObj();

protected:
    void OnCreated() override;

private:
    Handle<Label> _tiemText;
    Handle<Button> _btn;
};

}  // namespace game
