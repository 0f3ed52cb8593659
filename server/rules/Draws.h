#pragma once

#include "protocol/DrawCards.h"
#include "rules/draw/DrawCardRows.h"
#include "server/Rule.h"

namespace server {

/// Draws `times` times with one of a banner's sets, which is paid by then. Also grants the points and step awards, and adds to the history.
void DrawCards(Player& player, const DrawCardSetting& banner, const DrawSet& set, uint32_t times, M2C_DrawCard& reply);

}  // namespace server
