#pragma once

#include "core/Prelude.h"
#include "protocol/records/Rewards.h"

namespace game {

/// What the tables list as an item, but the player holds in no stack.
enum class Currency : uint8_t { None, Money, Point, GuildWarRes };

// The items that stand for them.
uint32_t MoneyItemId();
uint32_t FreePointItemId();
uint32_t ChargePointItemId();
/// For the three kinds of points of the event for new and returning players; nothing for any other kind.
std::optional<uint32_t> CallPointItemId(ShowGetType type);

/// Free and charged points are both `Point`.
Currency CurrencyOf(uint32_t itemId);
/// How much the player has of an item, of money or of points, free and charged together.
int64_t HeldAmount(uint32_t itemId);

}  // namespace game
