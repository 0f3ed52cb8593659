/*
 * Maps the tables' words 否 and 是 to No and Yes.
 */
#include "settings/Solution.h"

namespace game {

ENUM_NAMES("GameCore.Solution", Solution, As("否", No), As("是", Yes))

}  // namespace game
