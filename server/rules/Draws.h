#pragma once

#include "protocol/DrawCards.h"
#include "rules/draw/DrawCardRows.h"
#include "server/Rule.h"

namespace server {

/// Draws from a banner `times` times in one way, which is paid by then: the cards, the points and steps that they earn, and the history.
void DrawCards(Player& player, const DrawCardSetting& banner, const DrawSet& set, uint32_t times, M2C_DrawCard& reply);

}  // namespace server
