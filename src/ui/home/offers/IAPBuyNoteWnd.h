#pragma once

#include "core/Window.h"

namespace game {

struct IAPSetting;

/// Tells how many days a month card has left, and offers to renew it.
class IAPBuyNoteWnd final : public Window {
    COMPONENT(IAPBuyNoteWnd)

public:
    static const WindowSetup Setup;
    /// The caller must check whether the player has switched the note off. `cancelBack` runs when the player only closes it.
    static void Create(Row<IAPSetting> offer, Action<Row<IAPSetting>> sureBack, Action<> cancelBack);
    void SetData(Row<IAPSetting> offer, const Action<Row<IAPSetting>>& sureBack, const Action<>& cancelBack);
    void CloseWnd() override;

private:
    Handle<Label> _content;
    Handle<Button> _sureBtn;
    Handle<Switch> _selectBtn;
    Action<> _cancelBack;
};

}  // namespace game
