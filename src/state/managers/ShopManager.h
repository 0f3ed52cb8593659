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
    Event<> UpdateAction;

    void LoadData(const Array<Ref<ShopTabData>>& tabs, const Array<Ref<ShopData>>& datas);
    void UpdateData(const Array<Ref<ShopTabData>>& tabs) { _tabs.Update(tabs); }
    void UpdateData(const Array<Ref<ShopData>>& datas);
    void RemoveData(const Array<uint32_t>& shopIds);

    Ref<ShopData> GetData(uint32_t shopId) const { return _purchases.Find(shopId); }
    const Array<Ref<ShopData>>& Datas() const { return _purchases.All(); }

    // How often the offer was bought since its limit was last reset.
    uint32_t GetBuyAmount(uint32_t shopId) const;
    uint32_t GetBuyAmount(Row<ShopSetting> shopXml) const;
    uint32_t GetBuyAmount(Row<ShopSetting> shopXml, DateTime utcNow, TimeSpan refreshTimeSpan) const;
    static uint32_t GetBuyAmount(const Ref<ShopData>& data);
    static uint32_t GetBuyAmount(const Ref<ShopData>& data, Row<ShopSetting> shopXml);
    static uint32_t GetBuyAmount(const Ref<ShopData>& data, DateTime utcNow, TimeSpan refreshTimeSpan);
    static uint32_t GetBuyAmount(const Ref<ShopData>& data, Row<ShopSetting> shopXml, DateTime utcNow, TimeSpan refreshTimeSpan);
    // How many more the limit allows, even if that is more than `buyAmount`. Without a limit, `buyAmount`.
    uint32_t GetCanBuyAmount(uint32_t shopId, uint32_t buyAmount) const;
    uint32_t GetCanBuyAmount(Row<ShopSetting> shopXml, uint32_t buyAmount) const;
    static uint32_t GetCanBuyAmount(const Ref<ShopData>& data, uint32_t buyAmount);
    static uint32_t GetCanBuyAmount(const Ref<ShopData>& data, Row<ShopSetting> shopXml, uint32_t buyAmount);
    /// True when the offer is on sale and its limit allows one more.
    bool CanBuy(Row<ShopSetting> shopXml, DateTime utcNow) const;

    /// In the order in which they are shown.
    static Array<Row<ShopTabSetting>> GetOpenShopTab(DateTime utcNow);
    /// Whether the player has won the stage or reached the level that the tab asks for.
    static bool IsTabUnlocked(const ShopTabSetting& tab);
    /// Whether a free offer waits in the tab.
    bool HaveShopTabTip(Row<ShopTabSetting> tabXml, DateTime utcNow) const;
    /// How often the tab was refreshed today.
    uint32_t GetShopTabDailyBuyTimes(uint32_t shopTabId, TimeSpan refreshTimeSpan) const;
    /// The offer that sells the next refresh; null when none is left today.
    Row<ShopSetting> GetShopTabDailyRefreshXml(uint32_t shopTabId, TimeSpan refreshTimeSpan) const;

    /// True for a refusal, which an alert explains.
    static bool CheckShowError(const Ref<M2C_BuyShopProduct>& recv);

private:
    RecordStore<&ShopData::ShopId> _purchases;
    RecordStore<&ShopTabData::ShopTabId> _tabs;
};

}  // namespace game
