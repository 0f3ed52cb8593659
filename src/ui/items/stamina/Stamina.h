#pragma once

#include "core/Prelude.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/ParameterSetting.h"
#include "state/items/UseItemInfo.h"

namespace game {

/// One of the two kinds of stamina: what differs between them, and how the shop refills them.
struct Stamina {
    static const Stamina AP, BP;

    ItemFeature Feature;
    ShopEffect Effect;
    UseItemInfo::InfoFeature Use;
    ParameterDefine LimitParameter;
    uint32_t UsedText, BoughtText, TitleText, CostText, NoLimitText;

    bool IsAP() const { return Feature == ItemFeature::AP; }

    int32_t Now() const;
    /// Time refills it up to this value.
    int32_t Max() const;
    /// The player can refill it up to this value.
    int32_t Limit() const;
    /// "Stamina can't exceed 999."
    Text LimitText() const;

    /// The refills that are on sale, in the order in which they are sold.
    Array<Row<ShopSetting>> Offers() const;
    /// Null when all are sold out.
    Row<ShopSetting> NextOffer() const;
    int32_t GainOf(const ShopSetting& offer) const { return offer.Parameter1 != 0 ? static_cast<int32_t>(offer.Parameter1) : Max(); }
    /// How many purchases all offers together still allow, like "2/5".
    Text PurchasesLeft(uint32_t noLimitText) const;

    /// Asks the player, and then buys; no window has to stay open. `goToShopWndDo` gets the shop's tab if the player wants to go there.
    void Buy(Row<ShopSetting> shopXml, Action<uint32_t> goToShopWndDo, Action<> buyEndDo) const;
};

}  // namespace game
