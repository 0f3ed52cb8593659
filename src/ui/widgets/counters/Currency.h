#pragma once

#include "core/Prelude.h"
#include "protocol/records/Rewards.h"

namespace game {

/// Kinds of money and points, which the tables list as items.
enum class Currency : uint8_t { None, Money, Point, GuildWarRes };

// Their ids in the table of items.
uint32_t MoneyItemId();
uint32_t FreePointItemId();
uint32_t ChargePointItemId();
/// The item that stands for a kind of points in the event for new and returning players. Nothing for any other type.
std::optional<uint32_t> CallPointItemId(ShowGetType type);

/// Free and charged points are both `Point`.
Currency CurrencyOf(uint32_t itemId);
/// True for the items that only stand for points or marks, like those of a pass. The player has none of them among the items.
bool IsCountedElsewhere(uint32_t itemId);
/// How much the player has of an item, of money or of points, free and charged together.
int64_t HeldAmount(uint32_t itemId);

}  // namespace game
