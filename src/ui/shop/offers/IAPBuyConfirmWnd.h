#pragma once

#include "ui/shop/offers/OfferWindow.h"

namespace protocol {
struct M2C_IAPResult;
}

namespace game {

/// Presents offers one after the other: closing it, a purchase and the end of an offer's time all lead to the next.
class IAPBuyConfirmWnd final : public OfferWindow {
    COMPONENT(IAPBuyConfirmWnd)

public:
    static const WindowSetup Setup;
    /// Leaves out timed offers that can no longer be taken. `updateBack` runs once the window is gone, or at once without offers.
    static void Create(Action<> updateBack, const Offers& datas);
    /// For the daily pop-ups, which have filtered the offers.
    static Routine LoadWnd(Action<> updateBack, Offers datas);
    void SetData(const Offers& datas);
    void CloseWnd() override;

protected:
    void SureBtnClick() override;

private:
    Handle<SceneObject> Box;
    Handle<ColumnLayout> Page;
    Offers _datas;  // the offers still to come

    void BuyIAPProductRecv(Ref<M2C_IAPResult> reply);
};

}  // namespace game
