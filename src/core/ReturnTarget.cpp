#include "core/ReturnTarget.h"

#include "protocol/Battles.h"

namespace game {

RECORD_FIELDS("ReturnTarget", ReturnTarget)

}  // namespace game
