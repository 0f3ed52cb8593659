#pragma once

#include "protocol/records/DrawCards.h"
#include "ui/widgets/costs/CostQuestion.h"

namespace game {

class SuperIcon;
struct ShopSetting;

/// Asks before one good is bought with points, and offers to get more where they do not suffice.
class ShopPointBuyWnd : public PointCostQuestion {
    COMPONENT(ShopPointBuyWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ShopSetting> shopXml, Action<Row<ShopSetting>> callBack, Action<> notEnoughCallBack);
    void SetData(Row<ShopSetting> shopXml, Action<> notEnoughCallBack);

protected:
    std::optional<Shortage> FindShortage() const override;
    void OnOutdated() override { SetData(_shopXml, NotEnoughCallBack()); }

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _showChangeNum;
    Handle<SceneObject> _showChangeNumObj;
    Row<ShopSetting> _shopXml;
};

class BenefitLine;
using ShopPointBuyTreasureObj = BenefitLine;

/// The same for a treasure. One that gives all that it holds has that listed.
class ShopPointBuyTreasureWnd final : public ShopPointBuyWnd {
    COMPONENT(ShopPointBuyTreasureWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ShopSetting> shopXml, Action<Row<ShopSetting>> callBack, Action<> notEnoughCallBack);
    void SetData(Row<ShopSetting> shopXml, Action<> notEnoughCallBack);

private:
    Handle<ShopPointBuyTreasureObj> _lineTemplate;
    Handle<SceneObject> _treasureContent;
};

}  // namespace game
