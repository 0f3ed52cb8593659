/*
 * The columns id and text are bound once, on the base; the four derived rows add none of their
 * own.
 */
#include "settings/StringSetting.h"

namespace game {

ROW_FIELDS("GameCore.StringSettingBase", StringSettingBase, id, text)
ROW_FIELDS("GameCore.StringSetting", StringSetting)
ROW_FIELDS("GameCore.ReservedSetting", ReservedSetting)
ROW_FIELDS("GameCore.FilterSetting", FilterSetting)
ROW_FIELDS("GameCore.LoadingCommentSetting", LoadingCommentSetting)

}  // namespace game
