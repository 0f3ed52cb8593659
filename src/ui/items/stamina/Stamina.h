#pragma once

#include "core/Prelude.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/ParameterSetting.h"
#include "state/items/UseItemInfo.h"

namespace game {

/// One of the two kinds of stamina: all in which they differ, and how the shop refills them.
struct Stamina {
    static const Stamina AP, BP;

    ItemFeature Feature;
    ShopEffect Effect;
    UseItemInfo::InfoFeature Use;
    ParameterDefine LimitParameter;
    uint32_t UsedText, BoughtText, TitleText, CostText, NoLimitText;

    bool IsAP() const { return Feature == ItemFeature::AP; }

    int32_t Now() const;
    /// What time fills it to, at the player's level.
    int32_t Max() const;
    /// What refills may take it to.
    int32_t Limit() const;
    /// "Stamina can't exceed 999."
    Text LimitText() const;

    /// The refills that are on sale, in the order in which they are sold.
    Array<Row<ShopSetting>> Offers() const;
    /// Null when all are bought.
    Row<ShopSetting> NextOffer() const;
    int32_t GainOf(const ShopSetting& offer) const { return offer.Parameter1 != 0 ? static_cast<int32_t>(offer.Parameter1) : Max(); }
    /// "2/5" of all offers together.
    Text PurchasesLeft(uint32_t noLimitText) const;

    /// Asks, and then buys. It needs no window to stay. A player who lacks the coin and wants more gets to `goToShopWndDo`, with the tab.
    void Buy(Row<ShopSetting> shopXml, Action<uint32_t> goToShopWndDo, Action<> buyEndDo) const;
};

}  // namespace game
