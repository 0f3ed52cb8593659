#pragma once

#include "protocol/records/Purchases.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

struct IAPSetting;
struct VIPPeriodAdd;
struct VIPSetting;

/// The player's period tickets and month cards: until when they last, and what they give meanwhile.
class VIPManager final : public LoginManager<VIPManager> {
public:
    /// One benefit, and when the product that gives it runs out.
    struct VIPPeriodOneAdd {
        Row<VIPSetting> Xml;
        DateTime EndTime;
    };

    void LoadData(const Array<Ref<VIPData>>& datas);
    void UpdateData(const Array<Ref<VIPData>>& datas) { _products.Update(datas); }

    Ref<VIPData> GetData(uint32_t iapId) const { return _products.Find(iapId); }
    const Array<Ref<VIPData>>& Datas() const { return _products.All(); }

    /// Whether the product is in force.
    bool CalcHaveFunc(Row<IAPSetting> iapXml, DateTime utcNow) const;
    static bool CalcHaveFunc(const Ref<VIPData>& data, Row<IAPSetting> iapXml, DateTime utcNow);
    /// With `hasProtect`, a product that has run out gets some hours of grace.
    static DateTime GetExpireTime(const Ref<VIPData>& data, DateTime utcNow, uint32_t effectDay, bool hasProtect);
    /// True while it cannot be bought again.
    bool GetBuyLimit(Row<IAPSetting> iapXml, DateTime utcNow) const;
    /// Whether a product has run out that the server has not updated since the last daily reset. The home screen then asks it to.
    bool CheckCrossDayRefresh() const;

    /// Every benefit of the products in force.
    Array<VIPPeriodOneAdd> GetVIPPeriodAllAdd() const;
    /// The benefits that always apply, like more AP, summed over all products in force.
    VIPPeriodAdd GetVIPPeriodAdd(DateTime utcNow) const;

private:
    RecordStore<&VIPData::IAPId> _products;

    Array<VIPPeriodOneAdd> BenefitsAt(DateTime utcNow) const;
};

}  // namespace game
