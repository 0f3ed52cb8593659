#pragma once

#include "protocol/Purchases.h"
#include "rules/purchases/IAPRows.h"
#include "server/Rule.h"

namespace server {

/// Whether the product, or another of its group, was bought. False for 0.
bool Owns(Player& player, uint32_t productId);

/// Notes a payment that was made on a web page and tells the client, which then claims it. False for a product that cannot be bought now.
bool BookPayment(Player& player, const IAPSetting& product);

}  // namespace server
