#pragma once

#include "ui/widgets/costs/CostQuestion.h"

namespace game {

struct ShopSetting;

/// Asks before a row of the shop is bought with points.
class AlertCostPointWnd final : public PointCostQuestion {
    COMPONENT(AlertCostPointWnd)

public:
    struct ShowData {
        Row<ShopSetting> ShopXml {};
        Text Title {};
        /// How often the rows of `EffectShops` were bought.
        uint32_t BuyTmes = 0;
        /// The rows whose purchase limits are added up; null hides the line that shows how many are left.
        Array<Row<ShopSetting>> EffectShops {};
        /// Makes the text from the charged and the free points that are used.
        Func<Text(uint32_t, uint32_t)> GetContent {};
        Action<> NotEnoughCallBack {}, CallBack {};
        /// True for the rows of `EffectShops` that count. Without it, all do.
        Func<bool(Row<ShopSetting>)> OnCheckLimit {};
    };

    static const WindowSetup Setup;
    static void Create(const ShowData& showData);
    void SetData(const ShowData& showData);

protected:
    std::optional<Shortage> FindShortage() const override;
    void OnOutdated() override;

private:
    Handle<SceneObject> _lastAmountObj;
    Handle<Label> _lastAmountText;
    ShowData _showData;
    DateTime _askedAt = GData::ServerTime();

    bool IsChargeOnly() const;
    void SetLastAmount();
    bool CheckLimit(Row<ShopSetting> xml) const;
};

/// Asks before points are spent. The caller has already split the cost.
class AlertCostPointWithValueWnd final : public PointCostQuestion {
    COMPONENT(AlertCostPointWithValueWnd)

public:
    struct ShowData {
        Text Title {}, Content {};
        uint32_t CostFreePoint = 0, CostChargePoint = 0;
        Action<> NotEnoughCallBack {}, CallBack {};
    };

    static const WindowSetup Setup;
    static void Create(const ShowData& showData);
    void SetData(const ShowData& showData);

protected:
    std::optional<Shortage> FindShortage() const override;
    void OnOutdated() override { ShowCost(_cost, _cost.Free != 0); }

private:
    PointCost _cost;
};

}  // namespace game
