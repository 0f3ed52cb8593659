#pragma once

#include "core/Window.h"

namespace game {

/// How many of the player's points are free ones and how many were bought.
class PointDetailWnd final : public Window {
    COMPONENT(PointDetailWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    static void ReopenOverHome();
    void SetData();

protected:
    void OnOutdated() override { ShowAmounts(); }

private:
    Asset<SpriteAtlas> _itemAtlas, _itemSmallAtlas;
    Handle<Image> _pointIcon;
    Array<Handle<Image>> _pointSmallIcons;
    Handle<Label> _pointName, _pointAllAmount, _freePointHaveAmount, _chargePointHaveAmount;
    Handle<Button> _buyPointBtn, _chargePointDetailBtn;

    void ShowAmounts();
    void BuyPoints();
};

}  // namespace game
