#pragma once

#include "server/Rule.h"

namespace server {

/// In a team of any mode that keeps its teams; those of a temple hold nothing back.
bool IsWorn(Player& player, const Guid& equipId);

}  // namespace server
