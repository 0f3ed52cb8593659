#pragma once

#include "core/Window.h"
#include "protocol/records/Coins.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

/// One purchase of points: how many were bought and are left, the date, and when they expire.
class BuyPointLogList final : public ListCell {
    COMPONENT(BuyPointLogList)

public:
    void SetData(const AccountChargeData& data);

private:
    Handle<Label> _buyVal, _remainVal, _buyTimeVal, _endTimeVal;
};

/// The points that the player has bought, the oldest first.
class BuyPointLogWnd final : public Window {
    COMPONENT(BuyPointLogWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

protected:
    void OnOutdated() override { ShowCharges(); }

private:
    Handle<ScrollList> _scroller;
    Handle<BuyPointLogList> _rowTemplate;
    Handle<SceneObject> _noDataTip;
    ListView<Ref<AccountChargeData>, BuyPointLogList> _datas;

    void ShowCharges();
};

}  // namespace game
