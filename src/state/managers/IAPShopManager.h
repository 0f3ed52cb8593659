#pragma once

#include "protocol/records/Purchases.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

enum class PayPlatform : int32_t;
struct IAPSetting;
struct ShopTabSetting;

/// How often the player has bought each product that costs real money, and the offers that are open for a limited time. A product has a row
/// for each platform; `GetIAPSetting` finds that of the player's.
class IAPShopManager final : public LoginManager<IAPShopManager> {
public:
    /// The offers that have opened since the player last looked. The home screen shows them and empties the list.
    Array<uint32_t> GetOpenTimeTargets = Empty;

    void LoadData(const Array<Ref<IAPShopData>>& datas, const Array<Ref<IAPShopTimeOpenData>>& openTimeDatas,
                  const Ref<protocol::ChargeRewardData>& chargeRewardData);
    void UpdateData(const Array<Ref<IAPShopData>>& datas) { _purchases.Update(datas); }
    void UpdateData(const Array<Ref<IAPShopTimeOpenData>>& openTimeDatas) { _offers.Update(openTimeDatas); }
    void RemoveData(const Array<uint32_t>& iapIds, const Array<uint32_t>& openTimeIds);
    void UpdateChargeRewardData(const Ref<protocol::ChargeRewardData>& data);

    Ref<IAPShopData> GetData(uint32_t iapId) const { return _purchases.Find(iapId); }
    Ref<IAPShopTimeOpenData> GetOpenTimeData(uint32_t iapId) const { return _offers.Find(iapId); }
    const Ref<protocol::ChargeRewardData>& ChargeRewardData() const { return _chargeReward; }
    static Row<IAPSetting> GetIAPSetting(uint32_t iapId);
    static PayPlatform GetPayPlatform();

    // How often the product was bought since its limit was last reset.
    uint32_t GetBuyAmount(uint32_t iapId) const;
    uint32_t GetBuyAmount(Row<IAPSetting> iapXml) const;
    static uint32_t GetBuyAmount(const Ref<IAPShopData>& data);
    static uint32_t GetBuyAmount(const Ref<IAPShopData>& data, Row<IAPSetting> iapXml);
    static uint32_t GetBuyAmount(const Ref<IAPShopData>& data, Row<IAPSetting> iapXml, DateTime utcNow, TimeSpan refreshTimeSpan);
    // How many more the limit allows, even if that is more than `buyAmount`. Without a limit, `buyAmount`.
    uint32_t GetCanBuyAmount(uint32_t iapId, uint32_t buyAmount) const;
    uint32_t GetCanBuyAmount(Row<IAPSetting> iapXml, uint32_t buyAmount) const;
    static uint32_t GetCanBuyAmount(const Ref<IAPShopData>& data, uint32_t buyAmount);
    static uint32_t GetCanBuyAmount(const Ref<IAPShopData>& data, Row<IAPSetting> iapXml, uint32_t buyAmount);
    static bool IsNeedCheckRefresh(Row<IAPSetting> iapXml);

    /// Whether the product, or another one of its group, was bought since the last reset.
    bool HasGroupIaps(uint32_t iapId) const;
    bool HasGroupIaps(Row<IAPSetting> iapXml) const;
    /// Whether the player has another product of the group; `name` gets its name.
    bool IAPGroupCheck(Row<IAPSetting> iapXml, Text& name) const;
    bool BuyConditionCheck(Row<IAPSetting> iapXml, DateTime utcNow, TimeSpan refreshTimeSpan, DateTime createRoleTime) const;

    /// The offers that can still be taken, of all or of the given ones.
    Array<Ref<IAPShopTimeOpenData>> GetShowOpenTimeDatas(DateTime utcNow) const { return GetShowOpenTimeDatas(utcNow, _offers.All()); }
    Array<Ref<IAPShopTimeOpenData>> GetShowOpenTimeDatas(DateTime utcNow, const Array<Ref<IAPShopTimeOpenData>>& offers) const;
    /// Whether a free product waits in the tab.
    bool HaveShopTabTip(Row<ShopTabSetting> tabXml, DateTime utcNow, TimeSpan refreshTimeSpan, DateTime createRoleTime) const;
    bool IsGrowthFundBuy() const;
    bool IsGrowthFund_2_Buy() const;

private:
    RecordStore<&IAPShopData::IAPId> _purchases;
    RecordStore<&IAPShopTimeOpenData::IAPId> _offers;
    Ref<protocol::ChargeRewardData> _chargeReward;
};

}  // namespace game
