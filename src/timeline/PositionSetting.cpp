#include "timeline/PositionSetting.h"

namespace game {

RECORD_FIELDS("PositionSetting", PositionSetting, LeftPosition, RightPosition)

}  // namespace game
