#pragma once

#include "ui/widgets/costs/AlertCostPointWnd.h"

namespace game {

/// Asks before something like another attempt is bought, whether it costs money, points or an item. The text `textId` gets the name of what
/// pays, the cost, and the `gain` where there is one. `openShop` leads to the tab that sells money or points.
///
///     AskForOffer({.ShopXml = offer, .Title = title, .CallBack = buy}, kBuyFor, {this, &MyWnd::OpenShop});
void AskForOffer(AlertCostPointWnd::ShowData offer, uint32_t textId, const Action<uint32_t>& openShop, std::optional<uint32_t> gain = {});

}  // namespace game
