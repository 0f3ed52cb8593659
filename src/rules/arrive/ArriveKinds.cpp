/*
 * Registers the names of the two halves for the tables.
 */
#include "rules/arrive/ArriveKinds.h"

namespace game {

ENUM_NAMES("GameCore.Arrives.ArriveBeforeAfterType", ArriveBeforeAfterType, 前半, 後半)

}  // namespace game
