#pragma once

#include "protocol/records/DrawCards.h"
#include "ui/widgets/costs/CostQuestion.h"

namespace game {

class SuperIcon;
struct ShopSetting;

/// Asks before a good is bought with points. If these don't suffice, it offers to get more.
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

/// Asks before a treasure is bought with points. It lists the contents if the treasure gives all of them.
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
