#include "core/LocalSettingContext.h"

namespace game {

SETTING_TABLE_LIST(LocalSettingContext, String)

}  // namespace game
