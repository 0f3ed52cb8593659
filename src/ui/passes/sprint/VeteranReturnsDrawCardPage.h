#pragma once

#include "ui/passes/sprint/SprintWindow.h"

namespace game {

class DrawButtons;
class ResShowObj;
struct DrawCardSetting;

/// The banner for returning players, open for some hours after the return.
class VeteranReturnsDrawCardPage final : public SprintPage {
    COMPONENT(VeteranReturnsDrawCardPage)

public:
    /// Call it once.
    void InitPage(Action<uint32_t> goShopWnd);
    void UpdatePage() override;
    bool HasAllGetBtn() const override { return false; }
    Text TimeLine() const override;
    bool CanDraw() const;

protected:
    void Init() override;

private:
    Handle<DrawButtons> _drawCardBtnObjTrans;
    Handle<SceneObject> _commonTextObj;
    Handle<Label> _nameText, _commonText;
    Handle<Button> _extraAwardBtn, _detailedBtn, _logBtn;
    Handle<ResShowObj> _exchangeResShowObj, _costResShowObj, _pointResShowObj, _equipPointResShowObj;
    Action<uint32_t> _goShopWnd;
    Row<DrawCardSetting> _selectXml;

    /// When the player's time to draw ends.
    static DateTime DrawEnd();
    void ShowCounters();
};

}  // namespace game
