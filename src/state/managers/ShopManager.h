#pragma once

#include "engine/Event.h"
#include "protocol/records/Shops.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace protocol {
struct M2C_BuyShopProduct;
}  // namespace protocol

namespace game {

struct ShopSetting;
struct ShopTabSetting;

/// How often the player has bought each offer of the shops, and refreshed each tab.
class ShopManager final : public LoginManager<ShopManager> {
public:
    /// Purchases were stored.
    Event<> UpdateAction;

    void LoadData(const Array<Ref<ShopTabData>>& tabs, const Array<Ref<ShopData>>& datas);
    void UpdateData(const Array<Ref<ShopTabData>>& tabs) { _tabs.Update(tabs); }
    void UpdateData(const Array<Ref<ShopData>>& datas);
    void RemoveData(const Array<uint32_t>& shopIds);

    Ref<ShopData> GetData(uint32_t shopId) const { return _purchases.Find(shopId); }
    const Array<Ref<ShopData>>& Datas() const { return _purchases.All(); }

    // How often it was bought in the present period of its limit. What is not given is looked up.
    uint32_t GetBuyAmount(uint32_t shopId) const;
    uint32_t GetBuyAmount(Row<ShopSetting> shopXml) const;
    uint32_t GetBuyAmount(Row<ShopSetting> shopXml, DateTime utcNow, TimeSpan refreshTimeSpan) const;
    static uint32_t GetBuyAmount(const Ref<ShopData>& data);
    static uint32_t GetBuyAmount(const Ref<ShopData>& data, Row<ShopSetting> shopXml);
    static uint32_t GetBuyAmount(const Ref<ShopData>& data, DateTime utcNow, TimeSpan refreshTimeSpan);
    static uint32_t GetBuyAmount(const Ref<ShopData>& data, Row<ShopSetting> shopXml, DateTime utcNow, TimeSpan refreshTimeSpan);
    // What the limit leaves, however many are wanted; `buyAmount` where there is no limit.
    uint32_t GetCanBuyAmount(uint32_t shopId, uint32_t buyAmount) const;
    uint32_t GetCanBuyAmount(Row<ShopSetting> shopXml, uint32_t buyAmount) const;
    static uint32_t GetCanBuyAmount(const Ref<ShopData>& data, uint32_t buyAmount);
    static uint32_t GetCanBuyAmount(const Ref<ShopData>& data, Row<ShopSetting> shopXml, uint32_t buyAmount);
    /// It is on sale, and its limit leaves one.
    bool CanBuy(Row<ShopSetting> shopXml, DateTime utcNow) const;

    /// In the order in which they are shown.
    static Array<Row<ShopTabSetting>> GetOpenShopTab(DateTime utcNow);
    /// The player has the stage or the level that it asks for.
    static bool IsTabUnlocked(const ShopTabSetting& tab);
    /// Whether a free offer waits in the tab.
    bool HaveShopTabTip(Row<ShopTabSetting> tabXml, DateTime utcNow) const;
    /// How often the tab was refreshed today.
    uint32_t GetShopTabDailyBuyTimes(uint32_t shopTabId, TimeSpan refreshTimeSpan) const;
    /// The offer that sells its next refresh; null when there is none left today.
    Row<ShopSetting> GetShopTabDailyRefreshXml(uint32_t shopTabId, TimeSpan refreshTimeSpan) const;

    /// True, with an alert, for a refusal.
    static bool CheckShowError(const Ref<M2C_BuyShopProduct>& recv);

private:
    RecordStore<&ShopData::ShopId> _purchases;
    RecordStore<&ShopTabData::ShopTabId> _tabs;
};

}  // namespace game
