#pragma once

#include "ui/widgets/costs/AmountQuestion.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

struct MonthlyActivityRewardSetting;
struct MonthlyActivitySetting;
struct ShopSetting;

/// Asks how many levels of a pass to buy, and shows what they bring and cost. The caller buys them.
class MonthlyActivityBuyLvWnd final : public AmountQuestion {
    COMPONENT(MonthlyActivityBuyLvWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<MonthlyActivitySetting> monthlyActivityXml, Action<int32_t> callBack);
    void SetData(Row<MonthlyActivitySetting> monthlyActivityXml);

protected:
    void OnAmountChanged() override;
    void SureBtnClick() override;

private:
    struct Level {
        Row<MonthlyActivityRewardSetting> Xml;
        Row<ShopSetting> Price;
    };

    Handle<Label> _contentText;
    Handle<ScrollList> _scroller;
    Handle<ItemObj> _itemTemplate;
    Handle<CostLine> _costArea, _freePointObj, _chargePointObj;
    Handle<SceneObject> _pointArea, _sureBlack;

    uint32_t _level = 0;  // the player's
    Array<Level> _xmls;   // the levels that can be bought, in order
    bool _hasElder = false, _hasHigher = false;
    int64_t _totalPrice = 0, _newValue = 0;  // the price, and what it leaves the player
    GridView<Ref<BaseItem>, ItemObj> _rewards;

    void SetCost(const Array<Level>& chosen);
    void ShowPoints(bool isChargeOnly);
};

}  // namespace game
