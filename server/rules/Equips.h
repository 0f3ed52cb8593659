#pragma once

#include "server/Rule.h"

namespace server {

/// True when a team of any mode but the temples wears the piece.
bool IsWorn(Player& player, const Guid& equipId);

}  // namespace server
