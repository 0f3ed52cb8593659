#pragma once

#include "core/Window.h"

namespace game {

struct IAPSetting;

/// Shows what a purchase would cost in the web publisher's points, and asks whether to make it.
class QTMBuySimulationWnd final : public AnswerWindow<> {
    COMPONENT(QTMBuySimulationWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<IAPSetting> iapXml, int32_t buyCount, Action<> callBack);
    void SetData(Row<IAPSetting> iapXml, int32_t buyCount);

protected:
    void OnCreated() override;

private:
    Handle<Button> _sureBtn;
    Handle<Image> _iapIcon;
    Handle<Label> _gameName, _iapName, _iapContent, _price, _buyCount, _totalPrice, _havePoint;
};

}  // namespace game
