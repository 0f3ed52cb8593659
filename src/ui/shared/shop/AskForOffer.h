#pragma once

#include "ui/widgets/costs/AlertCostPointWnd.h"

namespace game {

/// Asks before the player buys something like another attempt, for money, points or an item. The text `textId` gets the name of the
/// currency, the cost and, if there is one, the `gain`. `openShop` opens the tab that sells money or points.
///
///     AskForOffer({.ShopXml = offer, .Title = title, .CallBack = buy}, kBuyFor, {this, &MyWnd::OpenShop});
void AskForOffer(AlertCostPointWnd::ShowData offer, uint32_t textId, const Action<uint32_t>& openShop, std::optional<uint32_t> gain = {});

}  // namespace game
